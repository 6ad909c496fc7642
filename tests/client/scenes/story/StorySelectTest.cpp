/*
 * Checks the screens on which stories are chosen, partly through the static queries of Stories and
 * partly by driving the screens themselves. A test prepares its state first: episodes marked as
 * read, master rows overridden, the clock moved or a server call made to fail. It then loads a
 * screen and hands Do a list of textual steps that tap, wait and look for texts. Where the state
 * changes in the middle of a test, the screen is opened again or returned to, since that is when
 * the change must show.
 */
#include "client/app/links/CustomHrefCommand.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/saves/EventPointSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/story/live/ADVLiveDeckSelectPresenter.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/scenes/story/select/EventStorySelectPresenter.h"
#include "client/scenes/story/select/Stories.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "engine/wire/Json.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Events.h"
#include "localserver/game/Player.h"
#include "localserver/game/World.h"
#include "localserver/host/Server.h"
#include "shared/events/EventPhase.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/OptionPresetMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

// All three are ids of EventMaster, the main story included, so its chapters open through
// LoadEventAsync like those of an event.
constexpr int MainStoryId = 9001, EventStoryId = 9002, SideStoryId = 9003;

class StorySelectTest : public GameFixture {
  protected:
    // Marks the episodes one by one in the order given. The order counts where the last one read
    // decides, as in the test of the carousel.
    void MarkRead(EpisodeCategory category, std::initializer_list<int> ids) {
        for (int id : ids)
            Player::UpdateEpisode({.Category = category, .Id = id, .Status = EpisodeStatus::ReadCompleted});
    }
    void OpenMainStory() { Run(ChapterSelectPresenter::LoadEventAsync(EventMaster::Get(MainStoryId))); }
    // Opens the deck screen of a story live without going through a chapter. WayBack names the
    // screen that retiring leads to. Row 1 of ADVLiveMaster is looked up here, so a test that
    // overrides it must do so before the call.
    void OpenStoryDeck() {
        const auto live = LiveStartInfo::CreateMock();
        live->WayBack = {&ClassOf<ChapterSelectPresenter>()};
        live->ADVLiveInfo = std::make_shared<ADVLiveInfo>(ADVLiveInfo{.Master = ADVLiveMaster::Get(1)});
        Run(SceneManager::LoadSceneAsync<ADVLiveDeckSelectPresenter>(
            [live](ADVLiveDeckSelectPresenter& screen) { return screen.InitializeAsync(live); }));
    }
};

// Episodes 101 to 104 are chapters of the main story. With them and the other ids read, its button
// has nothing new to show, while the side and event stories still have unread episodes and keep
// their badges.
TEST_F(StorySelectTest, ABadgeCountsOnlyWhatItsButtonLeadsTo) {
    MarkRead(EpisodeCategory::Event, {101, 102, 103, 104, 601, 602, 701, 702, 901, 902, 903});
    MarkRead(EpisodeCategory::Unit, {110001, 110002, 120001});
    Open<StoryTopPresenter>();
    Do({"wait SideStories/NewBadge", "wait EventStories/NewBadge", "absent MainStory/NewBadge"});
}

// The call for the ratings fails from before the first screen to the end of the test. The list
// must fall back to a count of zero, and its banner must still lead on to the chapters.
TEST_F(StorySelectTest, TheListOpensWithoutRatings) {
    FailCall("IEpisodeService/GetCommentInfoAsync", ApiStatusCode::TermsNotValid);
    Open<StoryTopPresenter>();
    Do({"tap EventStories", "expect \"(0)\"", "tap List/Banner", "expect \"Second Prize\""});
}

TEST_F(StorySelectTest, AnAnnouncedStoryCannotBeReadFromItsReviews) {
    for (const auto& [days, readStoryButton] : {std::pair(-1, "enabled"), {1, "disabled"}}) {
        // ToJson writes the date as a JSON value, which Format puts in place of {0}. The doubled
        // braces of the rows come out as single ones.
        const std::string release = ToJson(DateTimeHelper::Now().AddDays(days));
        // Stories that are retold elsewhere are not listed, so only one is.
        OverrideRows<EventMaster>(Format(R"({{"Id": 9002, "StoryUnlockDate": {0}}},
            {{"Id": 9004, "RedirectEpisodeEventId": 9001}}, {{"Id": 9005, "RedirectEpisodeEventId": 9001}})",
                                         release));
        Run(SceneManager::LoadSceneAsync<EventStorySelectPresenter>(
            [](EventStorySelectPresenter& screen) { return screen.InitializeAsync(EventEpisodeType::Normal); }));
        Do({"tap ToCommentViewButton", "wait EventView", std::string(readStoryButton) + " ReadStoryButton"});
    }
}

// The added row has the id 201 in another category. Episode ids are unique only within a category,
// so a lookup by id alone would bring character 8 into the result.
TEST_F(StorySelectTest, CharactersComeFromEpisodesOfTheSameCategory) {
    OverrideRows<EpisodeMaster>(R"({"Category": 5, "Id": 201, "EpisodeCharacters": [8]})");
    EXPECT_EQ(Stories::GetCharacters(*EventMaster::Get(EventStoryId)), (std::vector{1, 2}));
}

