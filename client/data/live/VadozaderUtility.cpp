/*
 * Decides which lives count for the fan activity and which themes take votes, from the live's
 * settings, the master data and the current time. Nothing is cached here, so an answer about
 * themes or free attempts holds only for the moment of the call.
 */
#include "client/data/live/VadozaderUtility.h"

#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "client/data/tutorial/TutorialManager.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

bool VadozaderUtility::IsVadozaderAvailableLive(const LiveStartInfo& live) {
    if (!live.Mode().GetRules(live).CountsForFanActivity || live.IsDJSimulator ||
        TutorialManager::IsTutorialInProgress())
        return false;
    // A medley for a high score aggregation does not count; other medleys go on to the last check.
    if (live.IsMedley())
        if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId());
            aggregation && aggregation->AggregationType == EventAggregationType::Highscore)
            return false;
    // A multiplayer live counts even as a rehearsal or training; any other live must be neither.
    return live.IsMulti || (!live.IsRehearsal && !live.IsTraining);
}

std::vector<int>
VadozaderUtility::GetTopSupportCharacterIds(const std::optional<VadozaderSelfGlobalStatusResponse>& status,
                                            int64_t userId) {
    std::vector<int> ids;
    if (status)
        for (const auto& [characterId, topUserId] : status->YesterdayTopSupporterUserIdxs)
            if (topUserId == userId)
                ids.push_back(characterId);
    std::ranges::sort(ids);
    return ids;
}

std::vector<VadozaderThemeMaster::Row> VadozaderUtility::GetOpenThemes() {
    const DateTime now = DateTimeHelper::Now();
    // A theme whose term still runs is left out from the moment its reception closes.
    return VadozaderThemeMaster::Where(
               [=](auto& theme) { return IsValidTerm(*theme, now) && now < theme->ReceptionCloseDate; })
        .ToList();
}

std::vector<VadozaderThemeMaster::Row> VadozaderUtility::GetParticipatingThemes(int characterId) {
    auto themes = GetOpenThemes();
    std::erase_if(themes, [=](auto& theme) { return std::ranges::count(theme->ThemeCharacters, characterId) == 0; });
    return themes;
}

int VadozaderUtility::GetMaxFreePlayCount() {
    // If several rules are valid, the first applies; without one, no attempt is free.
    const auto rule = VadozaderFreePlayCountMaster::FirstOrDefault([](auto& row) { return IsValidTerm(*row); });
    return rule ? rule->MaxPlayCount : 0;
}

} // namespace Zav
