/*
 * Checks the deck selector: turning pages, slots, the power display and the bonuses of events and
 * raids. Tests fill the tables and decks first, then Open builds the selector the way a screen
 * does and records each reported selection. Expected totals follow from the test cards, which are
 * worth 300 times their id, so deck 1 with cards 1 to 4 has 3000. Power views are also fed
 * directly with made-up details, to check shares and rounding.
 */
#include "client/ui/decks/DeckSelector.h"

#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::FloatEq;
using testing::Pair;

class DeckSelectorTest : public WidgetTest {
  protected:
    // Bonus 1 adds half of a matching card's value; the event and raid tests refer to it by this
    // id.
    DeckSelectorTest() { Tables::Fill<ParameterBonusMaster>(R"([{"Id": 1, "Value": 50}])"); }

    /// As a screen does.
    void Open(bool showEventParameterBonus = true, RowOf<IParameterBonusMaster> bonus = nullptr) {
        selector = Make<DeckSelector>();
        Run([&](Held) {
            return selector->InitializeAsync(6000, {{0, "D"}, {0.25f, "C"}}, {1, 2, 3, 4, 5, 6, 7},
                                             showEventParameterBonus, bonus);
        });
        // The selector reports an index from 0, while deck ids start at 1. The handler shows the
        // deck itself, as reporting a selection is kept apart from showing it.
        selector->OnSelectChanged().Subscribe([this](int index) {
            selections.push_back(index);
            selector->ShowDeck(index + 1);
        });
        selector->ShowDeck(1);
    }
    void Close() { selector->gameObject().Destroy(); }

    // The bonus text is a piece of a JSON object, joined on after the event id; without it the
    // bonus table is emptied. The tests call this before Open, so that the selector finds the
    // event when it is built.
    static void StartEvent(EventType type, const std::string& bonus = "") {
        Tables::Fill<EventMaster>(Format(R"([{{"Id": 9, "Type": "{0}", {1}}}])", ToText(type), Running()));
        Tables::Fill<EventSpecificBonusMaster>(bonus.empty() ? "[]" : R"([{"EventId": 9, )" + bonus + "}]");
    }

    /// The template shows decks as dots and keeps these labels hidden.
    std::string NameAt(std::string_view path) const { return At(path).GetComponent<Label>()->Text(); }
    bool CanPress(std::string_view path) const { return At(path).GetComponent<Button>()->IsInteractable(); }
    // Anchors give the start and end of a segment as fractions of the bar.
    std::pair<float, float> Segment(const std::string& source) const {
        const RectTransform& rect = At("Bar/" + source).rect();
        return {rect.AnchorMin().x, rect.AnchorMax().x};
    }
    size_t CountFaces() const { return At("CharacterArea").GetComponentsInChildren<RawImage>().size(); }

    Ptr<DeckSelector> selector;
    std::vector<int> selections;
};

TEST_F(DeckSelectorTest, PagesAreTurnedWithoutChoosing) {
    Player::Edit().UserDecks[7]->CardIds = {6};
    Open();
    EXPECT_EQ(NameAt("Decks/A/SelectedLabel"), "Unit\n1");
    EXPECT_TRUE(IsShown("Decks/A/Main") && !IsShown("Decks/B/Main"));
    EXPECT_FALSE(CanPress("LeftMoveArrow") || CanPress("Decks/Before"));

    Tap("Decks/Next");
    EXPECT_EQ(NameAt("Decks/A/UnselectedLabel"), "Unit\n6");
    // A page holds five decks, so the second one has only 6 and 7. Turning to it leaves deck 1
    // chosen, hence no selected mark here and the unchanged total of 3000.
    EXPECT_FALSE(IsShown("Decks/A/Selected") || IsShown("Decks/C") || CanPress("Decks/Next"));
    EXPECT_EQ(TextAt("Total"), "3000");

    Tap("Decks/B");
    Tap("Decks/B");
    EXPECT_EQ(TextAt("Total"), "1800");
    EXPECT_FALSE(CanPress("RightMoveArrow"));

    Tap("LeftMoveArrow");
    Tap("LeftMoveArrow");
    EXPECT_EQ(NameAt("Decks/E/SelectedLabel"), "Unit\n5");
    // Opening accounts for the 0. Slot B of the second page is deck 7, index 6, and tapping it
    // again reports nothing new. The arrow then steps to 5 and 4, which also turns the page back.
    EXPECT_THAT(selections, ElementsAre(0, 6, 5, 4));
}

