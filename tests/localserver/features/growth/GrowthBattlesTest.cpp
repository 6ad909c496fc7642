/*
 * Plays the battles of a growth run and checks what a result changes in the run, the inventory,
 * the ranking and the SD cards. The fixture starts a run, and the tests then place it before an
 * opponent by editing the stored player instead of moving there. A battle is an ordinary solo live
 * that is started and finished through the live service, and its result carries the growth data of
 * the event. The last tests follow a whole run to its end and use the SD cards that such runs
 * leave behind.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "tests/localserver/features/growth/GrowthServerTest.h"

using namespace LocalServer;

namespace {

/// A run that stands before an opponent.
class GrowthBattlesTest : public GrowthServerTest {
  protected:
    // Battles is the aggregation id under which a live counts for this event, both when it starts
    // and when the points are read. Last is the block of the final opponent.
    static constexpr int Battles = 60, Last = 26;

    GrowthBattlesTest() { Start(); }

    // Needs a run that has started. The position alone is not enough: the check flag is what makes
    // the server accept a battle there.
    void GoTo(int block) {
        Edit([=](Player& player) {
            GrowthRun& run = RequireGrowthRun(player, Event);
            run.position = block;
            run.check = GrowthCheckFlag::LiveBeforeCheck;
        });
    }
    Task<LiveStartResponse> Begin() {
        return ILiveService{client}.StartSoloLiveAsync(
            {.ChartIds = {EasyChart}, .VoltageUseCount = 0, .EventAggregationId = Battles});
    }
    // Starts a battle and finishes it with the given score. The start has to succeed first, since
    // the finish refers to its play id. The HP is 1 unless a test wants to show that it does not
    // matter.
    LiveResult Play(int score, int hp = 1) {
        LiveFinishRequest finish{.ScoreData = {.Hp = hp, .Score = score, .PerfectCount = 50}};
        finish.PlayIdx = Run(Begin()).PlayIdx;
        return Run(ILiveService{client}.FinishAsync(finish));
    }
    // A result may carry data of several events, so the entry is searched by its id. If there is
    // none, the test is marked as failed and goes on with empty data.
    static EventGrowthData DataOf(const LiveResult& result) {
        for (const EventResponse& event : result.EventData)
            if (event.EventId == Event)
                return std::get<EventGrowthData>(event.EventData);
        ADD_FAILURE() << "the result has no growth data";
        return {};
    }
    /// Each member is as strong as an SD card demands, but for the last one.
    void GrowMembers() {
        // The whole border goes into the first parameter and the others stay at 0, so the sum is
        // exactly the border. Taking 1 from the last member puts it just below, which tests both
        // sides of the limit in one run.
        Edit([](Player& player) {
            auto& members = RequireGrowthRun(player, Event).members;
            for (GrowthMember& member : members)
                member.Parameters = {GetSDCardBorder(member.CardId), 0, 0};
            --members.back().Parameters[0];
        });
    }
};

TEST_F(GrowthBattlesTest, OnlyAnOpenBattleIsPlayedWithoutADeck) {
    EXPECT_NE(StatusOf(Begin()), 0);
    GoTo(8);
    EXPECT_EQ(StatusOf(Begin()), 0);
}

TEST_F(GrowthBattlesTest, TheScoreAloneDecides) {
    GoTo(8);
    const int letters = Held(Letter);
    // The first opponent is beaten from 35'000 points on, so this is one point short. The run
    // stays where it is, the battle remains open and no letter is granted.
    const LiveResult lost = Play(34'999);
    EXPECT_TRUE(DataOf(lost).IsStarted);
    EXPECT_EQ(Map().CheckFlag, GrowthCheckFlag::LiveBeforeCheck) << "it can be repeated";
    EXPECT_EQ(Held(Letter), letters);

    // One point more wins, even with 0 HP. The letter must show up both in the stored stocks and
    // in the inventory of the result, which holds the new total and not the gain.
    const LiveResult won = Play(35'000, 0);
    EXPECT_EQ(DataOf(won).AllSequenceTotalScore, 35'000);
    EXPECT_TRUE(won.ModifiedUserLevel) << "the game would show no outcome";
    EXPECT_EQ(Held(Letter), letters + 1);
    EXPECT_EQ(won.Inventory->Stocks.at(Letter), letters + 1);
    EXPECT_NE(StatusOf(Begin()), 0) << "it is over";
    EXPECT_EQ(StatusOf(Service().MoveToAsync(Event, Map().Hands[0].CardId)), 0);
}

// Within a run the scores of its battles add up: 100'000 and 200'000 make 300'000. The second run
// starts again from zero and reaches 50'000, while the points of the event stay at the better
// total of 300'000.
TEST_F(GrowthBattlesTest, TheRankingCountsTheBestRun) {
    GoTo(8);
    Play(100'000);
    GoTo(17);
    EXPECT_EQ(DataOf(Play(200'000)).AllSequenceTotalScore, 300'000);
    Run(Service().ResetGameStateAsync(Event));
    Start();
    GoTo(8);
    EXPECT_EQ(DataOf(Play(50'000)).AllSequenceTotalScore, 50'000);
    Edit([](Player& player) { EXPECT_EQ(GetEventPoints(player, Battles), 300'000); });
}

TEST_F(GrowthBattlesTest, MembersThatThePlayerLacksAreShownButNotGranted) {
    GoTo(8);
    const int lacked = Data().MemberIds[0];
    const int owned = Data().MemberIds[1];
    // The first member is taken out of the collection and the second is owned at its highest
    // level. The result still lists four cards in deck order, the second with the level that the
    // player's own card has.
    Edit([=](Player& player) {
        player.data.Cards().erase(lacked);
        player.data.Cards()[owned] = Card::CreatePerfectCard(owned);
    });
    const LiveResult result = Play(35'000);
    ASSERT_EQ(result.Cards.size(), 4u);
    EXPECT_EQ(result.Cards[0]->Id, lacked);
    EXPECT_EQ(result.Cards[1]->Level.Value, Card::CreatePerfectCard(owned)->Level.Value) << "not as in the run";
    EXPECT_FALSE(GetUser().Cards().contains(lacked));
}

TEST_F(GrowthBattlesTest, TheLastWinEndsTheRunAndLeavesSDCards) {
    // Three members reach the border and the fourth misses it by one, so the win can earn three SD
    // cards.
    GrowMembers();
    GoTo(Last);
    const auto members = Data().MemberIds;
    const int held = members[0];
    // The first member already has an SD card from before. Its new one may not replace that
    // silently, so it must come back as unfixed, while the two members without one get theirs at
    // once.
    Edit([=](Player& player) {
        auto& state = GetGrowthState(player, *EventMaster::Get(Event));
        state.sdCards = {{held, {.Parameters = {1, 2, 3}}}};
    });
    const EventGrowthData data = DataOf(Play(300'000));
    EXPECT_FALSE(data.IsStarted);
    EXPECT_NE(StatusOf(Service().GetMapStatusAsync(Event)), 0);
    const auto ids = [](const auto& cards) {
        std::vector<int> result;
        for (const auto& [id, card] : cards)
            result.push_back(id);
        return result;
    };
    EXPECT_THAT(ids(data.FixedCardOverwriteParameters), testing::UnorderedElementsAre(members[1], members[2]));
    EXPECT_THAT(ids(data.UnfixedCardOverwriteParameters), testing::ElementsAre(held));
    EXPECT_TRUE(Data().FixedCardOverwriteParameters.empty()) << "only in that answer";

    // Until the player chooses, the old values {1, 2, 3} stay in force. Passing true takes the new
    // card, whose first parameter is the border. The choice is then gone, which is why a second
    // one is refused.
    const auto all = [&] { return Run(Service().GetCardOverwriteParametersAsync(Event)); };
    EXPECT_EQ(all().at(held).Parameters, (std::vector{1, 2, 3}));
    Run(Service().UpdateCardOverwriteParameterAsync(Event, held, true));
    EXPECT_EQ(all().at(held).Parameters[0], GetSDCardBorder(held));
    EXPECT_TRUE(Data().UnfixedCardOverwriteParameters.empty());
    EXPECT_NE(StatusOf(Service().UpdateCardOverwriteParameterAsync(Event, held, true)), 0) << "already chosen";
}

TEST_F(GrowthBattlesTest, TheLastWinReachesItsAchievements) {
    constexpr int Newcomer = 2, BeatAll = 610102, EarnSDCard = 610103;
    // The veteran flag has to change before the user is created. The new user is the second player
    // of this server, so the edit below names its id instead of using Edit, which changes player
    // 1.
    server->SetVeteran(false); // veterans have reached them already
    CreateUser();
    server->EditPlayer(Newcomer, [](Player& player) {
        const auto event = EventMaster::Get(Event);
        GrowthState& state = GetGrowthState(player, *event);
        state.memberIds = {40002, 80002, 30001, 70001};
        // Fills the action deck with the first cards that the player owns, up to the number of
        // slots. Both decks must be set before the run is begun from this state.
        for (size_t slot = 0; const auto& [id, card] : player.data.Cards())
            if (slot < state.actionCardIds.size())
                state.actionCardIds[slot++] = id;
        GrowthRun& run = state.run.emplace(BeginGrowthRun(player, *event, state));
        run.position = Last;
        run.check = GrowthCheckFlag::LiveBeforeCheck;
        // With two battles counted as won, the next win is the third and completes the set.
        run.battlesWon = 2;
        GrowthMember& grown = run.members.front();
        grown.Parameters = {GetSDCardBorder(grown.CardId), 0, 0};
        state.sdCards[grown.CardId] = {.Parameters = {1, 2, 3}}; // so that the new one waits for a choice
    });
    Play(300'000);
    const auto chains = Run(IMissionService{client}.GetAchievementStatusAsync());
    EXPECT_EQ(chains.at(AchievementMaster::Get(BeatAll)->GroupId).CurrentId, BeatAll);
    // The SD card that was just earned still waits for a choice, yet its achievement must be
    // reached already.
    EXPECT_EQ(Data().ClearedAchievementIds, std::vector{EarnSDCard});
}

/// The map is opened again after each call, as after a lost answer.
TEST_F(GrowthBattlesTest, ARunCanAlwaysGoOnToItsEnd) {
    int position = 0, battles = 0;
    // Each round starts the run anew, reads the map and does the one thing that its check flag
    // asks for. Treasures and moves are sent twice, and the second call must be refused. The limit
    // of 100 rounds ends the test if the run stops making progress. Winning the last battle clears
    // IsStarted and leaves the loop.
    for (int calls = 0; Data().IsStarted; ++calls) {
        ASSERT_LT(calls, 100);
        const int tickets = Held(DayReturn);
        Start();
        EXPECT_EQ(Held(DayReturn), tickets) << "paid twice";
        const GrowthMapStatus map = Map();
        EXPECT_GE(map.CurrentBlockIndex, position);
        // Stored before the battle is played, because the map can no longer be read once the last
        // win has ended the run. That is how the final position can be compared with Last.
        position = map.CurrentBlockIndex;
        if (map.CheckFlag == GrowthCheckFlag::LiveBeforeCheck) {
            Play(300'000);
            ++battles;
        } else if (map.CheckFlag == GrowthCheckFlag::TreasureCheck) {
            Run(Service().SelectTreasure(Event, 0));
            EXPECT_NE(StatusOf(Service().SelectTreasure(Event, 0)), 0) << "granted twice";
        } else {
            Run(Service().MoveToAsync(Event, map.Hands.front().CardId));
            EXPECT_NE(StatusOf(Service().MoveToAsync(Event, map.Hands.front().CardId)), 0) << "played twice";
        }
    }
    EXPECT_EQ(battles, 3);
    EXPECT_EQ(position, Last);
}

TEST_F(GrowthBattlesTest, AnSDCardIsUsedOnceOnAFullyGrownCardUntilTheEventIsGone) {
    const auto prepared = Run(Service().GetCardOverwriteParametersAsync(Event));
    ASSERT_EQ(prepared.size(), 1u) << "every veteran has one";
    const auto& [cardId, earned] = *prepared.begin();
    // Four days later the term for runs is over, but an SD card can still be used.
    server->GetClock().Advance(TimeSpan::FromDays(4));
    // One level below the maximum is enough for a refusal. The next edit gives the level back, so
    // that only the level decides between the two calls.
    Edit([id = cardId](Player& player) { --player.GetCard(id).Level.Value; });
    EXPECT_NE(StatusOf(Service().OverwriteCardParameterAsync(Event, cardId)), 0);
    Edit([id = cardId](Player& player) {
        Card& card = player.GetCard(id);
        ++card.Level.Value;
        card.OverwriteParameter = {.Parameters = {1, 2, 3}, .SkillId = 1010101}; // of an earlier SD card
    });
    const auto card = Run(Service().OverwriteCardParameterAsync(Event, cardId));
    EXPECT_EQ(card->OverwriteParameter->Parameters, earned.Parameters);
    EXPECT_EQ(card->OverwriteParameter->SkillId, 1010101) << "an SD card without a skill does not take one away";
    EXPECT_EQ(GetUser().Cards().at(cardId)->OverwriteParameter->Parameters, earned.Parameters);
    EXPECT_NE(StatusOf(Service().OverwriteCardParameterAsync(Event, cardId)), 0) << "it is spent";
    // After another thirty days even reading the SD cards is refused, not only using them.
    server->GetClock().Advance(TimeSpan::FromDays(30));
    EXPECT_EQ(RefusalOf(Service().GetCardOverwriteParametersAsync(Event)), ApiStatusCode::TermsNotValid);
}

TEST_F(GrowthBattlesTest, TheSkillOfAnSDCardReplacesTheOneFromTheBoardGame) {
    const int cardId = Run(Service().GetCardOverwriteParametersAsync(Event)).begin()->first;
    // Gives the card the board game skill and a new SD card each time. Both are needed again for
    // the second call, since using an SD card spends it and may clear the other skill.
    const auto use = [&](std::optional<int> skillId) {
        Edit([=](Player& player) {
            player.GetCard(cardId).SugorokuUpdateParameter = {.SkillId = 1020101};
            player.State<GrowthState>().sdCards[cardId] = {.Parameters = {1, 2, 3}, .SkillId = skillId};
        });
        return Run(Service().OverwriteCardParameterAsync(Event, cardId));
    };
    EXPECT_EQ(use({})->SugorokuUpdateParameter->SkillId, 1020101)
        << "an SD card without a skill does not take one away";
    // With a skill of its own, the SD card takes over: its skill is stored in OverwriteParameter
    // and the one from the board game is emptied, so that the card does not keep two.
    const auto card = use(1010101);
    EXPECT_EQ(card->OverwriteParameter->SkillId, 1010101);
    EXPECT_FALSE(card->SugorokuUpdateParameter->SkillId) << "songs would use it";
}

} // namespace
