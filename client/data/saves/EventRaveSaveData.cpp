/*
 * Keeps the player's progress in the rave: the tutorial phase, the explanations shown and the last
 * shift seen. Load replaces a record of another version before its caller can read it.
 * IsChangedShiftAfterEnteredRave compares the given shift with the stored one and then stores it,
 * so asking twice gives a different answer after a change.
 */
#include "client/data/saves/EventRaveSaveData.h"

#include "client/data/saves/EventRound.h"
#include "shared/masters/EventRaveMasters.h"

using namespace Zav;

TYPE_NAME(EventRaveSaveData)

namespace Zav {

EventRaveSaveData EventRaveSaveData::Load() {
    EventRaveSaveData record = SaveData::Load();
    if (record._dataVersion != SaveDataVersion)
        record.ResetAndSave();
    return record;
}

void EventRaveSaveData::ResetAndSave() {
    *this = {};
    // A fresh record has version 0, so without this line each load would reset it again.
    _dataVersion = SaveDataVersion;
    Save();
}

void EventRaveSaveData::SaveTutorialPhase(RaveTutorialPhase phase) {
    _phase = phase;
    Save();
}

bool EventRaveSaveData::IsDisplayed(SceneGroupTipsCategory category) const {
    return std::ranges::count(_displayedScenes, ToText(category)) > 0;
}

void EventRaveSaveData::SetDisplayed(SceneGroupTipsCategory category) {
    _displayedScenes.push_back(ToText(category));
    Save();
}

void EventRaveSaveData::SaveLastCheckedShift(const std::shared_ptr<const EventRaveShiftMaster>& shiftMaster) {
    if (!shiftMaster || _phase != RaveTutorialPhase::Completed)
        return;
    _lastCheckedShiftId = shiftMaster->Id;
    _lastCheckedEventId = shiftMaster->EventId;
    _lastCheckedEventStartTicks = GetRoundOf(shiftMaster->EventId);
    Save();
}

bool EventRaveSaveData::IsChangedShiftAfterEnteredRave(const std::shared_ptr<const EventRaveShiftMaster>& shiftMaster) {
    if (!shiftMaster || _phase != RaveTutorialPhase::Completed)
        return false;
    const bool isSameRave =
        shiftMaster->EventId == _lastCheckedEventId && GetRoundOf(shiftMaster->EventId) == _lastCheckedEventStartTicks;
    // Must be read before SaveLastCheckedShift overwrites it. 0 stands for a first visit and
    // counts as no change: stored 3 and given 4 yields true, 0 and 4 yields false.
    const int previous = isSameRave ? _lastCheckedShiftId : 0;
    SaveLastCheckedShift(shiftMaster);
    return previous != 0 && previous != shiftMaster->Id;
}

} // namespace Zav
