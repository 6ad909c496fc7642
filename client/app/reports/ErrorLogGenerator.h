#pragma once

namespace Zav {

struct ErrorLogGenerator {
    /// From now on every error that is logged, also of tasks that nobody awaits, is kept in `ErrorLogSaveData`.
    static void StartErrorLogging();
};

} // namespace Zav
