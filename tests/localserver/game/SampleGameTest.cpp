/*
 * Checks that the sample game's content fits together: scores can reach the intended ranks,
 * missions can be fulfilled, and news agrees with the calendar. Some tests walk through the master
 * tables and compare them with each other or with the rules; others create an account, or a
 * veteran with a made-up past, and look at what the server answers. Decks are often changed in the
 * UserResponse that the test holds, which lets it calculate scores without sending anything to the
 * server.
 */
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/ChampionshipMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/FlierMasters.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/masters/MapMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/ICardService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/ISurveyService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

using SampleGameTest = SampleServerTest;

/// The rank of a flawless play with the main deck, before skills raise the score.
ScoreRank RankOf(const UserResponse& user, const ChartMaster::Row& chart) {
    // The power of the deck, with the effects of its club items, gives the theoretical score for
    // this single chart, and the rank follows from comparing that with the chart's target score.
    const Deck& deck = *user.MainDeck();
    const int power = deck.GetParameterDetail(user, nullptr, nullptr, deck.GetClubEffectItems(user)).Total;
    const auto played = GetPlayedCharts(std::array{chart});
    return LiveCalculator::GetScoreRank(LiveCalculator::GetDeckTheoryScore(played, power, false, 1, 0),
                                        LiveCalculator::GetTargetScore(played));
}

TEST_F(SampleGameTest, TheFirstCardsOfEitherBandReachRankA) {
    constexpr int UnitSurvey = 2;
    for (const int unit : {1, 2}) {
        // A fresh account for each band, so that the cards of the first do not mix with those of
        // the second.
        CreateUser();
        Run(ISurveyService{client}.DecideUnitResultAsync(UnitSurvey, unit));
        Run(ICardService{client}.AddUnitInitCardsAsync(unit));
        UserResponse user = GetUser();
        // A reference into the test's copy of the user, so filling it is enough for RankOf and the
        // server's deck stays as it is.
        auto& deck = user.MainDeck()->CardIds;
        deck.clear();
        for (const auto& [id, card] : user.Cards())
            if (card->Master()->Character()->UnitId == unit && card->Master()->RarityId == 2)
                deck.push_back(id);
        // The band's cards of rarity 2 must fill the deck exactly. With fewer or more, the ranks
        // below would be worked out for a deck that cannot be played.
        ASSERT_EQ(deck.size(), size_t(Deck::MainCardInDeckCount));
        for (auto& chart : ChartMaster::GetList())
            EXPECT_EQ(RankOf(user, chart), ScoreRank::A) << chart->Id;
    }
}

TEST_F(SampleGameTest, ANewDeckReachesRankAAndAGrownOneSS) {
    CreateUser();
    UserResponse user = GetUser();
    for (auto& chart : ChartMaster::GetList())
        EXPECT_EQ(RankOf(user, chart), ScoreRank::A) << chart->Id;

    user.MainDeck()->CardIds.clear();
    // Takes the first four-star cards of the table, perfectly trained, until the deck is full. The
    // cards have to be in the user's collection too, as the deck holds nothing but their ids.
    for (auto& card : CardMaster::GetList())
        if (card->Rarity()->StarCount == 4 && user.MainDeck()->CardIds.size() < Deck::MainCardInDeckCount) {
            user.Cards()[card->Id] = Card::CreatePerfectCard(card->Id);
            user.MainDeck()->CardIds.push_back(card->Id);
        }
    for (auto& chart : ChartMaster::GetList())
        EXPECT_EQ(RankOf(user, chart), ScoreRank::SS) << chart->Id;
}

