#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The voltage that the player wants to spend per live, which multiplies the rewards.
struct VoltageMultiplierSaveData : Zarodor::SaveData::SaveData<VoltageMultiplierSaveData> {
    static constexpr int MaxMultiplier = 5;

    int Multiplier = 1;
    int DJSimulatorMultiplier = 1;

    int GetMultiplier(bool isDJSimulator) const { return isDJSimulator ? DJSimulatorMultiplier : Multiplier; }
    void SaveMultiplier(bool isDJSimulator, int value);

    FIELDS(Multiplier, DJSimulatorMultiplier)
};

/// The game day on which the player has muted the voltage shortage popup.
class VoltageShortageConfirmSaveData : public Zarodor::SaveData::SaveData<VoltageShortageConfirmSaveData> {
  public:
    bool IsSkipVoltageShortageConfirm() const;
    void SaveSkipVoltageShortageConfirm(bool isSkip);

    FIELDS(_skipConfirmDate)

  private:
    std::string _skipConfirmDate;
};

} // namespace Zav
