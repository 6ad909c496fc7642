#pragma once
#include "engine/core/Fields.h"
#include "shared/outgame/Enums.h"

namespace Shared {

struct SurveyQuestionData {
    std::string QuestionText;
    SurveyQuestionCategory Category = SurveyQuestionCategory::Select;
    std::vector<std::pair<int, std::string>> Answers; ///< ids and texts

    FIELDS(QuestionText, Category, Answers)
};

/// Questions that recommend a character or a unit.
struct SurveyData {
    int SurveyId = 0;
    std::string Title;
    SurveyCategory Category = SurveyCategory::Character;
    SurveyQuestionData FirstQuestion;

    FIELDS(SurveyId, Title, Category, FirstQuestion)
};

} // namespace Shared
