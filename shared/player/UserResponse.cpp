/*
 * Answers questions about a player's stored state: ranks, useful rewards, decks, clubs and the
 * view for others. The methods look ids up in `Inventory` and the maps beside it; `CanGetReward`
 * builds on `GetCardReward`, and both `MainDeckMainCards` and `ToUserDetailProfile` on `MainDeck`.
 * Only the non-const `GetParameterLevels` changes the state.
 */
#include "shared/player/UserResponse.h"

#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

namespace Shared {

DEFINE_FIELDS(UserResponse, Profile, Inventory, UserDecks, MainDeckId, ChartClearInfos, Staminas, UnitLevels, Episodes,
              TutorialPhase, _parameterLevels, ClubDecks, ClubVisualDeckId, ClubFormationId, CharacterClothes,
              FavoriteStamps, LiveSEs, MusicFavoriteDecks, JukeboxInfos, TutorialButtonRecords, UnitSurveyResultId,
              ChartHighScoreRatings, VanticDifficultyUnlockLimitDateTimes, SharedFlierIds, ClearedQuestIds,
              ApplyOwnCharacterDisplayModeToOthers)

using Zarodor::Extensions::GetOrDefault;

ParameterLevels& UserResponse::GetParameterLevels(int characterId) {
    // Adds the character on first access, so even a mere look through a non-const object leaves an
    // entry in the serialized map. The check keeps existing levels from being reset.
    if (!_parameterLevels.contains(characterId))
        _parameterLevels[characterId].fill({1, 0});
    return _parameterLevels[characterId];
}

ParameterLevels UserResponse::GetParameterLevels(int characterId) const {
    // A character without an entry gets the same starting levels, but nothing is stored.
    constexpr Level First{1, 0};
    return GetOrDefault(_parameterLevels, characterId, {First, First, First});
}

int UserResponse::GetCharacterRank(int characterId) const {
    int rank = GetOrDefault(Inventory.BonusDigRankLevel, characterId);
    // Adds to the bonus ranks. Cards without a row in the master data count for nothing.
    for (auto& [id, card] : Cards())
        if (const auto row = CardMaster::GetOrDefault(id); row && row->Character()->IsAnyOf({&characterId, 1}))
            rank += card->GetCharacterRankValue();
    return rank;
}

Reward UserResponse::GetCardReward(int cardId) const {
    auto card = GetOrDefault(Cards(), cardId);
    if (!card)
        return {RewardCategory::Card, cardId, 1};
    // Stacked and spare copies count together. With a maximum of 4, a stack of 2 and 1 spare give
    // 3, so `Num` is 1; a second spare makes it 0.
    const int copies = card->StackCount + GetOrDefault(Inventory.DuplicateCards, cardId);
    return {RewardCategory::DuplicateCard, cardId, copies < card->Master()->MaxStackCount()};
}

bool UserResponse::CanGetReward(RewardCategory category, int id) const {
    switch (category) {
    // An owned card can still be useful as a copy, so cards go by the count and not by `contains`.
    case RewardCategory::Card:
    case RewardCategory::DuplicateCard:
        return GetCardReward(id).Num > 0;
    case RewardCategory::ClubItem:
        return !Inventory.ClubItems.contains(id);
    case RewardCategory::Music:
        return !Inventory.Musics.contains(id);
    case RewardCategory::Stamp:
        return !Inventory.Stamps.contains(id);
    case RewardCategory::Honor:
        return !Inventory.Honors.contains(id);
    case RewardCategory::Cloth:
        return !Inventory.Clothes.contains(id);
    case RewardCategory::BirthdayFlower:
        return !Inventory.BirthdayFlowers.contains(id);
    case RewardCategory::Bgm:
        return !Inventory.JukeboxMusics.contains(id);
    case RewardCategory::AudioDrama:
        return !Inventory.AudioDramas.contains(id);
    default:
        return true;
    }
}

bool UserResponse::IsEpisodeRead(EpisodeCategory category, int id) const {
    return std::ranges::any_of(Episodes, [&](const Episode& episode) {
        return episode.Category == category && episode.Id == id && episode.Status == EpisodeStatus::ReadCompleted;
    });
}

std::shared_ptr<Deck> UserResponse::MainDeck() const { return GetOrDefault(UserDecks, MainDeckId); }

std::vector<std::shared_ptr<Card>> UserResponse::MainDeckMainCards() const {
    std::vector<std::shared_ptr<Card>> cards;
    // Ids without an owned card are skipped, so an index in the result need not match the deck's
    // slot.
    if (auto deck = MainDeck())
        for (int id : deck->MainCardIds())
            if (auto card = GetOrDefault(Cards(), id))
                cards.push_back(card);
    return cards;
}

Club UserResponse::GetClub(std::optional<int> deckId) const {
    auto deck = ClubDecks.find(deckId.value_or(ClubVisualDeckId));
    if (deck == ClubDecks.end())
        throw Zarodor::KeyNotFoundException("ClubDeck", deckId.value_or(ClubVisualDeckId));
    Club club;
    club.FormationId = ClubFormationId;
    // A spot whose item the player lacks stays out of the club.
    for (auto& [spot, id] : deck->second.ItemIds)
        if (auto item = GetOrDefault(Inventory.ClubItems, id))
            club.Items[spot] = item;
    return club;
}

UserDetailProfile UserResponse::ToUserDetailProfile() const {
    UserDetailProfile detail;
    detail.Profile = Profile;
    // The deck and the clear infos are shared as well, while the maps are copies. Friend status,
    // wishlists and hidden items keep their defaults here.
    detail.MainDeck = MainDeck();
    detail.Cards() = Cards();
    detail.ChartClearInfos = ChartClearInfos;
    detail.ParameterLevels() = ParameterLevels();
    detail.ChartHighScoreRatings = ChartHighScoreRatings;
    return detail;
}

} // namespace Shared