TEST_F(DeckSelectorTest, SlotsAreFilledEmptyOrLocked) {
    *Player::Edit().UserDecks[1] = {1, "Deck", {1, 0, 3, 8, 5}, 2}; // the player has no card 8
    Open();
    std::vector<int> tapped;
    selector->OnTapCardIcon().Subscribe([&](const DeckView::Tap& tap) { tapped.push_back(tap.second); });
    // Slot letters run on from the main to the support cards, so the fifth card, 5, is in
    // Support/E.
    EXPECT_TRUE(IsShown("DeckView/Main/A/Icon") && IsShown("DeckView/Support/E/Icon"));
    // B is empty by its 0, and D because a card that the player lacks counts as an empty slot.
    EXPECT_FALSE(IsShown("DeckView/Main/B/Icon") || IsShown("DeckView/Main/D/Icon"));
    EXPECT_EQ(SpriteAt("DeckView/Support/F/Sign") + " " + SpriteAt("DeckView/Support/G/Sign"), "plus lock");
    EXPECT_EQ(At("Dj").transform().LocalPosition().x, At("DeckView/Main/C").transform().LocalPosition().x - 128);

    Tap("DeckView/Main/B");
    Tap("DeckView/Support/F");
    Tap("DeckView/Support/G");
    EXPECT_THAT(ReadPopup(), Contains("This is released at player rank 6."));
    Tap("DeckView/Support/H"); // opens together with the next one
    EXPECT_THAT(ReadPopup(), Contains("This is released at player rank 9."));
    Tap("DeckView/Support/L"); // never opens
    // Gives a popup time to appear before its absence is checked.
    RunFrames(10);
    EXPECT_FALSE(PopupRoot::AnyPopup());
    // Empty slots report their index, B as 1 and F as 5. The locked ones answer with a popup or
    // not at all, but never reach the subscriber.
    EXPECT_THAT(tapped, ElementsAre(1, 5));
}

TEST_F(DeckSelectorTest, ThePowerIsShownBySources) {
    Open();
    Tap("DetailButton");
    DeckParameterDetail detail;
    detail.Total = 3001;
    detail.WithoutEventTotal = 2000;
    detail.Parameters = {1001, 1000, 1000};
    // The sources add up to the total of 3001, as do the three parameters.
    detail.Details = {2000, 0, 1000, 1, 0, 0};
    const auto gauge = At("Gauge").GetComponent<DeckPowerGauge>();
    const auto power = At("Power").GetComponent<DeckPowerView>();
    EXPECT_EQ(gauge->GetComponentsInChildren<Label>(true).size(), 1u);
    EXPECT_EQ(TextAt("Gauge"), "C");

    gauge->SetData(detail);
    power->SetData(detail, true);
    // The bar spans the 6000 given to InitializeAsync: 2000 end at 1/3, the club's 0 takes no
    // width, and the event's 1000 reach 3000 / 6000 = 0.5.
    EXPECT_THAT(Segment("Club"), Pair(FloatEq(1 / 3.f), FloatEq(1 / 3.f)));
    EXPECT_THAT(Segment("Event"), Pair(FloatEq(1 / 3.f), FloatEq(0.5f)));
    EXPECT_EQ(TextAt("Total"), "3001\n<color=#d9fd70><size=20>Without Event Buffs<size=24>2000");
    EXPECT_EQ(TextAt("Sources/Event/Value"), "1000");
    EXPECT_FALSE(IsShown("Sources/Club"));

    power->SetArrangeTotalData(detail, 1500);
    EXPECT_EQ(TextAt("Total"), "<color=#449EBC>1500</color>");
    // The parameter is scaled to the new total and cut, not rounded: 1000 * 1500 / 3001 = 499.8
    // gives 499.
    EXPECT_EQ(TextAt("Parameters/Physical/Value"), "<color=#449EBC>499</color>");
    EXPECT_EQ(TextAt("Sources/Support/Value"), "0");
    // Ten times the total scales the first source to 20000, far beyond 6000. Segments stop at the
    // end of the bar, so the later ones have no width left.
    gauge->SetArrangeTotalData(detail, 30010);
    EXPECT_THAT(Segment("Main"), Pair(0, 1));
    EXPECT_THAT(Segment("Event"), Pair(1, 1));
    // An empty detail has a total of 0, so there are no shares to scale; the segments must
    // collapse to 0.
    gauge->SetArrangeTotalData({}, 100);
    EXPECT_THAT(Segment("Sympathy"), Pair(0, 0));

    Tap("DetailButton");
    EXPECT_FALSE(IsShown("DetailWindow"));
}

TEST_F(DeckSelectorTest, TheBonusOfAnEventCountsWhereItIsAskedFor) {
    Open();
    EXPECT_EQ(TextAt("EventView"), "Out of event period.");
    const struct {
        EventType type;
        bool isAskedFor;
        std::string total;
        bool isMarked;
    } cases[] = {{EventType::Bingo, true, "3600\n<color=#d9fd70><size=20>Without Event Buffs<size=24>3000", true},
                 {EventType::Bingo, false, "3000", false},
                 {EventType::Rave, true, "3600", false}};
    // Of the characters 4 and 5 only card 4 is in the deck: half of its 1200 makes 3600. The rave
    // event counts the bonus in the total but adds neither the note nor the mark. The two faces
    // appear even when the bonus is not asked for.
    for (auto& [type, isAskedFor, total, isMarked] : cases) {
        Close();
        StartEvent(type, R"("CharacterIds": [4, 5], "CharacterMatchParameterBonusId": 1)");
        Open(isAskedFor);
        EXPECT_EQ(TextAt("Total"), total);
        EXPECT_EQ(IsShown("Bonuses/Event"), isMarked);
        EXPECT_EQ(CountFaces(), 2u);
        EXPECT_FALSE(IsShown("Bonuses/Other"));
    }
    Close();
    StartEvent(EventType::Growth); // its songs have no bonus
    Open();
    EXPECT_FALSE(IsShown("EventView/Bonus"));
}

