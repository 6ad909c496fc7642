#pragma once
#include "shared/player/Inventory.h"
#include "shared/player/Reward.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ISurveyService : Interface {
    static constexpr std::string_view Name = "ISurveyService";

    METHOD(GetAllResultAsync, std::vector<int>(int surveyId))
    COMMAND(DecideResultAsync, std::pair<Inventory, Reward>(int surveyId, int resultId))
    COMMAND(DecideUnitResultAsync, void(int surveyId, int resultId))
};

} // namespace Shared
