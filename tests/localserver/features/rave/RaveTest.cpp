/*
 * Plays the rave event through the client's services and checks that scores, rewards, rankings and
 * refusals agree with each other. The fixture creates a veteran inside the event and remembers the
 * running shift, which its helpers put into their requests. A typical test reads the event data,
 * stocks or points, plays a battle or records a song, then reads again and compares the
 * difference. Where a special state is needed, the stored player is edited on the server, and
 * shifts pass by advancing the server's clock.
 */
#include "localserver/features/rave/Rave.h"

#include "shared/events/RaveRules.h"
#include "shared/events/RaveScore.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

// Event and FirstClub are both 7 but are ids of different kinds. LastClub lies above the veteran's
// tier and serves for refusals.
constexpr int Event = 7, FirstClub = 7, ThirdClub = 9, LastClub = 10, Flyer = 2110702, BackstagePass = 2110701;

// Packs the three scores into a tuple, so that one EXPECT_EQ compares them together and prints
// them all on a failure.
std::tuple<int, int, int> Values(const EventRaveTurnExpectationScore& score) {
    return {score.MusicScore, score.MemberScore, score.PerformanceScore};
}

/// A veteran on the third day of the rave.
class RaveTest : public SampleServerTest {
  protected:
    // The veteran flag and the date are set before the user is created, because they shape the
    // player that CreateUser makes.
    RaveTest() {
        server->SetVeteran(true);
        server->GoToEvent("rave");
        CreateUser();
        // The map's keys are pairs of club and shift, so the second half of the first key is the
        // running shift. The map must not be empty here.
        shift = GetMap().CurrentClubs.begin()->first.second;
    }

    // Built anew from the current client on each call, so the helpers speak for the new player
    // once a test has replaced the client.
    IEventRaveService service() { return IEventRaveService{client}; }
    EventRaveCurrentStatus GetMap() { return Run(service().GetCurrentRaveMapAsync(Event)); }
    EventRaveData GetData() {
        return std::get<EventRaveData>(Run(IEventService{client}.GetInfoAsync(Event)).EventData);
    }
    // The tests rely on the order: the first opponent is the weakest, the last is the one nobody
    // beats.
    std::vector<EventRavePlayTarget> GetTargets(int club) {
        return Run(service().GetPlayTargetAsync(Event, shift, club)).Opponents;
    }
    // The braces fill the fields by position, and the club fills two of them. Swapping fields of
    // the same type would still compile and send wrong ids.
    EventRavePlayRequest Request(int club, int64_t target, bool hasFlyer = false) const {
        return {Event, shift, club, club, target, 1, hasFlyer};
    }
    EventRavePlayResult Play(int club, int64_t target, bool hasFlyer = false) {
        return Run(service().PlayRaveAsync(Request(club, target, hasFlyer)));
    }
    // Reads the stored player 1 directly, whichever player the client speaks for at the moment.
    int GetPoints() {
        int points = 0;
        server->EditPlayer(1, [&](Player& player) { points = player.GetStamina(StaminaCategory::RavePoint); });
        return points;
    }

    EventRaveMusicInfo GetMusic(int club = FirstClub) { return Run(service().GetMusicInfoAsync(Event, club)); }
    /// Plays a song and returns what the server says of its chart.
    LiveResult Record(int chartId, int score, bool isRecording = true) {
        // The start hands out the PlayIdx that the finish has to name. IsRaveRecording is what
        // separates a recording from an ordinary live.
        const ILiveService lives{client};
        const auto started = Run(lives.StartSoloLiveAsync({.ChartIds = {chartId}, .VoltageUseCount = 1, .DeckId = 1}));
        return Run(lives.FinishAsync({.PlayIdx = started.PlayIdx,
                                      .ScoreData = {.Hp = 100, .Score = score, .PerfectCount = 50},
                                      .IsRaveRecording = isRecording}));
    }

    // Set once by the constructor. A test that advances the clock has to count on from it.
    int shift = 0;
};

