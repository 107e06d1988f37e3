#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "localserver/rules/GameTables.h"

// The verbs that rules are made of. Each tells what the words behind it name, so that a misspelt one is found when
// the content is packed, and not by a player.

// Throws when the tables don't know the word.
using WordCheck = void (*)(const GameTables& tables, const std::string& word);

// Amounts at the end of a step may be left out.
inline constexpr WordCheck c_amount = nullptr;
// The key of a row: c_row<&GameTables::buffs>.
template <auto table>
inline constexpr WordCheck c_row =
    [](const GameTables& tables, const std::string& word) { (tables.*table).Get(word); };
inline constexpr WordCheck c_card = c_row<&GameTables::cards>;
inline constexpr WordCheck c_relic = c_row<&GameTables::relics>;
template <class E>
inline constexpr WordCheck c_member =
    [](const GameTables&, const std::string& word) { CheckMember(EnumOf<E>(), word); };

template <class Function>
struct Verb {
    std::string_view name;
    std::vector<WordCheck> words;
    Function run;
};

template <class Function>
const Verb<Function>& FindVerb(const std::vector<Verb<Function>>& verbs, const std::string& name) {
    const auto verb = std::ranges::find(verbs, name, &Verb<Function>::name);
    if (verb == verbs.end()) throw Error("there is no verb " + name);
    return *verb;
}

// The values that amounts can name, each with what gives it.
template <class Of>
using ValueTable = std::map<std::string_view, int (*)(const Of&)>;

// Whether an amount may contain this name.
using ValueTest = std::function<bool(std::string_view)>;
inline constexpr auto c_noNames = [](std::string_view) { return false; };

// Each throws when something is not known, or when there are too few words or too many.
void CheckAmount(const std::string& text, const ValueTest& isValue);
void CheckWords(const GameTables& tables, const Step& step, const std::vector<WordCheck>& words,
                const ValueTest& isValue = c_noNames);
void CheckMember(const EnumInfo& type, const std::string& name);
