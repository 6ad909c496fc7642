#pragma once

namespace Zav {

struct ErrorLogGenerator {
    /// From now on every logged error, including those of detached tasks, is stored in `ErrorLogSaveData`.
    static void StartErrorLogging();
};

} // namespace Zav
