#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(LiveSEPackCategory, SoundEffect = 1 NAMED("Sound Effect"), CharacterVoice NAMED("Character Voice"), Collabo)

struct LiveSEPackMaster : MasterBase<int, LiveSEPackMaster> {
    int Id = 0;
    std::string Name;
    std::string Summary;
    LiveSEPackCategory Category{};
    DateTime StartDate;
    DateTime EndDate;

    /// Every player has it.
    bool IsDefault() const { return Id == 1; }

    FIELDS(Id, Name, Summary, Category, StartDate, EndDate)
};

} // namespace Shared
