#pragma once

namespace Zav {

struct ErrorLogGenerator {
    /// Starts to store every logged error, including those of detached tasks, in `ErrorLogSaveData`.
    static void StartErrorLogging();
};

} // namespace Zav
