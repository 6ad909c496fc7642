#pragma once
#include "client/data/live/LiveRules.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/PassiveSkillData.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"

namespace Zarodor::Scene {
class IModule;
}

namespace Zav {

class LiveCharacterManager;
class LiveModel;
struct LiveResultData;

/// A song of a run: several lives in a row that have one result.
struct LiveRunSong {
    int ChartId = 0;
    bool IsSecret = false;  ///< the player must not know it yet
    bool IsReached = false; ///< in the current run
};

/// What differs between the ways to play a song. The defaults are the ordinary live with a deck of the player.
///
/// A mode is a class without state. It overrides what differs, says when it applies, and registers itself at global
/// scope of a .cpp file in its feature's folder:
///
///     LIVE_MODE(Zav::TowerMode)
///
/// Medleys, rooms, practice, recordings, lessons and the tutorial combine with any mode. They stay members of
/// `LiveStartInfo`, and callers ask for them beside the mode.
class LiveMode : public Retained {
  public:
    using Cards = std::vector<std::shared_ptr<Card>>;
    using Live = std::shared_ptr<const LiveStartInfo>;
    using Result = std::shared_ptr<const LiveResultData>;

    /// At most one mode applies to a live.
    virtual bool Applies(const LiveStartInfo&) const { return false; }
    virtual LiveRules GetRules(const LiveStartInfo&) const { return {}; }
    /// The name of the way to play, for headers.
    virtual std::string GetName(const LiveStartInfo& live) const;
    virtual std::string GetMedleyTitle(const LiveStartInfo& live) const;

    // ---- the deck

    /// The cards whose characters appear and whose skills are used.
    virtual Cards GetCards(const LiveStartInfo& live) const;
    /// The card that the player may see behind the lanes; null for none.
    virtual std::shared_ptr<Card> GetLeader(const LiveStartInfo& live) const;
    /// The costumes in the club, by card id. Empty for those of the main deck.
    virtual std::vector<int> GetClothIds(const LiveStartInfo& live) const;
    /// With the player's deck, also chooses `ClubEffectItemIds`.
    virtual int GetDeckPower(LiveStartInfo& live) const;
    /// The cards whose passive skills are active, and whether each is in a support slot. `deckId` is the player's deck.
    virtual PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo& live, int deckId) const;
    /// The club items that are in effect, by spot.
    virtual OrderedMap<int, int> GetClubItems(const LiveStartInfo& live) const { return live.ClubEffectItemIds; }
    /// The event whose ranking the live counts for; 0 for none.
    virtual int GetEventAggregationId(const LiveStartInfo& live) const;
    /// The bonus that increases the parameters of certain cards; null for none.
    virtual const IParameterBonusMaster* GetParameterBonus(const LiveStartInfo& live) const;

    // ---- before the live

    /// Renews what may have changed since the live was chosen. Returns false if it has become another one, of which the
    /// player was told. Throws if it cannot be played any more.
    virtual Task<bool> RefreshAsync(std::shared_ptr<LiveStartInfo>) const { return Done(true); }
    /// The introduction that covers `caller` while the live loads; nothing for the usual one, with the live's cards.
    virtual std::optional<Task<>> IntroduceAsync(const LiveStartInfo& live,
                                                 const Ptr<Zarodor::Scene::IModule>& caller) const;
    /// Loads the live's screen; nothing for that of the ordinary live.
    virtual std::optional<Task<>> LoadScreenAsync(const std::shared_ptr<LiveStartInfo>& live) const;
    /// Reports the start to the server and updates the player. Returns the play's id.
    virtual Task<int64_t> StartAsync(Live live) const;

    // ---- the live

    virtual ChartSectionType GetSection(const LiveStartInfo&) const { return ChartSectionType::Full; }
    /// Whether the song's video plays. `isChosen` is the player's wish, for songs that have one.
    virtual bool WantsMovie(const LiveStartInfo&, bool isChosen) const { return isChosen; }
    virtual int GetTargetScore(const LiveStartInfo& live) const { return live.GetTargetScore(); }
    /// Adds what else changes the score. Called once, when the live is set up.
    virtual void Prepare(const LiveStartInfo&, const std::shared_ptr<LiveModel>&) const {}

