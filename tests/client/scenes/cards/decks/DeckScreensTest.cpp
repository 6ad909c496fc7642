/*
 * Drives the scenes in which decks are edited: the overview of the decks, the bulk edit and the
 * choice of a single card. SetUp gives two decks the same four cards, and the tests then change a
 * deck on the screen, save, undo or leave it. They compare the client's copy of the deck, and in
 * some cases the server's, with what should have been kept. Much of this concerns the scene
 * history, where an edit may be resumed, discarded or overtaken by another scene.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"
#include "client/scenes/cards/decks/DeckEditBulkPresenter.h"
#include "client/scenes/cards/decks/DeckEditPresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/story/media/ComicTopPresenter.h"
#include "client/ui/cards/CardListView.h"
#include "engine/device/ApplicationEvents.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/masters/CardMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr const char* SaveCall = "ICardService/ModifyDeckContentAsync";

class DeckScreensTest : public GameFixture {
  protected:
    // Deck 1 is made the main deck, which has stricter rules: its members can be exchanged but not
    // removed. Deck 2 is free of them.
    static constexpr int Main = 1, Other = 2;

    void SetUp() override {
        GameFixture::SetUp();
        EditPlayer([this](LocalServer::Player& player) {
            for (auto& [id, card] : player.data.Cards())
                if (characterIds.insert(card->Master()->Character()->CharacterId()).second)
                    cards.push_back(id);
            player.data.MainDeckId = Main;
            for (int id : {Main, Other})
                player.GetDeck(id).CardIds = {cards[0], cards[1], cards[2], cards[3]};
        });
    }

    // The overview is opened first, so that saving or going back has a scene to return to.
    void OpenBulkEdit(int deckId) {
        Open<DeckEditPresenter>([](DeckEditPresenter& screen) {
            return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
        });
        Open<DeckEditBulkPresenter>(
            [deckId](DeckEditBulkPresenter& screen) { return screen.InitializeAsync(deckId, nullptr); });
    }
    // Returns a copy, so a list taken before an edit keeps its contents when the deck is saved.
    static std::vector<int> CardsOf(int deckId) { return Player::Data()->UserDecks.at(deckId)->CardIds; }

    std::vector<int> cards; ///< of different characters
    std::set<int> characterIds;
};

TEST_F(DeckScreensTest, ARefusedDeckStaysOnTheScreen) {
    OpenBulkEdit(Other);
    const std::vector<int> before = CardsOf(Other);
    // A tap on a member's icon takes it out, which leaves a 0 in the second slot once the deck is
    // saved.
    Do({"tap Deck/Main/B/Icon"});
    FailCall(SaveCall, ApiStatusCode::ConditionNotSatisfied);
    Do({"tap DecideButton", "tap Popup/\"OK\"", "absent Popup"});
    EXPECT_TRUE(IsShown<DeckEditBulkPresenter>());
    EXPECT_EQ(CardsOf(Other), before);

    // Member B isn't tapped again: that the second attempt stores the empty slot shows that the
    // screen kept the edit after the refusal.
    StopFailing();
    Do({"tap DecideButton"});
    Answer("Formation saved.", "OK");
    WaitFor<DeckEditPresenter>();
    EXPECT_EQ(CardsOf(Other).at(1), 0);
    EXPECT_EQ(AskServer().UserDecks.at(Other)->CardIds, CardsOf(Other));
}

TEST_F(DeckScreensTest, ADiscardedDeckIsGoneAlsoOnTheWayBack) {
    // Opened twice on purpose, so that an older bulk edit of the same deck lies further down in
    // the history.
    OpenBulkEdit(Other);
    OpenBulkEdit(Other);
    Do({"tap Deck/Main/B/Icon", "settle", "back"});
    Answer("Return without saving", "OK");
    // The way back leads over the older bulk edit. It must not take up the discarded change, or
    // leaving it would raise the question about saving again.
    Do({"wait DeckEdit", "settle", "back", "wait DeckEditBulk", "settle", "back", "wait DeckEdit"});
}

TEST_F(DeckScreensTest, ANameIsWrittenToTheEndAlthoughAnEventEnds) {
    const DateTime end = DateTimeHelper::Now().AddMinutes(5);
    OverrideRows<EventMaster>(Format(R"({{"Id": 1, "ReceptionCloseDate": {0}}})", end.Ticks()));
    Open<DeckEditPresenter>([](DeckEditPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
    });
    // Selecting everything first makes the typed text replace the old name instead of extending
    // it.
    Do({"tap DeckName", "key SelectAll", "type Night"});
    // The event closes between the two halves of the typing. If the screen reacted by reloading,
    // the input field would lose its text or its focus, and the stored name would not be
    // Nightshift.
    SetTime(end.AddMinutes(1));
    Do({"pause 2", "type shift", "key Enter", "settle"});
    EXPECT_EQ(AskServer().UserDecks.at(Main)->Name, "Nightshift");
}

TEST_F(DeckScreensTest, ASwapThatTheMainDeckRefusesMarksNoCard) {
    Open<DeckEditPresenter>([](DeckEditPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
    });
    // The deck holds four cards, so Support/E is empty and the swap would leave a hole in the main
    // unit.
    Do({"tap SwapButton", "tap Main/B", "tap Support/E"});
    Answer("Members of the main unit cannot be removed.", "OK");
    // The refusal must also drop the choice of the first card, or its frame would stay and the
    // next tap would go on with the swap.
    Do({"settle", "absent TargetFrame"});
}

TEST_F(DeckScreensTest, ADeepLinkPreventsTheWayBackFromASavedDeck) {
    OpenBulkEdit(Other);
    // The message about the saved deck is left open on purpose, so that the save still has its
    // return to the overview ahead when the link arrives.
    Do({"tap Deck/Main/B/Icon", "tap DecideButton", "expect Formation saved."});
    ApplicationEvents::OpenLink("https://example.com/play?" +
                                DeepLinkManager::CreateQueryString(DeepLinkTarget::Comic));
    Answer("Open the link", "OK");
    WaitFor<ComicTopPresenter>();
    // Gives a late return from the saved deck time to happen, which would replace the scene that
    // the link opened.
    Do({"settle"});
    EXPECT_TRUE(IsShown<ComicTopPresenter>());
}

TEST_F(DeckScreensTest, AServerThatIsAwayIsMentionedOnce) {
    OpenBulkEdit(Other);
    FailCall(SaveCall, ApiStatusCode::TemporaryUnavailable);
    Do({"tap DecideButton", "tap Popup/\"OK\"", "settle"});
    // The one OK above has closed the only message allowed; a second report of the same failure
    // would still be open here.
    EXPECT_FALSE(PopupRoot::AnyPopup());
    EXPECT_TRUE(IsShown<DeckEditBulkPresenter>());
}

TEST_F(DeckScreensTest, UndoBringsBackMembersBehindAShorterProposal) {
    // Ten slots with the last one filled behind a gap. If undo wrote back just as many slots as
    // the proposal has, cards[4] would be lost.
    const std::vector<int> before{cards[0], cards[1], cards[2], cards[3], 0, 0, 0, 0, 0, cards[4]};
    EditPlayer([&](LocalServer::Player& player) {
        player.GetDeck(Other).CardIds = before;
        player.GetDeck(Other).DjPositionIndex = 2;
    });
    OpenBulkEdit(Other);
    // The DJ position is changed before the proposal, so undo has to restore it along with the
    // members.
    Do({"tap Deck/DjPositionSetButton", "tap Deck/RecommendButton", "tap Popup/\"OK\"", "absent Popup",
        "tap Deck/UndoButton"});
    Answer("undo", "OK");
    Do({"tap DecideButton"});
    Answer("Formation saved.", "OK");
    EXPECT_EQ(CardsOf(Other), before);
    EXPECT_EQ(Player::Data()->UserDecks.at(Other)->DjPositionIndex, 2);
}

TEST_F(DeckScreensTest, AReturnToTheBulkEditResumesIt) {
    OpenBulkEdit(Other);
    // This leaves cards[0] and cards[2] on the screen, with empty second and fourth slots, and
    // nothing saved yet.
    Do({"tap Deck/Main/B/Icon", "tap Deck/Main/D/Icon", "settle"});
    Run(SceneManager::LoadSceneAsync<DeckEditPresenter>([](DeckEditPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
    }));
    // The card disappears while the bulk edit lies in the history. The resumed edit must empty its
    // slot, so cards[0], 0, cards[2], 0 becomes cards[0], 0, 0, 0.
    Player::Edit().Cards().erase(cards[2]);
    Run(SceneManager::BackAsync());
    WaitFor<DeckEditBulkPresenter>();
    Do({"tap DecideButton"});
    Answer("Formation saved.", "OK");
    EXPECT_THAT(CardsOf(Other), testing::ElementsAre(cards[0], 0, 0, 0));
}

TEST_F(DeckScreensTest, TheBulkEditResumesNoOtherDeck) {
    OpenBulkEdit(Other);
    OpenBulkEdit(3);
    // The proposal is an unsaved change to deck 3, which must not turn up in the older edit of the
    // other deck.
    Do({"tap Deck/RecommendButton", "tap Popup/\"OK\"", "absent Popup"});
    // The first step leads to the overview opened with deck 3, the second to the bulk edit of the
    // other deck.
    Run(SceneManager::BackAsync());
    Run(SceneManager::BackAsync());
    WaitFor<DeckEditBulkPresenter>();
    Do({"tap DecideButton"});
    Answer("Formation saved.", "OK");
    EXPECT_THAT(CardsOf(Other), testing::ElementsAre(cards[0], cards[1], cards[2], cards[3]));
}

TEST_F(DeckScreensTest, ReplacingAMember) {
    const auto open = [this](int deckId, int slot) {
        // Clears the selection of the round before, so that each opening starts with no card
        // chosen.
        Player::ResetSelectedCardPair();
        Open<DeckEditPresenter>([](DeckEditPresenter& screen) {
            return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
        });
        Open<DeckCardSelectPresenter>([=](DeckCardSelectPresenter& screen) {
            return screen.InitializeAsync(deckId, slot, "Unit", BackgroundModule::Mode::Basic);
        });
    };
    // The main deck must stay full.
    open(Main, 2);
    // Deciding without choosing a card means leaving the slot empty, which the main deck refuses
    // and the other deck accepts further down.
    Do({"tap DecideButton"});
    Answer("Members of the main unit cannot be removed.", "OK");
    EXPECT_TRUE(IsShown<DeckCardSelectPresenter>());
    EXPECT_EQ(CardsOf(Main).at(2), cards[2]);

    FailCall(SaveCall, ApiStatusCode::ConditionNotSatisfied);
    open(Other, 2);
    Do({"tap DecideButton", "tap Popup/\"OK\"", "absent Popup"});
    EXPECT_TRUE(IsShown<DeckCardSelectPresenter>());
    StopFailing();
    Do({"tap DecideButton"});
    WaitFor<DeckEditPresenter>();
    EXPECT_EQ(CardsOf(Other).at(2), 0);

    // A slot beyond the stored ones lengthens the list as far as needed, and only free characters can be chosen.
    open(Other, 5);
    const auto list = Scenes::Find<CardListView>();
    for (const auto& cell : list->Views()) {
        const auto icon = cell->GetComponent<CardIcon>();
        // Cells without a card are skipped, as they have no character to compare.
        if (icon->Card()) {
            const int character = icon->Card()->Master()->Character()->CharacterId();
            // The check for 0 comes first, because an empty slot has no row in CardMaster to look
            // up.
            const bool isTaken = std::ranges::any_of(CardsOf(Other), [character](int id) {
                return id && CardMaster::Get(id)->Character()->CharacterId() == character;
            });
            EXPECT_EQ(icon->Interactable(), !isTaken);
        }
    }
}

TEST_F(DeckScreensTest, AChoiceForOneDeckIsNoneForAnother) {
    // With deck 3 empty, no character is taken there, so the first card in the list can be chosen.
    EditPlayer([](LocalServer::Player& player) { player.GetDeck(3).CardIds.clear(); });
    const auto open = [this](int deckId) {
        Player::ResetSelectedCardPair();
        Open<DeckCardSelectPresenter>([=](DeckCardSelectPresenter& screen) {
            return screen.InitializeAsync(deckId, 5, "Unit", BackgroundModule::Mode::Basic);
        });
    };
    open(Other);
    open(3);
    Do({"tap Content/1", "expect \"Change\""});
    Run(SceneManager::BackAsync());
    // The same slot number is open for both decks, so the choice must be tied to the deck as well:
    // back at the other deck, nothing may be chosen.
    Do({"expect Leave empty"});
}

TEST_F(DeckScreensTest, TheMainDeckCanNeitherBeResetNorChosenAgain) {
    Open<DeckEditPresenter>([](DeckEditPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<DeckEditPresenter::Context>());
    });
    // The arrow leads from the main deck to the other one, which can be reset until it becomes the
    // main deck itself.
    Do({"disabled ResetButton", "disabled SetMainButton", "tap RightMoveArrow", "enabled ResetButton",
        "tap SetMainButton", "disabled ResetButton"});
    EXPECT_EQ(AskServer().MainDeckId, Other);
    Do({"tap LeftMoveArrow", "tap ResetButton"});
    Answer("reset", "OK");
    // The emptied deck can't be reset again, nor can it be made the main deck, which has to be
    // full.
    Do({"disabled ResetButton", "disabled SetMainButton"});
    EXPECT_TRUE(CardsOf(Main).empty());
}

TEST_F(DeckScreensTest, TheFirstTutorialLeadsOverAChangedMemberToTheMissions) {
    constexpr auto Phase = TutorialPhase::FinishGacha;
    Server().EditPlayer(Player::Data()->Profile->Id, // a login would end this version of the tutorial
                        [](LocalServer::Player& player) { player.data.TutorialPhase = Phase; });
    // The client's copy is set to the same phase by hand, since no login carries the server's
    // change over.
    Player::Edit().TutorialPhase = Phase;
    DeckEditPresenter::Load();
    Do({"wait TutorialNavigator", "tap Main/A/Icon", "wait DeckCardSelect", "settle"});
    for (const auto& cell : Scenes::Find<CardListView>()->Views())
        if (const auto icon = cell->GetComponent<CardIcon>(); icon->Interactable() && icon->Card()->Id != cards[0]) {
            Do({"tap ListView/Content/" + std::to_string(cell->ID()), "tap DecideButton"});
            // The decision leaves this screen, so the loop must not touch its remaining cells.
            break;
        }
    RunUntil([] { return IsShown<BeginnersMissionPresenter>(); }); // which goes on with a story
    EXPECT_EQ(Player::Data()->TutorialPhase, TutorialPhase::FinishChangeDeck);
}

} // namespace
} // namespace Zav
