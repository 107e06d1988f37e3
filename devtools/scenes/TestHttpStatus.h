#pragma once

#include "framework/core/IApplicationStatus.h"

// A developer scene: posts a form to the web service and logs the answer.
class TestHttpStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override;
};
BOOST_DESCRIBE_STRUCT(TestHttpStatus, (IApplicationStatus), ())
