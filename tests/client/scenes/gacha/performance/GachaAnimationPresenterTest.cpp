/*
 * Runs the performance that follows a draw and checks where it leads: past cards not worth
 * stopping for, to the result, or to another screen when the result cannot be shown. OpenDraw
 * builds a response from the given cards and loads the scene with it, after which the tests tap,
 * break something or let a service call fail. Errors are announced with ExpectError before the
 * step that causes them.
 */
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"

#include "client/app/links/DeepLinkManager.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/openings/GachaAnimationNextMemberAnimation.h"
#include "client/scenes/gacha/performance/reveal/CardGetAnimator.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "engine/core/Random.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class GachaAnimationPresenterTest : public GameFixture {
  protected:
    static constexpr int Star1 = 40001, Star2 = 60001, Star3 = 30001;

    void OpenDraw(std::vector<GachaCard> cards) {
        GachaResponse response;
        response.DrawCards = std::move(cards);
        const auto draw =
            std::make_shared<GachaDrawData>(std::move(response), GachaDrawMaster::FirstOrDefault(), false, 1);
        Run(SceneManager::LoadSceneAsync<GachaAnimationPresenter>([draw](GachaAnimationPresenter& screen) {
            // Seeded right before the screen is initialised, so that random numbers drawn while
            // the scene loads do not change the performance.
            Random::Shared() = Random(1);
            return screen.InitializeAsync(draw);
        }));
    }
    static std::string RevealedName() {
        const auto reveal = Scenes::Find<GachaAnimationNameView>();
        return reveal ? reveal->GetComponentsInChildren<Label>(true).at(0)->Text() : "";
    }
};

TEST_F(GachaAnimationPresenterTest, SkippingStopsAtTheFirstNewCardWorthSeeing) {
    using enum GachaCardStatus;
    // The skip passes the new Star2 and the duplicate Star3 and halts at the new Star3. The Star1
    // behind it shows that the performance then goes on at its normal pace.
    OpenDraw({{Star2, NewCard}, {Star3, AddDuplicate}, {Star3, NewCard}, {Star1, NewCard}});
    Do({"tap \"Skip\""});
    RunUntil([] { return IsShown<GachaAnimationCardAnimation>(); });
    EXPECT_EQ(Scenes::Find<GachaAnimationCardAnimation>()->Name(), "Illustration");
    Do({"pause 4", "tap at 0.5 0.5", "pause 2"}); // the next silhouette waits for a tap, which this button is not
    EXPECT_TRUE(IsShown<GachaAnimationNextMemberAnimation>()); // the skipping has ended
    Do({"back"});
    WaitFor<GachaResultPresenter>();
}

TEST_F(GachaAnimationPresenterTest, NoFrameShowsACardBeforeItsFlash) {
    OpenDraw({{Star3, GachaCardStatus::NewCard}});
    Do({"tap \"Skip\""});
    RunUntil([] { return IsShown<GachaAnimationCardAnimation>(); });
    const auto flash = Scenes::Find<GachaAnimationCardAnimation>()->transform().Find("Flash");
    // The flash must be opaque in the very first frame in which the card is shown, or the card
    // would be seen too early.
    EXPECT_EQ(flash->gameObject().GetComponent<Image>()->Alpha(), 1);
}

TEST_F(GachaAnimationPresenterTest, AnErrorLeadsToTheResult) {
    ExpectError("the performance of a draw ends early");
    OpenDraw({{Star2, GachaCardStatus::NewCard}});
    // Takes away the animation that is playing, so that the performance fails midway.
    Scenes::Find<GachaAnimationNextMemberAnimation>()->gameObject().Destroy();
    WaitFor<GachaResultPresenter>();
}

TEST_F(GachaAnimationPresenterTest, AResultThatCannotBeShownLeadsBack) {
    // Opened first, so that there is a screen to return to.
    Open<GachaTopPresenter>(
        [](GachaTopPresenter& screen) { return screen.InitializeAsync(GachaTopPresenter::Context()); });
    Answer("Audition Gacha!", "Close");
    OpenDraw({{Star2, GachaCardStatus::NewCard}});
    // Emptied once the draw is on screen, so the performance starts normally and the failure comes
    // with the result.
    ReplaceTable<GachaMaster>("");
    ExpectError("GachaMaster");
    Do({"tap \"Skip\""});
    WaitFor<GachaTopPresenter>();
    // Deep links have to work again on this way out too.
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
}

TEST_F(GachaAnimationPresenterTest, WithoutAWayBackTheTitleFollows) {
    OpenDraw({{Star2, GachaCardStatus::NewCard}});
    ReplaceTable<GachaMaster>("");
    ExpectError("GachaMaster");
    // No top screen was opened before, and with this call refused none can be opened now, which
    // leaves the title.
    FailCall("IGachaService/GetStatusAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("GetStatusAsync");
    Do({"tap \"Skip\"", "dismiss \"Return to Title Screen\" until Title"});
}

TEST_F(GachaAnimationPresenterTest, AHeaderWithoutItsPointsDoesNotKeepTheResultAway) {
    OpenDraw({{Star2, GachaCardStatus::NewCard}});
    // Only the header's points fail here: the player dismisses the popup and still gets the
    // result.
    FailCall("IUserService/GetMileageStatusAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("GetMileageStatusAsync");
    Do({"tap \"Skip\"", "dismiss Popup/\"OK\" until GachaResult"});
}

} // namespace
} // namespace Zav
