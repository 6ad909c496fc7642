#pragma once
#include "client/Namespace.h"

namespace Zav {

struct LiveStartInfo;

/// The fan activity, whose plays bring more.
struct VadozaderUtility {
    /// Nobody takes part yet.
    static bool IsVadozaderAvailableLive(const LiveStartInfo&) { return false; }
    /// Whether a paid play is used up. An answer that the player gave for one live is forgotten by asking.
    static bool IsConsumePaidPlayCount() { return false; }
};

} // namespace Zav
