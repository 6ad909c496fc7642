#include "client/live/prelive/voltage/VoltageSaveData.h"

#include "client/api/DateTimeHelper.h"

TYPE_NAME(Zav::VoltageMultiplierSaveData)
TYPE_NAME(Zav::VoltageShortageConfirmSaveData)

namespace Zav {
namespace {

std::string GetToday() { return DateTimeHelper::GetNowStringJP("yyyyMMdd"); }

} // namespace

void VoltageMultiplierSaveData::SaveMultiplier(bool isDJSimulator, int value) {
    (isDJSimulator ? DJSimulatorMultiplier : Multiplier) = value;
    Save();
}

bool VoltageShortageConfirmSaveData::IsSkipVoltageShortageConfirm() const { return _skipConfirmDate == GetToday(); }

void VoltageShortageConfirmSaveData::SaveSkipVoltageShortageConfirm(bool isSkip) {
    _skipConfirmDate = isSkip ? GetToday() : "";
    Save();
}

} // namespace Zav
