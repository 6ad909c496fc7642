#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/IParameterCalculable.h"
#include "shared/player/Inventory.h"
#include "shared/player/Stamina.h"

#include <span>

// The map of the growth event: members walk it by action cards and grow on its blocks.

namespace Shared {

struct GrowthSpecificBonusMaster;
struct GrowthUnlockMaster;

struct GrowthBlock {
    GrowthBlockCategory Category = GrowthBlockCategory::None;
    int ExtraInfo = 0; ///< the card on a character's block, the opponent on a `VS` block
    std::optional<int> EpisodeId;

    FIELDS(Category, ExtraInfo, EpisodeId)
};

struct GrowthBlockEffect {
    GrowthBlockEffectType EffectType = GrowthBlockEffectType::None;
    GrowthEffectTargetType EffectTargetType = GrowthEffectTargetType::None;
    int EffectTargetValue = 0;
    int EffectTypeValue = 0;
    GrowthEffectTypeOperator EffectTypeOperator = GrowthEffectTypeOperator::None;

    bool IsBuff() const { return EffectTypeValue >= 0; }
    bool IsMemberEffect() const;
    bool IsActionCardEffect() const;
    /// The factor that the effect applies to training; 1 for other kinds of effects.
    double ToTrainingBonusValue() const;
    /// A description for players. `extraValue` is the affected card and `enableTurn` the duration in turns; either may
    /// be 0.
    std::string GetEffectDescription(int extraValue, int enableTurn) const;

    FIELDS(EffectType, EffectTargetType, EffectTargetValue, EffectTypeValue, EffectTypeOperator)
};

/// An effect that stays for some turns.
struct GrowthFieldEffect {
    GrowthBlockEffect Detail;
    int Remain = 0;
    int64_t Timestamp = 0; ///< identifies the effect

    FIELDS(Detail, Remain, Timestamp)
};

/// The factor by which the effects raise training: that of the strongest one; 1 without any.
double GetTrainingBonus(std::span<const GrowthFieldEffect> effects);

/// An effect that a move set off.
struct GrowthTriggeredEffect {
    GrowthBlockEffect Detail;
    int ExtraValue = 0; ///< the card of the member or action card that it hit

    FIELDS(Detail, ExtraValue)
};

struct GrowthMember {
    int CardId = 0; ///< 0 in an empty slot
    std::vector<int> Parameters;
    int SkillId = 0; ///< 0 for the card's own
    int SkillLevel = 0;

    /// A member with the card's own values, which the owner's parameter levels do not raise. Null gives an empty slot.
    static GrowthMember FromCard(const Card* card);

    int TotalValue() const;
    /// A card with these parameters, as screens show it; null for an empty slot.
    std::shared_ptr<Card> ToCard() const;

    FIELDS(CardId, Parameters, SkillId, SkillLevel)
};

/// Who may come along in an event, and for which price.
std::vector<RowOf<GrowthUnlockMaster>> GetGrowthOffers(int eventId);

/// The power from which a member leaves an SD card at the end of a run: that of the fully grown card.
int GetSDCardBorder(int cardId);
/// Whether an SD card would change the card: it must be fully grown, and the board game must not have raised it.
bool CanTakeSDCard(const Card& card);

struct GrowthActionCard {
    int CardId = 0; ///< 0 in an empty slot
    int Level = 0;
    int EffectBaseValue = 0;
    int MoveCount = 0;

    /// Creates the action card from the owner's copy of the card, or from a new card if the owner has none.
    static GrowthActionCard CreateGrowthActionCard(int cardId, const IParameterCalculable& owner);

    bool IsEmpty() const { return CardId == 0; }
    /// The owner's copy of the card, or null.
    std::shared_ptr<Shared::Card> Card(const IParameterCalculable& owner) const;

    /// The amount that it trains, by itself or for a member with the event's bonuses.
    int GetEffectValue() const;
    int GetEffectValue(const GrowthMember& targetMember, const GrowthSpecificBonusMaster* bonusMaster,
                       double growthTrainingBonus) const;
    /// Why the card is highlighted: the event favours it, or it suits one of the members.
    EventSpecificBonusMaster::MatchType
    ConvertSpecificBonusToMatchType(std::span<const GrowthMember> members,
                                    const GrowthSpecificBonusMaster* bonusMaster) const;
    /// The parameters that it trains (its highest ones), as indexes and values.
    std::vector<std::pair<int, int>> GetMemberCardParameters(const IParameterCalculable& owner) const;

    FIELDS(CardId, Level, EffectBaseValue, MoveCount)
};

struct TreasureSelection {
    bool IsReward = false;
    int SkillId = 0;
    int SkillLevel = 0;
    Shared::Reward Reward;

    FIELDS(IsReward, SkillId, SkillLevel, Reward)
};

struct GrowthTreasureCandidate {
    std::vector<TreasureSelection> TreasureSelections;
    GrowthMember TargetMember;

    FIELDS(TreasureSelections, TargetMember)
};

struct TreasureSelectResult {
    std::optional<GrowthMember> AffectedMember;
    Shared::Inventory Inventory;

    FIELDS(AffectedMember, Inventory)
};

struct GrowthMapStatus {
    std::vector<GrowthBlock> Blocks;
    std::vector<GrowthFieldEffect> FieldEffects;
    int CurrentBlockIndex = 0;
    std::vector<GrowthMember> Members;
    std::vector<GrowthActionCard> Hands;
    int RemainResetCount = 0; ///< how often the hand can still be exchanged
    std::optional<GrowthTreasureCandidate> UnselectedTreasureCandidate;
    GrowthCheckFlag CheckFlag = GrowthCheckFlag::None;

    FIELDS(Blocks, FieldEffects, CurrentBlockIndex, Members, Hands, RemainResetCount, UnselectedTreasureCandidate,
           CheckFlag)
};

struct GrowthMoveResult {
    OrderedMap<int, GrowthBlock> AffectedBlocks; ///< by block index
    std::vector<GrowthFieldEffect> FieldEffects;
    std::vector<GrowthTriggeredEffect> TriggeredEffects;
    std::vector<GrowthMember> Members;
    std::vector<GrowthActionCard> Hands;
    int CurrentBlockIndex = 0;
    std::optional<GrowthTreasureCandidate> TreasureCandidate;

    FIELDS(AffectedBlocks, FieldEffects, TriggeredEffects, Members, Hands, CurrentBlockIndex, TreasureCandidate)
};

struct GrowthResetActionCardResult {
    OrderedMap<StaminaCategory, Stamina> Staminas;
    std::vector<GrowthActionCard> ActionCards;
    int RemainResetCount = 0;

    FIELDS(Staminas, ActionCards, RemainResetCount)
};

} // namespace Shared
