#pragma once
#include "client/api/DateTimeHelper.h"

namespace Zav {

/// The current game day, as records store the day on which something was shown or silenced.
inline std::string GetGameDay() { return DateTimeHelper::GetNowStringJP("yyyyMMdd"); }

} // namespace Zav
