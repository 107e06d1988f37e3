#pragma once

#include <string>

#include "base/Types.h"

enum class ParameterValueType { Int = 0, Float = 1, Bool = 2, String = 3 };
BOOST_DESCRIBE_ENUM(ParameterValueType, Int, Float, Bool, String)

// A parameter that a configuration row carries as text, with the type it is meant to have.
struct ParameterData {
    ParameterValueType valueType = ParameterValueType::Int;
    std::string value;
};
BOOST_DESCRIBE_STRUCT(ParameterData, (), (valueType, value))
