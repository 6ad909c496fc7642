/*
 * Checks the rules of a growth run outside its battles: what it costs to start, which decks are
 * accepted, how a move changes members and hand, and when the event refuses a call. The tests
 * build on the veteran of the shared fixture, whose decks are full, and start a run only where
 * they need one. State is set up by editing the player, then changed through the service and read
 * back from the server. Where the reason for a refusal matters, its status code is compared as
 * well.
 */
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"
#include "tests/localserver/features/growth/GrowthServerTest.h"

using namespace LocalServer;

namespace {

using GrowthTest = GrowthServerTest;

TEST_F(GrowthTest, ARunTakesOneTicketOrElseVoltage) {
    // One ticket and 10 voltage let the two ways to pay be told apart. The first start takes the
    // ticket and leaves the voltage at 10.
    Edit([](Player& player) {
        player.data.Stocks()[DayReturn] = 1;
        player.SetStamina(StaminaCategory::Voltage, 10);
    });
    const auto started = Run(Service().StartAsync(Event));
    EXPECT_EQ(started.AffectedStocks.at(DayReturn), 0);
    EXPECT_EQ(started.Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 10);
    const auto hand = IdsOf(Map().Hands);
    // A run is already going on, so this start must neither draw a new hand nor charge again.
    Start(); // the first answer was lost
    EXPECT_EQ(IdsOf(Map().Hands), hand);

    Run(Service().ResetGameStateAsync(Event));
    EXPECT_FALSE(Data().IsStarted);
    EXPECT_NE(StatusOf(Service().GetMapStatusAsync(Event)), 0);
    // The ticket is gone and giving up the run did not return it, so this start costs one voltage:
    // 10 becomes 9.
    EXPECT_EQ(Run(Service().StartAsync(Event)).Staminas.at(StaminaCategory::Voltage).LastModifiedValue, 9);
}

TEST_F(GrowthTest, ARunNeedsFullDecks) {
    auto members = Data().MemberIds;
    // A deck with an empty slot, written as 0, can be saved; only the start refuses it. The
    // members are put back before the action cards are tested, so that each refusal has a single
    // cause.
    Run(Service().ModifyMemberDeckAsync(Event, {members[0], 0, members[2], members[3]}));
    EXPECT_EQ(RefusalOf(Service().StartAsync(Event)), ApiStatusCode::ConditionNotSatisfied);
    Run(Service().ModifyMemberDeckAsync(Event, members));
    auto cards = Data().ActionCardIds;
    cards[7] = 0;
    Run(Service().ModifyActionCardDeckAsync(Event, cards));
    EXPECT_EQ(RefusalOf(Service().StartAsync(Event)), ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(GrowthTest, OnlyMembersWhoMayComeAlongFormADeck) {
    const auto free = Data().MemberIds;
    const int locked = 10001;
    // Builds a deck that differs from the current one in its first slot only. With the id of the
    // second member it holds that member twice.
    const auto with = [&](int id) { return std::vector{id, free[1], free[2], free[3]}; };
    EXPECT_NE(StatusOf(Service().ModifyMemberDeckAsync(Event, with(locked))), 0);
    EXPECT_NE(StatusOf(Service().ModifyMemberDeckAsync(Event, with(free[1]))), 0) << "twice";
    EXPECT_NE(StatusOf(Service().ModifyMemberDeckAsync(Event, {free[0]})), 0) << "too few slots";

    // One letter unlocks one member, which leaves 0. Unlocking the same member again succeeds
    // without a letter, so a repeated call does no harm, while another member is refused for lack
    // of one.
    Edit([](Player& player) { player.data.Stocks()[Letter] = 1; });
    EXPECT_EQ(Run(Service().UnlockMemberAsync(Event, locked)).Stocks.at(Letter), 0);
    Run(Service().UnlockMemberAsync(Event, locked));
    Run(Service().ModifyMemberDeckAsync(Event, with(locked)));
    EXPECT_EQ(Data().MemberIds, with(locked));
    EXPECT_EQ(RefusalOf(Service().UnlockMemberAsync(Event, 20001)), ApiStatusCode::ValueNotEnough);
    EXPECT_EQ(Data().UnlockedCardIds, std::vector{locked});
}

TEST_F(GrowthTest, AMoveTrainsAllMembersAndReplacesThePlayedCard) {
    Edit([](Player& player) { player.SetStamina(StaminaCategory::Voltage, 10); });
    Start();
    const GrowthMapStatus before = Map();
    ASSERT_EQ(before.Hands.size(), 5u);
    const GrowthActionCard& played = before.Hands[2];
    const GrowthMoveResult after = Run(Service().MoveToAsync(Event, played.CardId));
    // A new run stands on block 0, so the position after the first move equals the move count of
    // the card.
    EXPECT_EQ(after.CurrentBlockIndex, played.MoveCount);
    // The hand keeps its order. Only the slot of the played card, index 2, gets a different card;
    // the other four stay.
    for (size_t i = 0; i < before.Hands.size(); ++i)
        EXPECT_EQ(after.Hands[i].CardId == before.Hands[i].CardId, i != 2) << i;

    const auto parameters = played.GetMemberCardParameters(GetUser());
    const auto bonus = GrowthSpecificBonusMaster::Get(Event);
    // A member gains the value of the card once for each parameter that it trains. The factor of 1
    // stands for no training bonus, as the run has only begun. The check is a lower bound because
    // the block that is reached may give something on top.
    for (size_t i = 0; i < before.Members.size(); ++i) {
        const int gain = played.GetEffectValue(before.Members[i], bonus.get(), 1) * int(parameters.size());
        EXPECT_GE(after.Members[i].TotalValue(), before.Members[i].TotalValue() + gain) << "blocks may add more";
    }
    EXPECT_NE(StatusOf(Service().MoveToAsync(Event, played.CardId)), 0) << "it has left the hand";
}

TEST_F(GrowthTest, EveryCardOfTheGameTrains) {
    UserResponse owner;
    // An action card is built from the card that its owner has, so each one is added to the owner
    // first. A card that trained no parameter, or by nothing, would waste a move.
    for (const auto& card : CardMaster::GetList()) {
        owner.Cards()[card->Id] = Card::CreatePerfectCard(card->Id);
        const auto action = GrowthActionCard::CreateGrowthActionCard(card->Id, owner);
        EXPECT_GT(action.GetEffectValue(), 0) << card->Id;
        EXPECT_FALSE(action.GetMemberCardParameters(owner).empty()) << card->Id;
    }
}

TEST_F(GrowthTest, NobodyPassesAnOpponent) {
    Start();
    // Seven plus four would lead to block 11, but the opponent on block 8 stops the run there. The
    // next move is refused as long as that battle is open.
    Edit([](Player& player) {
        GrowthRun& run = RequireGrowthRun(player, Event);
        run.position = 7;
        run.hand[0].MoveCount = 4;
    });
    EXPECT_EQ(Run(Service().MoveToAsync(Event, Map().Hands[0].CardId)).CurrentBlockIndex, 8);
    EXPECT_EQ(Map().CheckFlag, GrowthCheckFlag::LiveBeforeCheck);
    EXPECT_NE(StatusOf(Service().MoveToAsync(Event, Map().Hands[0].CardId)), 0);
}

TEST_F(GrowthTest, DuringARunOnlyTheOrderOfTheMembersChanges) {
    Start();
    auto members = Data().MemberIds;
    // The same four members in another order are accepted, and the run takes over that order. An
    // empty slot would remove a member and is refused. The action cards cannot be set at all, not
    // even to the deck that is already in use.
    std::swap(members[0], members[3]);
    Run(Service().ModifyMemberDeckAsync(Event, members));
    EXPECT_EQ(IdsOf(Map().Members), members);
    EXPECT_NE(StatusOf(Service().ModifyMemberDeckAsync(Event, {0, members[1], members[2], members[3]})), 0);
    EXPECT_NE(StatusOf(Service().ModifyActionCardDeckAsync(Event, Data().ActionCardIds)), 0);
}

TEST_F(GrowthTest, TheHandIsExchangedAFewTimesForVoltage) {
    // Enough voltage is given beforehand, so that the exchanges end because of their count and not
    // for want of it.
    Edit([](Player& player) { player.SetStamina(StaminaCategory::Voltage, 10); });
    Start();
    const int left = Map().RemainResetCount;
    ASSERT_GT(left, 0);
    // With three exchanges left, the answers count 2, 1 and 0. The cards in each answer must be
    // the hand that the map shows afterwards.
    for (int i = 1; i <= left; ++i) {
        const auto exchanged = Run(Service().ResetActionCardsAsync(Event));
        EXPECT_EQ(exchanged.RemainResetCount, left - i);
        EXPECT_EQ(IdsOf(exchanged.ActionCards), IdsOf(Map().Hands));
    }
    EXPECT_NE(StatusOf(Service().ResetActionCardsAsync(Event)), 0);
}

TEST_F(GrowthTest, ARunEndsWithTheOpeningTermOfItsEvent) {
    Start();
    // Three days after the third day the term is over. The run is not closed by hand, yet reading,
    // starting and giving up are refused alike.
    server->GetClock().Advance(TimeSpan::FromDays(3));
    EXPECT_EQ(RefusalOf(Service().GetMapStatusAsync(Event)), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(RefusalOf(Service().StartAsync(Event)), ApiStatusCode::TermsNotValid);
    EXPECT_EQ(RefusalOf(Service().ResetGameStateAsync(Event)), ApiStatusCode::TermsNotValid);
}

} // namespace
