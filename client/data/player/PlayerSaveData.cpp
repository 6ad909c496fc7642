/*
 * Saves each change to the mileage state at once, and compares ranks within one update period.
 */
#include "client/data/player/PlayerSaveData.h"

#include "shared/masters/CampaignMasters.h"

using namespace Zav;

TYPE_NAME(ReadEpisodeSaveData)
TYPE_NAME(NextMileageCheckSaveData)

namespace Zav {

void NextMileageCheckSaveData::RecordUseDiamond() {
    _hasUseDiamondRecord = true;
    SaveData::Save();
}

bool NextMileageCheckSaveData::IsRankedup(std::string_view updateDay, int point) const {
    // Before the first save the day is empty and equals no string, so the result is false without
    // a rank lookup.
    return _updateDay == updateDay && MileageMaster::Get(_point)->Rank < MileageMaster::Get(point)->Rank;
}

void NextMileageCheckSaveData::Save(std::string updateDay, int point) {
    _hasUseDiamondRecord = false;
    _updateDay = std::move(updateDay);
    _point = point;
    SaveData::Save();
}

} // namespace Zav
