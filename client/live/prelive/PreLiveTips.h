#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/ShowOncePopupSaveData.h"

namespace Zav {

struct AutoLoopTipsSaveData : ShowOncePopupSaveData<AutoLoopTipsSaveData> {};
struct AutoRecoveryTipsSaveData : ShowOncePopupSaveData<AutoRecoveryTipsSaveData> {};

/// Single pages of the deck select's tips. With `isOnce`, nothing is shown to a player who has seen it.
struct PreLiveTips {
    /// Whether the server has any.
    static bool Exist();

    static Task<> ShowAutoLoopAsync(bool isOnce = false);
    static Task<> ShowAutoRecoveryAsync(bool isOnce = false);
};

} // namespace Zav
