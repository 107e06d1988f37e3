/*
 * Splits the text of a rule into steps and works out the amounts in them. Neither function knows
 * the game: verbs stay plain text, and names in amounts go to the caller's `find`.
 */
#include "localserver/rules/Rule.h"

#include <algorithm>
#include <charconv>

#include "base/PlainText.h"

// "?!hand hit Damage 2" becomes condition "hand", negated, verb "hit" and words "Damage" and "2".
Rule ParseRule(std::string_view text, const std::string& table, const std::string& cell) {
    Rule rule{table, cell, {}};
    for (std::string_view part : PlainText::Split(text, ';')) {
        std::vector<std::string_view> words = PlainText::Split(part, ' ');
        // Repeated spaces leave empty words, which would otherwise be taken for the verb. A part
        // with nothing else, as after a last ';', makes no step.
        std::erase(words, "");
        if (words.empty()) continue;
        Step step;
        if (words.front().front() == '?') {
            std::string_view condition = words.front().substr(1);
            step.isNegated = !condition.empty() && condition.front() == '!';
            step.condition = condition.substr(step.isNegated ? 1 : 0);
            words.erase(words.begin());
            if (words.empty() || step.condition.empty())
                throw RuleMistake(table, Concat(cell, ": a condition stands alone: ", part));
        }
        step.verb = words.front();
        step.words.assign(words.begin() + 1, words.end());
        rule.steps.push_back(std::move(step));
    }
    return rule;
}

// No operator binds tighter: "2+3*4" is 20. Empty text gives 0.
int Amount(std::string_view text, const std::function<int(std::string_view)>& find) {
    long long total = 0;
    char sign = '+';
    while (!text.empty()) {
        // The search skips the first character, so a leading minus belongs to the number: "5*-2"
        // is -10.
        size_t end = std::min(text.find_first_of("+-*/", 1), text.size());
        std::string_view term = text.substr(0, end);
        int value = 0;
        auto [stop, fault] = std::from_chars(term.data(), term.data() + term.size(), value);
        // Whatever isn't wholly a number is a name.
        if (fault != std::errc() || stop != term.data() + term.size()) value = find(term);
        switch (sign) {
            case '+':
                total += value;
                break;
            case '-':
                total -= value;
                break;
            case '*':
                total *= value;
                break;
            default:
                // Dividing by 0 gives 0.
                total = value ? total / value : 0;
        }
        // Clamped after each term, so the next product fits and the final cast loses nothing.
        total = std::clamp(total, -1000000ll, 1000000ll);
        if (end == text.size()) break;
        sign = text[end];
        text.remove_prefix(end + 1);
    }
    return int(total);
}
