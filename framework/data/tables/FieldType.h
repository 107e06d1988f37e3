#pragma once

#include <boost/describe.hpp>

// The type of a table's column or of a stored value. Stored files hold the numbers.
enum class FieldType {
    String = 0,
    Bool = 1,
    Int = 2,
    Float = 3,
    Vector2 = 4,
    Vector3 = 5,
    Color = 6,
    Enum = 7,
    StringArray = 8,
    IntArray = 9,
    FloatArray = 10,
    BoolArray = 11,
    Vector2Array = 12,
    Vector3Array = 13,
};
BOOST_DESCRIBE_ENUM(FieldType, String, Bool, Int, Float, Vector2, Vector3, Color, Enum, StringArray, IntArray,
                    FloatArray, BoolArray, Vector2Array, Vector3Array)

// What the text of a column names, for tools; reading values never depends on it.
enum class DataFieldAssetType {
    Data = 0,
    LocalizedLanguage = 1,
    Prefab = 2,
    TableKey = 3,
    Texture = 4,
};
BOOST_DESCRIBE_ENUM(DataFieldAssetType, Data, LocalizedLanguage, Prefab, TableKey, Texture)