    /// The club shown as the stage; null for the player's own.
    virtual std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo&) const { return nullptr; }
    /// Brings the opponent on the stage, which `members` face. Called before the stage becomes a picture, and when the
    /// song begins.
    virtual Task<> ShowOpponentAsync(const LiveStartInfo&, LiveCharacterManager&, const std::vector<int>& /*members*/,
                                     LiveStageState) const {
        return Done();
    }
    /// The cards that speak for the opponent.
    virtual std::vector<int> GetOpponentCardIds(const LiveStartInfo&) const { return {}; }

    // ---- several lives in a row

    /// The totals of the run, which are shown in place of the live's own values; null for a single live.
    virtual std::shared_ptr<LiveModel> GetTotal() const { return nullptr; }
    /// All songs of the run; empty for a single live.
    virtual std::vector<LiveRunSong> GetRun(const LiveStartInfo&) const { return {}; }
    /// Whether the current live is the last of its run.
    virtual bool IsRunOver() const { return false; }
    /// Opens the next live from the results of the one before.
    virtual Task<> StartNextAsync(Ptr<Zarodor::Scene::IModule> /*results*/) const { return Done(); }
    /// Shows the results of all lives of the run.
    virtual Task<> ShowRunAsync(ScoreViewType) const { return Done(); }

    // ---- after the live

    virtual LiveFinishType GetFinishType(const LiveStartInfo& live, const ScoreData& score) const;
    /// Whether even the best score fails without HP.
    bool NeedsHP(const LiveStartInfo& live) const;
    /// Whether the finish is reported and has a result.
    virtual bool HasResult(LiveFinishType) const { return true; }
    /// Reports the finish, and converts the response to a normal result.
    virtual Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel> model,
                                         LiveFinishRequest request) const;
    /// What follows a live without a result; nothing to return to the screen before.
    virtual std::optional<Task<>> ContinueAsync(const LiveStartInfo&) const { return std::nullopt; }
    /// Called when the player has left a live before its end.
    virtual Task<> RetireAsync(Live) const { return Done(); }

    // ---- the results

    /// The previous best score of that type.
    virtual int GetHighScore(const LiveStartInfo& live, ScoreViewType type) const;
    virtual LiveResultStep GetNextStep(const LiveResult& result) const;
    /// Whether the results may offer that exit. The caller also tests what is the same in all modes.
    virtual bool HasExit(LiveResultExit exit, const LiveResultData& result) const;
    /// How a shared result names the song and the success; empty for the usual words.
    virtual std::vector<std::string> GetShareTexts(const LiveStartInfo&, ClearRank) const { return {}; }
    /// Called when the exits appear, for rewards of the mode's own.
    virtual void ShowRewardPopup(const LiveResultData&) const {}
    /// Called when the player returns from the results. Returns whether it has opened another screen, so that the
    /// results need not return to the one before.
    virtual Task<bool> LeaveAsync(Result) const { return Done(false); }

    /// The mode of the live, or the ordinary one.
    static const LiveMode& Of(const LiveStartInfo& live);
    static bool Register(std::shared_ptr<const LiveMode> mode);

  protected:
    /// The event whose bonus cards raise the power of the player's deck; null for none.
    virtual std::shared_ptr<const EventMaster> GetBonusEvent(const LiveStartInfo& live) const;

    static int FirstChartId(const LiveStartInfo& live) { return live.Charts.front()->Master->Id; }
    /// The player's record of the first chart, by its id. Empty if the server has none, and has sent an empty record.
    static OrderedMap<int, std::shared_ptr<ClearInfo>>
    ConvertClearInfoToClearInfos(const std::shared_ptr<ClearInfo>& clearInfo, const LiveStartInfo& live);
};

} // namespace Zav

#define LIVE_MODE(...)                                                                                                 \
    [[maybe_unused]] static const bool ENGINE_JOIN(liveModeRegistered, __COUNTER__) =                                  \
        ::Zav::LiveMode::Register(std::make_shared<const __VA_ARGS__>());
