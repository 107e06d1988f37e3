#pragma once

#include <string>

#include "framework/data/tables/TableRow.h"
#include "framework/util/Platform.h"

// The page on which players of a platform rate the game.
struct EvaluationDataGenerate : TableRow<EvaluationDataGenerate> {
    std::string m_key;
    RuntimePlatform m_RuntimePlatform = RuntimePlatform::Android;
    std::string m_URL;
};
BOOST_DESCRIBE_STRUCT(EvaluationDataGenerate, (DataGenerateBase), (m_key, m_RuntimePlatform, m_URL))
