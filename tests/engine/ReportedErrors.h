#pragma once
#include "engine/core/Error.h"
#include "engine/core/Scheduler.h"

#include <string>
#include <vector>

namespace engine {

/// The errors that nobody caught while it lives, in place of the log. Declare it in the test that looks at them.
class ReportedErrors : public std::vector<std::string> {
  public:
    ReportedErrors() {
        Scheduler::SetUnobservedErrorHandler([this](std::exception_ptr error) { push_back(Describe(error)); });
    }
    ReportedErrors(const ReportedErrors&) = delete;
    ReportedErrors& operator=(const ReportedErrors&) = delete;
    ~ReportedErrors() { Scheduler::SetUnobservedErrorHandler(nullptr); }
};

} // namespace engine
