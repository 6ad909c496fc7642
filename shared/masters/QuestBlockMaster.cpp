#include "shared/masters/QuestBlockMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(QuestBlockMaster)

namespace Shared {

bool IsSuccess(QuestConditionType type, int value, const ScoreData& score) {
    switch (type) {
    case QuestConditionType::Hp:
        return score.Hp >= value;
    case QuestConditionType::MaxCombo:
        return score.MaxCombo >= value;
    case QuestConditionType::GreatCount:
        return score.GreatCount + score.GoodCount + score.BadCount + score.MissCount <= value;
    case QuestConditionType::GoodCount:
        return score.GoodCount + score.BadCount + score.MissCount <= value;
    case QuestConditionType::BadCount:
        return score.BadCount + score.MissCount <= value;
    case QuestConditionType::MissCount:
        return score.MissCount <= value;
    case QuestConditionType::Score:
        return score.Score >= value;
    }
    return false;
}

} // namespace Shared
