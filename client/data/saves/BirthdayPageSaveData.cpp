#include "client/data/saves/BirthdayPageSaveData.h"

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

} // namespace Zav
