#pragma once
#include "engine/core/DateTime.h"

#include <regex>
#include <string>

/// Tables store dates as ticks. Replaces each "2030-05-01" in a test's JSON.
inline std::string WithTicks(std::string json) {
    static const std::regex date(R"re("(\d{4}-\d\d-\d\d)")re");
    for (std::smatch found; std::regex_search(json, found, date);)
        json.replace(size_t(found.position()), size_t(found.length()),
                     std::to_string(engine::DateTime::Parse(found.str(1))->Ticks()));
    return json;
}
