#include "client/data/live/VadozaderUtility.h"

#include "client/api/ApiClient.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/tutorial/TutorialManager.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/services/IVadozaderService.h"

namespace Zav {

bool VadozaderUtility::IsVadozaderAvailableLive(const LiveStartInfo& live) {
    if (live.IsSugoroku() || live.IsTower() || live.IsGrade() || live.IsQuest() || live.IsDJSimulator ||
        live.IsADVLive() || live.IsSpecialRaidBoss() || live.IsRaidAllStar() || TutorialManager::IsTutorialInProgress())
        return false;
    if (live.IsMedley())
        if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId());
            aggregation && aggregation->AggregationType == EventAggregationType::Highscore)
            return false;
    return live.IsMulti || (!live.IsRehearsal && !live.IsTraining);
}

Task<bool> VadozaderUtility::ConfirmConsumptionPaidPlayCountAsync(std::function<void(const VadozaderPlayCountData&)>) {
    const auto counts = co_await ApiClient::Create<IVadozaderService>().GetAvailablePlayCountAsync();
    if (!counts)
        co_return true;
    AutoConsumePaidPlayCount = counts->IsAutoUsePlayCount;
    if (counts->RemainingFreePlayCount > 0 || (counts->RemainingPaidPlayCount > 0 && *AutoConsumePaidPlayCount))
        co_return true;
    NotBuilt("the questions about paid plays of the fan activity");
}

} // namespace Zav
