/*
 * Derives what a card can do, how strong it is and how it looks from its few stored values and the
 * master tables. Almost every method starts at Master(), which finds the row by Id, and takes its
 * limits from the rarity of that row. All parameter methods end in GrownParameters and differ only
 * in whether event values and rates take part. Nothing is cached, so a change to the level, limit
 * breaks or stack shows in the next call.
 */
#include "shared/player/Card.h"

#include "engine/core/Format.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardExpMaster.h"
#include "shared/masters/CardHomeDisplayMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/player/CharacterRankConsts.h"
#include "shared/player/UserResponse.h"

#include <numeric>

namespace Shared {

// The header only declares the field list, so a new member of Card must be added here as well to
// be part of it.
DEFINE_FIELDS(Card, Id, Level, LimitBreakCount, SkillLevel, IllustType, Affection, AcquisitionDate, StackCount,
              OverwriteParameter, SugorokuUpdateParameter)

using Zarodor::Extensions::GetOrDefault;

std::shared_ptr<Card> Card::CreatePerfectCard(int id, bool isMaxStackCount, CardIllustType illustType) {
    auto card = std::make_shared<Card>();
    card->Id = id;
    // Id must be set before this call, because Master() looks the row up by it.
    auto master = card->Master();
    auto rarity = master->Rarity();
    card->LimitBreakCount = master->MaxLimitBreakCount();
    card->Level.Value = rarity->MaxLevels.empty() ? 0 : rarity->MaxLevels.back();
    if (auto skill = master->MaxSkillExpMaster())
        card->SkillLevel.Value = skill->Level;
    card->StackCount = isMaxStackCount ? master->MaxStackCount() : 0;
    // Compares by enumerator order: without a premium picture, MaxLimitBreak is lowered to
    // LimitBreak, and lower types stay as they are.
    if (!rarity->HasPremiumIllust())
        illustType = std::min(illustType, CardIllustType::LimitBreak);
    // A card whose row allows no limit breaks has a count of 0 here and keeps the normal picture,
    // whatever was asked for.
    card->IllustType = card->LimitBreakCount ? illustType : CardIllustType::Normal;
    return card;
}

// Reads no master row, so the illustration type is taken as given and not lowered as in
// CreatePerfectCard.
std::shared_ptr<Card> Card::CreateMinimumCard(int id, CardIllustType illustType) {
    auto card = std::make_shared<Card>();
    card->Id = id;
    card->Level.Value = 1;
    card->SkillLevel.Value = 1;
    card->IllustType = illustType;
    return card;
}

CardMaster::Row Card::Master() const { return CardMaster::Get(Id); }

// Growth

int Card::MaxLevel() const {
    auto rarity = Master()->Rarity();
    auto& levels = rarity->MaxLevels;
    // One entry per limit break count, with the last one repeating. With {40, 50, 60}, count 1
    // gives 50 and count 7 gives 60. Negative counts become 0 before the cast, which would
    // otherwise turn them into huge indices.
    return levels.empty() ? 0 : levels[std::min(size_t(std::max(LimitBreakCount, 0)), levels.size() - 1)];
}

bool Card::CanSkillLevelUp() const {
    auto highest = Master()->MaxSkillExpMaster();
    // A card without a skill row has nothing to raise, so the null test must come first.
    return highest && SkillLevel.Value < highest->Level;
}

bool Card::CanLimitBreak() const { return LimitBreakCount < Master()->MaxLimitBreakCount(); }
bool Card::IsMaxStack() const { return StackCount >= Master()->MaxStackCount(); }

int Card::DuplicateCardCount(const UserResponse& player) const {
    return GetOrDefault(player.Inventory.DuplicateCards, Id);
}

bool Card::CanStack(const UserResponse& player) const {
    if (IsMaxStack())
        return false;
    // A spare copy is enough by itself; the stock is checked only when there is none.
    if (HasDuplicateCard(player))
        return true;
    auto master = Master();
    auto stock = master->GetCommonCardStackStock();
    // The stock may be null, so it is tested before its id and amount are read.
    return master->CanUseCommonCardStackStock && stock &&
           GetOrDefault(player.Inventory.Stocks, stock->Id) >= stock->ConsumeAmount;
}

std::optional<int> Card::LevelToExp(int level) const {
    // The bound depends on the current limit breaks, so a level that is empty now may have a value
    // after the next one.
    auto row = level <= MaxLevel() ? CardExpMaster::GetOrDefault(level) : nullptr;
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

std::optional<int> Card::SkillLevelToExp(int level) const {
    // Skill experience depends on level and rarity together. There is no separate bound; a missing
    // row marks the end.
    auto row = SkillExpMaster::GetOrDefault({level, Master()->RarityId});
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

// Parameters

namespace {

/// Parameters grow with the level, up to the highest level of the rarity. Limit breaks raise all of them, and stacking
/// increases the largest. Values that a growth event has overridden apply unchanged at any level.
std::array<int, 3> GrownParameters(const Card& card, const CardMaster& master, const CardOverwriteParameter* overwrite,
                                   const std::array<int, 3>& parameterLevels, double upRate) {
    auto rarity = master.Rarity();
    std::array<int, 3> grown{}, largest = master.MaxParameters;
    if (overwrite) {
        // Copies at most three values; a shorter list leaves the rest at 0.
        std::copy_n(overwrite->Parameters.begin(), std::min(overwrite->Parameters.size(), grown.size()), grown.begin());
        // The stack bonus must go to the largest of the overridden values, which may be another
        // parameter than the largest in the master row.
        largest = grown;
    } else {
        // Uses the highest level of the rarity, not the card's current MaxLevel(), so a limit
        // break does not lower the values. At least 1, to avoid dividing by zero.
        const int highestLevel = rarity->MaxLevels.empty() ? 1 : std::max(rarity->MaxLevels.back(), 1);
        // At level 30 of 60, a maximum of 5000 gives 2500 plus the limit break bonus. The product
        // is taken in 64 bits so that it cannot overflow an int.
        for (size_t i = 0; i < grown.size(); ++i)
            grown[i] = int(int64_t(master.MaxParameters[i]) * card.Level.Value / highestLevel) +
                       rarity->GetLimitBreakBonus(card.LimitBreakCount);
    }
    // Added before the percentages below, so they raise the stack bonus too.
    grown[size_t(CardMaster::GetMaxParameterIndex(largest))] += rarity->GetCardStackBonus(card.StackCount);
    for (size_t i = 0; i < grown.size(); ++i) {
        // A level without a row adds 0 percent instead of failing.
        auto level = ParameterLevelMaster::GetOrDefault(parameterLevels[i]);
        const double percent = 100 + double(level ? level->EffectValue : 0);
        // The two rates multiply. With 2500, an effect of 10 and a rate of 5, the result is 2500 *
        // 1.10 * 1.05 = 2887.5 before Truncate. Rounding once at the end avoids losing a fraction
        // at each step.
        grown[i] = Truncate(grown[i] * percent / 100 * (100 + upRate) / 100);
    }
    return grown;
}

double UpRate(const Card& card) {
    return card.SugorokuUpdateParameter ? card.SugorokuUpdateParameter->UpRateToDouble() : 0;
}

int Sum(const std::array<int, 3>& parameters) { return std::accumulate(parameters.begin(), parameters.end(), 0); }

std::array<int, 3> LevelsOf(const Card& card, const IParameterCalculable& owner) {
    // The owner's levels belong to the character, so all cards of one character share them.
    return owner.GetParameterRawLevels(card.Master()->Character()->CharacterId());
}

} // namespace

std::array<int, 3> Card::GetParameters(const std::array<int, 3>& parameterLevels) const {
    // The board game has converted a card's values from growth events to a rate, so they must not apply twice.
    const double upRate = UpRate(*this);
    auto* overwrite = OverwriteParameter && upRate <= 0 ? &*OverwriteParameter : nullptr;
    return GrownParameters(*this, *Master(), overwrite, parameterLevels, upRate);
}
std::array<int, 3> Card::GetParameters(const IParameterCalculable& owner) const {
    return GetParameters(LevelsOf(*this, owner));
}

std::array<int, 3> Card::GetParametersWithoutOverwrite(const std::array<int, 3>& parameterLevels) const {
    // The rate is 0 as well, so this leaves out both the overridden values and the board game's
    // change.
    return GrownParameters(*this, *Master(), nullptr, parameterLevels, 0);
}
std::array<int, 3> Card::GetParametersWithoutOverwrite(const IParameterCalculable& owner) const {
    return GetParametersWithoutOverwrite(LevelsOf(*this, owner));
}

std::pair<CardParameterType, int> Card::GetHighestParameter(const IParameterCalculable& owner) const {
    auto parameters = GetParameters(owner);
    int index = CardMaster::GetMaxParameterIndex(parameters);
    // Relies on Param0 to Param2 being consecutive and in array order: index 2 becomes Param2.
    return {CardParameterType(int(CardParameterType::Param0) + index), parameters[size_t(index)]};
}

Card::ParameterValue Card::GetParameter(CardParameterType type, const IParameterCalculable& owner) const {
    switch (type) {
    case CardParameterType::AcquisitionDate:
        return AcquisitionDate;
    case CardParameterType::Rarity:
        return Master()->Rarity()->Value;
    case CardParameterType::CardLevel:
        return Level.Value;
    case CardParameterType::Affection:
        return Affection;
    case CardParameterType::TotalValue:
        return Sum(GetParameters(owner));
    case CardParameterType::Param0:
    case CardParameterType::Param1:
    case CardParameterType::Param2:
        // For a card with a positive rate, single parameters are given without it, while
        // TotalValue still includes it.
        return (UpRate(*this) > 0 ? GetParametersWithoutOverwrite(owner)
                                  : GetParameters(owner))[size_t(type) - size_t(CardParameterType::Param0)];
    case CardParameterType::SkillLevel:
        return SkillLevel.Value;
    case CardParameterType::SkillName:
        return Master()->SkillName;
    case CardParameterType::CharacterId:
        return Master()->Character()->CharacterId();
    case CardParameterType::StackCount:
        return StackCount;
    }
    throw Error("Unsupported type: " + ToText(type));
}

Card::ParameterValue Card::GetParameter(RemasterCardParameterType type, const IParameterCalculable& owner) const {
    switch (type) {
    case RemasterCardParameterType::TotalValue:
        return Sum(GetParameters(owner));
    case RemasterCardParameterType::ReleaseDate:
        return Master()->StartDate;
    case RemasterCardParameterType::Character:
        return Master()->Character()->CharacterId();
    }
    throw Error("Unsupported type: " + ToText(type));
}

bool Card::IsMaxParameter(CardParameterType type) const {
    switch (type) {
    case CardParameterType::CardLevel:
        return !CanLevelUp();
    case CardParameterType::TotalValue:
    case CardParameterType::Param0:
    case CardParameterType::Param1:
    case CardParameterType::Param2:
        // Both tests are needed: a card at its current level cap can still grow, because a limit
        // break raises the cap and adds a bonus.
        return !CanLevelUp() && !CanLimitBreak();
    case CardParameterType::SkillLevel:
        return !CanSkillLevelUp();
    default:
        return false;
    }
}

int Card::PassiveSkillLevel() const {
    // Counts from 1 for a card that has never been stacked; 0 is kept for cards without a passive
    // skill.
    return Master()->PassiveSkillType() == PassiveSkillType::None ? 0 : StackCount + 1;
}

float Card::GetPassiveSkillValue() const {
    auto master = Master();
    auto skill = master->PassiveSkill();
    int maxStack = master->MaxStackCount();
    // Also guards the division by maxStack below.
    if (!skill || maxStack == 0)
        return 0;
    const float min = skill->MinValue * 10000, max = skill->MaxValue * 10000;
    // Interpolates from minimum to maximum by stack. With 0.1 to 0.3 and 2 of 4 stacks, it is
    // (1000 + 0.5 * 2000) / 10000 = 0.2. Stacks beyond the maximum add nothing.
    return (min + Clamp01(float(StackCount) / float(maxStack)) * (max - min)) / 10000;
}

bool Card::IsCharacterRankTarget() const { return Affection >= CharacterRankConsts::AffectionBorder; }

int Card::GetCharacterRankValue() const {
    // At level 60, skill level 5 and passive level 3, the value is 60 + 4 * 8 = 92. Below the
    // affection border it is 0, however far the card has grown.
    return IsCharacterRankTarget() ? Level.Value + 4 * (SkillLevel.Value + PassiveSkillLevel()) : 0;
}

// Pictures

bool Card::HasMultipleIllustType(bool isDifferentLimitedAndMaxLimited) const {
    auto rarity = Master()->Rarity();
    // Such a rarity has no separate normal picture, so a choice exists only if the caller tells
    // the two upgraded types apart.
    if (rarity->HasOnlyUpgradedIllust())
        return isDifferentLimitedAndMaxLimited && rarity->HasPremiumIllust();
    return !rarity->LimitBreakBonuses.empty();
}

CardIllustType Card::GetNextIllustType() const {
    auto rarity = Master()->Rarity();
    const bool hasAllLimitBreaks = !CanLimitBreak();
    // Here the switch goes between LimitBreak and MaxLimitBreak, and stays at LimitBreak until
    // every limit break is done and a premium picture exists.
    if (rarity->HasOnlyUpgradedIllust()) {
        if (!hasAllLimitBreaks || IllustType == CardIllustType::MaxLimitBreak || !rarity->HasPremiumIllust())
            return CardIllustType::LimitBreak;
    } else if (IllustType == CardIllustType::Normal && LimitBreakCount > 0)
        return CardIllustType::LimitBreak;
    // Other rarities go from Normal to LimitBreak, then to MaxLimitBreak if it is available, and
    // back to Normal.
    return rarity->HasPremiumIllust() && IllustType == CardIllustType::LimitBreak && hasAllLimitBreaks
               ? CardIllustType::MaxLimitBreak
               : CardIllustType::Normal;
}

float Card::GetCardIllustFocusDistance(IllustFocusType type, bool isHome) const {
    // Generic because the home row and the master row are different types with the same distance
    // fields.
    auto distance = [&](auto& row) {
        auto& distances = type == IllustFocusType::HeadY ? row.IllustHeadDistances : row.IllustCenterDistances;
        if (distances.empty())
            return 0.0f;
        // The second entry serves both upgraded types; if there is only one entry, it serves all
        // types.
        return distances[distances.size() > 1 && IllustType != CardIllustType::Normal ? 1 : 0];
    };
    auto home = isHome ? CardHomeDisplayMaster::GetOrDefault(Id) : nullptr;
    // Falls back to the master row only when the home row is missing; a home row with an empty
    // list gives 0.
    return home ? distance(*home) : distance(*Master());
}

std::string Card::GetTexturePathOption() const {
    // Both upgraded types share the suffix "1", so the path does not tell LimitBreak from
    // MaxLimitBreak.
    return IllustType != CardIllustType::Normal || Master()->Rarity()->HasOnlyUpgradedIllust() ? "1" : "0";
}

std::string Card::GetTexturePath(std::string_view prefix, std::string_view extension) const {
    // The prefix is both folder and file name: "card_icon" and Id 12345 give
    // "ondemand/card_icon/card_icon_000012345_0.jpg" for a normal picture.
    return Format("ondemand/{0}/{1}_{2:000000000}_{3}{4}", prefix, prefix, Id, GetTexturePathOption(), extension);
}

std::string Card::GetSDImagePath(SDPose pose, int clothId, bool isDj) {
    // Poses at the DJ's desk are numbered 10 above the plain ones.
    return Format("ondemand/sd_card_chara/sd_card_chara_{0:000000000}_{1:00}.png", clothId,
                  int(pose) + (isDj ? 10 : 0));
}

std::string Card::GetTransparentImagePath() const {
    return Format("card_chara_transparent_{0:000000000}_{1}", Id, GetTexturePathOption());
}

// Navigation cards and stories

bool Card::IsNavigationCard() const { return Master()->Rarity()->IsNavigationCard(); }

bool Card::IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory category, bool validateAll) const {
    auto config = NavigationCardConfigMaster::GetOrDefault(Id);
    if (!config)
        return false;
    int first = -1, last = -1; // the lowest and highest stack counts that unlock the function
    for (int count = 0; count < int(config->UnlockFunctionsByStackCount.size()); ++count)
        if (config->UnlockFunctionsByStackCount[size_t(count)] & int(category))
            first = first < 0 ? count : first, last = count;
    // If steps 1 and 3 carry the flag, a stack count of 1 is enough, but validateAll needs 3. The
    // test of first rejects functions that no step unlocks, which -1 would otherwise let through.
    return first >= 0 && StackCount >= (validateAll ? last : first);
}

bool Card::CanUnlockNavigationUiFunction() const {
    return IsNavigationCard() && IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory::OutgameUI) &&
           !CanLimitBreak() && !CanLevelUp();
}

EpisodeStatus Card::GetEpisodeStatus(const UserResponse& player) const {
    // Checked first, so a card without an episode is never reported as locked.
    if (!EpisodeMaster::GetOrDefault({EpisodeCategory::Card, Id}))
        return EpisodeStatus::HasNoEpisode;
    auto reward = Master()->GetEpisodeRewardMaster();
    // Without a reward row there is no affection requirement, and the episode counts as open.
    if (reward && Affection < reward->Affection)
        return EpisodeStatus::Locked;
    bool isRead = std::ranges::any_of(player.Episodes, [this](const Episode& episode) {
        // The category must match too, since an id alone does not identify an episode.
        return episode.Category == EpisodeCategory::Card && episode.Id == Id;
    });
    return isRead ? EpisodeStatus::ReadCompleted : EpisodeStatus::Unlocked;
}

} // namespace Shared
