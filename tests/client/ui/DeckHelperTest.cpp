/*
 * Checks how decks are saved through DeckHelper against a local game server: which changes are
 * stopped before a call, what is adopted from the answer, and how a first deck is put together.
 * The fixture connects the client to the server, whose handlers answer each save. Tests then
 * compare popups, the recorded call paths and the player's decks.
 */
#include "client/ui/decks/DeckHelper.h"

#include "shared/services/ICardService.h"
#include "tests/client/api/GameServer.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::Contains;
using testing::ElementsAre;

class DeckHelperTest : public WidgetTest {
  protected:
    DeckHelperTest() {
        server.answers.On(&ICardService::ModifyDeckContentAsync, [this](GameServer::Call&, Deck deck, bool isAuto) {
            // The deck's name picks the answer: "Refused" fails, and others are cut to 8
            // characters with a flag when something was lost. "Lanterns at night" returns as
            // "Lanterns" with the flag set.
            if (deck.Name == "Refused")
                throw GameServer::Refusal{int(ApiStatusCode::ConditionNotSatisfied)};
            wasAuto = isAuto;
            return StringInputResponse{deck.Name.substr(0, 8), deck.Name.size() > 8};
        });
        server.answers.On(&ICardService::SetMainDeckIdAsync, [](GameServer::Call&, int) {});
        Run([&](Held) { return ApiClient::InitializeAsync(server.Url()); });
        // Calls made while connecting must not count in the checks for an empty list.
        server.paths.clear();
    }

    /// Becomes true when the deck is saved.
    std::shared_ptr<bool> Save(int deckId, std::function<void(Deck&)> change) {
        // The result is shared because Save returns while the task may still wait at a popup.
        auto wentOn = std::make_shared<bool>(false);
        Hold([=](Held) -> Task<> { *wentOn = co_await DeckHelper::SaveAsync(deckId, change); }).Forget();
        return wentOn;
    }
    static const Deck& DeckOf(int id) { return *Player::Data()->UserDecks.at(id); }

    GameServer server;
    std::atomic<bool> wasAuto = false;
};

TEST_F(DeckHelperTest, OnlyTheMainDeckMustStayFull) {
    auto takeOut = [](Deck& deck) { deck.CardIds[3] = 0; };
    const auto wentOn = Save(1, takeOut);
    EXPECT_THAT(ReadPopup(), Contains("Members of the main unit cannot be removed."));
    EXPECT_FALSE(*wentOn);
    EXPECT_TRUE(server.paths.empty());
    // The change ran on deck 1, yet a stopped save must leave the player's data as it was.
    EXPECT_THAT(DeckOf(1).CardIds, ElementsAre(1, 2, 3, 4));

    // Looking for a 0 alone would let this deck through.
    Save(1, [](Deck& deck) { deck.CardIds = {6, 5, 4}; }); // shorter, without an empty slot
    EXPECT_THAT(ReadPopup(), Contains("Members of the main unit cannot be removed."));
    EXPECT_TRUE(server.paths.empty());

    Run([&](Held) -> Task<> { EXPECT_TRUE(co_await DeckHelper::SaveAsync(2, takeOut)); });
    EXPECT_THAT(DeckOf(2).CardIds, ElementsAre(1, 2, 3, 0));
}

TEST_F(DeckHelperTest, AdoptsTheNameThatTheServerStored) {
    Save(2, [](Deck& deck) { deck.Name = "Lanterns at night"; });
    EXPECT_THAT(ReadPopup(), Contains("Excess characters were discarded and registered."));
    EXPECT_EQ(DeckOf(2).Name, "Lanterns");

    const auto wentOn = Save(2, [](Deck& deck) { deck.Name = "Refused"; });
    ReadPopup();
    EXPECT_FALSE(*wentOn);
    // After a refusal the last stored name stays, not the attempted one.
    EXPECT_EQ(DeckOf(2).Name, "Lanterns");
}

TEST_F(DeckHelperTest, TheFirstDeckTakesTheUnitThenTheStrongest) {
    Give(11);
    Run([](Held) { return DeckHelper::SetInitialUnitDeck(1); });
    // Cards 11, 2 and 3 come from the unit, and the free fourth place goes to 6, the strongest
    // left.
    EXPECT_THAT(DeckOf(1).CardIds, ElementsAre(11, 2, 3, 6));
    EXPECT_EQ(DeckOf(1).Name, "Deck");
    EXPECT_TRUE(wasAuto);

    Run([](Held) { return DeckHelper::SetInitialUnitDeck(8); });
    EXPECT_THAT(DeckOf(7).CardIds, ElementsAre(11, 4, 5, 6));
    EXPECT_EQ(DeckOf(7).Name, "GST");
    EXPECT_EQ(Player::Data()->MainDeckId, 7);
    // The main deck is switched last, after the content of deck 7 was saved.
    EXPECT_EQ(server.paths.back(), "ICardService/SetMainDeckIdAsync");
}

} // namespace
} // namespace Zav
