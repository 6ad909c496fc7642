/*
 * Sends the board's item, skill and SD card requests to a sample server and checks both the
 * answers and what is stored for the player. The constructor makes a user and a deck, sets that
 * deck as the members of one map and starts a run there, so a test begins with a run in progress.
 * Edit and EditRun then put the stored player straight into the state that a test needs, while the
 * service calls go through the server's rules. Tests set the state first, read a count or a power
 * next and send the request last, because the checks compare with the value from before.
 */
#include "localserver/features/growth/GrowthRun.h"
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Events.h"
#include "shared/masters/SkillMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/localserver/SampleServerTest.h"
#include "tests/support/SugorokuDeck.h"

#include <numeric>

using namespace LocalServer;

namespace {

class SugorokuItemsTest : public SampleServerTest {
  protected:
    // Map is the key of the run in SugorokuState; the four numbers after it are stock ids, handed
    // to the service as the item to spend.
    static constexpr int Map = 101, NewHand = 3201, Double = 3202, Bonus = 3203, Members = 3204;
    static constexpr int EarnedSkill = 1010101;

    SugorokuItemsTest() {
        server->SetVeteran(true);
        CreateUser();
        Edit([this](Player& player) { deck = MakeSugorokuDeck(player.data); });
        // The members are set before the start because a run in progress refuses another deck
        // without an item, as AnItemChangesTheMembersOfARun shows.
        Run(service.ModifyMemberDeckAsync(Map, deck));
        Run(service.SugorokuStartAsync({.MapId = Map}));
    }

    void Edit(const std::function<void(Player&)>& edit) { server->EditPlayer(1, edit); }
    // The run is fetched with at(), so this works only once a run on Map exists, which the
    // constructor sees to.
    void EditRun(const std::function<void(SugorokuRun&)>& edit) {
        Edit([&](Player& player) { edit(player.State<SugorokuState>().runs.at(Map)); });
    }
    int CountStock(int id) {
        int count = 0;
        Edit([&](Player& player) { count = player.data.Stocks()[id]; });
        return count;
    }
    /// The player has just beaten an opponent who teaches a skill of kind 2.
    void Win() {
        // The single life replaces whatever the run held. Its kind 2 and number 1 are what
        // AWonSkillIsTakenOnce looks up again with GetSkillMaster(card->Id, 2, 1).
        EditRun([](SugorokuRun& run) {
            run.gridId = 8;
            run.status = SugorokuStatusFlag::SkillSelect;
            run.lives = {{.EnemyId = 1, .DropSkillTypeId = 2, .DropSkillNumId = 1}};
        });
    }
    /// Lets a member have used an SD card that has a skill. All the power that it adds is in the parameter that the
    /// player has trained most.
    void UseSDCard(int cardId, int power) {
        Edit([=](Player& player) {
            Card& card = player.GetCard(cardId);
            // With power 0 the overwrite equals the base maximum at the card's current limit
            // break; with 9000 the first of the three values is that much higher and the others
            // stay.
            const auto own = card.Master()->GetBaseMaxParameter(card.LimitBreakCount);
            card.OverwriteParameter = {.Parameters = {own[0] + power, own[1], own[2]}, .SkillId = EarnedSkill};
            // One card goes through several cases in a row, so what the board added in the case
            // before must go, or it would count in the power that the next case starts from.
            card.SugorokuUpdateParameter.reset();
            // Index 0 is also the parameter that receives the power above, so training and SD card
            // act on the same value.
            player.data.GetParameterLevels(card.Master()->Character()->CharacterId())[0].Value = 20;
        });
    }
    // Fetches the user anew and lets the card compute its parameters for that user, so a change on
    // the server shows in the next call; the three values are then added up.
    int GetPower(int cardId) {
        const UserResponse user = GetUser();
        const auto parameters = user.Cards().at(cardId)->GetParameters(user);
        return std::accumulate(parameters.begin(), parameters.end(), 0);
    }
    SugorokuStatusFlag GetStatus() { return Run(service.GetMapStatusAsync(Map, false)).StatusFlag; }

