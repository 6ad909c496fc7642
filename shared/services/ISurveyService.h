/*
 * Leads a player through a survey: fetch it, send answers with AnswerAsync until the int in its
 * pair is not 0, then decide on a result. DecideResultAsync returns an inventory and a reward,
 * DecideUnitResultAsync nothing.
 */
#pragma once
#include "shared/outgame/Survey.h"
#include "shared/player/Inventory.h"
#include "shared/player/Reward.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ISurveyService : Interface {
    static constexpr std::string_view Name = "ISurveyService";

    METHOD(GetUnitSurveyDataAsync, SurveyData())
    /// The next question, or the result when that is not 0.
    METHOD(AnswerAsync, std::pair<SurveyQuestionData, int>(int surveyId, int answerId))
    METHOD(GetAllResultAsync, std::vector<int>(int surveyId))
    COMMAND(DecideResultAsync, std::pair<Inventory, Reward>(int surveyId, int resultId))
    COMMAND(DecideUnitResultAsync, void(int surveyId, int resultId))
};

} // namespace Shared