TEST_F(RaveTest, ARecordingKeepsTheBestScoreOfItsSongForAllClubs) {
    static constexpr int Song = 110003, Chart = 1100031;
    // Gives 0 when the song has no recording, so 0 stands for "not recorded" in the checks below.
    const auto find = [&](int club) {
        const auto music = GetMusic(club);
        const auto found = std::ranges::find(music.RecordingLiveData, Song, &EventRaveRecordingLive::MusicId);
        return found == music.RecordingLiveData.end() ? 0 : found->Score;
    };
    // A veteran already has recordings, so they are cleared to start from 0. The voltage covers
    // the four lives that follow, each started with a use count of 1.
    server->EditPlayer(1, [](Player& player) {
        GetRaveState(player, *EventMaster::Get(Event)).recordings.clear();
        player.SetStamina(StaminaCategory::Voltage, 10);
    });
    // This score is higher than those recorded later, so a wrongly kept ordinary live would show.
    Record(Chart, 9'000, false);
    EXPECT_EQ(find(FirstClub), 0) << "an ordinary live";

    const auto previous = [](const LiveResult& result) {
        return result.ClearInfos.at(Chart)->EventRaveRecordingLivePrevScore;
    };
    EXPECT_EQ(previous(Record(Chart, 5'000)), 0);
    // The stored score includes a bonus and is not exactly 5'000, so later checks compare with
    // this value instead of a fixed number.
    const int first = find(FirstClub);
    EXPECT_GE(first, 5'000) << "with the bonus of the members";
    // The lower 4'000 reports the old best as its previous score but does not replace it, as the
    // third club then shows.
    EXPECT_EQ(previous(Record(Chart, 4'000)), first);
    EXPECT_EQ(find(ThirdClub), first);
    const auto third = Record(Chart, 8'000);
    EXPECT_EQ(previous(third), first);
    EXPECT_GT(find(ThirdClub), first);
    EXPECT_EQ(std::ranges::count(third.Rewards, BackstagePass, [](auto& reward) { return reward.Id; }), 1);
    // The previous score belongs to the answer of the finished live; the user's own clear info has
    // 0 there.
    EXPECT_EQ(GetUser().ChartClearInfos.at(Chart)->EventRaveRecordingLivePrevScore, 0);
}

TEST_F(RaveTest, ARecordedSongRevealsItsTrend) {
    server->EditPlayer(1, [](Player& player) { GetRaveState(player, *EventMaster::Get(Event)).recordings.clear(); });
    // A copy taken while the trend is unknown. Its group, song and count are compared with later
    // answers.
    const auto hint = Run(service().GetShiftInfoAsync(Event, shift, FirstClub)).CurrentMusicTrends.at(0);
    EXPECT_EQ(hint.TrendName, "");
    auto music = GetMusic();
    EXPECT_FALSE(music.KnownMusicTrends.contains(hint.TrendGroupId));
    EXPECT_EQ(std::ranges::count(music.TrendMusicIds, hint.HintMusicId), 1) << "the hint is known from the beginning";

    // The recording is written straight into the state, which spares finding and playing a chart
    // of the hinted song.
    server->EditPlayer(1, [&](Player& player) {
        GetRaveState(player, *EventMaster::Get(Event)).recordings[hint.HintMusicId] = {1'000, player.now};
    });
    EXPECT_NE(Run(service().GetShiftInfoAsync(Event, shift, FirstClub)).CurrentMusicTrends.at(0).TrendName, "");
    music = GetMusic();
    // One recorded song is enough to reveal the whole group, so its list must have all TrendNum
    // songs.
    EXPECT_EQ(std::ssize(music.KnownMusicTrends.at(hint.TrendGroupId)), hint.TrendNum);
}

TEST_F(RaveTest, EachShiftBringsOtherTrends) {
    for (const auto& [key, club] : GetMap().CurrentClubs) {
        EXPECT_EQ(club.CurrentMusicTrends.size(), 3u);
        EXPECT_EQ(club.CurrentMemberTrendIds.size(), 3u);
        for (const int id : club.CurrentMemberTrendIds)
            EXPECT_EQ(std::ranges::count(club.NextMemberTrendIds, id), 0) << "club " << key.first;
    }
    const auto before = Run(service().GetShiftInfoAsync(Event, shift, FirstClub));
    const int old = shift;
    // One day is one shift: if old is 3, shift 3 is now refused, shift 4 is current, and 3 is
    // found among the past ones.
    server->GetClock().Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(RefusalOf(service().GetShiftInfoAsync(Event, old, FirstClub)), ApiStatusCode::TermsNotValid);
    const auto after = Run(service().GetShiftInfoAsync(Event, old + 1, FirstClub));
    EXPECT_EQ(after.CurrentMemberTrendIds, before.NextMemberTrendIds);
    const auto past = Run(service().GetPreviousShiftInfosAsync(Event, FirstClub, old + 1));
    EXPECT_EQ(past.MemberTrendIds.at(old), before.CurrentMemberTrendIds);
}

TEST_F(RaveTest, WhatTheDeckPromisesIsWhatPlays) {
    // Read before the battle, because playing a song changes what the deck promises afterwards.
    const auto expected = GetData().DeckWithPowers.at(ThirdClub).second;
    const auto targets = GetTargets(ThirdClub);
    // ASSERT stops the test here, since the opponents are indexed below.
    ASSERT_EQ(targets.size(), 4u);
    const auto result = Play(ThirdClub, targets[0].Id);
    ASSERT_EQ(result.UserTurns.size(), 3u);
    for (size_t turn = 0; turn < 3; ++turn) {
        EXPECT_EQ(Values(GetExpectation(result.UserTurns[turn])), Values(expected[turn])) << turn;
        EXPECT_EQ(Values(GetExpectation(result.NPCTurns[turn])), Values(targets[0].DeckPower[turn])) << turn;
    }
    const auto again = GetTargets(ThirdClub);
    for (size_t i = 0; i < 4; ++i)
        EXPECT_EQ(again[i].Id, targets[i].Id) << "the shift's opponents stay";
    // Adding 1 lets an equal score pass: after 500, a score of 500 is accepted and 501 is not.
    EXPECT_LT(GetData().DeckWithPowers.at(ThirdClub).second[0].MusicScore, expected[0].MusicScore + 1)
        << "a repeated song brings less, or nothing";
}

TEST_F(RaveTest, AWinBringsWhatTheCellPromisedAndTheAudienceThatIsShown) {
    const auto target = GetTargets(ThirdClub)[0];
    // All three are taken before the battle, as it changes each of them.
    const int before = GetData().AudienceCount, flyers = GetUser().Stocks().at(Flyer), points = GetPoints();
    const auto result = Play(ThirdClub, target.Id, true);
    // The rewards checked below are those of a win, so the test ends here without one.
    ASSERT_TRUE(IsRaveWon(CountRaveWins(result, 3), 3)) << "a veteran beats the weakest opponent";

    const auto club = EventRaveClubMaster::Get(ThirdClub);
    int shown = 0;
    for (const int part : GetRaveAudience(result.Audience, *club, true))
        shown += part;
    EXPECT_EQ(result.Audience.CurrentCount, before + shown);
    EXPECT_EQ(GetData().AudienceCount, before + shown);
    // The ranking's points are the whole audience so far, not just what this battle added.
    EXPECT_EQ(result.Ranks.at({70, 0}).Point, before + shown);

    ASSERT_EQ(result.DropRewards.size(), target.ChallengeRewards.size() + 1) << "and the first win's flyer";
    // The promised rewards come first and in the same order, with amounts raised by the flyer; the
    // additional flyer stands behind them.
    for (size_t i = 0; i < target.ChallengeRewards.size(); ++i)
        EXPECT_EQ(result.DropRewards[i].Num, GetRaveRewardAmount(target.ChallengeRewards[i].Num, *club, true));
    EXPECT_EQ(GetPoints(), points - 1);
    // One flyer is spent on the battle and one is earned by the first win, so the stock ends where
    // it began.
    EXPECT_EQ(GetUser().Stocks().at(Flyer), flyers - 1 + 1);
    // A second win has no first-win flyer, so just the promised rewards remain.
    EXPECT_EQ(Play(ThirdClub, target.Id).DropRewards.size(), target.ChallengeRewards.size());
}

TEST_F(RaveTest, RecordingsAndBattlesCountForTheMissions) {
    const auto getProgress = [&](int missionId) {
        auto groups = Run(IMissionService{client}.GetMissionDetailsAsync(MissionCategory::Event)).Groups;
        return groups.at(7101).Panels.at(7101).Values.at(missionId).Value;
    };
    constexpr int Recordings = 7101001, Wins = 7101002, OpenClubs = 7101003;
    const int recorded = getProgress(Recordings);
    Record(1100031, 9'000);
    EXPECT_EQ(getProgress(Recordings), recorded + 1);
    const int before = getProgress(Wins);
    // Two battles, but the second is against the last opponent and is lost, so the wins rise by
    // one.
    Play(FirstClub, GetTargets(FirstClub)[0].Id);
    Play(FirstClub, GetTargets(FirstClub).back().Id);
    EXPECT_EQ(getProgress(Wins), before + 1);
    EXPECT_EQ(getProgress(OpenClubs), 3);
}

TEST_F(RaveTest, NobodyBeatsTheLastOpponent) {
    const auto target = GetTargets(FirstClub).back();
    // The opponent's score is replaced by a marker value, so the player cannot read the real
    // strength.
    EXPECT_EQ(target.DeckPower[0].MusicScore, EventRaveTurnExpectationScore::HiddenOpponent);
    const auto result = Play(FirstClub, target.Id);
    // The first club's battle is counted over one turn, the third club's over three.
    EXPECT_EQ(CountRaveWins(result, 1), 0);
    EXPECT_TRUE(result.DropRewards.empty());
    // Even a lost battle brings some audience, though no rewards.
    EXPECT_GT(result.Audience.AddCount, 0);
}

TEST_F(RaveTest, ARefusedBattleCostsNothing) {
    const int points = GetPoints();
    const int64_t target = GetTargets(FirstClub)[0].Id;
    auto wrong = Request(FirstClub, target);
    wrong.ShiftId = shift + 1;
    EXPECT_EQ(RefusalOf(service().PlayRaveAsync(wrong)), ApiStatusCode::TermsNotValid);
    EXPECT_NE(StatusOf(service().PlayRaveAsync(Request(LastClub, target))), 0) << "above the tier";
    EXPECT_NE(StatusOf(service().PlayRaveAsync(Request(FirstClub, 5))), 0) << "nobody";
    // Emptying the deck comes last, because the refusals above must not be caused by a missing
    // deck. An empty deck of 16 cards and 4 songs may be saved, but not played.
    Run(service().ModifyDeckAsync(Event, FirstClub, std::vector<int>(16), std::vector<int>(4)));
    EXPECT_NE(StatusOf(service().PlayRaveAsync(Request(FirstClub, target))), 0) << "no deck";
    EXPECT_EQ(GetPoints(), points);
}

TEST_F(RaveTest, TheRecommendedDeckIsCompleteAndAllowed) {
    const auto deck = Run(service().GetRecommendDeckAsync(Event, shift, ThirdClub));
    // The third club plays three turns, which need 12 cards and 3 songs; the remaining places may
    // stay 0.
    EXPECT_EQ(std::count(deck.CardIds.begin(), deck.CardIds.begin() + 12, 0), 0);
    EXPECT_EQ(std::count(deck.MusicIds.begin(), deck.MusicIds.begin() + 3, 0), 0);
    const auto scores = Run(service().ModifyDeckAsync(Event, ThirdClub, deck.CardIds, deck.MusicIds));
    EXPECT_GT(scores[0].PerformanceScore, 0);

    // The repeated card sits in the last place, beyond the 12 required ones, and is still refused.
    auto twice = deck.CardIds;
    twice[15] = twice[0];
    EXPECT_NE(StatusOf(service().ModifyDeckAsync(Event, ThirdClub, twice, deck.MusicIds)), 0);
    EXPECT_NE(StatusOf(service().ModifyDeckAsync(Event, ThirdClub, deck.CardIds, {1, 0, 0, 0})), 0) << "not recorded";
    EXPECT_NE(StatusOf(service().ModifyDeckAsync(Event, LastClub, deck.CardIds, deck.MusicIds)), 0);
}

TEST_F(RaveTest, ShiftsEventAndSeasonHaveRankingsOfTheirOwn) {
    constexpr int Main = 70, OfShift = 71, Season = 72, SeasonReward = 601;
    // Enough season points to put the player first, which the rank and the prize below depend on.
    server->EditPlayer(1, [](Player& player) { AddEventPoints(player, Season, 100'000); });
    Play(FirstClub, GetTargets(FirstClub)[0].Id);
    const auto rankings = Run(service().GetRankingAsync(Event));
    EXPECT_EQ(rankings.EventRanking.first, Main);
    // The veteran is on the third day, so there are three shift rankings, keyed by ranking id and
    // shift.
    ASSERT_EQ(rankings.ShiftRanking.size(), 3u);
    const auto find = [](const EventRankingInfo& ranking) { return ranking.AroundMeRankings.at(0); };
    // The audience of one shift may equal that of the whole event but not exceed it.
    EXPECT_LT(find(rankings.ShiftRanking.at({OfShift, 3})).Point, GetData().AudienceCount + 1);
    ASSERT_TRUE(rankings.SplitRanking);
    EXPECT_EQ(find(*rankings.SplitRanking).Rank, 1);
    EXPECT_FALSE(rankings.SplitRanking->Borders.empty());

    // After three days the event and shift rankings are withheld while the season's still shows;
    // its prize is looked for one day later.
    server->GetClock().Advance(TimeSpan::FromDays(3));
    const auto counted = Run(service().GetRankingAsync(Event));
    EXPECT_TRUE(counted.SplitRanking) << "the rewards show it";
    EXPECT_EQ(counted.EventRanking.first, 0) << "it is being counted";
    EXPECT_TRUE(counted.ShiftRanking.empty());
    server->GetClock().Advance(TimeSpan::FromDays(1));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    EXPECT_TRUE(std::ranges::any_of(presents, [](auto& entry) {
        const Reward& reward = entry.second.Reward;
        return reward.Id == SeasonReward && reward.Num == 10;
    }));
}

TEST_F(RaveTest, AFoundTrendIsKnownWithItsSongs) {
    const auto info = Run(service().GetMusicInfoAsync(Event, FirstClub));
    EXPECT_FALSE(info.RecordingLiveData.empty());
    const auto trends = Run(service().GetShiftInfoAsync(Event, shift, FirstClub)).CurrentMusicTrends;
    // Checks both directions: a known group must have a name, and an unknown one must not.
    for (const auto& trend : trends)
        EXPECT_EQ(info.KnownMusicTrends.contains(trend.TrendGroupId), !trend.TrendName.empty());
    for (const auto& [group, songs] : info.KnownMusicTrends)
        for (const int id : songs)
            EXPECT_EQ(std::ranges::count(info.TrendMusicIds, id), 1);
}

TEST_F(RaveTest, ANewPlayerBeginsWithTheTutorial) {
    // The constructor has already made a veteran, so the flag is cleared and a second player is
    // created over a new connection.
    server->SetVeteran(false);
    client = Connect();
    CreateUser();
    EXPECT_EQ(GetData().TutorialPhase, RaveTutorialPhase::Start);
    EXPECT_EQ(GetMap().AudienceCount, 0);
    Run(service().UpdateTutorialPhaseAsync(RaveTutorialPhase::Completed));
    EXPECT_EQ(Run(service().GetTutorialPhaseAsync()), RaveTutorialPhase::Completed);
}

} // namespace