    ISugorokuService service{client};
    std::vector<int> deck;
};

TEST_F(SugorokuItemsTest, AnItemIsSpentAndHasToRest) {
    const int count = CountStock(NewHand);
    const auto answer = Run(service.ExchangeAllHandsAsync(Map, NewHand));
    EXPECT_EQ(answer.HandActionCards.size(), 4u);
    EXPECT_EQ(answer.Inventory.Stocks.at(NewHand), count - 1);
    EXPECT_EQ(answer.ItemUseStatuses.at(NewHand).LeftMoveCount, 2);
    // Two refusals: the item used just now, which has 2 moves left to wait, and Bonus, an item
    // that this request does not take. The count at the end shows that the second try with NewHand
    // cost nothing.
    EXPECT_EQ(RefusalOf(service.ExchangeAllHandsAsync(Map, NewHand)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(service.ExchangeAllHandsAsync(Map, Bonus)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(CountStock(NewHand), count - 1);
}

TEST_F(SugorokuItemsTest, OnlyACardWithTheRightStepsIsDoubled) {
    // Gives card 3 the wanted steps and the others 1, so card 3 alone decides the outcome. With 4
    // the request is refused, so neither 1 nor 4 qualifies; with 3 the card is found and becomes 3
    // * 2 = 6.
    const auto setSteps = [this](int third) {
        EditRun([=](SugorokuRun& run) {
            for (auto& card : run.hand)
                card.MoveCount = card.Id == 3 ? third : 1;
        });
    };
    const int count = CountStock(Double);
    setSteps(4);
    EXPECT_EQ(RefusalOf(service.ExchangeHandAndDoubleMoveCountAsync(Map, Double)),
              ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(CountStock(Double), count);
    setSteps(3);
    const auto answer = Run(service.ExchangeHandAndDoubleMoveCountAsync(Map, Double));
    EXPECT_EQ(answer.BeforeHandActionCardIdx, 3);
    EXPECT_EQ(answer.AfterHandActionCard.MoveCount, 6);
}

TEST_F(SugorokuItemsTest, AnItemChangesTheMembersOfARun) {
    auto other = deck;
    // The same cards in another order already count as other members: the plain request refuses
    // them during a run, and the item is needed for the change.
    std::swap(other[0], other[1]);
    EXPECT_EQ(RefusalOf(service.ModifyMemberDeckAsync(Map, other)), ApiStatusCode::ConditionNotSatisfied);
    const int count = CountStock(Members);
    EXPECT_EQ(RefusalOf(service.ModifyMemberDeckWithItemAsync(Map, deck, Members)), // the same members
              ApiStatusCode::ConditionNotSatisfied);
    // Ties a card of the hand to one member card, so that the last check can tell whether the
    // change of members has made it a normal one again.
    EditRun([](SugorokuRun& run) {
        run.hand[1].IsNormal = false;
        run.hand[1].CardId = 30001; // does not support the new deck
    });
    Run(service.ModifyMemberDeckWithItemAsync(Map, other, Members));
    // The count was read before the refused request, so a loss of exactly one means that only the
    // accepted change was paid for.
    EXPECT_EQ(CountStock(Members), count - 1);
    EXPECT_EQ(Run(service.GetMemberDeck(Map)).CardIds, other);
    EXPECT_TRUE(Run(service.GetMapStatusAsync(Map, false)).HandActionCards.at(1).IsNormal);
}

TEST_F(SugorokuItemsTest, AWonSkillIsTakenOnce) {
    Win();
    // A refused choice must leave the run at SkillSelect, so that the player can still choose a
    // member.
    EXPECT_EQ(RefusalOf(service.UpdateSugorokuSkillAsync(Map, 99, 1)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetStatus(), SugorokuStatusFlag::SkillSelect); // not lost
    const auto card = Run(service.UpdateSugorokuSkillAsync(Map, deck[2], 1));
    EXPECT_EQ(card->SugorokuUpdateParameter->SkillId, SugorokuLogic::GetSkillMaster(card->Id, 2, 1)->Id);
    EXPECT_GT(card->SugorokuUpdateParameter->TotalValue, 0);
    EXPECT_EQ(GetStatus(), SugorokuStatusFlag::EndLive); // the growth is still to come
    // The choice has moved the run on to EndLive, so the same skill can go neither to a second
    // member nor into a memory. The growth at the end is accepted in that status.
    EXPECT_EQ(RefusalOf(service.UpdateSugorokuSkillAsync(Map, deck[1], 1)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(RefusalOf(service.UpdateSugorokuSkillMemoryAsync(Map, 1, 1)), ApiStatusCode::ConditionNotSatisfied);
    Run(service.AfterLiveMemberGrowthAsync(Map));
}

TEST_F(SugorokuItemsTest, AKeptSkillIsLearnedLaterAndFreesItsMemory) {
    Win();
    // ExistsEmptyMemoryId names a free memory. It is 1 at first, 2 while memory 1 holds the skill,
    // and 1 again once the skill has been learned from there.
    EXPECT_EQ(Run(service.GetSugorokuSkillMemoryInfosAsync()).ExistsEmptyMemoryId, 1);
    Run(service.UpdateSugorokuSkillMemoryAsync(Map, 1, 1));
    EXPECT_EQ(Run(service.GetSugorokuSkillMemoryInfosAsync()).ExistsEmptyMemoryId, 2);
    EXPECT_TRUE(Run(service.GetItemStatusesAsync(Map)).SkillMemoryInfos.at(1).IsAvailable);
    EXPECT_TRUE(Run(service.UpdateSugorokuSkillUseSkillMemoryAsync(Map, deck[0], 1))->SugorokuUpdateParameter->SkillId);
    EXPECT_EQ(Run(service.GetSugorokuSkillMemoryInfosAsync()).ExistsEmptyMemoryId, 1);
    // Learning has emptied memory 1, so the same request finds nothing to teach the second time.
    EXPECT_EQ(RefusalOf(service.UpdateSugorokuSkillUseSkillMemoryAsync(Map, deck[0], 1)),
              ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SugorokuItemsTest, AConversionLosesNothing) {
    const int cardId = deck[0];
    std::vector<int> parameters;
    Edit([&](Player& player) {
        Card& card = player.GetCard(cardId);
        // The integer division rounds down: 1001 becomes 1001 * 117 / 100 = 1171, not 1171.17. The
        // rate that comes back is therefore compared with 17 within 0.1, while the total may not
        // fall below the sum of these values.
        for (const int value : card.Master()->GetBaseMaxParameter(card.LimitBreakCount, 0))
            parameters.push_back(value * 117 / 100);
        card.OverwriteParameter = CardOverwriteParameter{.Parameters = parameters, .SkillId = 1010101};
        // No unused SD card may be left, so that the conversion has to work from the overwrite
        // that the card already carries. CheckGrowthSDCardAsync then answers false.
        player.State<GrowthState>().sdCards.erase(cardId);
    });
    EXPECT_FALSE(Run(service.CheckGrowthSDCardAsync(Map, cardId)));
    const auto card = Run(service.ConvertCardParameterGrowthToSugorokuAsync(Map, cardId));
    EXPECT_FALSE(card->OverwriteParameter);
    EXPECT_EQ(card->SugorokuUpdateParameter->SkillId, 1010101);
    EXPECT_GE(card->SugorokuUpdateParameter->TotalValue, std::accumulate(parameters.begin(), parameters.end(), 0));
    EXPECT_NEAR(card->SugorokuUpdateParameter->UpRateToDouble(), 17, 0.1);
}

TEST_F(SugorokuItemsTest, TheBoardTakesNothingFromAMemberWhoHasUsedAnSDCard) {
    const int cardId = deck[0];
    const struct {
        const char* name;
        std::function<void()> change;
        // Says whether the skill of the SD card must survive. Conversion and growth carry it over
        // to the board's parameters; choosing the won skill puts that one in its place.
        bool keepsSkill;
    } cases[] = {
        {"conversion", [&] { Run(service.ConvertCardParameterGrowthToSugorokuAsync(Map, cardId)); }, true},
        {"growth", [&] { Run(service.AfterLiveMemberGrowthAsync(Map)); }, true},
        {"another skill", [&] { Run(service.UpdateSugorokuSkillAsync(Map, cardId, 1)); }, false},
    };
    for (const int power : {0, 9000})
        for (const auto& [name, change, keepsSkill] : cases) {
            SCOPED_TRACE(Format("{0} with {1}", name, power));
            UseSDCard(cardId, power);
            // A case can move the run on from SkillSelect, so the win is set up again for each
            // one. The power is measured after both preparations and just before the change.
            Win();
            const int before = GetPower(cardId);
            change();
            EXPECT_GE(GetPower(cardId), before);
            // Allows a gain of less than a fiftieth, in whole numbers: from 30000 the power may
            // rise to 30599 but not to 30600. A conversion may thus round up but give no real
            // advantage.
            EXPECT_LT(GetPower(cardId), before + before / 50);
            const auto card = GetUser().Cards().at(cardId);
            EXPECT_FALSE(card->OverwriteParameter);
            EXPECT_EQ(card->SugorokuUpdateParameter->SkillId == EarnedSkill, keepsSkill);
        }
}

TEST_F(SugorokuItemsTest, PowerThatEarlierVersionsTookAwayReturns) {
    UseSDCard(deck[0], 9000);
    const int before = GetPower(deck[0]);
    Edit([&](Player& player) {
        // The board's parameters are planted beside the overwrite that UseSDCard left. The event
        // is emitted by hand, since the correction is expected at a login and no login request is
        // sent here.
        player.GetCard(deck[0]).SugorokuUpdateParameter = {.TotalValueUpRate = 100};
        player.Emit(LoggedIn{player.now});
    });
    EXPECT_GE(GetPower(deck[0]), before);
}

TEST_F(SugorokuItemsTest, AnUnusedSDCardIsUsedUpByTheConversion) {
    const int cardId = deck[0];
    Edit([&](Player& player) {
        // An entry in sdCards is a card that waits to be used, unlike OverwriteParameter, which is
        // one already in effect. The first conversion spends it, so the second has nothing to
        // convert and is refused.
        player.State<GrowthState>().sdCards[cardId] = {.Parameters = {9000, 9000, 9000}, .SkillId = 1010101};
    });
    EXPECT_TRUE(Run(service.CheckGrowthSDCardAsync(Map, cardId)));
    Run(service.ConvertCardParameterGrowthToSugorokuAsync(Map, cardId));
    EXPECT_FALSE(Run(service.CheckGrowthSDCardAsync(Map, cardId)));
    EXPECT_EQ(RefusalOf(service.ConvertCardParameterGrowthToSugorokuAsync(Map, cardId)),
              ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(SugorokuItemsTest, AnSDCardThatWaitsForAChoiceTakesThePlaceOfTheSpentOne) {
    const int cardId = deck[0];
    // The two differ in their values so that the check can tell them apart: 9000 is spent by the
    // conversion, and 8000 must move from newSDCards to sdCards.
    const CardOverwriteParameter held{.Parameters = {9000, 9000, 9000}}, earned{.Parameters = {8000, 8000, 8000}};
    Edit([&](Player& player) {
        player.State<GrowthState>().sdCards[cardId] = held;
        player.State<GrowthState>().newSDCards[cardId] = earned;
    });
    Run(service.ConvertCardParameterGrowthToSugorokuAsync(Map, cardId));
    Edit([&](Player& player) {
        EXPECT_EQ(player.State<GrowthState>().sdCards.at(cardId).Parameters, earned.Parameters);
        EXPECT_TRUE(player.State<GrowthState>().newSDCards.empty()) << "there is nothing to choose from";
    });
}

} // namespace
