#pragma once

namespace Zav {

/// Sets up the program before its first screen.
struct GlobalInitializer {
    static void Initialize();
};

} // namespace Zav
