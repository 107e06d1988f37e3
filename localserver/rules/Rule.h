#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Error.h"

// What is wrong in the content, and where.
struct RuleMistake : Error {
    RuleMistake(const std::string& source, const std::string& text)
        : Error(source + ": " + text), source(source), text(text) {}

    std::string source;  // the table or dialog that holds it: "CardRule"
    std::string text;    // "Slashing.Put: there is no verb hti"
};

// What a card, relic, buff, trap, pet or event does, as its table tells it: steps joined by ';', each a verb
// with its words, such as "hit Damage 2;self StrengthBuff 1". A step may open with a condition,
// "?target.Low" or "?!hand", and is skipped when that is 0 (with '!': when it isn't).
struct Step {
    std::string condition;
    bool isNegated = false;
    std::string verb;
    std::vector<std::string> words;

    // The word at that place, or what counts when it is missing.
    const std::string& Word(size_t place, const std::string& missing = "1") const {
        return place < words.size() ? words[place] : missing;
    }
};
struct Rule {
    std::string table, cell;  // where it stands: "CardRule", "Slashing.Put"
    std::vector<Step> steps;

    std::string GetPlace() const { return table + ": " + cell + ": "; }  // before what is wrong with it
};

// Throws RuleMistake for a condition without a step, or a step without its condition.
Rule ParseRule(std::string_view text, const std::string& table, const std::string& cell);

// Works out an amount such as "Damage", "2" or "Damage*self.Poison": from left to right, with + - * and /.
// `find` knows what the names stand for.
int Amount(std::string_view text, const std::function<int(std::string_view)>& find);