TEST_F(SampleGameTest, TablesUseTheUnitsThatTheRulesExpect) {
    // The first level must add nothing, so that an untrained card has just its basic values.
    EXPECT_EQ(ParameterLevelMaster::Get(1)->EffectValue, 0);
    for (auto& skill : PassiveSkillMaster::GetList()) {
        // Effects are shares of one, so 5 percent is 0.05. An entry of 5 would mean five times the
        // value, and this catches it. Healing by taps is the exception, since its maximum counts
        // taps.
        EXPECT_LT(skill->SubValue, 1) << skill->Id;
        if (skill->Type == PassiveSkillType::TapHealing)
            EXPECT_GE(skill->MaxValue, 1) << "a number of taps";
        else
            EXPECT_LT(skill->MaxValue, 1) << skill->Id;
    }
    for (auto& card : CardMaster::GetList()) {
        auto& [heart, technique, physical] = card->MaxParameters;
        EXPECT_GT(heart + technique + physical, 20'000) << card->Id;
    }
}

TEST_F(SampleGameTest, EveryGoalCanBeReached) {
    const auto countRows = [](const auto& rows) { return int(rows.ToList().size()); };
    const std::string spots = ReadFile(options.content / "server/CheckIn.json");
    // The highest value that the content allows for a condition. Conditions that are not listed
    // here pass unchecked, so a new kind of goal with a natural limit needs an entry.
    const std::map<MissionCondition, int> most{
        {MissionCondition::OwnCards, countRows(CardMaster::GetList())},
        {MissionCondition::ReadStories, countRows(EpisodeMaster::GetList())},
        {MissionCondition::CheckIn, int(Split(spots, "Latitude").size()) - 1},
        {MissionCondition::WatchTownMovies, countRows(MapObjectMaster::Where([](const MapObjectMaster::Row& object) {
             return object->Spot()->ObjectType == MapObjectType::Movie;
         }))},
        {MissionCondition::PassGrade, 1},
        {MissionCondition::WinGrowthBattlesInARun, countRows(GrowthBattleEnemyMaster::GetList())}};
    const auto check = [&](const auto& mission) {
        if (const auto limit = most.find(MissionCondition(mission.ConditionId)); limit != most.end())
            EXPECT_LE(mission.ConditionValue(), limit->second) << mission.Title;
    };
    for (const auto& mission : MissionDetailMaster::GetList())
        check(*mission);
    for (const auto& achievement : AchievementMaster::GetList())
        check(*achievement);
    // This limit differs from character to character, so it cannot stand in the table above and is
    // counted for each mission.
    for (const auto& mission : CharacterMissionMaster::GetList())
        if (mission->ConditionId == int(MissionCondition::OwnCardsOfCharacter))
            EXPECT_LE(mission->ConditionValue(), countRows(CardMaster::Where([&](const CardMaster::Row& card) {
                          return card->CharacterId == mission->CharacterId;
                      })))
                << mission->Title;
}

TEST_F(SampleGameTest, TheNewsCanBeClosedAndInvitesOnlyToWhatIsOpen) {
    constexpr int Weeks = 7;
    CreateUser();
    DateTime now;
    // Starts at noon of the first day of the round and then moves one day at a time through the
    // seven weeks.
    server->EditPlayer(1, [&](Player& player) { now = player.world.cycleStart.AddHours(12); });
    for (int day = 1; day <= Weeks * 7; ++day, now = now.AddDays(1)) {
        server->GetClock().Set(now);
        std::set<int64_t> published;
        for (const Information& notice : Run(IHomeService{client}.GetAllInformationAsync())) {
            // The last three digits name the notice whatever the round, so 2007 and 3007 would
            // both count as notice 7.
            published.insert(notice.Id % 1000); // the rest tells the round
            EXPECT_TRUE(notice.Buttons.empty() || std::ranges::count(notice.Buttons, "", &PopupButtonData::CustomHref))
                << "notice " << notice.Id << " only leads away";
        }
        const DateTime lastVotes = VadozaderThemeMaster::Get(1)->ReceptionCloseDate;
        // Worked out anew for each day from the terms in the tables. Both directions count: a
        // notice must be there while its subject is open and be gone when it is not.
        const std::map<int64_t, bool> isOpen{
            {3, IsValidTerm(*GachaMaster::Get(2), now)},
            {7, FlierVoteMaster::Any([=](auto& vote) { return vote->IsValidDisplayTerm(now); })},
            {9, IsValidTerm(*UserInviteCampaignMaster::Get(1), now)},
            {25, IsValidTerm(*ChampionshipMaster::Get(1), now)},
            {26, ChampionshipMaster::Get(1)->ResultAnnouncementDate <= now},
            {31, now < lastVotes && lastVotes < now.AddDays(1)}};
        for (const auto& [notice, expected] : isOpen)
            EXPECT_EQ(published.contains(notice), expected) << "notice " << notice << " on day " << day;
    }
}

// The veteran must be well on the way yet not finished: at least five songs are cleared but not
// the whole list, some card can still gain levels, and some card has no limit left to break.
TEST_F(SampleGameTest, AVeteranHasProgressAndRemainingGoals) {
    server->SetVeteran(true);
    CreateUser();
    UserResponse user = GetUser();
    EXPECT_GE(user.Profile->Level.Value, 30);
    EXPECT_TRUE(user.MainDeck()->IsFilledMainCards());
    // Sending the unchanged deck back shows that the made-up one also passes the server's own
    // checks.
    EXPECT_EQ(StatusOf(ICardService{client}.ModifyDeckContentAsync(*user.MainDeck(), false)), 0);
    EXPECT_GE(user.ChartClearInfos.size(), 5u);
    EXPECT_LT(user.ChartClearInfos.size(), ChartMaster::GetList().ToList().size());
    EXPECT_TRUE(std::ranges::any_of(user.Cards(), [](auto& card) { return card.second->CanLevelUp(); }));
    EXPECT_TRUE(std::ranges::any_of(user.Cards(), [](auto& card) { return !card.second->CanLimitBreak(); }));
    EXPECT_GE(RankOf(user, ChartMaster::Get(Chart)), ScoreRank::S);
}

TEST_F(SampleGameTest, AnAccountFromBeforeTheDaysWereCountedIsNoNewcomer) {
    CreateUser();
    Run(IHomeService{client}.GetHomeDataAsync({}));
    server->EditPlayer(1, [](Player& player) {
        EXPECT_TRUE(player.State<Attendance>().IsNewcomer());
        // An empty state stands for an account that was saved before attendance was recorded.
        // Coming back the next day, it must not be treated as a beginner.
        player.State<Attendance>() = {};
    });
    server->GetClock().Advance(TimeSpan::FromDays(1));
    Run(IHomeService{client}.GetHomeDataAsync({}));
    server->EditPlayer(1, [](Player& player) { EXPECT_FALSE(player.State<Attendance>().IsNewcomer()); });
}

TEST_F(SampleGameTest, ANewcomerGetsTheLoginBonusThatMissionsEarnBesidesTheFirstOne) {
    static constexpr int Lanterns = 12, LitAgain = 13;
    // The clock moves before the account is created, so the player is new at a time when both
    // bonuses are about to end.
    server->GetClock().Advance(TimeSpan::FromDays(12)); // the last week of both
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        // Completes the missions of the group that the second bonus asks for. The next visit to
        // the home screen must then bring both bonuses at once.
        for (const auto& mission : MissionDetailMaster::GetList())
            if (mission->Panel()->GroupId == LoginBonusMaster::Get(LitAgain)->TargetMissionGroupId)
                CompleteMission(player, mission->Id);
    });
    const auto bonuses = Run(IHomeService{client}.GetHomeDataAsync({})).LoginBonuses;
    EXPECT_TRUE(bonuses.contains(Lanterns));
    EXPECT_TRUE(bonuses.contains(LitAgain));
}

