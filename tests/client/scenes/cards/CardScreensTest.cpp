/*
 * Runs the card screens against the local server: detail, extra training, the member training
 * lists and the favourites. A test first edits the player, then fetches the card it needs, opens a
 * screen for it and drives that screen with textual steps. Afterwards it compares the client's
 * player data with the expected state, and in several tests with the server's answer as well.
 * ManyCardsTest adds forty cards of its own, so that lists become long enough to scroll.
 */
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/cards/CardListPresenter.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/cards/decks/DeckEditBulkPresenter.h"
#include "client/scenes/cards/stack/CardStackPresenter.h"
#include "client/scenes/cards/training/MemberTrainingPresenter.h"
#include "client/scenes/cards/training/MemberTrainingViews.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectPresenter.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

class CardScreensTest : public GameFixture {
  protected:
    static constexpr const char* StackCall = "ICardService/StackAsync";

    // Takes the first match in the order of the player's card map, which without a condition is
    // simply its first card. Finding none throws, so a test doesn't go on with an empty pointer.
    static CardPtr First(const std::function<bool(const Card&)>& isWanted = [](const Card&) { return true; }) {
        for (const auto& [id, card] : Player::Data()->Cards())
            if (isWanted(*card))
                return card;
        throw Error("no such card");
    }
    // The lambda holds its own copy of the pointer, so the card stays available however late the
    // screen is initialized.
    template <class T> T& OpenFor(const CardPtr& card) {
        return Open<T>([card](T& screen) { return screen.InitializeAsync(card); });
    }
    /// Sets the number of the card's spare copies, and removes the stock that replaces one.
    void SetUpTraining(int cardId, int copies, int stackCount) {
        EditPlayer([=](LocalServer::Player& player) {
            player.GetCard(cardId).StackCount = stackCount;
            player.data.DuplicateCards()[cardId] = copies;
            player.data.Stocks()[CardMaster::Get(cardId)->GetCommonCardStackStock()->Id] = 0;
        });
    }
    // An empty slot becomes 0 instead of being left out, so a comparison also covers the places:
    // an empty slot followed by cards 5 and 8 gives 0, 5, 8.
    static std::vector<int> FavoriteIds() {
        std::vector<int> ids;
        for (const auto& card : Player::Data()->Profile->FavoriteCards)
            ids.push_back(card ? card->Id : 0);
        return ids;
    }
};

TEST_F(CardScreensTest, ACardWithoutARowIsLeftOut) {
    EditPlayer([](LocalServer::Player& player) {
        // The copy is a full card whose id alone is changed to one that the test expects to have
        // no row in CardMaster.
        auto lost = std::make_shared<Card>(*player.data.Cards().begin()->second);
        lost->Id = 77;
        player.data.Cards()[lost->Id] = lost;
    });
    // Nothing is compared here. The test relies on the load and the three screens getting through
    // with the lost card among the player's cards.
    Run(CardListPresenter::LoadMemberListAsync());
    Open<MemberTrainingPresenter>();
    Open<DeckEditBulkPresenter>([](DeckEditBulkPresenter& screen) { return screen.InitializeAsync(1, nullptr); });
    Open<FavoriteCardSelectPresenter>();
}

TEST_F(CardScreensTest, AFavouriteThatBecomesTheProfileCardSwapsPlacesWithIt) {
    std::vector<int> ids;
    for (const auto& [id, card] : Player::Data()->Cards())
        ids.push_back(id);
    EditPlayer([&](LocalServer::Player& player) {
        player.data.Profile->ProfileCard = player.data.Cards()[ids[0]];
        // Slot 0 is empty, slot 1 holds ids[1] and slot 2 holds ids[2]. When ids[2] becomes the
        // profile card, the former one, ids[0], must land in slot 2 and not in the free slot 0,
        // which gives 0, ids[1], ids[0].
        player.data.Profile->FavoriteCards = {nullptr, player.data.Cards()[ids[1]], player.data.Cards()[ids[2]]};
    });
    const auto card = Player::Data()->Cards().at(ids[2]);
    OpenFor<CardDetailPresenter>(card);
    Do({"tap SetProfileCardButton", "wait UnsetProfileCardButton"});
    EXPECT_EQ(Player::Data()->Profile->ProfileCard, card) << "the profile must see how the card grows";
    EXPECT_THAT(FavoriteIds(), testing::ElementsAre(0, ids[1], ids[0]));

    // Taking the profile card away is no second swap: the favourites stay as they are, and ids[2]
    // is in neither place afterwards.
    Do({"tap UnsetProfileCardButton", "wait SetProfileCardButton"});
    EXPECT_FALSE(Player::Data()->Profile->ProfileCard);
    EXPECT_THAT(FavoriteIds(), testing::ElementsAre(0, ids[1], ids[0]));
    EXPECT_FALSE(AskServer().Profile->ProfileCard);
}

