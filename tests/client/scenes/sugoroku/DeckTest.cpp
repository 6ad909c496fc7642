/*
 * Checks how a sugoroku deck of eight card ids is put together before a run. Slots 0 to 3 hold the
 * main members and 4 to 7 their supporters, and an id of 0 stands for an empty slot. A context
 * takes the ids from the save data of the device or from the deck of a run, and its deck model
 * then answers for them. Master rows, cards and saved decks are changed first, because the context
 * and the screens read them when they begin.
 */
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/deck/SugorokuMainDeckEditPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuSupportDeckEditPresenter.h"
#include "localserver/game/Player.h"
#include "shared/masters/UserExpMaster.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

using testing::Each;
using testing::ElementsAre;

class SugorokuDeckTest : public GameFixture {
  protected:
    static constexpr int Map = 101;
};

TEST_F(SugorokuDeckTest, BeginsWithTheDeckOfThisDeviceWithoutMembersWhoCannotCome) {
    SugorokuMemberSelectSceneContext context;
    context.InitializeDeckData(Map);
    EXPECT_THAT(context.DeckModel->GetCardIds(), Each(0));

    // Card 50001 belongs to character 5, so this row is what empties the second main slot.
    OverrideRows<SugorokuMapMaster>(R"({"Id": 101, "IgnoreCharacterIds": [5]})");
    // The row is written for the level that the player has now, so that exactly one support slot
    // is open. Doubled braces are how the format string spells a single one.
    OverrideRows<UserExpMaster>(
        Format(R"({{"Level": {0}, "DeckSupportCardNum": 1}})", Player::Data()->Profile->Level.Value));
    auto saved = SugorokuSaveData::Load();
    saved.SetMainDeckByMap(Map, {10001, 50001, -1, 99999}); // excluded, empty, not owned
    saved.SetSupportDeckByMap(Map, {20001, 30001, -1, -1}); // the second slot is locked
    context.InitializeDeckData(Map);
    EXPECT_THAT(context.DeckModel->GetCardIds(), ElementsAre(10001, 0, 0, 0, 20001, 0, 0, 0));
    // No deck of a run was passed to compare with, and the members count as changed.
    EXPECT_TRUE(context.IsChangeMember());
}

TEST_F(SugorokuDeckTest, AChangeByItemBeginsWithTheDeckOfTheRun) {
    const auto deck = MakeSugorokuDeck(*Player::Data());
    SugorokuMemberSelectSceneContext context;
    context.InitializeDeckData(Map, 3204, deck); // nothing is saved on this device
    EXPECT_EQ(context.DeckModel->GetCardIds(), deck);
    EXPECT_FALSE(context.IsChangeMember());
    // Emptying the second main slot makes the deck differ from that of the run, and leaves 3 of
    // its 4 main members.
    context.SetMainData(1, nullptr);
    EXPECT_TRUE(context.IsChangeMember());
    EXPECT_EQ(context.DeckModel->MainDeckMemberCount(), 3);
}

TEST_F(SugorokuDeckTest, AMemberCannotSupportThemselves) {
    SugorokuCards cards(8);
    cards[0] = Card::CreatePerfectCard(30001);
    // Characters are compared, not card ids: 30002 differs from 30001 but is character 3 as well,
    // so slot 5 is emptied while character 1 in slot 6 stays.
    cards[5] = Card::CreatePerfectCard(30002); // the same character
    cards[6] = Card::CreatePerfectCard(10001);
    SugorokuDeckModel deck(Map, cards);
    deck.CheckSameCharacterInSupport();
    EXPECT_THAT(deck.GetCardIds(), ElementsAre(30001, 0, 0, 0, 0, 0, 10001, 0));
    EXPECT_THAT(deck.GetCharacterIds(), ElementsAre(3, 1));
}

TEST_F(SugorokuDeckTest, AFilledDeckAsksBeforeItConvertsTheGrowthOfAnotherEvent) {
    const auto deck = MakeSugorokuDeck(*Player::Data());
    EditPlayer([&](LocalServer::Player& player) {
        for (const int id : {deck[0], deck[2]})
            player.GetCard(id).OverwriteParameter = CardOverwriteParameter{.Parameters = {20000, 20000, 20000}};
    });
    // The first four ids are the main members, and both cards edited above, at 0 and 2, are among
    // them.
    SugorokuSaveData::Load().SetMainDeckByMap(Map, {deck.begin(), deck.begin() + 4});
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(Map);
    Open<SugorokuMainDeckEditPresenter>(
        [=](SugorokuMainDeckEditPresenter& screen) { return screen.InitializeAsync(context); });

    Do({"tap NextButton"});
    Answer("Growth events", "Cancel");
    // Cancel converts nothing and stays on this screen, so the same button can ask again.
    EXPECT_EQ(context->DeckModel->HasGrowthParamterMembers().size(), 2u);
    Do({"pause 1", "tap NextButton"});
    Answer("Growth events", "OK");
    Answer("Convert the parameter values", "OK");
    Answer("have been converted", "Close");
    Answer("can no longer grow", "OK");
    WaitFor<SugorokuSupportDeckEditPresenter>();
    EXPECT_TRUE(context->DeckModel->HasGrowthParamterMembers().empty());
    for (const int id : {deck[0], deck[2]})
        EXPECT_GT(Player::Data()->Cards().at(id)->SugorokuUpdateParameter->TotalValueUpRate, 0);
}

TEST_F(SugorokuDeckTest, AMapThatClosesJustBeforeTheHourNamesTheHour) {
    // The end is 14:59:59.999. Cutting off the seconds would show 14:59, but players are to read
    // 15:00.
    const DateTime end = DateTime(2099, 3, 31, 15, 0, 0) - TimeSpan::FromMilliseconds(1);
    OverrideRows<SugorokuMapMaster>(Format(R"({{"Id": 101, "EndDate": {0}}})", end.Ticks()));
    Open<SugorokuMapSelectPresenter>();
    Do({"expect \"Until 99/3/31 15:00\""});
}

} // namespace
} // namespace Zav
