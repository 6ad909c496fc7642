/*
 * Tests widgets that depend on server answers, master tables, the music player or whole screens,
 * which the game fixture supplies. A test first plants its data with AnswerCall, ReplaceTable or
 * OverrideRows, then fills or opens a widget and steers it with Do and Answer. What it checks is
 * the outcome outside the widget's own code: label texts, the current cue, the sources found, or
 * the popups still open.
 */
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/ExchangeShopTopPresenter.h"
#include "client/ui/popups/TipsPopUp.h"
#include "client/ui/profile/ProfileView.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "client/ui/stocks/RewardDetails.h"
#include "client/ui/stocks/StockListPresenter.h"
#include "engine/scene/Template.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/JukeboxMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using OnlineWidgetsTest = GameFixture;

TEST_F(OnlineWidgetsTest, AReusedPlateDropsTheRatingOfItsPreviousPlayer) {
    // The smallest plate that ProfileView can work with: its ratingText field is bound to the
    // Rating node, whose label is read below.
    Template plate(ParseTextTree("Plate\n    @ProfileView  ratingText=Rating\n    Rating\n        @Label\n", "Plate"),
                   "Plate");
    plate.Assemble(*AssetStore::BuiltIn());
    auto& view = plate.Instantiate<ProfileView>();
    const auto rating = view.GetComponentInChildren<Label>();
    AnswerCall("GetTotalRatingAsync", ToMessagePack(1234));

    view.SetData({.Id = 2, .HighScoreRating = 0});
    RunUntil([&] { return rating->Text() == "1234"; });
    view.SetData({.Id = 3, .HighScoreRating = 0});
    // Checked without running a frame, so the old rating has to go at once and not only when the
    // next answer arrives.
    EXPECT_EQ(rating->Text(), "");
    view.SetData({.Id = 4}); // before the answer for the one before
    RunFrames(30);
    // Three players but two calls: the last one comes without a HighScoreRating and is not asked
    // for. The answer still under way for player 3 must not end up on the plate of player 4.
    EXPECT_EQ(CountCalls("GetTotalRatingAsync"), 2);
    EXPECT_EQ(rating->Text(), "");
}

TEST_F(OnlineWidgetsTest, ASongPreviewResumesAfterATrackWasSampled) {
    const auto music = MusicMaster::Get(110001);
    Run(PlayPreviewAsync(music));
    // A copy, since the player's current cue changes while the track is sampled.
    const auto preview = SoundPlayer::BGM().CurrentCue();
    ASSERT_EQ(preview.SheetName, music->MusicFileName());

    Run(ShowRewardDetailAsync(RewardCategory::Bgm, 2));
    Do({R"(tap "Sample")", "expect Stop"});
    EXPECT_EQ(SoundPlayer::BGM().CurrentCue().SheetName, JukeboxMaster::Get(2)->MusicFilePath());
    Answer("BGM", "Close");
    EXPECT_EQ(SoundPlayer::BGM().CurrentCue().SheetName, preview.SheetName);
    // The sheet alone would not show that the same cue within it was resumed.
    EXPECT_EQ(SoundPlayer::BGM().CurrentCue().Id, preview.Id);
}

TEST_F(OnlineWidgetsTest, SilenceReturnsAfterATrackWasSampled) {
    SoundPlayer::BGM().Play("bgm/bgm_0001", 0, 0, 0);
    RunFrames(60);
    // Leaves a player that has had a cue but is stopped. Closing the popup must bring back that
    // silence and not restart the last cue.
    SoundPlayer::BGM().Stop();
    Run(ShowRewardDetailAsync(RewardCategory::Bgm, 2));
    Do({R"(tap "Sample")", "expect Stop"});
    Answer("BGM", "Close");
    RunFrames(60);
    EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Stop);
}