// Three stories must give two entries: 9001 gives way to the newer 9003 of its kind, and 9002 is
// the one listed for type 102.
TEST_F(StorySelectTest, EachKindOfSideStoryIsListedOnceByItsNewestEvent) {
    OverrideRows<EventMaster>(R"({"Id": 9001, "EpisodeType": 101}, {"Id": 9002, "EpisodeType": 102})");
    const auto stories = Stories::GetAnotherStories();
    // The lines below index the list, so a wrong size has to end the test here.
    ASSERT_EQ(stories.size(), 2u);
    EXPECT_EQ(stories[0]->Id, SideStoryId);
    EXPECT_EQ(stories[1]->Id, EventStoryId);
}

// The lambda asks Stories anew at each call, so every answer reflects the rows as overridden up to
// then.
TEST_F(StorySelectTest, ARetoldStoryIsListedOnlyWithAForcedBanner) {
    const auto isListed = [] {
        return std::ranges::any_of(Stories::GetEvents(EventEpisodeType::Normal),
                                   [](const EventMaster::Row& event) { return event->Id == EventStoryId; });
    };
    EXPECT_TRUE(isListed());
    OverrideRows<EventMaster>(R"({"Id": 9002, "RedirectEpisodeEventId": 9001})");
    EXPECT_FALSE(isListed());
    OverrideRows<EventMaster>(R"({"Id": 9002, "ForceShowBanner": true})");
    EXPECT_TRUE(isListed());
}

// One day after its start 9003 is the running event, and its row redirects to 9002. The 70 saved
// points therefore limit 9002, while the main story, which 9003 does not retell, gets AllPoints.
TEST_F(StorySelectTest, SavedPointsLimitOnlyTheStoryThatTheRunningEventRetells) {
    OverrideRows<EventMaster>(R"({"Id": 9003, "RedirectEpisodeEventId": 9002})");
    SetTime(EventMaster::Get(SideStoryId)->StartDate.AddDays(1));
    EventPointSaveData::Load().UpdatePoint(70);
    EXPECT_EQ(Stories::GetPoints(*EventMaster::Get(EventStoryId)), 70);
    EXPECT_EQ(Stories::GetPoints(*EventMaster::Get(MainStoryId)), Stories::AllPoints);
}

TEST_F(StorySelectTest, TheCarouselStartsAtTheUnreadEpisodeOrElseAtTheLastOneRead) {
    MarkRead(EpisodeCategory::Event, {101, 102});
    OpenMainStory();
    Do({"expect \"For once there is a queue\""});
    // 102 is marked a second time, after 103 and 104. Now nothing is unread, and the last one read
    // differs from the last one in the list.
    MarkRead(EpisodeCategory::Event, {103, 104, 102});
    OpenMainStory();
    Do({"expect \"ninety-six steps\"", "tap PlaybackIcon", "expect \"Read Episode\"", "enabled ContinuouslyPlay"});
}

// No episode is marked as read, so the lock stays closed however often it is tapped and the hint
// about the previous episodes appears instead of the offer to read.
TEST_F(StorySelectTest, ALockedEpisodeCannotBeRead) {
    OpenMainStory();
    Do({"tap LockIcon", "pause 1", "tap LockIcon", "absent \"Read Episode\"", "expect \"Read the previous episodes\""});
}

// The first chapter has no predecessor in its own story, so the hint must name the outside
// condition instead. In the next test a story of the same kind opens once episode 104 is read.
TEST_F(StorySelectTest, ALockedFirstChapterAsksForNoEarlierOnes) {
    constexpr int LaterStoryId = 9006;
    Run(ChapterSelectPresenter::LoadEventAsync(EventMaster::Get(LaterStoryId)));
    Do({"expect has been read", "absent \"Read the previous episodes\""});
    Run(SceneManager::LoadSceneAsync<EventStorySelectPresenter>(
        [](EventStorySelectPresenter& screen) { return screen.InitializeAsync(EventEpisodeType::QvFes2); }));
    Do({"tap ToCommentViewButton", "wait EventView", "disabled ReadStoryButton"});
}

TEST_F(StorySelectTest, ReviewsLeadToAChapterThatWasUnlockedMeanwhile) {
    // Expects the reviews to be open with the story still locked. Another screen is put on top
    // while the episodes are marked, so "back" returns to the same reviews, which must judge the
    // button afresh rather than keep their first answer.
    const auto unlockMeanwhile = [this](std::initializer_list<int> read) {
        Do({"wait EventView", "disabled ReadStoryButton"});
        Open<StoryTopPresenter>();
        MarkRead(EpisodeCategory::Event, read);
        Do({"back", "wait EventView", "enabled ReadStoryButton"});
    };
    OpenMainStory();
    Do({"tap LockIcon", "pause 1", "tap ToReviewButton"});
    unlockMeanwhile({101});
    Run(SceneManager::LoadSceneAsync<EventStorySelectPresenter>(
        [](EventStorySelectPresenter& screen) { return screen.InitializeAsync(EventEpisodeType::QvFes2); }));
    Do({"tap ToCommentViewButton"});
    unlockMeanwhile({104});
}