TEST_F(DeckSelectorTest, CardsOfARecordingShowTheirScoreBonus) {
    StartEvent(EventType::Rave);
    Tables::Fill<EventRaveRecordingBonusMaster>(R"([{"Id": 1, "EffectValue": 500}])");
    Tables::Fill<EventRaveRecordingBonusCardMaster>(R"([{"Id": 1, "CardId": 2, "BonusId": 1}])");
    Player::Edit().UserDecks[2]->CardIds = {1, 3, 4, 5, 2};
    Open();
    // Only a part of the text is compared, which leaves the format of the bonus open.
    EXPECT_THAT(TextAt("DeckView/Main/B/BonusValue"), testing::HasSubstr("5"));
    EXPECT_FALSE(IsShown("DeckView/Main/A/BonusValue"));
    selector->ShowDeck(2);
    // Slot B now holds card 3 and must lose the value it showed for deck 1. Card 2 sits in a
    // support slot here, where no bonus is shown.
    EXPECT_FALSE(IsShown("DeckView/Main/B/BonusValue") || IsShown("DeckView/Support/E/BonusValue"));
}

TEST_F(DeckSelectorTest, TheEventPanelGivesWayToANote) {
    StartEvent(EventType::Poker, R"("CharacterIds": [1, 2, 3, 4, 5, 6], "AttributeId": 2,
        "EventPointParameterBonusId": 1, "EventPointParameterBonusRate": 10, "AllMatchPointBonusValue": 5)");
    Open();
    EXPECT_EQ(CountFaces(), 6u);
    EXPECT_EQ(TextAt("AttributeName"), "Pulse");
    EXPECT_TRUE(IsShown("Favoured/Technical") && !IsShown("Favoured/Heart") && IsShown("AllMatch"));
    EXPECT_TRUE(IsShown("EventView/InfoButton") && !IsShown("CautionText"));

    const auto view = At("EventView/Bonus").GetComponent<DeckEventBonusView>();
    // Eight characters are replaced by a single sign without faces; seven are not enough for it.
    view->SetCharacters({1, 2, 3, 4, 5, 6, 7, 8});
    EXPECT_TRUE(IsShown("AllCharacters"));
    EXPECT_EQ(CountFaces(), 0u);
    view->SetCharacters({1, 2, 3, 4, 5, 6, 7});
    EXPECT_FALSE(IsShown("AllCharacters"));

    Close();
    StartEvent(EventType::Growth, R"("CharacterIds": [1, 2, 3, 4, 5, 6, 7], "AttributeId": 2)");
    Open();
    // The note takes the place of the whole panel, so faces, attribute and info button have to go
    // together.
    EXPECT_EQ(CountFaces(), 0u);
    EXPECT_TRUE(IsShown("CautionText"));
    EXPECT_FALSE(IsShown("AttributeName") || IsShown("EventView/InfoButton"));
}

TEST_F(DeckSelectorTest, ARaidShowsWhatItsBossFavours) {
    StartEvent(EventType::Raid, R"("CharacterIds": [6, 7])");
    Tables::Fill<RaidBossMaster>(R"([{"Id": 1, "EventId": 9, "SpecificBonusCharacterIds": [5, 6],
                                      "BonusCardIds": [2, 8], "CardMatchParameterBonusIds": [1]},
                                     {"Id": 2, "EventId": 9, "BonusCardIds": [1, 2, 3, 4, 5, 6, 8]}])");
    Open(false, RaidBossMaster::Get(1));
    // Card 2 is the only bonus card in the deck: half of its 600 makes 3300. The event's own bonus
    // is switched off by the first argument of Open.
    EXPECT_EQ(TextAt("Total"), "3300");
    EXPECT_EQ(TextAt("Bonuses/Other"), "Raid");
    // The characters of event and boss are merged: 6 and 7 with 5 and 6 give three faces, not
    // four.
    EXPECT_EQ(CountFaces(), 3u);
    EXPECT_EQ(At("EventView").GetComponentsInChildren<CardIcon>().size(), 2u);

    At("EventView/Bonus").GetComponent<DeckEventBonusView>()->SetSpecificBonusForRaidBossCard(*RaidBossMaster::Get(2));
    EXPECT_TRUE(IsShown("CautionText"));
    // Boss 2 names seven cards, for which the note replaces the faces and card icons shown for
    // boss 1.
    EXPECT_EQ(CountFaces() + At("EventView").GetComponentsInChildren<CardIcon>().size(), 0u);
}

} // namespace
} // namespace Zav
