#pragma once

namespace Zav {

/// Sets the program up, before its first screen.
struct GlobalInitializer {
    static void Initialize();
};

} // namespace Zav
