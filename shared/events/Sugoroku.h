#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/SugorokuBonusMaster.h"
#include "shared/player/Inventory.h"
#include "shared/player/Stamina.h"

#include <optional>

// The board game: a pin walks a map by the cards of a hand, and the members of a deck grow on its blocks.

namespace Shared {

struct SkillMaster;
struct SugorokuEnemyUnitMaster;
struct SugorokuHandicapMaster;

struct SugorokuActionCardBase {
    static constexpr int HandCardCount = 4;
    static constexpr int CardMaxNumByType = 4;

    int Id = 0; ///< its index in the hand
    int CardId = 0;
    bool IsNormal = false;

    /// The character on the card; empty for a normal card.
    std::optional<int> CharacterId() const;

    FIELDS(Id, CardId, IsNormal)
};

struct SugorokuActionCard : SugorokuActionCardBase {
    int MoveCount = 0;

    MORE_FIELDS(SugorokuActionCardBase, MoveCount)
};

struct SugorokuBonus {
    int BonusDataId = 0;
    int BonusRemainValue = 0;
    DateTime BonusStartDate;
    DateTime BonusEndDate;

    SugorokuBonusMaster::Row Master() const;
    SugorokuBonusType BonusType() const { return Master()->BonusTypeId; }
    float BonusValue() const { return Master()->BonusValue; }
    SugorokuBonusTimeType BonusTimeType() const { return Master()->BonusTimeType; }
    /// Contains a placeholder for the value.
    std::string BonusName() const { return Master()->BonusText()->BonusName; }
    std::string BonusDescription() const { return Master()->BonusText()->BonusDescription; }
    bool IsValid(DateTime now) const;

    FIELDS(BonusDataId, BonusRemainValue, BonusStartDate, BonusEndDate)
};

/// A rule that makes a versus live harder, or that the deck must keep.
struct VersusHandicap {
    int Id = 0;
    SugorokuHandicapType HandicapType{};
    bool CanChangeSelect = false;
    bool IsSelected = false;

    std::shared_ptr<const SugorokuHandicapMaster> Master() const;
    void SetIsSelected(bool value) {
        if (CanChangeSelect)
            IsSelected = value;
    }

    FIELDS(Id, HandicapType, CanChangeSelect, IsSelected)
};

/// A live that a block offers, against an opponent of the game.
struct SugorokuLive {
    int MusicId = 0;
    int EnemyId = 0;
    int DropSkillTypeId = 0; ///< the skill that can be won
    int DropSkillNumId = 0;
    int EnemyTotalValue = 0;
    std::vector<VersusHandicap> Handicaps;
    bool Cleared = false;
    SugorokuLiveResultFlag VersusResult = SugorokuLiveResultFlag::None;
    bool CanChallenge = false;

    std::string DropSkillName() const;
    std::string DropSkillDescription() const;
    /// The skill that can be won, as it would be on that card; or null.
    RowOf<SkillMaster> GetDropSkillMaster(int cardId) const;
    /// Null when the opponent is unknown.
    RowOf<SugorokuEnemyUnitMaster> enemyUnitMaster() const;

    FIELDS(MusicId, EnemyId, DropSkillTypeId, DropSkillNumId, EnemyTotalValue, Handicaps, Cleared, VersusResult,
           CanChallenge)
};

struct SugorokuLiveStartRequest {
    std::vector<int> ChartIds;
    int AssistStatus = 0;
    int MapId = 0;
    std::optional<int> EnemyId;
    bool IsSimpleMode = false;
    std::vector<VersusHandicap> SelectHandicaps;

    FIELDS(ChartIds, AssistStatus, MapId, EnemyId, IsSimpleMode, SelectHandicaps)
};

struct SugorokuDeck {
    static constexpr int MainCardInDeckCount = 4;

    int MapId = 0;
    std::vector<int> CardIds; ///< eight, the main ones first

    FIELDS(MapId, CardIds)
};

struct SugorokuMapCharacter {
    int CharacterId = 0;
    int ClothId = 0;

    FIELDS(CharacterId, ClothId)
};

/// The period in which everybody can play for free.
struct SugorokuFreeTrialInfo {
    bool IsFreeTrial = false;
    int LapCount = 0;
    int MoveCount = 0;

    FIELDS(IsFreeTrial, LapCount, MoveCount)
};

/// The recovery of the movement points.
struct SugorokuPointInfo {
    Shared::Stamina Stamina;

    FIELDS(Stamina)
};

struct SugorokuSkillMemoryInfo {
    int SkillTypeId = 0;
    int SkillNumId = 0; ///< 0 when no skill is kept
    bool IsAvailable = false;

    /// Empty when no skill is kept.
    std::string SkillDescription() const;

    FIELDS(SkillTypeId, SkillNumId, IsAvailable)
};

struct SugorokuItemUseStatus {
    int StockId = 0;
    int LeftMoveCount = 0; ///< for how many moves it still works

    FIELDS(StockId, LeftMoveCount)
};

namespace SugorokuLogic {

/// The `SkillMaster` id of a board-game skill for a card, which depends on the card's rarity.
int GetSkillId(int cardId, int skillTypeId, int skillNumId);
/// Null when there is no such row.
RowOf<SkillMaster> GetSkillMaster(int cardId, int skillTypeId, int skillNumId);

} // namespace SugorokuLogic
} // namespace Shared