TEST_F(OnlineWidgetsTest, SourcesAreListedOnceAndOnlyWhileTheyAreOpen) {
    // Items 1 and 2 offer the same reward in the same exchange, so stock 601 has one source, not
    // two. Item 3 ended long ago, which leaves stock 103 with none. The doubled braces are literal
    // ones for Format, and {0} receives the period.
    ReplaceTable<ExchangeItemMaster>(Format(
        R"({{"Id": 1, "ExchangeId": 1, "RewardCategory": "Stock", "RewardId": 601, {0}}},
           {{"Id": 2, "ExchangeId": 1, "RewardCategory": "Stock", "RewardId": 601, {0}}},
           {{"Id": 3, "ExchangeId": 1, "RewardCategory": "Stock", "RewardId": 103, "EndDate": 1}})",
        Always));
    const auto find = [](RewardCategory category, int id) {
        return RewardAcquisitionPopup::GetAcquisitionAreas({category, id});
    };
    EXPECT_EQ(find(RewardCategory::Stock, 601).Exchanges.size(), 1);
    EXPECT_TRUE(find(RewardCategory::Stock, 103).Exchanges.empty());
    // The card itself does come from a gacha, as checked below, but its duplicate is not listed as
    // coming from one.
    EXPECT_TRUE(find(RewardCategory::DuplicateCard, 70001).Gachas.empty());

    // The list holds pointers, hence Pointee. Only gacha 1 is looked for, so other gachas that
    // offer the card do not matter.
    const auto gachaOne = testing::Contains(testing::Pointee(testing::Field(&GachaMaster::Id, 1)));
    EXPECT_THAT(find(RewardCategory::Card, 70001).Gachas, gachaOne);
    OverrideRows<GachaMaster>(R"({"Id": 1, "Category": "Tutorial"})");
    EXPECT_THAT(find(RewardCategory::Card, 70001).Gachas, testing::Not(gachaOne));
}

TEST_F(OnlineWidgetsTest, AnEventIsASourceOfTheRewardsThatItSharesWithOthers) {
    // Event 9 is open and event 8 is over. Both lead to point reward template 5, and event 9 also
    // gives the stock by ranking through aggregation 1. The result is event 9 alone, and once,
    // although two ways lead to it.
    ReplaceTable<EventMaster>(Format(R"({{"Id": 9, {0}}}, {{"Id": 8, "EndDate": 1}})", Always));
    ReplaceTable<EventAggregationBaseMaster>(R"({"Id": 1, "EventId": 9, "PointRewardTemplateId": 5},
                                                {"Id": 2, "EventId": 8, "PointRewardTemplateId": 5})");
    ReplaceTable<EventPointRewardMaster>(R"({"Id": 1, "TemplateId": 5, "Category": "Stock", "RewardId": 601})");
    ReplaceTable<EventRankingRewardMaster>(R"({"Id": 1, "AggregationId": 1, "Category": "Stock", "RewardId": 601})");
    const auto events = RewardAcquisitionPopup::GetAcquisitionAreas({RewardCategory::Stock, 601}).Events;
    EXPECT_THAT(events, testing::ElementsAre(EventMaster::Get(9)));
}

TEST_F(OnlineWidgetsTest, AJumpToASourceClosesAllPopupsUnlessTheScreenObjects) {
    ReplaceTable<ExchangeItemMaster>(
        Format(R"({{"Id": 1, "ExchangeId": 1, "RewardCategory": "Stock", "RewardId": 601, {0}}})", Always));
    Open<StockListPresenter>();
    // Opens the list of sources over whatever is shown and picks the exchange. The callback stands
    // for the screen's consent to being left, and its answer is mayLeave.
    const auto exchange = [this](bool mayLeave) {
        Run([=](Held) -> Task<> {
            const auto popup = co_await PopupCreator::CreateAsync<RewardAcquisitionPopup>();
            co_await popup->ShowAsync({RewardCategory::Stock, 601}, [=] { return Done(mayLeave); });
        });
        Answer("Check how to get", "Exchange");
    };
    // This popup lies below the list of sources, so an accepted jump has more than one popup to
    // close.
    Run(ShowRewardDetailAsync(RewardCategory::Stock, 601));
    exchange(false);
    EXPECT_TRUE(PopupRoot::AnyPopup());
    exchange(true);
    // The jump is asynchronous; the popups are counted only once the shop has been reached.
    WaitFor<ExchangeShopTopPresenter>();
    EXPECT_FALSE(PopupRoot::AnyPopup());
}

TEST_F(OnlineWidgetsTest, TipsOpenNothingWithoutAFirstPage) {
    // The placeholder is the page number in two digits. Pages that are found can still be dropped
    // by the callback, and an empty list then ends the call at once, just as a missing first page
    // does.
    EXPECT_EQ(TipsPopUp::FindPages("ondemand/tips/SingleLive_{0:00}.jpg").size(), 2);
    EXPECT_TRUE(TipsPopUp::ShowAsync("Help", "ondemand/tips/Nowhere_{0:00}.jpg").IsDone());
    const auto dropAll = [](TipsPopUp::Pages& pages) { pages.clear(); };
    EXPECT_TRUE(TipsPopUp::ShowAsync("Help", "ondemand/tips/SingleLive_{0:00}.jpg", false, dropAll).IsDone());
}

} // namespace

} // namespace Zav
