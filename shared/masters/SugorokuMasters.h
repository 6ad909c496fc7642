#pragma once
#include "engine/core/Math.h"
#include "shared/events/Enums.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CardMaster;
struct ClubItemMaster;
struct ClubItemSpotMaster;
struct SkillMaster;

// The board game: maps of blocks, what waits on them, and opponents.

ENUM(SugorokuMusicSelectType, Player, MemberUnit, Character, MemberUnitAndCharacter, EnemyUnit, Fix)

struct SugorokuBlockMaster : MasterBase<int, SugorokuBlockMaster> {
    int Id = 0;
    SugorokuBlockType BlockType = SugorokuBlockType::None;
    SugorokuMusicSelectType MusicSelect = SugorokuMusicSelectType::Player; ///< for the server

    FIELDS(Id, BlockType, MusicSelect)
};

struct SugorokuBlockInfoMaster : MasterBase<SugorokuBlockType, SugorokuBlockInfoMaster> {
    SugorokuBlockType Id = SugorokuBlockType::None;
    std::string BlockName;
    std::string BlockDescription;

    FIELDS(Id, BlockName, BlockDescription)
};

struct SugorokuConsts {
    /// How far it is on the board from one coordinate to the next.
    static constexpr float BlockDistanceScale = 384;
    /// Where a stop sign stands beside its block.
    static constexpr Vector3 StopSignBoardOffset{-25, -25, 0};

    // A deck: the main members, then those who support them.
    static constexpr int MainMemberMustCount = 4;
    static constexpr int SupportMemberMax = 4;
    static constexpr int DeckCardMax = MainMemberMustCount + SupportMemberMax;
    /// A saved half of a deck without members.
    static inline const std::vector<int> EmptyDeckArray{-1, -1, -1, -1};

    /// Seconds in which the mark of a member at the limit fades.
    static constexpr float ReachLimitObiBlinkSpeed = 1;
    static constexpr const char* SugorokuVSLiveInfoTipsPath = "ondemand/tips/SugorokuDeckSelect_{0:00}.jpg";
};

/// A block's position on a map. Keyed by layout and grid id.
struct SugorokuMapLayoutMaster : MasterBase<std::tuple<int, int>, SugorokuMapLayoutMaster> {
    int Id = 0;
    int GridId = 0;
    int CoordinateX = 0;
    int CoordinateY = 0;
    int BlockId = 0;
    std::vector<int> RootGridId; ///< where one can go from here
    int WarpRoot = 0;            ///< the other end of a warp, or 0

    SugorokuBlockMaster::Row Block() const { return SugorokuBlockMaster::Get(BlockId); }
    Vector2 GetMapPosition(Vector2 offset = {}) const {
        return Vector2{float(CoordinateX), float(CoordinateY)} * SugorokuConsts::BlockDistanceScale - offset;
    }

    FIELDS(Id, GridId, CoordinateX, CoordinateY, BlockId, RootGridId, WarpRoot)
};

struct SugorokuMapMaster : MasterBase<int, SugorokuMapMaster> {
    int Id = 0;
    std::string MapName;
    std::string MapDescription;
    int MapLayoutId = 0;
    std::string BGMName;
    std::string BackGroundName;
    std::vector<int> IgnoreCharacterIds;
    DateTime StartDate;
    DateTime EndDate;

    std::vector<SugorokuMapLayoutMaster::Row> MapLayouts() const;
    bool IsAvailableCharacter(const CardMaster& card) const;

    FIELDS(Id, MapName, MapDescription, MapLayoutId, BGMName, BackGroundName, IgnoreCharacterIds, StartDate, EndDate)
};

ENUM(SugorokuItemEffectType, ChangeHand = 1, DoubleMoveCount, GetBonus, ModifyMemberDeck)

struct SugorokuItemMaster : MasterBase<int, SugorokuItemMaster> {
    int Id = 0;
    SugorokuItemEffectType ItemEffectType{};
    int NextUseLimitCount = 0; ///< how many moves later it can be used again
    int TargetMoveCount = 0;

