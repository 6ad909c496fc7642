#pragma once
#include "client/data/music/ChartModel.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "engine/core/Task.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/LiveStart.h"
#include "shared/player/Card.h"
#include "shared/player/Club.h"
#include "shared/player/UserProfile.h"

namespace Shared {
struct ChampionshipSetlistStatus;
struct Deck;
struct EventMaster;
struct EventMedleySetlistMaster;
struct GradeMusicListMaster;
struct QuestBlockMaster;
struct LiveStartStockInfo;
struct RaidBossMaster;
struct UserClubResponse;
class IParameterBonusMaster;
} // namespace Shared

namespace Zav {

class LiveMode;
class LiveStartRaidAllStarInfo;
class LiveStartTowerInfo;
class PassiveSkillData;
struct ADVLiveInfo;
struct LiveStartGrowthInfo;
struct LiveStartSugorokuInfo;

ENUM(SinglePlayType, Normal, Recording)

/// The way back from a live. The screen that starts the live fills it in.
struct LiveWayBack {
    const ComponentClass* BackSceneType = nullptr; ///< the screen to return to; null for home
    DefinedGameTextType ButtonText = DefinedGameTextType::ToMusicSelect;
    /// Opens the screen after the results if the back stack does not hold it; empty for home.
    std::function<Task<>()> ReopenAsync = nullptr;
    /// The event that must still be running to return there.
    std::shared_ptr<const EventMaster> BackSceneAvailableTerm = nullptr;

    std::string GetBackButtonText() const { return ToText(ButtonText); }
};

/// The parameters of a live: its charts, options and mode, and where the player goes afterwards. The starting screen
/// creates it, the results still hold it, and playing again reuses it.
///
/// A mode's members are set only in that mode. `Mode` knows what differs in it.
struct LiveStartInfo {
    std::vector<std::shared_ptr<ChartModel>> Charts; ///< several for a medley, in playing order

    // Sent to the server
    int VoltageUseCount = 0;
    int DeckId = 0;
    int BoostUseCount = 0;                      ///< event items spent in place of voltage
    std::optional<DJBoothLiveData> DJBoothData; ///< set for a medley from a club
    int AssistStatus = 0;                       ///< `AssistOption::StatusCode`

    std::shared_ptr<UserProfile> DJBoothOwnerProfile;
    bool IsMulti = false;
    bool IsPrivateRoom = false;
    bool IsRehearsal = false; ///< costs nothing and earns nothing
    bool IsDJSimulator = false;
    LiveWayBack WayBack;
    Shared::LiveType LiveType = LiveType::Single;
    std::shared_ptr<const EventMedleySetlistMaster> SetlistMaster;
    std::shared_ptr<const Shared::RaidBossMaster> RaidBossMaster;
    std::shared_ptr<LiveStartRaidAllStarInfo> RaidAllStarInfo;
    std::shared_ptr<const Shared::QuestBlockMaster> QuestBlockMaster;
    std::shared_ptr<LiveStartTowerInfo> TowerInfo;
    std::shared_ptr<ChampionshipSetlistStatus> ChampionshipInfo;
    std::shared_ptr<const GradeMusicListMaster> GradeMaster;
    std::shared_ptr<LiveStartGrowthInfo> GrowthInfo;
    std::shared_ptr<Zav::ADVLiveInfo> ADVLiveInfo; ///< the story that leads to the live
    std::shared_ptr<LiveStartSugorokuInfo> SugorokuInfo;
    bool IsDirectOtherMedley = false; ///< started in the club of another player
    bool IsEditingMedley = false;     ///< the player tries out a set list of their own club
    bool IsSharedSetList = false;
    bool IsTraining = false;
    bool RecordMiniChampionship = false;
    bool IsSimpleMode = false;
    bool IsQuestAfterRecovery = false;
    bool IsActiveSlotBonusTime = false;
    SinglePlayType PlayType = SinglePlayType::Normal;
    bool IsMusicSpecified = false; ///< the song was not chosen by the player, so there is no selection to return to
    Zav::SoundOutputDeviceType SoundOutputDeviceType = SoundOutputDeviceType::Auto;
    bool IsTutorialLesson = false;
    std::vector<std::shared_ptr<Card>> ClubCards; ///< main cards of the club's owner, for a medley from there
    OrderedMap<int, int> ClubEffectItemIds;       ///< by spot: the club items that `GetDeckPower` counted

