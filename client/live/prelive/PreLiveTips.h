#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/ShowOncePopupSaveData.h"

namespace Zav {

struct AutoLoopTipsSaveData : ShowOncePopupSaveData<AutoLoopTipsSaveData> {};
struct AutoRecoveryTipsSaveData : ShowOncePopupSaveData<AutoRecoveryTipsSaveData> {};

/// Shows single pages of the deck selection's tips. With `isOnce`, a page is shown only the first time.
struct PreLiveTips {
    /// Whether the server provides such pages.
    static bool Exist();

    static Task<> ShowAutoLoopTipsAsync(bool isOnce = false);
    static Task<> ShowAutoRecoveryTipsAsync(bool isOnce = false);
};

} // namespace Zav
