#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/outgame/Vadozader.h"

#include <utility>

namespace Zav {

struct LiveStartInfo;

/// The rules of the fan activity, in which players earn votes for a character by playing. Some lives of a day are free
/// attempts at votes; more attempts can be bought.
class VadozaderUtility {
  public:
    static constexpr int SupporterRankingThemeId = -1; ///< stands for a character's own ranking among themes
    static constexpr int ArchiveSupporterRankingDataNum = 5;
    /// The first month with a ranking.
    static DateTime VadozaderLaunchMonth() { return {2026, 2, 1}; }

    /// Whether the live counts for the fan activity.
    static bool IsVadozaderAvailableLive(const LiveStartInfo& liveStartInfo);
    /// The characters whose ranking the player led yesterday, in ascending order.
    static std::vector<int> GetTopSupportCharacterIds(const std::optional<VadozaderSelfGlobalStatusResponse>& status,
                                                      int64_t userId);
    /// The themes that take votes now.
    static std::vector<VadozaderThemeMaster::Row> GetOpenThemes();
    /// Those in which players can vote for the character.
    static std::vector<VadozaderThemeMaster::Row> GetParticipatingThemes(int characterId);

    /// How many attempts a day are free now.
    static int GetMaxFreePlayCount();
    /// Whether paid attempts are spent without asking, as stored on the server.
    static inline PerLogin<bool> AutoConsumePaidPlayCount;
    static void SetAutoConsumePaidPlayCount(bool isAutoConsume) { AutoConsumePaidPlayCount = isAutoConsume; }
    /// The player's answer for the next live.
    static void SetConsumePaidPlayCount(bool isConsume) { _isConsumePaidPlayCount = isConsume; }
    /// Whether a paid attempt is spent. The call consumes an answer that the player gave for one live.
    static bool IsConsumePaidPlayCount() {
        return std::exchange(*_isConsumePaidPlayCount, false) || *AutoConsumePaidPlayCount;
    }

  private:
    static inline PerLogin<bool> _isConsumePaidPlayCount;
};

} // namespace Zav
