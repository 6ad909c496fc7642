#include "client/data/saves/BirthdayPageSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/Term.h"
#include "shared/masters/BirthdayMasters.h"

TYPE_NAME(Zav::BirthdayPageSaveData)

namespace Zav {

CardMaster::Row BirthdayPageSaveData::CurrentTrialNVCard() const {
    auto page = NavigationTrialIsOn() ? BirthdayPageMaster::GetOrDefault(NavigationTrialBirthdayPageId) : nullptr;
    return page ? page->NVCard() : nullptr;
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

void BirthdayPageSaveData::SaveNavigationTrialCardId(int birthdayPageId) {
    NavigationTrialBirthdayPageId = birthdayPageId;
    Save();
}

bool BirthdayPageSaveData::IsDisplayed(int birthdayPageId) const {
    return std::ranges::count(_popupDisplayedPageIds, birthdayPageId) > 0;
}

void BirthdayPageSaveData::SetDisplayed(int birthdayPageId) {
    std::erase_if(_popupDisplayedPageIds, [](int id) {
        const auto page = BirthdayPageMaster::GetOrDefault(id);
        return !page || !IsValidTerm(*page);
    });
    _popupDisplayedPageIds.push_back(birthdayPageId);
    Save();
}

} // namespace Zav
