#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct EpisodeMaster : MasterBase<std::tuple<EpisodeCategory, int>, EpisodeMaster> {
    EpisodeCategory Category{};
    int Id = 0;
    std::string Title;
    std::string Summary;
    std::vector<int> EpisodeCharacters;
    bool HasVoice = false;
    int ADVLiveID = 0;
    DateTime StartDate;
    DateTime EndDate;
    DateTime PopStartDate;
    DateTime PopEndDate;

    FIELDS(Category, Id, Title, Summary, EpisodeCharacters, HasVoice, ADVLiveID, StartDate, EndDate, PopStartDate,
           PopEndDate)
};

} // namespace Shared