    /// A live for development: it costs little and skips the screens before it.
    static std::shared_ptr<LiveStartInfo> CreateMock(bool isMedley = false, bool isGrowth = false, bool isRave = false,
                                                     bool isSugoroku = false);

    /// The way to play that applies to the live.
    const LiveMode& Mode() const;

    /// Builds the start request. Build it anew for each start, so that it never repeats an earlier choice of the
    /// player.
    LiveStartRequest ToRequest() const;
    std::vector<int> ChartIds() const;
    /// The event whose ranking the live counts for; 0 for none.
    int EventAggregationId() const;

    bool IsGrowth() const { return GrowthInfo != nullptr; }
    bool IsSugoroku() const { return SugorokuInfo != nullptr; }
    bool IsGrade() const { return GradeMaster != nullptr; }
    bool IsQuest() const { return QuestBlockMaster != nullptr; }
    bool IsRaid() const { return RaidBossMaster != nullptr; }
    bool IsRaidAllStar() const { return RaidAllStarInfo != nullptr; }
    bool IsTower() const { return TowerInfo != nullptr; }
    bool IsChampionship() const { return ChampionshipInfo != nullptr; }
    bool IsADVLive() const { return ADVLiveInfo != nullptr; }
    bool IsMedley() const { return Charts.size() > 1; }
    /// Whether it is a single chart that teaches how to play.
    bool IsLesson() const;
    /// Whether it is a single chart of the highest difficulty, which is unlocked for a limited time.
    bool IsVanticSingle() const;
    /// Whether the player may shuffle the lanes.
    bool IsAvailableLaneRandomize() const;
    /// Whether the quest determines the cards.
    bool HasQuestDeck() const;
    bool IsSpecialRaidBoss() const;

    /// The club shown as the stage: the live's own, or a copy of the player's as it is now.
    std::shared_ptr<Shared::Club> Club() const;
    /// The bonus that increases the parameters of certain cards; null for none.
    const IParameterBonusMaster* ParameterBonusMaster() const;
    int GetTargetScore() const;
    int GetDeckPower();
    /// The cards whose passive skills are active, and whether each is in a support slot. With `deckId` 0, those of the
    /// live's deck.
    std::vector<std::pair<std::shared_ptr<Card>, bool>> GetActivePassiveSkillCards(int deckId = 0) const;
    std::shared_ptr<PassiveSkillData> GetPassiveSkillData() const;
    /// The player's deck `deckId`, or by default the live's. Throws if there is none.
    const Deck& GetOwnDeck(int deckId = 0) const;
    /// The main cards of the player's own deck, even if the live is played with another one.
    std::vector<std::shared_ptr<Card>> GetOwnDeckCards() const;
    /// The ids of the cards whose characters appear in the live.
    std::vector<int> GetPlayMainCardIds() const;
    /// Title and subtitle for display.
    std::pair<std::string, std::string> GetMusicInfo() const;

    /// Turns the live into a medley from a club.
    LiveStartInfo& SetDJBoothData(const UserClubResponse& model, std::string setTitle, bool isSharedSetList);
    /// Returns to the other player's club if the medley was started there; otherwise returns false.
    Task<bool> GoToOthersDjBoothOndemand() const;

  private:
    std::shared_ptr<Shared::Club> _djBoothClub; ///< null without a medley from a club
};

/// Whether the player holds the items that a start costs.
bool HasResource(const LiveStartStockInfo& cost);

} // namespace Zav
