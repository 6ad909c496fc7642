/*
 * Checks when the stories of returning events can be read. The fixture writes the event and
 * episode tables for one round, and later rounds write them again with new dates under the same
 * ids. What a player may read depends on those dates, on the points for the event, and on what
 * earlier rounds have released for that player. The tests therefore move the clock and the tables
 * together.
 */
#include "localserver/features/events/EventFeature.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/services/IEpisodeService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

/// Two events of a week each, which return every seven weeks. The story of each takes 100 of its points.
class EventStoriesTest : public ServerTest {
  protected:
    static constexpr int First = 1, Second = 2; // the ids of the events, their rankings and their stories
    const DateTime start{2026, 3, 2};

    EventStoriesTest() {
        // Both episodes refer to this one condition.
        Fill<ConditionMaster>(R"([{"Id": 1, "Category": "EventPoint", "Value": [1, 100]}])");
        Fill<EventEpisodeMaster>(
            R"([{"Id": 1, "EventId": 1, "ChapterNumber": 1}, {"Id": 2, "EventId": 2, "ChapterNumber": 1}])");
        Fill<EventAggregationBaseMaster>(R"([{"Id": 1, "EventId": 1, "AggregationType": "MainAddPoint"},
                                             {"Id": 2, "EventId": 2, "AggregationType": "MainAddPoint"}])");
        // The player is created at noon on the second day of round 0, while the first event runs
        // and the second is still to come.
        Publish(0);
        Move(0, 1);
        CreateUser();
    }

    void Publish(int round) {
        std::string events, episodes;
        for (const int id : {First, Second}) {
            // Rounds are 49 days apart and the second event follows the first by 7. In round 1
            // they start on days 49 and 56.
            const auto after = [&](int days) { return start.AddDays(49 * round + 7 * (id - 1) + days).Ticks(); };
            // Reception closes and results appear on day 6, and the story unlocks for everyone
            // with the end on day 7. All rows but the first begin with a comma, which keeps the
            // joined list valid JSON.
            events += Format(R"({0}{{"Id": {1}, "Type": "Bingo", "StartDate": {2}, "ReceptionCloseDate": {3},
                                    "ResultAnnouncementDate": {3}, "EndDate": {4}, "StoryUnlockDate": {4}}})",
                             events.empty() ? "" : ",", id, after(0), after(6), after(7));
            episodes += Format(R"({0}{{"Category": "Event", "Id": {1}, "StartDate": {2}, "ConditionIds": [1],
                                      "EndDate": 3155378975999999999}})",
                               episodes.empty() ? "" : ",", id, after(0));
        }
        Fill<EventMaster>("[" + events + "]");
        Fill<EpisodeMaster>("[" + episodes + "]");
    }
    // The day counts from the start of the round, not of an event. Noon keeps the clock clear of
    // the moments when events begin and end.
    void Move(int round, int day) { server->GetClock().Set(start.AddDays(49 * round + day).AddHours(12)); }
    // The tables and the clock must already show the new round when CycleBegan is raised. Only
    // player 1 receives it.
    void BeginRound(int round) {
        Publish(round);
        Move(round, 0);
        server->EditPlayer(1, [&](Player& player) { player.Emit(CycleBegan{start.AddDays(49 * round)}); });
    }
    ApiStatusCode Read(int story) {
        return RefusalOf(IEpisodeService{client}.ReadEpisodeAsync(EpisodeCategory::Event, story, false, 1));
    }
};

// The status that Read returns for a request that was not refused.
constexpr auto Accepted = ApiStatusCode(0);

TEST_F(EventStoriesTest, AStoryTakesThePointsOfItsEventUntilThatIsOver) {
    EXPECT_EQ(Read(First), ApiStatusCode::ConditionNotSatisfied);
    // The second event has not begun, which gives another code than missing points do.
    EXPECT_EQ(Read(Second), ApiStatusCode::TermsNotValid);
    server->EditPlayer(1, [](Player& player) { AddEventPoints(player, First, 100); });
    EXPECT_EQ(Read(First), Accepted);
    // On day 8 the second event runs and its points are missing. By day 15 it has been over since
    // day 14, and the story opens without any.
    Move(0, 8);
    EXPECT_EQ(Read(Second), ApiStatusCode::ConditionNotSatisfied);
    Move(0, 15);
    EXPECT_EQ(Read(Second), Accepted);
}

TEST_F(EventStoriesTest, WhatWasReleasedStaysOpenInLaterRounds) {
    // In round 0 the player earned no points and read nothing, yet both stories were released when
    // their events ended. The jump from round 1 to 10 shows that this also outlasts rounds in
    // which the player was away.
    for (const int round : {1, 10}) {
        BeginRound(round);
        EXPECT_EQ(Read(First), Accepted) << "its event runs, and the player has no points";
        EXPECT_EQ(Read(Second), Accepted) << "its event is still to come";
    }
    client = Connect();
    CreateUser();
    // Created in round 10, this player has seen no event end and gets the same two refusals as the
    // first player did in round 0.
    EXPECT_EQ(Read(First), ApiStatusCode::ConditionNotSatisfied) << "a new player";
    EXPECT_EQ(Read(Second), ApiStatusCode::TermsNotValid);
}

} // namespace
