/*
 * Persists the voltage choices and the muting of the shortage popup. Muting stores a game day
 * instead of a flag, so it lapses by itself when the day changes.
 */
#include "client/live/prelive/voltage/VoltageSaveData.h"

#include "client/data/saves/GameDay.h"

TYPE_NAME(Zav::VoltageMultiplierSaveData)
TYPE_NAME(Zav::VoltageShortageConfirmSaveData)

namespace Zav {

// The conditional picks the field to assign, so the other mode's choice is kept.
void VoltageMultiplierSaveData::SaveMultiplier(bool isDJSimulator, int value) {
    (isDJSimulator ? DJSimulatorMultiplier : Multiplier) = value;
    Save();
}

bool VoltageShortageConfirmSaveData::IsSkipVoltageShortageConfirm() const { return _skipConfirmDate == GetGameDay(); }

void VoltageShortageConfirmSaveData::SaveSkipVoltageShortageConfirm(bool isSkip) {
    _skipConfirmDate = isSkip ? GetGameDay() : "";
    Save();
}

} // namespace Zav
