#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/masters/SugorokuMasters.h"

namespace Shared {
struct StockMaster;
}

namespace Zav {

class ZavPopupContentBase;
struct LiveResultData;
struct SugorokuItemModel;
struct SugorokuMapLayoutModel;

using SugorokuCards = std::vector<std::shared_ptr<Card>>;

/// What the player needs to know when an opponent has taught a skill.
struct SugorokuExchangeSkillInfo {
    SugorokuLive LiveData;
    SugorokuCards MainCards; ///< those who can learn it
    SugorokuMapMaster::Row MapMaster;

    /// Null when the opponent is unknown.
    SugorokuEnemyMaster::Row GetEnemyMaster() const { return SugorokuEnemyMaster::GetOrDefault(LiveData.EnemyId); }
};

/// The result of a live on the board.
struct SugorokuLiveResultInfo : SugorokuExchangeSkillInfo {
    std::optional<SugorokuLiveResult> LiveResult;
    int Score = 0;
};

/// A skill that the player has kept for later.
struct SugorokuExchangeMemorySkillInfo {
    SugorokuExchangeMemorySkillInfo(int skillMemoryId, int maxMemoryCount, SugorokuSkillMemoryInfo skillMemoryInfo,
                                    const SugorokuMapLayoutModel& mapLayoutModel);

    int SkillMemoryId;
    std::string MemoryItemName; ///< without a number if there is only one
    SugorokuSkillMemoryInfo MemoryInfo;
    SugorokuCards MainCards;
    int MapId;
};

namespace SugorokuHelper {

inline bool IsVSLive(SugorokuBlockType blockType) {
    return blockType == SugorokuBlockType::Versus || blockType == SugorokuBlockType::StrongVersus;
}

SugorokuLiveResultInfo CreateSugorokuResultInfo(const LiveResultData& resultData);
/// Offers the skill of the first live, which is the one that was just played.
SugorokuExchangeSkillInfo ConvertExchangeSkillInfoFromMapResponse(const SugorokuMapStatusResponse& mapStatusResponse,
                                                                  const SugorokuMapLayoutModel& mapLayoutModel);

/// The value as it is shown.
inline float GetBonusValue(float bonusValue, SugorokuBonusValueDivisorType divisorType) {
    return GetSugorokuBonusValue(bonusValue, divisorType);
}
inline float GetBonusValue(const SugorokuBonusMaster& master) {
    return GetBonusValue(master.BonusValue, master.BonusValueDivisor);
}
/// How long the bonus works.
std::string GetBonusDetailText(const SugorokuBonus& bonusData);

/// Whether the player holds an item with this effect, and it does not have to wait.
bool GetIsUsableItem(const SugorokuItemModel& model, SugorokuItemEffectType itemType);
int GetUseItemAmount(SugorokuItemEffectType itemType);
/// The first item with this effect, and its stock. Both are null if there is none.
std::pair<SugorokuItemMaster::Row, std::shared_ptr<const StockMaster>> FindItem(SugorokuItemEffectType itemType);
/// Asks whether to use the item. Returns true at once if the player has switched the question off.
Task<bool> ShowConfirmPopupAsync(SugorokuItemMaster::Row itemMaster, std::shared_ptr<const StockMaster> stockMaster);

/// Adds "Cancel" and "OK" to a popup and shows it. Returns true for OK.
Task<bool> AskAsync(Ptr<ZavPopupContentBase> popup);

/// The player's own copies of these cards; null for those that the player does not have.
SugorokuCards GetOwnCards(std::span<const int> cardIds);
/// The same for copies of them; empty slots stay null.
SugorokuCards GetOwnCards(SugorokuCards copies);

} // namespace SugorokuHelper
} // namespace Zav
