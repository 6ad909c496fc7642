/*
 * Checks which setlist a deck selector picks during a medley event, and whether the choice lasts.
 * SetUp fills the event tables, OpenSelector builds a fresh selector on its own canvas, and Do
 * plays the taps of a user. Since each opening destroys the former canvas, a remembered choice has
 * to come from outside the selector.
 */
#include "client/ui/controls/MedleyJacketsView.h"
#include "client/ui/decks/DeckSelector.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class DeckMedleyTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        // Format replaces {0} with the Always fields; the doubled braces come out as single ones.
        ReplaceTable<EventMaster>(
            Format(R"({{"Id": 9, "Type": "Medley", "ReceptionCloseDate": 3155378975999999999, {0}}})", Always));
        // These rows tie setlists to events: 1 to 3 belong to event 9, while 4 belongs to event 8
        // and must not be offered.
        ReplaceTable<EventAggregationBaseMaster>(
            R"({"Id": 1, "EventId": 9}, {"Id": 2, "EventId": 9}, {"Id": 3, "EventId": 9}, {"Id": 4, "EventId": 8})");
        // "Second" stands before "First" in the table, so picking "First" by default proves that
        // Order decides. "Over" lacks the Always fields and has ended, so it must be missing from
        // the choice.
        ReplaceTable<EventMedleySetlistMaster>(Format(R"({{"AggregationId": 1, "Name": "Second", "Order": 2,
                                                           "MusicIds": [110002], {0}}},
                                                         {{"AggregationId": 2, "Name": "First", "Order": 1,
                                                           "MusicIds": [110002, 110004], {0}}},
                                                         {{"AggregationId": 3, "Name": "Over", "EndDate": 1}},
                                                         {{"AggregationId": 4, "Name": "Other event", {0}}})",
                                                      Always));
    }

    /// Opens a new deck selector, as a screen does.
    void OpenSelector(RowOf<IParameterBonusMaster> bonus = nullptr) {
        if (canvas)
            canvas->Destroy();
        canvas = GameObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        selector = AssetStore::BuiltIn()
                       ->Load<Template>("ui/decks/DeckSelector")
                       ->Instantiate<DeckSelector>(&canvas->transform());
        Run(selector->InitializeAsync(6000, {}, {1}, true, std::move(bonus)));
        selector->ShowDeck(1);
    }
    std::string Chosen() const {
        const auto setlist =
            std::dynamic_pointer_cast<const EventMedleySetlistMaster>(selector->SelectedParameterBonusMaster());
        // Another kind of bonus, or none, fails the cast and gives an empty name.
        return setlist ? setlist->Name : "";
    }
    size_t CountJackets() const {
        return selector->GetComponentInChildren<MedleyJacketsView>()->GetComponentsInChildren<RawImage>().size();
    }

    Ptr<GameObject> canvas;
    Ptr<DeckSelector> selector;
};

TEST_F(DeckMedleyTest, TheChosenSetlistIsRememberedUnlessTheScreenNamesOne) {
    OpenSelector();
    EXPECT_EQ(Chosen(), "First");
    Do({"tap ChangeSetlistButton", "expect Second", R"(absent "Over")", R"(absent "Other event")", R"(tap "Cancel")",
        "pause 1"});
    // Cancelling the choice must leave the old setlist and its two jackets in place.
    EXPECT_EQ(Chosen(), "First");
    EXPECT_EQ(CountJackets(), 2u);
    Do({"tap ChangeSetlistButton", R"(tap "Second")", "pause 1"});
    EXPECT_EQ(Chosen(), "Second");
    EXPECT_EQ(CountJackets(), 1u);

    OpenSelector();
    EXPECT_EQ(Chosen(), "Second");
    // Row 2 is "First"; a setlist named by the screen wins over the remembered "Second".
    OpenSelector(EventMedleySetlistMaster::Get(2));
    EXPECT_EQ(Chosen(), "First");
}

TEST_F(DeckMedleyTest, TheDeckOpensWithoutSetlistsWhenTheEventHasJustEnded) {
    // The failure is set up before opening, because initialization has to finish in spite of it,
    // just without a setlist or the button to change it.
    FailCall("GetSetlistRankingsAsync", ApiStatusCode::TermsNotValid);
    OpenSelector();
    EXPECT_EQ(Chosen(), "");
    Do({"absent ChangeSetlistButton"});
}

} // namespace
} // namespace Zav
