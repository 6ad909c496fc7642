#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/live/results/growth/EventGrowthBattleResults.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/growth/battle/EventGrowthGoBattlePopup.h"
#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"
#include "engine/core/RectTransform.h"
#include "engine/scene/Template.h"
#include "shared/services/IEventGrowthService.h"
#include "shared/services/ILiveService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// Begins a run with the player's decks, or goes on with the running one, and opens its map.
PREVIEW(GrowthRun) {
    const auto event = GetGrowthEventForDebug();
    const auto started = co_await ApiClient::Create<IEventGrowthService>().StartAsync(event->Id);
    Player::UpdateStamina(started);
    Player::UpdateStocks(started.AffectedStocks);
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// Begins a run with the player's decks, and leaves it for the event top.
PREVIEW(GrowthStarted) {
    const auto event = GetGrowthEventForDebug();
    co_await ApiClient::Create<IEventGrowthService>().StartAsync(event->Id);
    co_await EventTopPresenter::LoadAsync(event);
}

namespace {

/// Plays the card that trains most until the run waits for something, and returns its state.
Task<GrowthMapStatus> GoOnAsync(int eventId) {
    const auto service = ApiClient::Create<IEventGrowthService>();
    co_await service.StartAsync(eventId);
    for (;;) {
        const auto status = co_await service.GetMapStatusAsync(eventId);
        if (status.CheckFlag == GrowthCheckFlag::TreasureCheck || status.CheckFlag == GrowthCheckFlag::LiveBeforeCheck)
            co_return status;
        const auto gain = [&](const GrowthActionCard& card) {
            return card.GetEffectValue(status.Members.front(), nullptr, 1) *
                   int(card.GetMemberCardParameters(*Player::Data()).size());
        };
        co_await service.MoveToAsync(eventId, std::ranges::max(status.Hands, {}, gain).CardId);
    }
}

/// The same, until an opponent waits. Takes what is offered on the way.
Task<GrowthMapStatus> GoToOpponentAsync(int eventId) {
    for (;;) {
        const auto status = co_await GoOnAsync(eventId);
        if (status.CheckFlag != GrowthCheckFlag::TreasureCheck)
            co_return status;
        co_await ApiClient::Create<IEventGrowthService>().SelectTreasure(eventId, 0);
    }
}

/// Wins a battle without playing it.
Task<> WinBattleAsync(int aggregationId) {
    constexpr int Chart = 1100012, Score = 300'000;
    const auto service = ApiClient::Create<ILiveService>();
    const auto live = co_await service.StartSoloLiveAsync({.ChartIds = {Chart}, .EventAggregationId = aggregationId});
    co_await service.FinishAsync({.PlayIdx = live.PlayIdx, .ScoreData = {.Hp = 1, .Score = Score, .PerfectCount = 50}});
    co_await Player::InitializeAsync({}); // the result has passed the game's copy of the account by
}

/// Plays a run up to an opponent, and chooses a song for the battle.
Task<> GoToBattleAsync(int sequence) {
    const auto event = GetGrowthEventForDebug();
    for (;;) {
        const auto status = co_await GoToOpponentAsync(event->Id);
        const auto enemy = GrowthBattleEnemyMaster::Get(status.Blocks.at(size_t(status.CurrentBlockIndex)).ExtraInfo);
        if (enemy->Sequence == sequence)
            co_return co_await EventGrowthMusicSelectPresenter::LoadAsync(event, enemy->Id, status.Members);
        co_await WinBattleAsync(enemy->AggregationId);
    }
}

} // namespace

PREVIEW(GrowthBattle) { co_await GoToBattleAsync(1); }
PREVIEW(GrowthLastBattle) { co_await GoToBattleAsync(3); }

/// The map on which the next opponent waits.
PREVIEW(GrowthOpponentWaits) {
    const auto event = GetGrowthEventForDebug();
    co_await GoToOpponentAsync(event->Id);
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// Begins runs until one finds a treasure before the first opponent.
PREVIEW(GrowthTreasure) {
    const auto event = GetGrowthEventForDebug();
    while ((co_await GoOnAsync(event->Id)).CheckFlag != GrowthCheckFlag::TreasureCheck)
        co_await ApiClient::Create<IEventGrowthService>().ResetGameStateAsync(event->Id);
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// Begins runs until a block has raised the training for some moves.
PREVIEW(GrowthMoreTraining) {
    const auto event = GetGrowthEventForDebug();
    const auto service = ApiClient::Create<IEventGrowthService>();
    for (;;) {
        co_await service.StartAsync(event->Id);
        const auto status = co_await service.GetMapStatusAsync(event->Id);
        const auto moved = co_await service.MoveToAsync(event->Id, status.Hands.front().CardId);
        if (!moved.FieldEffects.empty())
            break;
        co_await service.ResetGameStateAsync(event->Id);
    }
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// Begins runs until the first card leads to somebody on the way.
PREVIEW(GrowthBeforeCharacter) {
    const auto event = GetGrowthEventForDebug();
    const auto service = ApiClient::Create<IEventGrowthService>();
    for (;;) {
        co_await service.StartAsync(event->Id);
        const auto status = co_await service.GetMapStatusAsync(event->Id);
        if (status.Blocks.at(size_t(status.Hands.front().MoveCount)).Category == GrowthBlockCategory::Character)
            break;
        co_await service.ResetGameStateAsync(event->Id);
    }
    co_await EventGrowthMapPresenter::LoadAsync(event);
}

/// The last opponent.
PREVIEW(GrowthOpponent) {
    co_await ShowPopupAsync<EventGrowthGoBattlePopup>(GrowthBattleEnemyMaster::Get(3), GetGrowthEventForDebug());
}

namespace {

template <class T> Task<> ShowOutcomeAsync(std::string path, int enemyId, bool isWon) {
    const auto result = co_await Template::LoadAsync<T>(path);
    auto& shown = result->template Instantiate<T>(&Preview::Stage());
    std::vector<std::shared_ptr<Card>> cards;
    for (const int id : {10001, 20001, 30001, 40001})
        cards.push_back(Card::CreateMinimumCard(id, CardIllustType::LimitBreak));
    co_await shown.LoadTextureAsync(enemyId, cards);
    co_await shown.PlayAnimationAndWaitAsync(isWon);
}

} // namespace

/// A lost battle against the first opponent.
PREVIEW(GrowthLoss) {
    co_await ShowOutcomeAsync<EventGrowthNormalBattleResult>("live/results/growth/NormalBattleResult", 1, false);
}

/// The last opponent gives up.
PREVIEW(GrowthLastWin) {
    co_await ShowOutcomeAsync<EventGrowthBattleResult>("live/results/growth/BattleResult", 3, true);
}

/// What a member leaves after the last win.
PREVIEW(GrowthSDCard) {
    co_await ShowPopupAsync<CardParameterOverwriterPopup>(80002, CardOverwriteParameter{{21000, 15000, 19000}, 6});
}

/// A choice between two SD cards.
PREVIEW(GrowthSDCards) {
    const auto choices = std::make_shared<CardParameterOverwriterSelectPopup::Choices>();
    (*choices)[80002] = {{{18000, 17000, 16000}, {}}, {{21000, 15000, 19000}, 6}};
    co_await CardParameterOverwriterSelectPopup::TryToShowCardParameterOverwriterSelectPopupAsync(6, choices);
}

/// Cards of a veteran, and an empty place.
PREVIEW(GrowthActionCards) {
    const auto card =
        co_await Template::LoadAsync<EventGrowthActionCard>(std::string(EventGrowthActionCard::TemplatePath));
    for (int i = 0; const int id : {10001, 30002, 40001, 0}) {
        auto& shown = card->Instantiate<EventGrowthActionCard>(&Preview::Stage());
        dynamic_cast<RectTransform&>(shown.transform()).SetAnchoredPosition({-480.0f + 320.0f * float(i++), 0});
        co_await shown.SetDataAsync(GrowthActionCard::CreateGrowthActionCard(id, *Player::Data()));
    }
}

} // namespace Zav
