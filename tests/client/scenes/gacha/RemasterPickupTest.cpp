/*
 * Plays through the screen on which the cards of a remaster gacha are picked, and compares what
 * its slots and its card list hold. A test sets the player's cards and the master rows where they
 * matter, opens the screen with OpenWith, works it through the scripted taps of Do, and reads it
 * back through Slots or Listed. SetUp empties the shared player data, so a test owns just what it
 * adds with Own. The last test needs no screen and checks how saved settings are read.
 */
#include "client/data/player/Player.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListView.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectPresenter.h"
#include "client/ui/cards/CardIcon.h"
#include "engine/wire/Json.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using testing::ElementsAre;

/// The remaster gacha 7 asks for three of the cards that a test names.
class RemasterPickupTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        Player::Edit().Cards().clear();
    }

    RemasterGachaPickupSelectPresenter& OpenWith(const std::vector<int>& offered, const std::vector<int>& slots = {}) {
        OverrideRows<RemasterGachaPickupMaster>(R"({"GachaId": 7, "Amount": 3})");
        std::string rows;
        for (int id : offered)
            rows += Format(R"({0}{{"GachaId": 7, "CardId": {1}, "Selectable": true}})", rows.empty() ? "" : ",", id);
        ReplaceTable<RemasterGachaMemberMaster>(rows);
        const auto picked = std::make_shared<std::vector<int>>(slots);
        return Open<RemasterGachaPickupSelectPresenter>([picked](RemasterGachaPickupSelectPresenter& screen) {
            return screen.InitializeAsync(GachaMaster::Get(7), picked);
        });
    }
    /// 0 for an empty slot.
    static std::vector<int> Slots(const Component& screen) {
        std::vector<int> ids;
        // The cards in the list are CardIcons too, and are told apart by their cell component.
        // Sorting makes the result independent of the slot order and puts empty slots first.
        for (const auto& icon : screen.GetComponentsInChildren<CardIcon>())
            if (!icon->GetComponent<RemasterGachaPickupCardListCell>())
                ids.push_back(icon->Card() ? icon->Card()->Id : 0);
        std::ranges::sort(ids);
        return ids;
    }
    static std::vector<int> Listed() {
        std::vector<int> ids;
        for (const auto& card : Scenes::Find<RemasterGachaPickupSelectCardListView>()->DataList())
            ids.push_back(card->Id);
        return ids;
    }
    static void Own(int id, int stackCount) {
        const auto card = Card::CreateMinimumCard(id, CardIllustType::Normal);
        card->StackCount = stackCount;
        Player::Edit().Cards()[id] = card;
    }
};

TEST_F(RemasterPickupTest, ARecommendationOfTooFewCardsLeavesSlotsEmpty) {
    // There are three slots for four entries, so 40001 falls away, while 30001 keeps its slot
    // although it is not among the offered cards.
    const auto& screen = OpenWith({10001, 20001}, {30001, 0, 0, 40001});
    EXPECT_THAT(Slots(screen), ElementsAre(0, 0, 30001));
    Do({"tap Recommend", "tap Popup/\"OK\"", "disabled Decide"});
    EXPECT_THAT(Slots(screen), ElementsAre(0, 10001, 20001));
}

TEST_F(RemasterPickupTest, ARecommendationPrefersCardsThatThePlayerLacks) {
    OverrideRows<CardMaster>(R"({"Id": 10001, "DebutOrder": 9}, {"Id": 20001, "DebutOrder": 8},
                                {"Id": 30001, "DebutOrder": 7}, {"Id": 40001, "DebutOrder": 1},
                                {"Id": 50001, "DebutOrder": 1, "IsPermanent": false})");
    // The three cards that are not owned fill the slots, although 10001 and 20001 have a higher
    // DebutOrder.
    Own(10001, 1), Own(20001, 0);
    const auto& screen = OpenWith({10001, 20001, 30001, 40001, 50001});
    Do({"tap Recommend", "tap Popup/\"OK\"", "enabled Decide"});
    EXPECT_THAT(Slots(screen), ElementsAre(30001, 40001, 50001));
    // Now 50001 alone is lacking, and the two slots left go to 10001 and 20001, whose DebutOrder
    // of 9 and 8 beats 7 and 1.
    Own(30001, 0), Own(40001, 0);
    Do({"tap Recommend", "tap Popup/\"OK\"", "enabled Decide"});
    EXPECT_THAT(Slots(screen), ElementsAre(10001, 20001, 50001));
}

TEST_F(RemasterPickupTest, TheChoiceIsKeptWhileTheDetailsOfACardAreOpen) {
    for (const int id : {10001, 20001, 30001})
        Own(id, 0);
    const auto& screen = OpenWith({10001, 20001, 30001});
    Do({"tap \"All\"", "tap Grid/0"});
    const std::vector<int> chosen = Slots(screen);
    Do({"hold Grid/1", "wait CardDetail", "settle", "back", "wait RemasterGachaPickupSelect", "settle"});
    EXPECT_THAT(chosen, ElementsAre(0, 0, testing::Gt(0)));
    // The screen is looked up again, because the scene may have been built anew on the way back.
    EXPECT_EQ(Slots(*Scenes::Find<RemasterGachaPickupSelectPresenter>()), chosen);
}

TEST_F(RemasterPickupTest, CardsThatCannotGrowAreOfferedOnlyWhenOthersAreTooFew) {
    // At this stack count the card is held back if it can be spared. Of three offered cards the
    // other two could not fill three slots, so it is listed; of four, the other three suffice.
    Own(10001, 5);
    OpenWith({10001, 20001, 30001});
    Do({"tap \"All\""});
    EXPECT_THAT(Listed(), testing::UnorderedElementsAre(10001, 20001, 30001));
    OpenWith({10001, 20001, 30001, 40001});
    EXPECT_THAT(Listed(), testing::UnorderedElementsAre(20001, 30001, 40001));
}

TEST_F(RemasterPickupTest, AStoredFilterSurvivesAndAnOldSortingDoesNot) {
    EXPECT_EQ(RemasterGachaPickupCardListSaveData().CardListFilter, FilterSelection{1});
    const auto load = [](const char* json) { return FromJson<RemasterGachaPickupCardListSaveData>(json); };
    EXPECT_EQ(load(R"({"_version": 1, "_cardListFilterString": ""})").CardListFilter, FilterSelection{0});
    const auto old = load(R"({"_version": 0, "SortFilterSetting": {"_sortType": 1}, "_cardListFilterString": "2"})");
    EXPECT_EQ(old.CardListFilter, FilterSelection{2});
    EXPECT_FALSE(old.SortFilterSetting);
}

} // namespace
} // namespace Zav
