/*
 * Holds the field lists of `LiveFinishRequest` and `LiveResult`, which their headers only declare.
 */
#include "shared/live/LiveResult.h"

#include "shared/live/LiveFinish.h"

namespace Shared {

// Names the members in the order of the struct; unlike for `LiveResult`, no note there says that
// the order is free.
DEFINE_FIELDS(LiveFinishRequest, PlayIdx, ScoreData, IsConnecting, Logs, IsSharedSetList, ClubItemIds,
              RecordMiniChampionship, IsFairUse, DisableMusicRecommend, PartialFullCombo, IsSimpleMode, IsRaveRecording)

DEFINE_FIELDS(LiveResult, Rewards, BoostMultiplier, ModifiedUserLevel, Cards, ModifiedUnits, ClearInfos, Staminas,
              HighScoreRating, EventData, EventAggregationId, Inventory, RecommendMusics, UpdatedStampCards,
              ChartHighScoreRating, FriendStatuses, UserExp, CardAffectionExp, UnitExp, IsVadozaderBoostApplied)

} // namespace Shared
