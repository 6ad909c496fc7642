#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/CardOverwriteParameter.h"
#include "shared/player/Enums.h"
#include "shared/player/Level.h"

namespace Shared {

struct CardMaster;
class IParameterCalculable;
struct UserResponse;

/// A card of a player. Screens share the player's own card and see its changes, so it is held by `std::shared_ptr`. A
/// card with only an `Id` stands for any copy.
struct Card {
    /// The pose of the character's small figure.
    NESTED_ENUM(SDPose, Normal, Good, Bad)
    static constexpr int SpecialIllustMinimumRareValue = 4000;

    int Id = 0;
    Shared::Level Level;
    int LimitBreakCount = 0;
    Shared::Level SkillLevel;
    CardIllustType IllustType = CardIllustType::Normal;
    int Affection = 0;
    DateTime AcquisitionDate;
    int StackCount = 0;
    std::optional<CardOverwriteParameter> OverwriteParameter;
    std::optional<SugorokuCardUpdateParameter> SugorokuUpdateParameter;

    /// Creates a fully grown card for previews. If it lacks the illustration type, a lower one is used.
    static std::shared_ptr<Card> CreatePerfectCard(int id, bool isMaxStackCount, CardIllustType illustType);
    static std::shared_ptr<Card> CreatePerfectCard(int id, CardIllustType illustType = CardIllustType::MaxLimitBreak) {
        return CreatePerfectCard(id, true, illustType);
    }
    static std::shared_ptr<Card> CreateMinimumCard(int id, CardIllustType illustType);

    std::shared_ptr<const CardMaster> Master() const;

    int MaxLevel() const;
    bool CanLevelUp() const { return Level.Value < MaxLevel(); }
    bool CanSkillLevelUp() const;
    bool CanLimitBreak() const;
    bool IsMaxStack() const;
    int DuplicateCardCount(const UserResponse& player) const;
    bool HasDuplicateCard(const UserResponse& player) const { return DuplicateCardCount(player) > 0; }
    /// Whether the player can pay for the next stack step: with a spare copy, or with enough of the stock that replaces
    /// it.
    bool CanStack(const UserResponse& player) const;
    bool CanSelectableSugorokuMainDeck() const { return !CanLevelUp() && !CanLimitBreak(); }
    /// The experience at which a level begins; empty beyond the highest level.
    std::optional<int> LevelToExp(int level) const;
    std::optional<int> SkillLevelToExp(int level) const;

    /// Heart, technique and physical, raised by the levels that the owner has for them.
    std::array<int, 3> GetParameters(const IParameterCalculable& owner) const;
    std::array<int, 3> GetParameters(const std::array<int, 3>& parameterLevels) const;
    /// Like `GetParameters`, without the changes by events.
    std::array<int, 3> GetParametersWithoutOverwrite(const IParameterCalculable& owner) const;
    std::array<int, 3> GetParametersWithoutOverwrite(const std::array<int, 3>& parameterLevels) const;
    std::pair<CardParameterType, int> GetHighestParameter(const IParameterCalculable& owner) const;

    /// The value by which lists are sorted: a number, a date or a text, of the same type for every card.
    using ParameterValue = std::variant<int, DateTime, std::string>;
    ParameterValue GetParameter(CardParameterType type, const IParameterCalculable& owner) const;
    ParameterValue GetParameter(RemasterCardParameterType type, const IParameterCalculable& owner) const;
    bool IsMaxParameter(CardParameterType type) const;

    int PassiveSkillLevel() const;
    float GetPassiveSkillValue() const;

    bool IsCharacterRankTarget() const;
    /// The card's contribution to the rank of its character.
    int GetCharacterRankValue() const;

    bool HasMultipleIllustType(bool isDifferentLimitedAndMaxLimited) const;
    /// The next illustration when the player switches between them.
    CardIllustType GetNextIllustType() const;
    /// The offset that keeps a point of the illustration in view, as a fraction of half its size.
    float GetCardIllustFocusDistance(IllustFocusType type, bool isHome = false) const;

    bool IsNavigationCard() const;
    /// Whether the card's stack count unlocks a function of navigation cards: one of the steps that provide it, or all
    /// of them.
    bool IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory category, bool validateAll = false) const;
    bool CanUnlockNavigationUiFunction() const;

    EpisodeStatus GetEpisodeStatus(const UserResponse& player) const;

    // The paths of its images.
    std::string GetTexturePathOption() const;
    std::string GetTexturePath(std::string_view prefix, std::string_view extension) const;
    std::string GetCardImagePath() const { return GetTexturePath("card_chara", ".jpg"); }
    std::string GetIconImagePath(CardIconTextureSize size = CardIconTextureSize::Normal) const {
        return GetTexturePath(size == CardIconTextureSize::Big ? "card_bigIcon" : "card_icon", ".jpg");
    }
    /// The image of the small figure in a costume, optionally at the DJ's desk.
    static std::string GetSDImagePath(SDPose pose, int clothId, bool isDj);
    std::string GetTransparentImagePath() const;

    // The protocol does not prescribe the field order.
    DECLARE_FIELDS
};

using CardsById = OrderedMap<int, std::shared_ptr<Card>>;

} // namespace Shared
