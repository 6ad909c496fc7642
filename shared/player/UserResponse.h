#pragma once
#include "shared/live/MusicRecords.h"
#include "shared/player/Club.h"
#include "shared/player/Episode.h"
#include "shared/player/Inventory.h"
#include "shared/player/Stamina.h"
#include "shared/player/UserDetailProfile.h"
#include "shared/player/UserRecords.h"

namespace Shared {

/// The player's complete state on the server.
struct UserResponse : IParameterCalculable {
    std::shared_ptr<UserProfile> Profile;
    Shared::Inventory Inventory;
    OrderedMap<int, std::shared_ptr<Deck>> UserDecks;
    int MainDeckId = 0;
    OrderedMap<int, std::shared_ptr<ClearInfo>> ChartClearInfos;
    OrderedMap<StaminaCategory, Stamina> Staminas;
    OrderedMap<int, Level> UnitLevels;
    std::vector<Episode> Episodes;
    Shared::TutorialPhase TutorialPhase = TutorialPhase::None;
    OrderedMap<int, ClubDeck> ClubDecks;
    int ClubVisualDeckId = 0; ///< the layout that the club shows
    int ClubFormationId = 0;
    OrderedMap<int, int> CharacterClothes; ///< the chosen one by character
    std::vector<int> FavoriteStamps;
    OrderedMap<LiveSECategory, int> LiveSEs; ///< of the active preset
    OrderedMap<int, MusicFavoriteDeck> MusicFavoriteDecks;
    OrderedMap<JukeboxPlaceType, int> JukeboxInfos;
    std::vector<TutorialButtonRecord> TutorialButtonRecords;
    int UnitSurveyResultId = 0;
    OrderedMap<int, int> ChartHighScoreRatings;
    /// The time until which a chart that was unlocked with an item stays playable.
    OrderedMap<int, DateTime> VanticDifficultyUnlockLimitDateTimes;
    std::vector<int> SharedFlierIds;
    std::vector<int> ClearedQuestIds;
    bool ApplyOwnCharacterDisplayModeToOthers = false;
    int TutorialMissionNum = 0; ///< the next beginner mission, as the client counts them; not serialized

    // Accessors for the inventory.
    const CardsById& Cards() const override { return Inventory.Cards; }
    CardsById& Cards() { return Inventory.Cards; }
    auto& Stocks() { return Inventory.Stocks; }
    auto& Stocks() const { return Inventory.Stocks; }
    auto& DuplicateCards() { return Inventory.DuplicateCards; }
    auto& DuplicateCards() const { return Inventory.DuplicateCards; }
    auto& ClubItems() { return Inventory.ClubItems; }
    auto& ClubItems() const { return Inventory.ClubItems; }
    auto& Musics() { return Inventory.Musics; }
    auto& Musics() const { return Inventory.Musics; }
    auto& Honors() { return Inventory.Honors; }
    auto& Honors() const { return Inventory.Honors; }
    auto& Clothes() { return Inventory.Clothes; }
    auto& Clothes() const { return Inventory.Clothes; }
    auto& JukeboxMusics() { return Inventory.JukeboxMusics; }
    auto& JukeboxMusics() const { return Inventory.JukeboxMusics; }

    const OrderedMap<int, Shared::ParameterLevels>& ParameterLevels() const override { return _parameterLevels; }
    /// The stored levels of a character. They begin at 1.
    Shared::ParameterLevels& GetParameterLevels(int characterId);
    Shared::ParameterLevels GetParameterLevels(int characterId) const;

    /// The rank of a character: the sum of the player's cards of the character, and additional ranks.
    int GetCharacterRank(int characterId) const;
    /// The effect of receiving a card for this player: the card, a spare copy, or nothing if no more can be used.
    Reward GetCardReward(int cardId) const;
    /// Whether the reward is still useful to the player. Most things can be owned only once.
    bool CanGetReward(RewardCategory category, int id) const;
    bool IsEpisodeRead(EpisodeCategory category, int id) const;

    /// Null when there is no such deck.
    std::shared_ptr<Deck> MainDeck() const;
    /// The main cards of the main deck that the player has.
    std::vector<std::shared_ptr<Card>> MainDeckMainCards() const;
    /// The club in one of the player's layouts, by default the visible one. Throws for an unknown layout.
    Club GetClub(std::optional<int> deckId = {}) const;
    /// The data that other players see. It shares the profile and the cards.
    UserDetailProfile ToUserDetailProfile() const;

  private:
    OrderedMap<int, Shared::ParameterLevels> _parameterLevels;

    // The position of UnitSurveyResultId (19) is fixed by the protocol.
    DECLARE_FIELDS
};

} // namespace Shared
