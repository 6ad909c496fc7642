#pragma once

namespace Zav {

constexpr const char* ApplicationVersion = "1.0.0";

} // namespace Zav
