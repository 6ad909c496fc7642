/*
 * Decks are sent to the server to check that it stores only those the player could really build,
 * and refuses the rest with `ConditionNotSatisfied`.
 */
#include "shared/services/ICardService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using DecksTest = ServerTest;

TEST_F(DecksTest, DecksHoldOnlyCardsThatThePlayerHas) {
    CreateUser();
    auto modify = [&](Deck deck) { return StatusOf(ICardService{client}.ModifyDeckContentAsync(deck, false)); };
    // A 0 is an empty slot, and both gaps and order must survive until the deck is read back
    // below. Status 0 means success.
    EXPECT_EQ(modify({.DeckId = 3, .Name = "Mine", .CardIds = {12, 0, 0, 11}}), 0);
    EXPECT_EQ(modify({.DeckId = 3, .CardIds = {99}}), int(ApiStatusCode::ConditionNotSatisfied));
    EXPECT_EQ(modify({.DeckId = 16}), int(ApiStatusCode::ConditionNotSatisfied));
    // Making deck 3 the main deck lets `MainDeck` read it back; the refused change to it must have
    // left name and cards alone.
    Run(ICardService{client}.SetMainDeckIdAsync(3));
    auto deck = GetUser().MainDeck();
    EXPECT_EQ(deck->Name, "Mine");
    EXPECT_THAT(deck->CardIds, testing::ElementsAre(12, 0, 0, 11));
}

TEST_F(DecksTest, ImpossibleDecksAreRefused) {
    CreateUser();
    // Each deck breaks a different rule, and its name tells which one failed.
    for (const Deck& deck : {Deck{.DeckId = 1, .Name = "twice", .CardIds = {11, 11, 11, 11}},
                             Deck{.DeckId = 1, .Name = "support above the level", .CardIds = {11, 0, 0, 0, 12}},
                             Deck{.DeckId = 1, .Name = "huge", .CardIds = std::vector<int>(100'000)},
                             Deck{.DeckId = 1, .Name = "no such DJ", .CardIds = {11}, .DjPositionIndex = 4}})
        EXPECT_EQ(RefusalOf(ICardService{client}.ModifyDeckContentAsync(deck, false)),
                  ApiStatusCode::ConditionNotSatisfied)
            << deck.Name;
}

} // namespace
