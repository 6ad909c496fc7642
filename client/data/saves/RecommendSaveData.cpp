/*
 * Stores the game day on which recommendations were declined, so the refusal lapses when the day
 * changes. An empty date never counts as declined.
 */
#include "client/data/saves/RecommendSaveData.h"

#include "client/data/saves/GameDay.h"

using namespace Zav;

TYPE_NAME(RecommendSaveData)

namespace Zav {

bool RecommendSaveData::IsSkipRecommend() const { return !_skipDate.empty() && _skipDate == GetGameDay(); }

void RecommendSaveData::SaveSkipDate(bool isSkip) {
    _skipDate = isSkip ? GetGameDay() : "";
    Save();
}

} // namespace Zav