/// The account has no points in the bingo, which has just begun.
class EventStoryTest : public GameFixture {
  protected:
    static constexpr int Bingo = 1;

    EventStoryTest() : GameFixture({.account = GameSetup::Account::New}) {}
};

TEST_F(EventStoryTest, TheSecondChapterNamesItsPointsAndIsOpenWhenThePlayerComesBackWithThem) {
    // With the first chapter read, the points are all that still locks the second, so the hint
    // about previous episodes must be absent.
    Player::UpdateEpisode({.Category = EpisodeCategory::Event, .Id = 1101, .Status = EpisodeStatus::ReadCompleted});
    Run(ChapterSelectPresenter::LoadEventAsync(EventMaster::Get(Bingo)));
    Do({"tap LockIcon", "expect Unlocked at 2000 Event Points", "absent \"Read the previous episodes\""});

    // Leaves the chapters before the points arrive, so that BackAsync has to show them with the
    // new state.
    Run(SceneManager::LoadSceneAsync<StoryTopPresenter>());
    Server().EditPlayer(Player::Data()->Profile->Id, [](LocalServer::Player& player) {
        // Exactly the amount that the lock names: reaching the limit is enough, it need not be
        // passed.
        AddEventPoints(player, GetMainAggregation(*EventMaster::Get(Bingo))->Id, 2'000);
    });
    Run(SceneManager::BackAsync());
    Do({"expect Nobody Shouts", "absent LockIcon"});
}

TEST_F(EventStoryTest, TheStoriesOfTheLastRoundStayInTheListAndTakeNoPoints) {
    const auto getNames = [] {
        std::vector<std::string> names;
        for (const auto& event : Stories::GetEvents(EventEpisodeType::Normal))
            names.push_back(event->Name);
        return names;
    };
    EXPECT_THAT(getNames(), testing::Not(testing::Contains("Harbour after Dark")));
    // Until this event is emitted the account has no finished round, which is why the first check
    // finds no "Harbour after Dark".
    EditPlayer([](LocalServer::Player& player) { player.Emit(LocalServer::CycleBegan{player.world.cycleStart}); });
    EXPECT_THAT(getNames(), testing::IsSupersetOf({"Bingo at the Wet Dog", "Harbour after Dark"}));

    Run(EventTopPresenter::LoadAsync(EventMaster::Get(Bingo)));
    Do({"expect 2/2 COMPLETE!"});
}

TEST_F(StorySelectTest, ALinkOffersItsEpisode) {
    Open<StoryTopPresenter>();
    CustomHrefCommand::Execute("adv:2,201");
    Answer("Second Prize", "Cancel");
}

// The live plays with options from a preset and with assists from its own row. Both are checked
// while it is paused, and again after retiring, when they must be gone.
TEST_F(StorySelectTest, RetiringReturnsToTheChaptersWithThePlayersOwnOptions) {
    // Data is itself JSON inside a JSON string, hence the escaped quotes.
    OverrideRows<OptionPresetMaster>(R"({"Id": 1800001, "Data": "{\"NoteSpeed\": 7}"})");
    OverrideRows<ADVLiveMaster>(R"({"Id": 1, "IsAuto": true, "AutoMiss": 1})");
    OpenMainStory();
    OpenStoryDeck();
    Do({"expect \"plays by itself\"", "tap StartButton", "wait ADVLive", "pause 12", "tap PauseButton"});
    EXPECT_EQ(Option::Current().NoteSpeed, 7);
    EXPECT_TRUE(AssistOption::Current().IsFullAuto && AssistOption::Current().DisableJudge);
    Do({"tap \"Retire\"", "tap Popup/\"OK\"", "wait ChapterSelect", "settle"});
    // The test has not touched the player's own setting, so that is still the default.
    EXPECT_EQ(Option::Current().NoteSpeed, Option::DefaultNoteSpeed);
    EXPECT_FALSE(AssistOption::Current().IsFullAuto || AssistOption::Current().DisableJudge);
}

// The start is refused by the server, so no live is played. WayBack names the chapters, yet an
// ended term must lead to the home screen.
TEST_F(StorySelectTest, ALiveWhoseTermIsOverLeadsHomeWithThePlayersOwnOptions) {
    FailCall("ILiveService/StartSoloLiveAsync", ApiStatusCode::TermsNotValid);
    OpenStoryDeck();
    Do({"tap StartButton"});
    Answer("The event has ended.", "OK");
    Do({"wait Home"});
    EXPECT_TRUE(Option::Current().ShowSkillCutin);
}

} // namespace
} // namespace Zav