TEST_F(SampleGameTest, EachDayHasItsSong) {
    CreateUser();
    int before = 0;
    for (int day = 0; day < 3; ++day) {
        const auto missions = Run(IMissionService{client}.GetMissionDetailsAsync(MissionCategory::TimeLimited));
        EXPECT_NE(missions.ChallengeMusicId, 0);
        // exchange keeps today's song for the next turn and returns yesterday's. On the first day
        // that is 0, which the line above has ruled out already.
        EXPECT_NE(missions.ChallengeMusicId, std::exchange(before, missions.ChallengeMusicId));
        EXPECT_FALSE(missions.MusicResetFlag) << "nothing is gone";
        server->GetClock().Advance(TimeSpan::FromDays(1));
    }
}

TEST_F(SampleGameTest, TheRatingIsTheAverageOfTheBestSongs) {
    server->SetVeteran(true);
    CreateUser();
    const UserResponse user = GetUser();
    const int best =
        std::ranges::max_element(user.ChartHighScoreRatings, {}, [](auto& chart) { return chart.second; })->second;
    // An average cannot exceed its best value, while a sum of several songs soon would. The lower
    // bound shows that weak songs do not drag it down too far.
    EXPECT_GT(*user.Profile->HighScoreRating, best / 2);
    EXPECT_LE(*user.Profile->HighScoreRating, best);
}

TEST_F(SampleGameTest, EveryMadeUpPlayerHasAFullDeck) {
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        std::set<int> leaders;
        for (int64_t id : GetRoster(player.world)) {
            // The namespace is needed because the fixture has a GetUser of its own, which hides
            // this one.
            const UserResponse user = LocalServer::GetUser(player, id);
            ASSERT_TRUE(user.MainDeck()->IsFilledMainCards()) << id;
            leaders.insert(user.Profile->ProfileCard->Id);
        }
        // More than four different profile cards in the roster, so that the made-up players do not
        // look alike.
        EXPECT_GT(leaders.size(), 4u);
    });
}

} // namespace
