/*
 * Keeps the automatic play and bonus time of an event's slot machine, and answers from them
 * together with the event's master row. A run is tied to an event and its round, while the
 * extension offer depends on the stored end date, the player's answer and a count of open dialogs
 * that is not saved.
 */
#include "client/data/saves/SlotAutoSaveData.h"

#include "client/data/player/Player.h"
#include "client/data/saves/EventRound.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/ExistingRows.h"

using namespace Zav;

TYPE_NAME(SlotAutoSaveData)

namespace Zav {

// ---- automatic play

int SlotAutoSaveData::StockAmount() const {
    const auto event = EventMaster::GetOrDefault(EventId);
    return event ? Player::GetStockNum(event->StockId, true) : 0;
}

// With 5 items per use and a multiplier of 3, a spin costs 15. An event that no longer exists
// gives 0.
int SlotAutoSaveData::UseAmount() const {
    const auto event = EventMaster::GetOrDefault(EventId);
    return event ? event->StockAmountPerUse * Multiplier : 0;
}

std::vector<SlotRewardMaster::Row> SlotAutoSaveData::RewardMasters() const {
    return GetExistingRows<SlotRewardMaster>(RewardIds);
}

bool SlotAutoSaveData::IsRunOf(int eventId) const {
    return EventId == eventId && _eventStartTicks == GetRoundOf(eventId);
}

void SlotAutoSaveData::BeginRun(int eventId, int multiplier) {
    EventId = eventId;
    Multiplier = multiplier;
    _eventStartTicks = GetRoundOf(eventId);
    // Also saves, so the fields above must be set first. ResetRun leaves them alone, and IsRunOf
    // therefore still holds after a run ends.
    ResetRun();
}

void SlotAutoSaveData::ResetRun() {
    RewardIds.clear();
    ChanceCount = 0;
    Save();
}

// ---- bonus time

DateTime SlotAutoSaveData::GetExtensionCloseDate(DateTime bonusTimeEnd) {
    return bonusTimeEnd.AddSeconds(GetValue(CommonValueType::EventSlotExtendableBonusTimeSeconds));
}

void SlotAutoSaveData::SetBonusTime(const SlotBonusTime& data) {
    // Compare before the date is replaced: a new end date reopens the offer, while the same one
    // keeps the player's answer.
    if (_bonusTimeEndDateTicks != data.EndDate.Ticks())
        _isCheckedBonusTimeExtendable = false;
    _bonusTimeEndDateTicks = data.EndDate.Ticks();
    BonusTimeExtendCount = data.ExtendCount;
    Save();
}

// If the extendable time were 600 seconds and the bonus ended at 12:00:00, the offer would run
// from 12:00:00 up to, but not including, 12:10:00.
bool SlotAutoSaveData::IsExtensionOffered(const EventMaster& event) const {
    const DateTime now = DateTimeHelper::Now();
    return event.IsOpeningTerm(now) && !_isCheckedBonusTimeExtendable && *_extensionDialogs == 0 &&
           BonusTimeEndDate() <= now && now < GetExtensionCloseDate(BonusTimeEndDate());
}

void SlotAutoSaveData::CloseExtensionOffer() {
    _isCheckedBonusTimeExtendable = true;
    Save();
}

Disposable SlotAutoSaveData::BlockExtensionOffer() {
    // A count rather than a flag, so that overlapping dialogs block until the last is disposed.
    // The floor of 0 matters because a negative count would also fail the test for 0.
    ++*_extensionDialogs;
    return Disposable([] { *_extensionDialogs = std::max(0, *_extensionDialogs - 1); });
}

bool SlotAutoSaveData::IsSkipBonusTimeStartNoticeTips(const EventMaster& event) const {
    // A choice made before this event started does not count, so a later event shows the notice
    // again.
    return _isSkipBonusTimeNoticeTips && _skipBonusTimeNoticeTipsTicks >= event.StartDate.Ticks();
}

void SlotAutoSaveData::SaveSkipBonusTimeStartNoticeTips(bool isSkipTips) {
    _isSkipBonusTimeNoticeTips = isSkipTips;
    _skipBonusTimeNoticeTipsTicks = DateTimeHelper::Now().Ticks();
    Save();
}

} // namespace Zav
