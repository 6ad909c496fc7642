/*
 * Keeps one shared `GradeData`, created on first use; references to it end with `Reset`.
 */
#include "client/live/modes/GradeData.h"

namespace Zav {
namespace {

std::optional<GradeData> current;

} // namespace

GradeData& GradeData::Current() {
    if (!current)
        current.emplace();
    return *current;
}

void GradeData::Reset() { current.reset(); }

} // namespace Zav