TEST_F(CardScreensTest, ACardOpensWithoutItsSmallFigure) {
    const auto card = First();
    OverrideRows<CardMaster>(Format(R"({{"Id": {0}, "ClothCardId": 987654}})", card->Id));
    // The expected error is recognized by the id set in the row above, which ties it to this
    // card's figure.
    ExpectError("987654");
    OpenFor<CardDetailPresenter>(card);
    Do({"tap Pose", "tap Pose"});
}

TEST_F(CardScreensTest, AReplacedSkillCanBeRestored) {
    const int id = First()->Id;
    EditPlayer([=](LocalServer::Player& player) {
        Card& card = player.GetCard(id);
        // The replacement has to differ from the card's own skill, or there would be nothing to
        // restore: it is 6, unless the card's own skill is 6, when it is 7.
        card.SugorokuUpdateParameter = {.SkillId = card.Master()->SkillId == 6 ? 7 : 6};
    });
    const auto card = Player::Data()->Cards().at(id);
    OpenFor<CardDetailPresenter>(card);
    Do({"tap RestoreSkill", "expect Initialize Skill", "tap Popup/\"OK\"", "expect The skill is back", "tap \"Close\"",
        "disabled RestoreSkill"});
    // This compares pointers, not contents: restoring must change the existing card and not put a
    // new one in its place.
    EXPECT_EQ(Player::Data()->Cards().at(id), card) << "other screens share the card";
    // The parameter object itself must survive the restoring, with just its SkillId emptied, as it
    // is dereferenced here and on the server's side.
    EXPECT_FALSE(card->SugorokuUpdateParameter->SkillId);
    EXPECT_FALSE(AskServer().Cards().at(id)->SugorokuUpdateParameter->SkillId);
}

TEST_F(CardScreensTest, ARefusedTrainingCanBeTriedAgain) {
    const auto id = First()->Id;
    const int maxCount = CardMaster::Get(id)->MaxStackCount();
    // One spare copy and one step short of the maximum: the refused attempt must use up neither,
    // because the second attempt needs the copy to reach the maximum.
    SetUpTraining(id, 1, maxCount - 1);
    const auto card = Player::Data()->Cards().at(id);
    // Opened first to have a scene below the training, to which the successful attempt returns at
    // the end.
    Open<CardTopPresenter>();
    OpenFor<CardStackPresenter>(card);
    FailCall(StackCall, ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ConditionNotSatisfied");
    Do({"tap ExecuteButton", "tap Popup/\"OK\""});
    // The earlier OK confirmed the training, while this one closes the error that followed. The
    // popup must be gone before ExecuteButton is tapped again.
    Do({"tap Popup/\"OK\"", "absent Popup"});
    // The client may not count the training before the server has accepted it.
    EXPECT_EQ(card->StackCount, maxCount - 1);

    StopFailing();
    Do({"tap ExecuteButton", "tap Popup/\"OK\"", "expect Reached maximum of Extra Training.", "tap \"Close\""});
    WaitFor<CardTopPresenter>();
    EXPECT_EQ(card->StackCount, maxCount);
    EXPECT_EQ(AskServer().Inventory.Cards.at(id)->StackCount, maxCount);
}

TEST_F(CardScreensTest, ATrainingEndsInTheLightOfTheCharacter) {
    const int id = First()->Id;
    SetUpTraining(id, 1, 0);
    const auto card = Player::Data()->Cards().at(id);
    OpenFor<CardStackPresenter>(card);
    Do({"tap ExecuteButton", "tap Popup/\"OK\"", "wait Show/Light"});
    const auto images = Scenes::FindAll<Image>();
    // The projection compares the images by name. If none is called Light, find gives the end, and
    // the ASSERT below stops the test before that is dereferenced.
    const auto light = std::ranges::find(images, "Light", [](const auto& image) { return image->Name(); });
    ASSERT_NE(light, images.end());
    // The alpha is set to 1 for the comparison, so it doesn't matter how far the light has faded
    // in or out at this moment.
    EXPECT_EQ((*light)->Color().WithAlpha(1), Color::Parse("#" + card->Master()->Character()->ColorCode));
}

/// The sample's cards would all fit on the screen.
class ManyCardsTest : public CardScreensTest {
  protected:
    // The ids run from 90001 to 90040.
    static constexpr int FirstId = 90001, Count = 40;

    // GoogleTest constructs the fixture before it calls SetUp, so the rows and pictures are in
    // place before the base class sets up the game. The player's cards follow in SetUp, after the
    // base class has run.
    ManyCardsTest() {
        std::string rows;
        for (int id = FirstId; id < FirstId + Count; ++id) {
            // The first argument is the separator, empty for the first row, so the rows join to a
            // list without a comma at either end. Doubled braces come out as single ones.
            rows += Format(R"({0}{{"Id": {1}, "CharacterId": 1, "RarityId": 1, "AttributeId": 1, "SkillId": 1,
                               "CanUseCommonCardStackStock": true, {2}}})",
                           rows.empty() ? "" : ", ", id, Always);
            // The format pads the id with zeros to nine digits, so 90001 becomes 000090001 in the
            // file names.
            for (const char* path :
                 {"card_bigIcon/card_bigIcon_{0:000000000}_0.jpg", "card_icon/card_icon_{0:000000000}_0.jpg",
                  "card_chara/card_chara_{0:000000000}_0.jpg", "sd_card_chara/sd_card_chara_{0:000000000}_00.png",
                  "sd_card_chara/sd_card_chara_{0:000000000}_01.png",
                  "sd_card_chara/sd_card_chara_{0:000000000}_02.png"})
                AddPicture("ondemand/" + Format(path, id));
        }
        OverrideRows<CardMaster>(rows);
    }
    void SetUp() override {
        CardScreensTest::SetUp();
        EditPlayer([](LocalServer::Player& player) {
            for (int id = FirstId; id < FirstId + Count; ++id)
                player.data.Cards()[id] = Card::CreateMinimumCard(id, CardIllustType::Normal);
        });
    }
};

