#include "localserver/rules/Verbs.h"

void CheckAmount(const std::string& text, const ValueTest& isValue) {
    Amount(text, [&](std::string_view name) {
        if (!isValue(name)) throw Error(Concat("there is no value ", name));
        return 1;
    });
}

void CheckWords(const GameTables& tables, const Step& step, const std::vector<WordCheck>& words,
                const ValueTest& isValue) {
    if (step.words.size() > words.size())
        throw Error(Concat(step.verb, " has a word too many: ", step.words.back()));
    for (size_t i = 0; i < words.size(); ++i) {
        if (words[i] && i >= step.words.size()) throw Error(step.verb + " lacks a word");
        if (words[i])
            words[i](tables, step.words[i]);
        else
            CheckAmount(step.Word(i), isValue);
    }
}

void CheckMember(const EnumInfo& type, const std::string& name) {
    if (type.FindNumber(name)) return;
    std::string known;
    for (const EnumInfo::Member& member : type.GetMembers())
        known += (known.empty() ? "" : ", ") + member.name;
    throw Error(Concat("there is no ", name, ", only ", known));
}
