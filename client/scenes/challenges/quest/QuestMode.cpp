/*
 * Defines how a live of a tour differs from other lives: its rules, its cards, its server calls
 * and its end. If the block brings its own deck, cards, leader and power come from the block's
 * master; otherwise the LiveMode base supplies them. The server learns of the block at the start,
 * and of the chart and deck only at the finish. A failed mission has no results, and leaving the
 * results may first play a song's unlock animation. The mode holds no state, so everything is read
 * from the live that is passed in.
 */
#include "client/api/ApiClient.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveMode.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/challenges/quest/QuestLivePresenter.h"
#include "client/scenes/shops/announcements/MusicUnlockAnimationModule.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/player/Club.h"
#include "shared/player/Deck.h"
#include "shared/services/IQuestService.h"

namespace Zav {
namespace {

/// Whether the last block of a tour has unlocked a song.
bool HasUnlockedMusic(const LiveResultData& result) {
    const auto block = result.LiveStartInfo->QuestBlockMaster;
    const auto& inventory = result.LiveResult.Inventory;
    // The block is the last one if no other of its tour has a higher Order. With orders 1 to 3,
    // block 2 finds block 3 and gives false, while block 3 finds none. The inventory may be null
    // and is tested first.
    return inventory && !inventory->Musics.empty() && !QuestBlockMaster::Any([&](auto& other) {
               return other->MapId == block->MapId && other->Order > block->Order;
           });
}

/// Shows the unlock animation. Its module stays loaded until the screen changes, so that the results do not reappear.
Task<> ShowUnlockedMusicAsync(int musicId) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    try {
        const auto music = MusicMaster::Get(musicId);
        const auto module = co_await SceneManager::LoadModuleAsync<MusicUnlockAnimationModule>(nullptr, true);
        co_await module->PlayAsync(music);
    } catch (const OperationCanceled&) {
        // Cancellation must reach the caller. Any other failure is only reported, so that a
        // missing animation does not keep the player from leaving the results.
        throw;
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
}

} // namespace

/// A live of a tour. Its block may determine the deck.
class QuestMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsQuest(); }
    LiveRules GetRules(const LiveStartInfo& live) const override {
        return {.CostsVoltage = false,
                .AllowsAssists = false,
                .AllowsLaneShuffle = false,
                .RetireQuestion = {},
                .AllowsOptions = false,
                .BorrowsCards = live.HasQuestDeck(),
                .ShowsConvertedRewards = false, // the tour's map shows them with the stage's rewards
                .HasEventBonus = false,
                .CountsForFanActivity = false,
                .CountsFullCombo = false,
                .HasTechnicalScore = false};
    }

    Cards GetCards(const LiveStartInfo& live) const override {
        if (!live.HasQuestDeck())
            return LiveMode::GetCards(live);
        Cards cards = live.QuestBlockMaster->GetCards();
        // Cuts a list that is too long. The min keeps resize from filling a shorter one up with
        // null cards.
        cards.resize(std::min<size_t>(cards.size(), Deck::MainCardInDeckCount));
        return cards;
    }
    std::shared_ptr<Card> GetLeader(const LiveStartInfo& live) const override {
        if (!live.HasQuestDeck())
            return LiveMode::GetLeader(live);
        // The first card of the block's deck leads. An empty deck gives null, so callers have to
        // expect that.
        const Cards cards = GetCards(live);
        return cards.empty() ? nullptr : cards.front();
    }
    int GetDeckPower(LiveStartInfo& live) const override {
        return live.HasQuestDeck() ? live.QuestBlockMaster->DeckPower : LiveMode::GetDeckPower(live);
    }
    // Passive skills are left out even if the player's own deck is used.
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.QuestBlockMaster->GetClub();
    }

    std::optional<Task<>> LoadScreenAsync(const std::shared_ptr<LiveStartInfo>& live) const override {
        return OpenScreenAsync<QuestLivePresenter>(live);
    }

    Task<int64_t> StartAsync(Live live) const override {
        // The chart is reported at the end.
        return ApiClient::Create<IQuestService>().StartAsync(live->QuestBlockMaster->Id, live->IsQuestAfterRecovery, 0);
    }

    ChartSectionType GetSection(const LiveStartInfo& live) const override {
        return live.QuestBlockMaster->ChartSection;
    }
    bool WantsMovie(const LiveStartInfo&, bool) const override { return false; }

    LiveFinishType GetFinishType(const LiveStartInfo& live, const ScoreData& score) const override {
        return live.QuestBlockMaster->IsSuccess(score) ? LiveFinishType::MissionSuccess : LiveFinishType::MissionFailed;
    }
    bool HasResult(LiveFinishType type) const override { return type != LiveFinishType::MissionFailed; }
    /// Only values that the player could choose are sent.
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        const auto block = live->QuestBlockMaster;
        // 0 stands for a chart that the player did not choose. In a tour with fixed charts, a
        // block with ChartId 12 sends 0, but one with ChartId 0 sends the chart that was played.
        const int chartId = block->Map()->HasFixedChart() && block->ChartId > 0 ? 0 : FirstChartId(*live);
        // Likewise 0 for the block's own deck, as DeckId does not describe the cards that were
        // played.
        const int deckId = live->HasQuestDeck() ? 0 : live->DeckId;
        auto result = co_await ApiClient::Create<IQuestService>().FinishAsync(request, chartId, deckId);
        // Filled in here from the same source as at the start, so the results show the cards of
        // this live.
        result.Cards = GetCards(*live);
        co_return result;
    }

    bool HasExit(LiveResultExit exit, const LiveResultData&) const override { return exit == LiveResultExit::Return; }
    Task<bool> LeaveAsync(Result result) const override {
        // The check also guarantees a non-null inventory with at least one song, which the line
        // below relies on. Only the first song gets an animation, even if several were won.
        if (HasUnlockedMusic(*result))
            co_await ShowUnlockedMusicAsync(*result->LiveResult.Inventory->Musics.begin());
        co_return false;
    }
};

} // namespace Zav

LIVE_MODE(Zav::QuestMode)