TEST_F(ManyCardsTest, MemberTrainingReopensWhereThePlayerLeftIt) {
    Open<CardTopPresenter>();
    Do({"tap Members"});
    WaitFor<MemberTrainingPresenter>();
    Do({"tap \"Extra Training\"", "tap SpecificToggle", "drag Grid up 400", "pause 2"});
    // Looks the view up anew at each call, because the screen is left and opened again in between
    // and an earlier result could belong to the old one.
    const auto list = [] { return Scenes::Find<MemberTrainingListView>(); };
    // Read after the pause, so that the list has come to rest and the later comparison has a fixed
    // value.
    const float position = list()->GetContentPosition();
    const size_t count = list()->DataList().Count();
    // Without this check the comparison after the return would also hold for a list that had not
    // moved and was not restored.
    EXPECT_GT(position, 0);
    Do({"tap Content/25"});
    WaitFor<CardStackPresenter>();
    Run(SceneManager::BackAsync());
    WaitFor<MemberTrainingPresenter>();
    EXPECT_EQ(Scenes::Find<MemberTrainingCarousel>()->CurrentSelectedType(), TrainingType::SpecialTraining);
    EXPECT_TRUE(list()->GetCheckedMemory());
    EXPECT_FLOAT_EQ(list()->GetContentPosition(), position);
    EXPECT_EQ(list()->DataList().Count(), count);

    // Changing the tab and coming back builds the list from its start, so the remembered position
    // may serve just the first display after the return.
    Do({"tap \"Member List\"", "tap \"Extra Training\""});
    EXPECT_EQ(list()->GetContentPosition(), 0) << "the place is restored once";
    // Leaving towards the card menu forgets the tab and the toggle as well, in contrast to the
    // return from a card above.
    Run(SceneManager::BackAsync());
    WaitFor<CardTopPresenter>();
    Do({"tap Members"});
    WaitFor<MemberTrainingPresenter>();
    EXPECT_EQ(Scenes::Find<MemberTrainingCarousel>()->CurrentSelectedType(), TrainingType::MemberList);
    EXPECT_FALSE(list()->GetCheckedMemory());
}

TEST_F(ManyCardsTest, QuickTapsInMemberTrainingOpenNothingByMistake) {
    Open<MemberTrainingPresenter>();
    // The tap falls into the movement of the carousel, and must not open a card for the tab that
    // happens to pass.
    Do({"tap \"Skill Up\"", "tap Content/5", "pause 1"}); // "Training" passes meanwhile
    ASSERT_TRUE(Scenes::Find<MemberTrainingPresenter>());
    EXPECT_EQ(Scenes::Find<MemberTrainingCarousel>()->CurrentSelectedType(), TrainingType::SkillUp);
    // The second tab is tapped without waiting for the first, and the last tap must win.
    Do({"tap \"Limit Break\"", "tap \"Training\"", "pause 1"});
    EXPECT_EQ(Scenes::Find<MemberTrainingCarousel>()->CurrentSelectedType(), TrainingType::Training);
    // Once the carousel rests, the same cell does open its screen, which shows that the earlier
    // tap was ignored because of the movement and not because the cell can't be tapped.
    Do({"tap Content/5", "wait CardUpgrade"});
}

} // namespace
} // namespace Zav
