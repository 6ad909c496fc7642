#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"

namespace Shared {
struct DeckParameterDetail;
struct EventSpecificBonusMaster;
class IParameterBonusMaster;
struct MusicMaster;
struct ParameterLevelMaster;
struct StampMaster;
} // namespace Shared

namespace Zav {

class BeginnersCurrentInfo;
class ChartModel;

/// The client's cache of the player's state: the server's record, patched by later responses.
class Player {
  public:
    /// Loads the record. An account in the middle of the retired first tutorial must start over: the player is told,
    /// the account is deleted, the callback runs, the title loads and the task is cancelled.
    static Task<> InitializeAsync(std::function<void()> resetAccountCallback);

    /// Null before login. `Edit` changes it.
    static const std::shared_ptr<const UserResponse>& Data() { return *data; }
    /// The record, for a change that the server has accepted. `OnChange` announces it, so do not keep the reference.
    static UserResponse& Edit();
    static void SetData(std::shared_ptr<UserResponse> value);
    /// Fires once in each frame in which the record or the notifications were changed. What shows them listens to this,
    /// so nobody has to refresh it: `Player::OnChange().Subscribe([this] { Render(); }).AddTo(*this)`.
    static const Stream<>& OnChange();

    // ---- possessions

    /// With `sumOSDiamond`, any kind of paid diamond counts all paid diamonds.
    static int GetStockNum(int stockId, bool sumOSDiamond = false);
    static int GetFreeDiamondNum() { return GetStockNum(StockMaster::FreeDiamondId); }
    static int GetPaidDiamondNum();
    static int GetDiamondNum() { return GetFreeDiamondNum() + GetPaidDiamondNum(); }
    static int GetCoinNum() { return GetStockNum(StockMaster::CoinId); }
    static int GetSoundShellNum() { return GetStockNum(StockMaster::SoundShellId); }
    static std::vector<RowOf<StampMaster>> GetStamps();
    static std::vector<RowOf<StampMaster>> GetFavoriteStamps();
    static bool IsAudioDramaOwned(int id) { return Data()->Inventory.AudioDramas.contains(id); }

    // ---- cards

    static int GetMaxDeckSupportCardNum();
    static int GetMaxDeckCardNum() { return Deck::MainCardInDeckCount + GetMaxDeckSupportCardNum(); }
    /// Null while the player has no card.
    static std::shared_ptr<Card> GetProfileDisplayCard();
    static DeckParameterDetail GetMainDeckParameterDetail(const EventSpecificBonusMaster* bonusMaster = nullptr,
                                                          const IParameterBonusMaster* otherBonusMaster = nullptr);
    static int GetCharacterRank(int characterId) { return Data()->GetCharacterRank(characterId); }
    /// The highest parameter level that the character can reach now.
    static RowOf<ParameterLevelMaster> GetLimitParameterLevel(int characterId);

    // ---- songs

    static bool IsOwnedMusic(const MusicMaster& music);
    static bool HasMovie(const MusicMaster& music);
    static bool IsFavorite(int deckId, int musicId);
    static bool IsFavorite(int musicId);
    static int GetNewChartHighScoreRating(int chartId);
    static std::map<ChartDifficulty, std::shared_ptr<ChartModel>> GetAllDifficultyChartModels(int musicId);
    static void UpdateMusicFavoriteDeck(int musicId, const std::vector<bool>& statuses);
    static void UpdateMusicFavoriteDeckName(int deckId, std::string deckName);
    /// Publishes the id and the new name of a renamed list of favourite songs.
    static const Stream<std::pair<int, std::string>>& OnUpdateMusicFavoriteDeckName();

    // ---- stories

    static bool IsEpisodeRead(EpisodeCategory category, int id) { return Data()->IsEpisodeRead(category, id); }
    /// The player's record, or a new one that is not stored yet.
    static Episode GetOrCreateEpisode(EpisodeCategory category, int id,
                                      EpisodeStatus createStatus = EpisodeStatus::Unlocked);
    /// Stores a story's progress, and marks it as the last one read.
    static void UpdateEpisode(const Episode& episode);

    // ---- updates from responses

    static void UpdateStocks(const OrderedMap<int, int>& stocks);
    static void UpdateInventory(const Inventory& changes);
    static void UpdateCards(const CardsById& cards);
    static void UpdateDuplicateCards(const OrderedMap<int, int>& duplicateCards);
    static void UpdateStamina(StaminaCategory category, const Stamina& stamina);
    static void UpdateStamina(const OrderedMap<StaminaCategory, Stamina>& staminas) {
        for (auto& [category, stamina] : staminas)
            UpdateStamina(category, stamina);
    }
    /// Accepts any response that has a field `Staminas`.
    template <class Answer>
    requires requires(const Answer& answer) { answer.Staminas; }
    static void UpdateStamina(const Answer& answer) {
        UpdateStamina(answer.Staminas);
    }
    static void UpdateUserLevel(const Level& after);
    static void UpdateUnitLevel(int unitId, const Level& after) { Edit().UnitLevels[unitId] = after; }
    static void UpdateJukebox(JukeboxPlaceType jukeboxPlace, int masterId);
    static void SetClearedQuestIds(std::vector<int> ids);
    static DateTime LastUpdateClearedQuestData() { return *lastUpdateClearedQuestData; }
    /// Removes sounds that are no longer usable and fills the gaps. Returns whether any was removed.
    static bool ValidateAvailableLivSEs(OrderedMap<LiveSECategory, int>& liveSEs);

    // ---- pending rewards and news

    static int GetNotificationCount(NotificationType type);
    static bool HasNotification(NotificationType type) { return GetNotificationCount(type) > 0; }
    static void UpdateNotifications(const OrderedMap<NotificationType, int>& counts);

    static BeginnersCurrentInfo& TutorialMissionInfo();

    // ---- choices passed from one screen to another

    static inline PerLogin<std::pair<int, int>> TempSelectedCardPair; ///< the card before and after a change
    static void ResetSelectedCardPair() { TempSelectedCardPair.Reset(); }
    static inline PerLogin<std::optional<std::vector<int>>> TempFavoriteSettingCardIds;
    static inline PerLogin<int> TempUiSettingCardId;
    static void ResetFavoriteSettingCards() { TempFavoriteSettingCardIds.Reset(), TempUiSettingCardId.Reset(); }

  private:
    static inline PerLogin<std::shared_ptr<UserResponse>> editable;
    static inline PerLogin<std::shared_ptr<const UserResponse>> data; ///< the same record
    static inline PerLogin<DateTime> lastUpdateClearedQuestData;
};

} // namespace Zav
