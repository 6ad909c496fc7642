#include "client/data/saves/BirthdayPageSaveData.h"

#include "client/api/DateTimeHelper.h"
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
    const DateTime now = DateTimeHelper::Now();
    if (!page || (page->NVTrialStartDate <= now && now <= page->NVTrialEndDate))
        return;
    NavigationTrialBirthdayPageId = 0;
    Save();
}

} // namespace Zav
