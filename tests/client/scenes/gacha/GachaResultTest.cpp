/*
 * Shows finished draws on the result screen and follows what the player can do from there: close
 * notices, keep or discard cards, draw again, or leave for a shop and return. Show wraps a server
 * response in draw data and loads the screen; ShowAgain loads it with the same object, as on a
 * return. That shared object carries state between visits, such as whether the notices were shown
 * and how full the bonus gauge is. Further tests check the bonus list, the odds, the roulette
 * wheel and the result panel without this screen.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/bonuses/GachaSelectBonusListPopup.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/draw/GachaDrawHelper.h"
#include "client/scenes/gacha/rates/GachaRatePanel.h"
#include "client/scenes/gacha/results/GachaResultFooters.h"
#include "client/scenes/gacha/results/GachaResultInfoPanel.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "client/scenes/gacha/roulette/GachaRoulettePanel.h"
#include "client/ui/popups/RecordPopups.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/scene/Template.h"
#include "localserver/game/Events.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RewardMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The gacha 7000 has no extras unless a test adds them.
class GachaResultTest : public GameFixture {
  protected:
    // The draw 7001 costs 100 of stock 1, which is the price the tests see in questions. Reward
    // 7002 is a valid choice for tests that need a selectable bonus.
    GachaResultTest() {
        OverrideRows<GachaMaster>(R"({"Id": 7000, "Name": "Test", )" + std::string(Always) + "}");
        OverrideRows<GachaDrawMaster>(R"({"Id": 7001, "GachaId": 7000, "StockId": 1, "StockAmount": 100})");
        AddPicture("ondemand/gacha/top/banner/07000.png");
        OverrideRows<RewardMaster>(R"({"Id": 7002, "Category": 1, "RewardId": 9901, "Amount": 5})");
    }

    // Card 40001 is the duplicate, so the shell sums in the tests depend on the rarity of this
    // card and not on that of 10001.
    static GachaResponse TwoCards() {
        GachaResponse response;
        response.DrawCards = {{10001, GachaCardStatus::NewCard}, {40001, GachaCardStatus::DuplicateNone}};
        return response;
    }

    // Returns the very object the screen received, so a test can inspect what the screen changed
    // in it or open the screen with it again.
    std::shared_ptr<GachaDrawData> Show(GachaResponse response) {
        const auto draw = std::make_shared<GachaDrawData>(response, GachaDrawMaster::Get(7001), false, 1);
        ShowAgain(draw);
        return draw;
    }
    void ShowAgain(const std::shared_ptr<GachaDrawData>& draw) {
        Run(SceneManager::LoadSceneAsync<GachaResultPresenter>(
            [draw](GachaResultPresenter& screen) { return screen.InitializeAsync(draw); }));
    }

    template <class T> T& Make(const std::string& path) {
        return Run(Template::LoadAsync<T>(path))->template Instantiate<T>();
    }
};

TEST_F(GachaResultTest, TheShellsHeldBeforeAreWithoutTheBonusOfAPickUp) {
    SetStock(StockMaster::SoundShellId, 1000);
    GachaResponse response = TwoCards();
    response.PickupMemberDuplicateBonuses = {{RewardCategory::Stock, StockMaster::SoundShellId, 20}};
    const int ofCard = CardMaster::Get(40001)->Rarity()->SealAmount;
    Show(response);
    // The 1000 shells already include both gains. The sum before the draw is 1000 - 20 for the
    // pick-up bonus, less the amount for the duplicate card.
    Do({"wait Before", Format("expect Before/\"{0}\"", 980 - ofCard)});
}

TEST_F(GachaResultTest, OneBrokenNoticeDoesNotCostTheOthers) {
    // No reward has the id 424242, so the notice about the selectable bonus fails while the one
    // about converted rewards is still waiting.
    OverrideRows<GachaMaster>(R"({"Id": 7000, "SelectBonusMaxValue": 10, "SelectBonusRewardIds": [424242]})");
    GachaResponse response = TwoCards();
    response.SelectBonusCount = GachaSelectBonusStatus{10, 10};
    response.ConvertedRewards = {{{RewardCategory::Stock, 901, 1}, {{RewardCategory::Stock, 9901, 7}}}};
    ExpectError("424242");
    Show(response);
    // The text x7 belongs to the converted reward, which proves that the later notice still came.
    // Links being enabled at the end shows that the whole series was finished.
    Do({"dismiss \"Close\" until \"x7\"", "dismiss \"Close\""});
    Do({"pause 2", "absent Popup"});
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
}

TEST_F(GachaResultTest, ComingBackAnnouncesNothingAgain) {
    GachaResponse response = TwoCards();
    response.PickupMemberDuplicateBonuses = {{RewardCategory::Stock, 9901, 3}};
    const auto draw = Show(response);
    Answer("Coins", "Close");
    // The flag is cleared in the shared draw data, and this is what keeps the second visit quiet.
    EXPECT_FALSE(draw->IsFirstView);
    ShowAgain(draw);
    Do({"pause 3", "absent Popup"});
}

/// The server decides the newest cards, so the old ones must not be offered.
TEST_F(GachaResultTest, AnOldPreliminaryResultShowsTheNewestCards) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    const auto first = Show(TwoCards());
    GachaResponse second;
    second.DrawCards = {{20001, GachaCardStatus::NewCard}};
    Show(second);
    // The first result had two cards and the second one. A single active cell therefore means that
    // the older draw data was replaced by the newer result. Inactive cells are left out of the
    // count because the panel may hold more than it shows.
    ShowAgain(first);
    const auto icons = Scenes::Find<GachaResultInfoPanel>()->Cells();
    EXPECT_EQ(std::ranges::count_if(icons, [](auto& icon) { return icon->gameObject().IsActive(); }), 1);
}

TEST_F(GachaResultTest, ADecidedResultIsNotOfferedAgain) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    SetStock(1, 1000);
    const auto first = Show(TwoCards());
    Show(TwoCards());
    AnswerCall("DecideRerollableGachaAsync", ToMessagePack(TwoCards()));
    Do({"tap \"Keep these\"", "tap \"Confirmation\"", "tap \"Next\"", "wait GachaTop", "tap Popup/\"Close\""});
    // This is the result from before the decided one. It must also lose both buttons, or the
    // player could decide a second time; the normal footer remains as the way out.
    ShowAgain(first);
    Do({"settle", "absent RerollGachaDecideButton", "absent RerollGachaButton"});
    Do({"tap NormalFooter/OkButton", "wait GachaTop"});
}

TEST_F(GachaResultTest, IfTheGachaDoesNotOpenKeptCardsAreLeftWithoutAQuestion) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    SetStock(1, 1000);
    Show(TwoCards());
    AnswerCall("DecideRerollableGachaAsync", ToMessagePack(TwoCards()));
    Do({"tap \"Keep these\"", "tap \"Confirmation\"", "wait GachaResultSelectedCardsPopup"});
    // The failure is queued only now, so that it meets the status request that follows the
    // decision. It applies to one call, which lets the later step back open the gacha normally.
    FailCall("IGachaService/GetStatusAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetStatusAsync");
    Do({"tap \"Next\""});
    Answer("not possible at the moment", "OK");
    // The cards are already kept, so going back must not ask whether to discard them; a question
    // here would hold up the wait for the next screen.
    Do({"back", "wait GachaTop"});
}

TEST_F(GachaResultTest, OnlyTheBackButtonLeavesUndecidedCards) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    DeepLinkManager::SetEnabled(true);
    GachaResponse response;
    // The card must be one the player does not own, because the test looks at the detail popup of
    // such a card. The search is dereferenced at once and relies on at least one such card in the
    // table.
    response.DrawCards = {
        {CardMaster::FirstOrDefault([](auto& row) { return !Player::Data()->Cards().contains(row->Id); })->Id}};
    Show(response);
    // The link arrives while the cards are undecided. It is kept back, and its question appears
    // only after the gacha screen has opened at the end of the test.
    ApplicationEvents::OpenLink("https://example.com/play?" + DeepLinkManager::CreateQueryString(DeepLinkTarget::Club));
    Do({"disabled HomeButton", "tap MileageButton", "disabled ToMonthlyMissionButton", "tap Popup/\"Close\"",
        "hold OverrideHoldButton", "wait CardDetailPopup", "absent \"Check how to get\"", "tap Popup/\"Close\"",
        "absent Popup", "tap MenuButton/MenuButton", "wait OptionMenuPopup"});
    for (const char* name : {"OptionMenuPopup/HomeButton", "StoryButton", "ClubButton", "LiveButton", "TitleButton",
                             "LoginBonusConfirmButton", "ObtainableDiamondButton", "InformationButton", "CreditButton"})
        Do({Format("disabled {0}", name)});
    // The first step back closes the menu, the second one asks about the cards.
    Do({"back", "absent Popup", "back"});
    Answer("Discard the gacha results", "OK");
    Do({"wait GachaTop", "enabled HomeButton"});
    Answer("Open the link?", "Cancel");
}

TEST_F(GachaResultTest, GiftsPayForUndecidedCards) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    // Every kind of diamond is emptied, since a rest in one of them could pay the price of 100.
    for (const int id : StockMaster::DiamondIds)
        SetStock(id, 0);
    // The gift holds exactly the 100 diamonds that are missing, and a card the player owns
    // already, so that its icon can be held to open the details from within the present list.
    EditPlayer([](LocalServer::Player& player) {
        const int ownCard = player.data.Cards().begin()->first;
        player.Emit(LocalServer::PresentSent{
            {{RewardCategory::Stock, StockMaster::FreeDiamondId, 100}, {RewardCategory::Card, ownCard, 1}}, "Gift"});
    });
    Show(TwoCards());
    Do({"tap \"Keep these\""});
    Answer("Not enough", "Close");
    Do({"tap MenuButton/MenuButton", "tap PresentButton", "hold PresentListPopUp/CardIcon", "wait CardDetailPopup",
        "tap Popup/\"Close\"", "tap ReceiveAllButton"});
    Answer("You have received a gift!", "Close");
    Do({"dismiss Popup/\"Close\"", "back", "absent Popup", "tap \"Keep these\"", "expect Spend 100"});
}

TEST_F(GachaResultTest, DrawingAnewOnTheNextDayKeepsTheCardsUntilThePlayerAgrees) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Rerollable"})");
    // The offers are marked before the clock moves, so they count as those of the day before when
    // the player asks for a new draw.
    GachaDrawHelper::MarkOffersAsCurrent();
    Show(TwoCards());
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"tap \"Draw anew\""});
    Answer("The results of this round will be discarded", "Cancel");
    // After the refusal the result screen is still there and its cards can still be kept; a reload
    // for the new day would have lost them.
    Do({"settle", "wait GachaResult", "enabled RerollGachaDecideButton"});
}

TEST_F(GachaResultTest, AnAuditionThatWasResetIsNotOfferedAgain) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Audition"})");
    // With a limit of one, the single round below already completes the audition, so the screen
    // offers to decide or reset it.
    OverrideRows<GachaDrawMaster>(R"({"Id": 7001, "DrawLimit": 1})");
    OverrideRows<AuditionGachaResetMaster>(R"({"Id": 7001, "StockId": 1, "StockAmount": 10})");
    SetStock(1, 1000);
    GachaResponse response;
    response.AuditionCards = {TwoCards().DrawCards};
    const auto draw = Show(response);
    AnswerCall("ResetAuditionAsync", ToMessagePack(Inventory()));
    Do({"tap Popup/\"Close\"", "tap ResetButton", "tap Popup/\"OK\"", "tap Popup/\"OK\"", "wait GachaTop"});
    Do({"tap Popup/\"Close\""});
    // The same draw data is opened after the reset. Neither the button to decide nor the one to
    // reset may return, since the server no longer holds these rounds.
    ShowAgain(draw);
    Do({"settle", "absent AuditonFooter/OkButton", "absent ResetButton"});
}

TEST_F(GachaResultTest, WhoLeavesTheBonusesOfAnAuditionForTheShopStaysThere) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "Type": "Audition"})");
    OverrideRows<GachaDrawMaster>(R"({"Id": 7001, "DrawLimit": 1})");
    SetStock(1, 1000);
    GachaResponse response = TwoCards();
    response.AuditionCards = {response.DrawCards};
    Show(response);
    // The bonus is added after Show took its copy of the response, so only the answer to the
    // decision carries it. The notice thus belongs to the decision and not to the first view.
    response.PickupMemberDuplicateBonuses = {{RewardCategory::Stock, StockMaster::SoundShellId, 20}};
    AnswerCall("SelectAuditionAsync", ToMessagePack(response));
    // Holding the icon in the notice leads to the shop. The pause leaves time for the flow of the
    // decision to go on, which would otherwise cover the shop with the gacha screen.
    Do({"tap Popup/\"Close\"", "wait SoundShellAttention", "tap AuditonFooter/OkButton", "tap \"Confirmation\"",
        "tap \"Next\"", "hold Popup/StockIcon", "tap Popup/\"Exchange\"", "wait ExchangeShopList", "pause 3",
        "absent GachaTop"});
    Do({"back", "wait GachaResult", "pause 2", "absent SoundShellAttention"}); // they have come
}

TEST_F(GachaResultTest, ShellsSpentSinceTheDrawDoNotChangeItsSum) {
    GachaResponse response = TwoCards();
    // The response records 1000 shells at the time of the draw. The second visit must calculate
    // from this record: with the current stock of 0 the sum would become negative.
    response.Stocks[StockMaster::SoundShellId] = 1000;
    SetStock(StockMaster::SoundShellId, 1000);
    const auto draw = Show(response);
    SetStock(StockMaster::SoundShellId, 0);
    ShowAgain(draw);
    Do({Format("expect Before/\"{0}\"", 1000 - CardMaster::Get(40001)->Rarity()->SealAmount)});
}

TEST_F(GachaResultTest, ACampaignPictureIsShownAlsoWhenItComesBeforeThePopupOpens) {
    const auto gacha = GachaMaster::Get(2);
    // The picture is in the cache before the popup exists, and some frames pass before it opens.
    // The size must therefore be applied even though the picture arrived while the popup was still
    // closed.
    Run(TextureCache::Instance().GetOrLoadAsync(gacha->GetCampaignImagePath()));
    const auto popup = Run(CreateCampaignPopupAsync(gacha));
    RunFrames(5);
    Run(popup->ShowAsync());
    RunFrames(5);
    const Vector2 size = popup->GetComponentInChildren<PictureElement>()->gameObject().rect().Size();
    // The height follows from the width by the ratio of 960 to 1440: a width of 400 gives 600,
    // with a tolerance of 1.
    EXPECT_NEAR(size.y, size.x * 1440 / 960, 1);
}

TEST_F(GachaResultTest, ARefusedBonusCanBeLeftAndStaysDue) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "SelectBonusMaxValue": 10, "SelectBonusRewardIds": [7002]})");
    const auto popup = Run(PopupCreator::CreateAsync<GachaSelectBonusListPopup>());
    auto choice = popup->ShowAsync(0, {10, 10}, GachaMaster::Get(7000));
    FailCall("SelectBonusAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("SelectBonusAsync");
    Do({"tap \"Collect\"", "tap \"OK\"", "expect not possible", "tap \"OK\"", "tap \"Close\""});
    // The refused request changes nothing: the count stays at 10 and no bonus is reported as
    // taken, so the same bonus can be collected later.
    const auto [status, taken] = Run(std::move(choice));
    EXPECT_EQ(status.DrawCount, 10);
    EXPECT_EQ(taken, 0);
}

TEST_F(GachaResultTest, AChosenBonusEmptiesItsGauge) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "SelectBonusMaxValue": 10, "SelectBonusRewardIds": [7002]})");
    // The gauge stands at 13 and a bonus costs 10, so the server answers with 3. The second visit
    // must show 3 too, which requires the answer to be written to the draw data.
    AnswerCall("SelectBonusAsync", ToMessagePack(GachaSelectBonusResponse{{3, 10}, {}, 1}));
    GachaResponse response = TwoCards();
    response.SelectBonusCount = GachaSelectBonusStatus{13, 10};
    const auto draw = Show(response);
    Do({"tap \"Collect\"", "tap \"OK\"", "tap \"Close\"", "expect SelectableCardBonusGauge/\"3\""});
    ShowAgain(draw);
    Do({"expect SelectableCardBonusGauge/\"3\""});
}

TEST_F(GachaResultTest, WithoutAnythingToChooseTheListStaysClosed) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "SelectBonusMaxValue": 10})");
    // The gauge is full but the gacha names no rewards. Run returns without a tap, so the popup
    // has to end by itself instead of waiting on an empty list.
    Run(WithPopupAsync<GachaSelectBonusListPopup>(
        [](auto& popup) { return popup.ShowAsync(0, {10, 10}, GachaMaster::Get(7000)); }));
    EXPECT_FALSE(Scenes::Find<GachaSelectBonusListPopup>());
    EXPECT_FALSE(GachaSelectBonusListPopup::IsDue(*GachaMaster::Get(7000), std::nullopt));
}

TEST_F(GachaResultTest, TheNextDrawFollowsTheLimits) {
    struct Case {
        const char* gacha;
        int count, limit;
        bool isHit, expected;
    };
    for (const auto& [gacha, count, limit, isHit, expected] : {
             Case{R"("Type": 0)", 3, 3, false, false}, Case{R"("Type": 0)", 2, 3, false, true},
             Case{R"("Type": 0)", 5, 0, false, true},  // no limit
             Case{R"("Type": 2)", 1, 0, false, false}, // an audition must end
             Case{R"("Type": 5)", 0, 0, true, false},  // the player chooses new pickups first
         }) {
        // All cases change the same row, so it must be replaced before the draw data of the case
        // is created.
        OverrideRows<GachaMaster>(R"({"Id": 7000, )" + std::string(gacha) + "}");
        const GachaDrawData draw({}, GachaDrawMaster::Get(7001), isHit, 1);
        EXPECT_EQ(GachaResultFooterBaseView::CanDrawNext(count, limit, draw), expected)
            << gacha << " " << count << "/" << limit;
    }
}

TEST_F(GachaResultTest, APanelWidensOnceForMoreThanTenCards) {
    auto& panel = Make<GachaResultInfoPanel>("scenes/gacha/results/ResultPanel");
    // Measures the container two levels above the cells after the same panel was filled again. The
    // two runs with 11 cards catch an extra width of 300 that is added twice, and the last run
    // catches one that is not taken back.
    const auto widthOf = [&](size_t count) {
        const std::vector<GachaCard> cards(count, {10001, GachaCardStatus::NewCard});
        Run(panel.PrepareGachaResultsAsync({}, cards, GachaDrawMaster::Get(7001), true, false));
        return panel.Cells().front()->transform().Parent()->Parent()->gameObject().rect().SizeDelta().x;
    };
    const float usual = widthOf(10);
    EXPECT_EQ(widthOf(11), usual + 300);
    EXPECT_EQ(widthOf(11), usual + 300);
    EXPECT_EQ(widthOf(1), usual);
}

TEST_F(GachaResultTest, FeaturedCardsLeadTheOddsAndOtherNamesKeepTheirRate) {
    OverrideRows<GachaMaster>(R"({"Id": 7000, "PickUpCardIds": [30001]})");
    auto& panel = Make<GachaRatePanel>("scenes/gacha/rates/RatePanel");
    // One row of each sort: a normal card, a group without a card, a card id that has no row, and
    // the featured card without a rate.
    const GachaSingleCardRatesSection section{
        "", {{10001, "", "1.5"}, {0, "All others", "90"}, {424242, "", "1"}, {30001, "", ""}}};
    panel.GeneratePanel({.LotteryCardSections = {section}}, GachaMaster::Get(7000));

    const auto& list = *panel.GetComponentInChildren<GachaMemberListManager>();
    std::vector<std::pair<int, std::string>> rows;
    for (int i = 0; i < list.DataList().Count(); ++i)
        rows.emplace_back(list.DataList()[i].CardId(), list.DataList()[i].Rate());
    // The featured card moves to the front and its empty rate gets no percent sign. The unknown
    // card is dropped, while the group with id 0 stays because it carries a name.
    EXPECT_EQ(rows, (decltype(rows){{30001, ""}, {10001, "1.5%"}, {0, "90%"}}));

    GachaMemberCell& cell = *list.Views().front();
    // Cells are reused while scrolling. Going from a card to the group must remove the icon and
    // the text of the card, or they would stand next to the wrong rate.
    cell.UpdateData(list.DataList()[2]); // a cell that showed a card
    EXPECT_FALSE(cell.GetComponentInChildren<AttributeIcon>());
    EXPECT_EQ(cell.GetComponentInChildren<LoopText>()->GetComponentInChildren<Label>()->Text(), "");
}

TEST_F(GachaResultTest, AWheelThatIsClosedBeforeItTurnsEnds) {
    OverrideRows<GachaDrawMaster>(R"({"Id": 7001, "RouletteTargetIds": [4]})");
    auto& panel = Make<GachaRoulettePanel>("scenes/gacha/roulette/StepRoulette");
    const auto draw = GachaDrawMaster::Get(7001);
    panel.Show(draw, 5, {});
    auto spin = panel.SpinAsync(draw, 5, GachaRouletteMaster::Get(4));
    RunFrames(60);
    Do({"back"});
    // Without an end to the spin this would wait forever, as the wheel can no longer reach its
    // target once it is closed.
    Run(std::move(spin));

    panel.Show(draw, 5, {});
    // The wheel holds only target 4. A spin to 7 has to finish without input instead of searching
    // for a place to stop.
    Run(panel.SpinAsync(draw, 5, GachaRouletteMaster::Get(7))); // it is not on the wheel
}

} // namespace
} // namespace Zav
