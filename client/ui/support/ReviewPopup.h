#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

struct ReviewPopupSaveData : Zarodor::SaveData::SaveData<ReviewPopupSaveData> {
    bool HasShowedBefore = false;

    FIELDS(HasShowedBefore)
};

/// Asks once per installation whether the player enjoys the game. "Yes" opens the store, and "no" a survey.
struct ReviewPopup {
    static Task<> OpenAsync();
};

} // namespace Zav
