#pragma once

#include <vector>

#include "game/model/dialog/DialogContainer.h"
#include "localserver/rules/Rule.h"

// The functions that dialogs and start presents name, as a rule for RunChanges.
inline Rule ToRule(const std::vector<JavaFunctionInvokData>& functions) {
    Rule rule;
    for (const JavaFunctionInvokData& function : functions) {
        Step step;
        step.verb = function.functionName;
        for (const ParameterData& parameter : function.parameterDatas)
            step.words.push_back(parameter.value);
        rule.push_back(std::move(step));
    }
    return rule;
}
