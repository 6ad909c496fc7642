// What happens on the blocks of the board, without having to walk there.
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuBlockActionView.h"
#include "client/scenes/sugoroku/board/SugorokuBonusListPopup.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/board/SugorokuWarpBus.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionStatusView.h"
#include "engine/core/Scene.h"
#include "shared/services/ISugorokuService.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

// Opens the SugorokuMapView preview and then looks for a part of it, so that each effect plays
// over a real board. The result is not checked: callers rely on T being part of that scene.
template <class T> Task<Ptr<T>> FindOnBoardAsync() {
    co_await Preview::OpenAsync("SugorokuMapView", {});
    // The pause gives the board time to build its parts before the search.
    co_await Delay(1);
    co_return Scenes::Find<T>(true);
}

} // namespace

/// The map with a goal.
PREVIEW(SugorokuFarMap) {
    // Being constexpr, the id can be used in the lambda below without a capture.
    constexpr int Map = 102;
    // The set names characters to leave out of the deck, the same place that takes a map's
    // IgnoreCharacterIds elsewhere. The deck is stored with the service before the scene is
    // loaded, so that the screen opens with it.
    const auto deck = MakeSugorokuDeck(*Player::Data(), {4, 8});
    co_await ApiClient::Create<ISugorokuService>().ModifyMemberDeckAsync(Map, deck);
    co_await SceneManager::LoadSceneAsync<SugorokuMapViewPresenter>(
        [](SugorokuMapViewPresenter& screen) { return screen.InitializeAsync(Map, true); });
}
PREVIEW(SugorokuBonus) {
    const auto view = co_await FindOnBoardAsync<SugorokuBlockActionView>();
    co_await view->PlayBonusAnimationAsync({1, 3});
}
PREVIEW(SugorokuBonuses) {
    // One entry for each row of the master, keyed by its id, with its whole time value left and an
    // end in the year 2100, so that none has run out.
    OrderedMap<int, SugorokuBonus> bonuses;
    for (const auto& row : SugorokuBonusMaster::GetList())
        bonuses[row->Id] = {
            .BonusDataId = row->Id, .BonusRemainValue = row->BonusTimeValue, .BonusEndDate = DateTime(2100, 1, 1)};
    co_await ShowPopupAsync<SugorokuBonusListPopup>(bonuses);
}
PREVIEW(SugorokuGrowth) {
    const auto view = co_await FindOnBoardAsync<SugorokuBlockActionView>();
    co_await view->PlayParameterUpAnimationAsync(SugorokuBlockType::Training, 125, true);
}
PREVIEW(SugorokuTreasure) {
    const auto view = co_await FindOnBoardAsync<SugorokuBlockActionView>();
    co_await view->PlayTreasureAnimationAsync(SugorokuTreasureBoxType::Luxury, {32000011});
}
PREVIEW(SugorokuQuestion) {
    const auto view = co_await FindOnBoardAsync<SugorokuBlockActionView>();
    // The callback has nothing to add, so it returns a task that is already finished.
    co_await view->PlayParticleAsync(SugorokuBlockType::Treasure, [] { return Done(); });
}
/// After the free trial, without any points left. The first member cannot grow any more.
PREVIEW(SugorokuPoints) {
    const auto status = co_await FindOnBoardAsync<SugorokuMapActionStatusView>();
    status->SetStatusData({});
    // Replaces the whole entry, so every field but the time falls back to its default. With the
    // last change set to now, no time has passed in which points could have come back.
    PretendAccount().Staminas[StaminaCategory::SugorokuPoint] = {.LastModifiedDateTime = DateTimeHelper::Now()};
    // The deck's first card is copied before it is changed, and the copy then goes in through
    // UpdateCards. A change to the shared card itself would reach everyone who holds it without
    // passing through that update. The lookup with at() throws if the account lacks the card.
    const auto lead = std::make_shared<Card>(*Player::Data()->Cards().at(MakeSugorokuDeck(*Player::Data()).front()));
    lead->SugorokuUpdateParameter = SugorokuCardUpdateParameter{.TotalValueUpRate = 3000, .TotalValue = 80000};
    Player::UpdateCards({{lead->Id, lead}});
}
PREVIEW(SugorokuGoal) {
    const auto view = co_await FindOnBoardAsync<SugorokuBlockActionView>();
    co_await view->PlayGoalAnimationAsync();
}
PREVIEW(SugorokuBus) {
    const auto bus = co_await FindOnBoardAsync<SugorokuWarpBus>();
    co_await bus->PlayWarpEffectAsync();
}

} // namespace Zav
