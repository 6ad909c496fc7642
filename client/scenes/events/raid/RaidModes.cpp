/*
 * Defines how a live runs against a raid boss, with a normal deck or with an all-star deck.
 * WithRaidBoss answers from the live's RaidBossMaster whatever the base mode is, and RaidMode and
 * RaidAllStarMode add their own rules, start, finish and exits. For a special boss, both refresh
 * through FindSpecialBossAsync, which may replace RaidBossMaster in the shared live, so what was
 * read from it earlier can belong to the former boss.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/Popup.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/data/player/Player.h"
#include "client/live/modes/allstar/AllStarMode.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/player/Club.h"
#include "shared/services/IEventRaidService.h"

namespace Zav {
namespace {

EventMaster::Row GetCurrentEvent() { return EventMaster::GetCurrentOrDefault(DateTimeHelper::Now()); }

/// Whether the live's deck is of the kind that the boss asks for.
bool HasDeckFor(const RaidBossInfo& boss, const LiveStartInfo& live) {
    // Compares two yes-or-no answers, so a normal deck fits a boss that is not of the all-star
    // type and the reverse. An all-star boss met with a normal deck gives false, as does a boss
    // without a special row.
    const auto special = RaidSpecialBossMaster::OfBoss(boss.BossId);
    return special && (special->RaidType == RaidType::AllStarRaid) == live.IsRaidAllStar();
}

/// Finds the special boss that can be challenged now. Returns whether it is the chosen one. Without one for this deck,
/// the player returns to home.
Task<bool> FindSpecialBossAsync(std::shared_ptr<LiveStartInfo> live) {
    const auto event = GetCurrentEvent();
    // Without a current event there is nothing to ask the server, and the chosen boss is kept.
    if (!event)
        co_return true;
    const auto active = co_await ApiClient::Create<IEventRaidService>().GetActiveSpecialBossesAsync(event->Id);
    if (active.Bosses.size() > 1)
        throw Error("現状複数のスペシャルレイドボスには未対応");
    // A boss that asks for the other kind of deck is treated like no boss at all, since the live's
    // deck cannot be used against it.
    const bool hasBoss = !active.Bosses.empty() && HasDeckFor(active.Bosses.front(), *live);
    if (hasBoss && active.Bosses.front().BossId == live->RaidBossMaster->Id)
        co_return true;
    // Held until the coroutine ends, so the input block stays released while either popup below
    // waits for the player.
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    if (!hasBoss) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::CanNotChallengeRaid);
        SceneManager::LoadSceneAsync<HomePresenter>().Forget(); // home waits for the end of this load
        throw OperationCanceled();
    }
    // The caller shares this live, so it has the new boss before the popup appears. The false
    // below tells it that the boss is no longer the one chosen.
    live->RaidBossMaster = active.Bosses.front().Master();
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::RaidBossFinished);
    co_return false;
}

bool CanChallengeSpecialBoss() {
    const auto event = GetCurrentEvent();
    // Without an event the lookup runs with id 0. The result is true if the player's inventory
    // pays for at least one more challenge.
    const auto boss = RaidSpecialBossMaster::OfEvent(event ? event->Id : 0);
    return boss && boss->ChallengeCount(Player::Data()->Inventory) >= 1;
}

} // namespace

/// What a boss brings to a live, whatever deck it is played with.
template <class Mode> class WithRaidBoss : public Mode {
  public:
    // This and the getters below read the boss at the time of the call, so they follow a boss that
    // was replaced by a refresh.
    std::string GetName(const LiveStartInfo& live) const override { return live.RaidBossMaster->Name; }
    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.RaidBossMaster->GetClub();
    }
    int GetEventAggregationId(const LiveStartInfo& live) const override { return live.RaidBossMaster->Id; }
    // The pointer is borrowed from the boss row that the live holds. Fetch it again after a
    // refresh.
    const IParameterBonusMaster* GetParameterBonus(const LiveStartInfo& live) const override {
        return live.RaidBossMaster.get();
    }

    bool HasExit(LiveResultExit exit, const LiveResultData& result) const override {
        // The way back from a special boss depends on whether another challenge can be paid, and
        // the base mode is not asked. In the remaining cases Again is refused and the base mode
        // decides: Back from an ordinary boss, for example, is up to LiveMode.
        if (exit == LiveResultExit::Back && result.LiveStartInfo->IsSpecialRaidBoss())
            return CanChallengeSpecialBoss();
        return exit != LiveResultExit::Again && Mode::HasExit(exit, result);
    }
};

/// A live against a raid boss with a deck of the player.
class RaidMode : public WithRaidBoss<LiveMode> {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsRaid() && !live.IsRaidAllStar(); }
    LiveRules GetRules(const LiveStartInfo& live) const override {
        const auto bonus = live.RaidBossMaster->CharacterMatchParameterBonus();
        // Lives against a special boss do not count for fan activity. A high score exists only if
        // the boss has no bonus for matching characters, or one with the value 0.
        return {.ComparesPlayers = false,
                .CountsForFanActivity = !live.IsSpecialRaidBoss(),
                .HasHighScore = !bonus || bonus->Value == 0};
    }

    Task<bool> RefreshAsync(std::shared_ptr<LiveStartInfo> live) const override {
        // An ordinary boss needs no request here and is kept as chosen. The condition is evaluated
        // before the move, so live is still valid when it is read.
        return live->IsSpecialRaidBoss() ? FindSpecialBossAsync(std::move(live)) : Done(true);
    }
    Task<> ShowOpponentAsync(const LiveStartInfo& live, LiveCharacterManager& characters,
                             const std::vector<int>& members, LiveStageState state) const override {
        // In the Picture state the characters are left alone. Otherwise the raid begins with them,
        // and the last argument says whether the stage is about to turn into the picture.
        if (state == LiveStageState::Picture)
            return Done();
        return characters.BeginRaidAsync(*live.RaidBossMaster, members, state == LiveStageState::BecomesPicture);
    }

    /// A private room has nothing to play once its boss is gone.
    Task<bool> LeaveAsync(Result result) const override {
        const auto live = result->LiveStartInfo;
        // Both conditions are needed: a way back to another screen is kept even if the boss is
        // gone, and a private room is kept while its boss is in term. Changing the scene type
        // sends the player to the boss selection instead. The result is false in either case.
        if (live->WayBack.BackSceneType == &ClassOf<PrivateMultiMatchingPresenter>() &&
            !IsValidTerm(*live->RaidBossMaster)) {
            co_await Popup().ShowOkPopupAsync(DefinedGameTextType::RaidBossFinished);
            live->WayBack.BackSceneType = &ClassOf<RaidBossSelectPresenter>();
        }
        co_return false;
    }
};

/// A live against a special raid boss with a deck of 16 cards.
class RaidAllStarMode : public WithRaidBoss<AllStarMode> {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override {
        return {.Cutins = LiveCutins::AllStar, .CountsForFanActivity = false, .HasHighScore = false};
    }
    /// The deck's club items are not reported.
    OrderedMap<int, int> GetClubItems(const LiveStartInfo& live) const override { return live.ClubEffectItemIds; }

    Task<bool> RefreshAsync(std::shared_ptr<LiveStartInfo> live) const override {
        // Unlike RaidMode, this asks the server without a condition, because an all-star live is
        // played against a special boss.
        return FindSpecialBossAsync(std::move(live));
    }

    Task<int64_t> StartAsync(Live live) const override {
        // The event comes from the boss and not from the clock, so OrLeaveEventAsync gets the
        // event that this live belongs to.
        const auto started =
            co_await OrLeaveEventAsync(ApiClient::Create<IEventRaidService>().StartRaidAllStarSoloLiveAsync(
                                           live->RaidAllStarInfo->ToRequest(FirstChartId(*live))),
                                       EventMaster::GetOrDefault(live->RaidBossMaster->EventId));
        // The answer carries the stocks that the start has changed. Storing them here keeps later
        // checks of the inventory, such as CanChallengeSpecialBoss, in step with the server.
        Player::UpdateStocks(started.AffectedStocks);
        co_return started.PlayIdx;
    }
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto answer = co_await ApiClient::Create<IEventRaidService>().FinishRaidAllStarLiveAsync(request);
        // Cards and clear infos are worked out from the live, the rest is moved out of the answer,
        // which is not used again.
        co_return LiveResult{.Rewards = std::move(answer.Rewards),
                             .Cards = GetCards(*live),
                             .ClearInfos = ConvertClearInfoToClearInfos(answer.ClearInfo, *live),
                             .EventData = std::move(answer.EventData),
                             .Inventory = std::move(answer.Inventory),
                             .UpdatedStampCards = std::move(answer.UpdatedStampCards)};
    }

    /// A failed song has no event result.
    LiveResultStep GetNextStep(const LiveResult& result) const override {
        return result.EventData.empty() ? LiveResultStep::Exits : LiveResultStep::EventResult;
    }
    bool HasExit(LiveResultExit exit, const LiveResultData& result) const override {
        // Takes away the recommendations, then applies the rules for a raid boss, so Back still
        // depends on a payable challenge.
        return exit != LiveResultExit::Recommendations && WithRaidBoss::HasExit(exit, result);
    }
    void ShowRewardPopup(const LiveResultData& result) const override {
        const auto& rewards = result.LiveResult.Rewards;
        RewardListPopup::ShowAsync(DefinedGameTextType::AllStarRaidRewardTitle, "", {rewards.begin(), rewards.end()})
            .Forget();
    }

  protected:
    // Borrowed from the live, which must outlive its use.
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.RaidAllStarInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::RaidMode)
LIVE_MODE(Zav::RaidAllStarMode)
