/*
 * Checks which gacha the top screen opens on, which draws it offers, and what happens from the
 * question about the price to the result. The rules for buttons and for the first gacha run on a
 * status made by hand, without a screen; the other tests load the screen or start a draw and
 * compare client and local server. The saved data influences the opening, so See comes before the
 * load or the model. Tests that expect a reload keep a pointer to the old screen and wait until it
 * is empty.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/SimplePopup.h"
#include "client/data/player/Player.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/gacha/draw/GachaDrawHelper.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "client/scenes/gacha/top/DrawButtons.h"
#include "client/scenes/gacha/top/GachaTopAuditionView.h"
#include "client/scenes/gacha/top/GachaTopBackground.h"
#include "client/scenes/gacha/top/GachaTopModel.h"
#include "client/scenes/gacha/top/GachaTopSlidingWindow.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/modules/StatusHeaderBillingModule.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "engine/storage/Folders.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGachaService.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

// The ids of draws in the tests start with the id of their gacha: 11 to 14 belong to Songs, 31 to
// 35 to Steps, 41 to Audition.
constexpr int Songs = 1, BothShores = 2, Steps = 3, Audition = 4, WithPicture = 5, Festival = 6, Request = 7;

class GachaTopTest : public GameFixture {
  protected:
    /// The ids of a gacha's draw buttons; negative for a disabled one.
    static std::vector<int> ListButtons(int gachaId, const GachaStatus& status) {
        std::vector<int> ids;
        for (const DrawButton& button : GetDrawButtons(*GachaMaster::Get(gachaId), status))
            ids.push_back(button.IsEnabled ? button.Draw->Id : -button.Draw->Id);
        return ids;
    }
    // The model chooses while it is constructed, using the saved data, so See must have run
    // before. With isLast it returns to the gacha looked at last; without it, it looks for the
    // most interesting one.
    static int FindFirst(GachaStatus status, bool isLast) {
        return GachaTopModel(std::make_shared<GachaStatus>(std::move(status)), isLast).SelectedGachaMaster.Value()->Id;
    }
    // Writes a new save instead of adding to the old one. The kinds of gacha already explained are
    // forgotten too, which is why the explanation of auditions opens in many tests and has to be
    // closed before the first tap.
    static void See(std::set<int> ids, int last) {
        GachaSaveData seen;
        seen.CheckedGachaIDs = std::move(ids);
        seen.LastCheckGachaId = last;
        seen.Save();
    }
    // Stops right after the confirmation, so each test can check its own outcome. A failure that
    // should meet the decision has to be queued before this call. The phase is set before the
    // screen loads, because it decides that the tutorial's gacha is shown.
    void DrawAndDecideInTutorial() {
        EditPlayer([](LocalServer::Player& player) {
            player.data.TutorialPhase = TutorialPhase::FinishUnitMatchingVersion2;
            player.data.UnitSurveyResultId = 2;
        });
        Run(GachaTopPresenter::LoadAsync({}));
        Do({"tap DrawButton"});
        Answer("Draw First Signal", "Draw");
        Do({"dismiss \"Skip\" or TapToNext until NormalFooter/OkButton within 200", "tap NormalFooter/OkButton"});
        Answer("This gacha result will be confirmed", "Confirmation");
    }
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(GachaTopTest, TheScreenOpensAgainWhenAGachaEnds) {
    const DateTime end = GachaMaster::Get(BothShores)->EndDate;
    // One minute before the end the screen still opens normally; two minutes later the gacha is
    // over and the open screen must replace itself.
    SetTime(end.AddMinutes(-1));
    Run(GachaTopPresenter::LoadAsync({}));
    Do({"dismiss Popup/\"Close\""});
    const Ptr<GachaTopPresenter> before = Scenes::Find<GachaTopPresenter>();
    SetTime(end.AddMinutes(1));
    // The pointer becomes empty when the old screen is destroyed. Waiting for this first ensures
    // that the next line finds the new screen and not the old one.
    RunUntil([=] { return !before; });
    WaitFor<GachaTopPresenter>();
}

TEST_F(GachaTopTest, EachKindOffersTheDrawsThatAreOpen) {
    EXPECT_THAT(ListButtons(Songs, {}), ElementsAre(11, -13, -14)) << "a free draw comes first";
    // Once the free draw 11 is used up, 12 takes its place and the others are enabled.
    EXPECT_THAT(ListButtons(Songs, {.LimitCounts = {{11, 1}}}), ElementsAre(12, 13, 14));
    // Only the next step is offered: with 31 and 32 done, this is 33. After the last step 35 stays
    // visible but disabled, so the screen does not lose its button.
    EXPECT_THAT(ListButtons(Steps, {.LimitCounts = {{31, 1}, {32, 1}}}), ElementsAre(33));
    const GachaStatus allSteps{.LimitCounts = {{31, 1}, {32, 1}, {33, 1}, {34, 1}, {35, 1}}};
    EXPECT_THAT(ListButtons(Steps, allSteps), ElementsAre(-35));
    EXPECT_EQ(GetDrawButtons(*GachaMaster::Get(Steps), allSteps)[0].Step, 5);
    EXPECT_THAT(ListButtons(Audition, {.AuditionCounts = {{Audition, {0, 2}}}}), ElementsAre(41));
    EXPECT_THAT(ListButtons(Audition, {.AuditionCounts = {{Audition, {0, 3}}}}), IsEmpty());
    // A request gacha with one filled slot offers nothing; its two draws appear when all four
    // slots are filled.
    EXPECT_THAT(ListButtons(Request, {.RemasterGachaStatus = {{Request, {70001, 0, 0, 0}}}}), IsEmpty());
    EXPECT_THAT(ListButtons(Request, {.RemasterGachaStatus = {{Request, {70001, 60002, 30002, 10002}}}}),
                ElementsAre(71, 72));
}

TEST_F(GachaTopTest, ThePictureStaysWhenTheScreenHasOpened) {
    See({}, BothShores);
    Run(GachaTopPresenter::LoadAsync({}));
    const auto background = Scenes::Find<GachaTopBackground>();
    const auto picture = background->transform().Find("Pictures/PickupCharacterCard")->GetComponent<RawImage>();
    // Looks at each frame, since a picture that fades in again after the opening would be back at
    // full strength by the end.
    for (int frame = 0; frame < 60; ++frame) {
        ASSERT_EQ(picture->Alpha(), 1) << frame;
        RunFrames(1);
    }
}

TEST_F(GachaTopTest, TheLastDrawThatTakesDiamondsStandsOut) {
    // Returns the id of the highlighted draw, or 0 if there is none, and checks on the way that no
    // more than one is highlighted.
    const auto findMain = [](int gachaId, const GachaStatus& status) {
        const auto buttons = GetDrawButtons(*GachaMaster::Get(gachaId), status);
        EXPECT_LE(std::ranges::count(buttons, true, &DrawButton::IsMain), 1);
        const auto main = std::ranges::find(buttons, true, &DrawButton::IsMain);
        return main == buttons.end() ? 0 : main->Draw->Id;
    };
    EXPECT_EQ(findMain(Songs, {}), 11) << "the others wait for the free draw";
    EXPECT_EQ(findMain(Songs, {.LimitCounts = {{11, 1}}}), 13) << "the last button takes tickets";
    EXPECT_EQ(findMain(Steps, {.LimitCounts = {{31, 1}, {32, 1}, {33, 1}, {34, 1}, {35, 1}}}), 0);
}

TEST_F(GachaTopTest, OpensOnAFreeDrawThenAnAuditionThenANewGacha) {
    // Gacha 1 is missing from the seen ones. The free draw 11 brings it up first; after that draw
    // the audition wins; once the audition is over, gacha 1 returns because it was not seen. When
    // all are seen, the choice falls back to the last one.
    See({2, 3, 4, 5, 6, 7, 8}, Steps);
    EXPECT_EQ(FindFirst({}, true), Steps);
    EXPECT_EQ(FindFirst({}, false), Songs);
    const GachaStatus hasDrawn{.LimitCounts = {{11, 1}}};
    EXPECT_EQ(FindFirst(hasDrawn, false), Audition);
    GachaStatus isAuditionOver = hasDrawn;
    isAuditionOver.AuditionCounts[Audition] = {2, 0};
    EXPECT_EQ(FindFirst(isAuditionOver, false), Songs) << "it was never looked at";
    See({1, 2, 3, 4, 5, 6, 7, 8, 9}, BothShores);
    EXPECT_EQ(FindFirst(isAuditionOver, false), BothShores);
}

TEST_F(GachaTopTest, AnEmptySlotDoesNotKeepTheScreenClosed) {
    const auto status = std::make_shared<GachaStatus>();
    // Here the first slot is empty and the second is filled. The model has to skip the empty slot
    // to find a picture.
    status->RemasterGachaStatus[Request] = {0, 70001, 0, 0};
    See({}, Request);
    GachaTopModel model(status, true);
    EXPECT_TRUE(model.HasPickupCard());
    EXPECT_TRUE(model.ShowCard.Value());

    // Without these tables no card can be found for any slot. The model must then report that
    // there is nothing to show, so that nobody waits for a picture.
    ReplaceTable<RemasterGachaMemberMaster>("[]");
    ReplaceTable<GachaTableMaster>("[]");
    GachaTopModel empty(status, true);
    EXPECT_FALSE(empty.HasPickupCard());
    EXPECT_FALSE(empty.ShowCard.Value());
    EXPECT_FALSE(empty.GetPickupNextIllustOrCard(true));
}

TEST_F(GachaTopTest, ASecondDrawDuringTheFirstIsIgnored) {
    // The amount would pay for two draws of 2500. The remaining 2500 therefore prove that the
    // second call was ignored, and not that it lacked diamonds.
    SetStock(1, 5000);
    See({}, BothShores);
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    const auto draw = GachaDrawMaster::Get(22);
    // Neither call is awaited, so the second one starts while the first still waits for its
    // answer.
    GachaDrawHelper::ConfirmAndExecuteAsync(draw, {}, nullptr, false).Forget();
    GachaDrawHelper::ConfirmAndExecuteAsync(draw, {}, nullptr, false).Forget();
    Do({"settle"});
    EXPECT_EQ(Scenes::FindAll<ConsumeStockPopup>().size(), 1u);
    Answer("Spend 2500 Diamonds", "Draw");
    Do({"dismiss \"Skip\" or TapToNext or Popup/\"Close\" until GachaResult/NormalFooter/OkButton within 200"});
    EXPECT_EQ(CountCalls("DrawGachaAsync"), 1);
    EXPECT_EQ(AskServer().Stocks().at(1), 2500);
    EXPECT_EQ(Player::GetFreeDiamondNum(), 2500);
}

TEST_F(GachaTopTest, TheScreenIsNotSeenAgainBetweenTheDownloadAndTheAnimation) {
    SetStock(1, 2500);
    See({}, BothShores);
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    const Ptr<GachaTopPresenter> top = Scenes::Find<GachaTopPresenter>();
    // Counts a label as seen only if it is readable on the screen and belongs to the old scene;
    // labels of the download or the animation do not matter.
    const auto isSeen = [&] {
        return std::ranges::any_of(ScreenSurvey().ReadableLabels(),
                                   [&](const Label* label) { return label->transform().IsChildOf(top->transform()); });
    };
    Do({"tap DrawButton#2", "tap Popup/\"Draw\"", "wait Download"});
    // The scene may still be visible until the download covers it. From that moment each frame is
    // checked until the scene is destroyed and the pointer ends the loop.
    RunUntil([&] { return !isSeen(); });
    for (; top; RunFrames(1))
        ASSERT_FALSE(isSeen());
}

TEST_F(GachaTopTest, DrawnCardsBelongToThePlayerAtOnce) {
    // With no duplicates at the start, any that the server reports afterwards come from this draw,
    // so the comparison with the client cannot succeed on old data.
    EditPlayer([](LocalServer::Player& player) { player.data.DuplicateCards().clear(); });
    SetStock(1, 2500);
    GachaDrawHelper::ConfirmAndExecuteAsync(GachaDrawMaster::Get(22), {}, nullptr, false).Forget();
    Answer("Spend 2500 Diamonds", "Draw");
    // The check takes place while the animation is on screen, before the result has opened: the
    // client must not wait for the result to take over the cards.
    WaitFor<GachaAnimationPresenter>();
    EXPECT_FALSE(DeepLinkManager::IsEnabled()) << "a link would skip what was paid for";
    auto user = AskServer();
    EXPECT_FALSE(user.DuplicateCards().empty());
    EXPECT_EQ(Player::Data()->DuplicateCards(), user.DuplicateCards());
    EXPECT_EQ(Player::Data()->Cards().size(), user.Cards().size());
}

TEST_F(GachaTopTest, CancelSpendsNothing) {
    // The task is kept and not forgotten, so that Run can show that refusing the question also
    // ends the draw.
    auto draw = GachaDrawHelper::ConfirmAndExecuteAsync(GachaDrawMaster::Get(22), {}, nullptr, false);
    Answer("Spend 2500 Diamonds", "Cancel");
    Run(std::move(draw));
    auto reset = GachaDrawHelper::ConfirmAuditionResetAndExecuteAsync(GachaDrawMaster::Get(41));
    Answer("reset the result", "Cancel");
    Run(std::move(reset));
    EXPECT_EQ(CountCalls("DrawGachaAsync") + CountCalls("ResetAuditionAsync"), 0);
}

TEST_F(GachaTopTest, EveryQuestionSeparatesThePriceFromItsName) {
    using enum GachaDrawHelper::DrawType;
    constexpr int AuditionDraw = 41, FestivalDraw = 61;
    SetStock(1, 2500);
    // The expected texts contain the space between the amount and the name; without it the
    // question would read 2500Diamonds and would not be found.
    for (const auto& [id, type, question] : {std::tuple(FestivalDraw, Normal, "Spend 2500 Diamonds and draw"),
                                             std::tuple(AuditionDraw, DecideResult, "to keep this result")}) {
        auto answer = GachaDrawHelper::ConfirmAsync(GachaDrawMaster::Get(id), type, nullptr);
        Answer(question, "Cancel");
        Run(std::move(answer));
    }
    OverrideRows<AuditionGachaResetMaster>(R"({"Id": 41, "StockId": 1, "StockAmount": 50})");
    auto reset = GachaDrawHelper::ConfirmAuditionResetAndExecuteAsync(GachaDrawMaster::Get(AuditionDraw));
    Answer("50 Diamonds", "Cancel");
    Run(std::move(reset));
}

TEST_F(GachaTopTest, ABonusThatThePlayerOwnsIsConverted) {
    SetStock(1, 5000);
    OverrideRows<RewardMaster>(R"({"Id": 2110012, "Category": "Honor", "RewardId": 1})"); // after 30 cards
    EditPlayer([](LocalServer::Player& player) { player.data.Honors().insert(1); });
    // Calls the service without the screen. The first half of a converted pair is the original
    // reward, so it is still the honor and not what was given in its place.
    const auto answer = Run(ApiClient::Create<IGachaService>().DrawGachaAsync(92, 1));
    ASSERT_EQ(answer.ConvertedRewards.size(), 1u);
    EXPECT_EQ(answer.ConvertedRewards[0].first.Category, RewardCategory::Honor);
}

TEST_F(GachaTopTest, ANewDayRenewsTheOffersOfAnOpenScreen) {
    SetStock(1, 5000);
    See({Songs}, Songs);
    // Uses up the free draw before the screen loads, so the button asks for 250. This call is also
    // the single one counted at the end.
    Run(ApiClient::Create<IGachaService>().DrawGachaAsync(11, 1)); // today's free draw
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    const Ptr<GachaTopPresenter> yesterdays = Scenes::Find<GachaTopPresenter>();
    Do({"tap DrawButton"});
    // The question must be open before the clock moves; otherwise the screen could reload first
    // and the price of the old day would not be asked at all.
    Run(UntilPopupIsOpen());
    SetTime(DateTimeHelper::Now().AddDays(1));
    Answer("Spend 250 Diamonds", "Draw");
    Answer("The process was interrupted because the date has changed.", "OK");
    RunUntil([&] { return !yesterdays && !SceneManager::IsLoading(); });
    EXPECT_EQ(CountCalls("DrawGachaAsync"), 1) << "yesterday's price is not paid";
    Do({"tap DrawButton"});
    // The free draw is available again on the new day, which shows that the new screen loaded
    // fresh offers.
    Answer("Spend 0 Diamonds", "Cancel");
}

TEST_F(GachaTopTest, ANewDayBringsTheHiddenControlsBack) {
    See({}, BothShores);
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    const Ptr<GachaTopPresenter> yesterdays = Scenes::Find<GachaTopPresenter>();
    Do({"tap HideButton", "pause 1"});
    const auto header = Scenes::Find<StatusHeaderBillingModule>()->GetComponent<CanvasGroup>();
    // Makes sure that the header was really hidden; otherwise the check after the reload would
    // prove nothing.
    ASSERT_EQ(header->Alpha(), 0);
    SetTime(DateTimeHelper::Now().AddDays(1));
    RunUntil([&] { return !yesterdays && !SceneManager::IsLoading(); });
    Do({"pause 1"});
    EXPECT_EQ(Scenes::Find<StatusHeaderBillingModule>()->GetComponent<CanvasGroup>()->Alpha(), 1);
    // A visible header is not enough: the draw button has to react again as well.
    Do({"tap DrawButton"});
    Answer("Spend", "Cancel");
}

TEST_F(GachaTopTest, AGachaWithoutDrawsLeftIsNotNewForever) {
    // Each step has reached its limit, so this gacha offers no enabled draw. It is also the only
    // one not yet seen, and it alone makes the first check true.
    GachaStatus status;
    for (const auto& draw : GachaMaster::Get(Steps)->GetDraws())
        status.LimitCounts[draw->Id] = draw->DrawLimit;
    AnswerCall("GetStatusAsync", ToMessagePack(status));
    std::set<int> others;
    for (const auto& gacha : GachaMaster::GetList())
        if (gacha->Id != Steps)
            others.insert(gacha->Id);
    See(others, BothShores);
    EXPECT_TRUE(GachaSaveData::Load().HasNewGacha());
    Run(GachaTopPresenter::LoadAsync({}));
    // Opening the screen must mark this gacha as seen although it has nothing to offer, or the
    // sign for new gachas would stay on.
    EXPECT_FALSE(GachaSaveData::Load().HasNewGacha());
}

TEST_F(GachaTopTest, WithoutEnoughDiamondsNothingIsDrawn) {
    // One diamond short of 2500. The other kinds are set to 0 so that they cannot make up the
    // difference.
    for (const int id : StockMaster::DiamondIds)
        SetStock(id, id == StockMaster::FreeDiamondId ? 2499 : 0);
    GachaDrawHelper::ConfirmAndExecuteAsync(GachaDrawMaster::Get(22), {}, nullptr, false).Forget();
    Answer("Not enough", "Close");
    EXPECT_EQ(CountCalls("DrawGachaAsync"), 0);
}

TEST_F(GachaTopTest, ARefusedDrawCostsNothingAndCanBeTriedAgain) {
    SetStock(1, 5000);
    See({}, BothShores);
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    // Fails one call only, so the second attempt with the same button reaches the server.
    FailCall("DrawGachaAsync", ApiStatusCode::TermsNotValid, 1);
    ExpectError("TermsNotValid");
    Do({"tap DrawButton#2"});
    Answer("Spend 2500 Diamonds", "Draw");
    // The header still shows the full amount after the refusal. Links must be enabled again too,
    // since a draw switches them off on its way.
    Do({"tap Popup/\"OK\"", "expect DiamondText/\"5,000\""});
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
    Do({"tap DrawButton#2"});
    Answer("Spend 2500 Diamonds", "Draw");
    Do({"dismiss \"Skip\" or TapToNext or Popup/\"Close\" until GachaResult/NormalFooter/OkButton within 200"});
}

TEST_F(GachaTopTest, APaidDrawIsShownEvenWithoutItsPerformance) {
    GachaResponse answer;
    answer.DrawCards = {{10001, GachaCardStatus::NewCard}};
    // No performance exists for this id. The cards are already paid for, so the error is logged
    // and the flow goes on to the result.
    answer.EffectId = 424242;
    AnswerCall("DrawGachaAsync", ToMessagePack(answer));
    ExpectError("without its performance");
    GachaDrawHelper::ConfirmAndExecuteAsync(GachaDrawMaster::Get(21), {}, nullptr, false).Forget();
    Answer("Spend 250 Diamonds", "Draw");
    Do({"wait GachaResult", "expect Done"});
}

TEST_F(GachaTopTest, ASlowPictureDoesNotCoverTheNextGacha) {
    See({}, Songs);
    Run(GachaTopPresenter::LoadAsync({}));
    Answer("Audition Gacha!", "Close");
    const auto background = Scenes::Find<GachaTopBackground>();
    const auto model = std::make_shared<GachaTopModel>(std::make_shared<GachaStatus>(), true);
    // Both requests run at the same time, and the picture of the first may arrive after the second
    // gacha was selected. It has to be dropped then, so its layer stays at 0.
    for (int id : {WithPicture, Songs}) {
        model->SelectedGachaMaster.SetValue(GachaMaster::Get(id));
        background->SetBehindImageAsync(model).Forget();
    }
    Do({"pause 1"});
    EXPECT_EQ(background->transform().Find("Pictures/SpecificBehindImage")->GetComponent<RawImage>()->Alpha(), 0);
}

TEST_F(GachaTopTest, AFestivalWithoutItsBannerShowsItsGauge) {
    const auto festival = GachaMaster::Get(Festival);
    const std::string banner = festival->GetFesRouletteBannerPath();
    // A directory stands where the file should be written, and its own child keeps it from being
    // removed like a single file.
    std::filesystem::create_directories(Folders::PersistentData() / (banner + ".enc") / "full"); // it cannot be stored
    AllowError(banner);
    See({}, Songs);
    Run(GachaTopPresenter::LoadAsync({}));
    const auto window = Scenes::Find<GachaTopSlidingWindow>();
    Run(window->UpdateDataAsync(festival, std::make_shared<GachaStatus>()));
    EXPECT_TRUE(window->gameObject().IsActive());
}

TEST_F(GachaTopTest, TheTutorialsGachaIsDecidedForNothing) {
    // With no diamonds at all, the draw and its decision can only succeed if neither has a price.
    SetStock(1, 0);
    DrawAndDecideInTutorial();
    Do({"wait Popup/\"Next\""});
    auto user = AskServer();
    EXPECT_EQ(user.TutorialPhase, TutorialPhase::FinishGachaVersion2);
    EXPECT_EQ(user.Stocks().at(1), 0);
}

/// The draw cannot be decided again, and the tutorial has no other exit from its result.
TEST_F(GachaTopTest, AnErrorAfterTheTutorialsGachaLeadsToTheTitle) {
    // Queued before the helper runs, because the request is sent right after the confirmation on
    // which the helper ends.
    FailCall("ProcessTutorialPhaseAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ProcessTutorialPhaseAsync");
    DrawAndDecideInTutorial();
    Answer("not possible", "OK");
    WaitFor<TitlePresenter>();
}

TEST_F(GachaTopTest, CardsKeepTheirObjectWhenADrawChangesThem) {
    const auto held = Player::Data()->Cards().begin()->second;
    // The update passes a separate copy with 7 more affection. The map must keep the object it had
    // and take over the values, so that whoever holds the old pointer sees the change.
    const auto changed = std::make_shared<Card>(*held);
    changed->Affection += 7;
    Player::UpdateCards({{changed->Id, changed}});
    EXPECT_EQ(Player::Data()->Cards().at(held->Id), held);
    EXPECT_EQ(held->Affection, changed->Affection);
}

TEST_F(GachaTopTest, TheExplanationOfAuditionsKeepsWhatWasSeenMeanwhile) {
    auto explanation = GachaTopAuditionView::ShowDescriptionPopupAsync(GachaMaster::Get(Audition));
    // The save is written while the explanation is open. The popup must load it again before it
    // adds its own kind; writing a copy from before the opening would lose gachas 1 and 3.
    See({Songs, Steps}, Steps);
    Do({"expect Audition Gacha!", "pause 1"});
    // Tells whether the picture has arrived and stretched its element, not only whether the text
    // is there.
    EXPECT_GT(PopupRoot::Container()->GetComponentInChildren<PictureElement>()->gameObject().rect().Size().y, 500);
    Answer("Audition Gacha!", "Close");
    RunUntil([&] { return explanation.IsDone(); });
    const auto seen = GachaSaveData::Load();
    EXPECT_THAT(seen.CheckedGachaIDs, ElementsAre(Songs, Steps));
    EXPECT_THAT(seen.CheckedGachaTypes, ElementsAre(int(GachaType::Audition)));
}

} // namespace
} // namespace Zav
