/*
 * Decides from the kind of live and the tutorial state whether a live qualifies.
 */
#include "client/scenes/vadozader/VadozaderUtility.h"

#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/scenes/title/TutorialManager.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

bool VadozaderUtility::IsVadozaderAvailableLive(const LiveStartInfo& live) {
    if (live.IsSugoroku() || live.IsTower() || live.IsGrade() || live.IsQuest() || live.IsDJSimulator ||
        live.IsADVLive() || live.IsSpecialRaidBoss() || live.IsRaidAllStar() || TutorialManager::IsTutorialInProgress())
        return false;
    // A medley is ruled out only by a highscore aggregation; one without an aggregation row
    // passes.
    if (live.IsMedley())
        if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId());
            aggregation && aggregation->AggregationType == EventAggregationType::Highscore)
            return false;
    // A multiplayer live passes even as a rehearsal, while a solo live must be neither rehearsal
    // nor training.
    return live.IsMulti || (!live.IsRehearsal && !live.IsTraining);
}

} // namespace Zav
