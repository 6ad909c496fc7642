/*
 * Keeps one trial, stored as the id of its birthday page, and remembers for which pages the popup
 * was shown. The card is looked up and checked against the current time on each call, so it is
 * gone when the term ends, even before CheckAndUpdateTrialCard clears the id.
 */
#include "client/data/saves/BirthdayPageSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "shared/masters/BirthdayMasters.h"

TYPE_NAME(Zav::BirthdayPageSaveData)

namespace Zav {
namespace {

int64_t GetStart(int pageId) {
    const auto page = BirthdayPageMaster::GetOrDefault(pageId);
    return page ? page->StartDate.Ticks() : 0;
}

} // namespace

CardMaster::Row BirthdayPageSaveData::CurrentTrialNVCard() const {
    const auto page = BirthdayPageMaster::GetOrDefault(NavigationTrialBirthdayPageId);
    return page && page->IsValidNVTrialTerm(DateTimeHelper::Now()) ? page->NVCard() : nullptr;
}

int BirthdayPageSaveData::NavigationTrialCardId() const {
    auto card = CurrentTrialNVCard();
    return card ? card->Id : 0;
}

void BirthdayPageSaveData::CheckAndUpdateTrialCard() {
    const auto page = NavigationTrialIsOn() ? BirthdayPageMaster::GetOrDefault(NavigationTrialBirthdayPageId) : nullptr;
    if (page && !page->IsValidNVTrialTerm(DateTimeHelper::Now()))
        SaveNavigationTrialCardId(0);
}

// The argument and the stored value are a page id, from which the card is found.
void BirthdayPageSaveData::SaveNavigationTrialCardId(int birthdayPageId) {
    NavigationTrialBirthdayPageId = birthdayPageId;
    Save();
}

bool BirthdayPageSaveData::IsDisplayed(int birthdayPageId) const {
    const auto displayed = _popupDisplayedPageStarts.find(birthdayPageId);
    // The start must match as well, so a page whose start date has changed since counts as not
    // displayed.
    return displayed != _popupDisplayedPageStarts.end() && displayed->second == GetStart(birthdayPageId);
}

void BirthdayPageSaveData::SetDisplayed(int birthdayPageId) {
    _popupDisplayedPageStarts[birthdayPageId] = GetStart(birthdayPageId);
    Save();
}

} // namespace Zav
