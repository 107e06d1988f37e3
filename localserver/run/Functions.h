#pragma once

#include <vector>

#include "game/model/dialog/DialogContainer.h"
#include "localserver/rules/Rule.h"

// The functions that dialogs and start presents name, as steps for RunChanges.
inline std::vector<Step> ToSteps(const std::vector<JavaFunctionInvokData>& functions) {
    std::vector<Step> steps;
    for (const JavaFunctionInvokData& function : functions) {
        Step step;
        step.verb = function.functionName;
        for (const ParameterData& parameter : function.parameterDatas)
            step.words.push_back(parameter.value);
        steps.push_back(std::move(step));
    }
    return steps;
}