    FIELDS(Id, ItemEffectType, NextUseLimitCount, TargetMoveCount)
};

/// Keyed by the type of a skill that can be won.
struct SugorokuDropSkillTextMaster : MasterBase<int, SugorokuDropSkillTextMaster> {
    int Id = 0;
    std::string Name;
    std::string Description;

    FIELDS(Id, Name, Description)
};

/// The figures of an opponent.
struct SugorokuEnemyUnitMaster : MasterBase<int, SugorokuEnemyUnitMaster> {
    int Id = 0;
    std::string EnemyName;
    std::string SDFileName;
    std::string StartCutInSDFileName;
    float ImagePositionY = 0;

    FIELDS(Id, EnemyName, SDFileName, StartCutInSDFileName, ImagePositionY)
};

/// A skill that an opponent uses. Keyed by list and turn.
struct SugorokuEnemySkillMaster : MasterBase<std::tuple<int, int>, SugorokuEnemySkillMaster> {
    int Id = 0;
    int UseEnemySkillOrder = 0; ///< from 1
    int SkillId = 0;
    int UseEnemySkillLevel = 0;

    RowOf<SkillMaster> EnemySkill() const;

    FIELDS(Id, UseEnemySkillOrder, SkillId, UseEnemySkillLevel)
};

ENUM(SugorokuEnemyTotalType, Rate, Real)
ENUM(SugorokuVictoryConditionsType, ScoreCheck = 1, TensionCheck, ComboCheck, PerfectNotesCheck)

/// One of the items in an opponent's club. Keyed by club and spot.
struct SugorokuClubDeckMaster : MasterBase<std::tuple<int, int>, SugorokuClubDeckMaster> {
    int Id = 0;
    int SpotId = 0;
    int ItemId = 0;
    int EffectIndex = 0;

    RowOf<ClubItemSpotMaster> Spot() const;
    RowOf<ClubItemMaster> Item() const;

    FIELDS(Id, SpotId, ItemId, EffectIndex)
};

struct SugorokuEnemyMaster : MasterBase<int, SugorokuEnemyMaster> {
    int Id = 0;
    int EnemyUnitId = 0;
    bool IsStrongEnemy = false;
    std::vector<int> CardIds;
    // The total power of the opponent: a range, and its unit.
    SugorokuEnemyTotalType TotalType = SugorokuEnemyTotalType::Rate;
    int TotalStart = 0;
    int TotalEnd = 0;
    int ClubDeckId = 0; ///< 0 for no club
    int HandicapId = 0;
    int EnemySkillDataId = 0;
    int DropSkillId = 0;

    SugorokuEnemyUnitMaster::Row EnemyUnit() const { return SugorokuEnemyUnitMaster::Get(EnemyUnitId); }
    /// In the order in which it uses them.
    std::vector<SugorokuEnemySkillMaster::Row> EnemySkill() const;

    std::string GetEnemyTexturePath(GrowthBattleEnemyMaster::EnemyClearStatus status) const;
    std::string GetEnemyCutinTexturePath() const;
    std::string GetEnemyCutinBackgroundTexturePath(const SugorokuMapMaster& map) const;
    std::string GetBattleResultBackgroundTexturePath(const SugorokuMapMaster& map) const;

    FIELDS(Id, EnemyUnitId, IsStrongEnemy, CardIds, TotalType, TotalStart, TotalEnd, ClubDeckId, HandicapId,
           EnemySkillDataId, DropSkillId)
};

/// How often an opponent comes, and what beats it. For the server.
struct SugorokuEnemyLotsMaster : MasterBase<int, SugorokuEnemyLotsMaster> {
    int Id = 0;
    int EnemyId = 0;
    int Rate = 0;
    SugorokuVictoryConditionsType VictoryConditions{};
    int VictoryConditionsValue = 0;

    FIELDS(Id, EnemyId, Rate, VictoryConditions, VictoryConditionsValue)
};

} // namespace Shared
