#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// The trial of a navigation card, which players may use around the birthday of its character.
struct BirthdayPageSaveData : Zarodor::SaveData::SaveData<BirthdayPageSaveData> {
    int NavigationTrialBirthdayPageId = 0; ///< 0 without a trial

    bool NavigationTrialIsOn() const { return NavigationTrialBirthdayPageId != 0; }
    /// Null without a trial, and as soon as its term is over.
    CardMaster::Row CurrentTrialNVCard() const;
    /// 0 in the same cases.
    int NavigationTrialCardId() const;

    /// Begins the trial of a page, which ends any other; 0 only ends it.
    void SaveNavigationTrialCardId(int birthdayPageId);
    /// Ends an expired trial and saves the record.
    void CheckAndUpdateTrialCard();

    /// Whether the player was asked to try the card of that page.
    bool IsDisplayed(int birthdayPageId) const;
    void SetDisplayed(int birthdayPageId);

    FIELDS(NavigationTrialBirthdayPageId, _popupDisplayedPageStarts)

  private:
    std::map<int, int64_t> _popupDisplayedPageStarts; ///< by page, in ticks: it returns each year
};

} // namespace Zav
