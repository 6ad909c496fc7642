#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// Around a birthday, players may try the navigation card of its character.
struct BirthdayPageSaveData : Zarodor::SaveData::SaveData<BirthdayPageSaveData> {
    int NavigationTrialBirthdayPageId = 0; ///< 0 while nothing is tried

    bool NavigationTrialIsOn() const { return NavigationTrialBirthdayPageId != 0; }
    /// None without one.
    CardMaster::Row CurrentTrialNVCard() const;
    /// 0 without one.
    int NavigationTrialCardId() const;

    /// Ends a trial whose term is over, and saves that.
    void CheckAndUpdateTrialCard();

    FIELDS(NavigationTrialBirthdayPageId)
};

} // namespace Zav
