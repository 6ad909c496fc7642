/*
 * Replays the performance of a card that the player owns while the card's detail screen is being
 * left, and checks that the player still ends up at home.
 */
#include "client/scenes/gacha/performance/PlayGachaAnimationPresenter.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using PlayGachaAnimationPresenterTest = GameFixture;

TEST_F(PlayGachaAnimationPresenterTest, LeadsHomeWhenAnotherFingerHasLeftTheCardBefore) {
    const auto card = Player::Data()->Cards().begin()->second;
    Open<CardTopPresenter>();
    Run(OpenScreenAsync<CardDetailPresenter>(card));
    // Neither task is awaited, so going back and loading the performance overlap, as with two
    // fingers on the screen.
    SceneManager::BackAsync().Forget();
    SceneManager::LoadSceneAsync<PlayGachaAnimationPresenter>([card](PlayGachaAnimationPresenter& screen) {
        screen.LoadGachaAnimationSceneAsync(card).Forget();
    }).Forget();
    Do({"dismiss \"Skip\" or TapToNext until Home"});
}

} // namespace
} // namespace Zav
