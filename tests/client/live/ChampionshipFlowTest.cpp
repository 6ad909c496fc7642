#include "client/app/links/CustomHrefCommand.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/options/AssistOption.h"
#include "client/scenes/challenges/championship/ChampionshipTopPresenter.h"
#include "engine/wire/MessagePack.h"
#include "localserver/host/Server.h"
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

/// A league with the short song, which nobody plays.
class ChampionshipFlowTest : public LiveFixture {
  protected:
    static constexpr int Cup = 91;

    void SetUp() override {
        LiveFixture::SetUp(); // the account is older than the championship, and has joined no league
        ReplaceTable<ChampionshipMaster>(
            Format(R"({{"Id": 91, "Name": "Cup", "CanEntry": true, "MaxRankingNumber": 20, {0}}})", Always));
        ReplaceTable<ChampionshipLeagueMaster>(R"({"Id": 911, "ChampionshipId": 91, "Name": "League"})");
        ReplaceTable<ChampionshipSetlistMaster>(
            R"({"Id": 9111, "LeagueId": 911, "Name": "Set list", "DayLimit": 3, "Charts": [9900014]})");
        for (const char* picture : {"top/entry_button_91", "top/select_league_button_91", "top/league_logo_911",
                                    "league_select/league_select_banner_911", "ranking/league_ranking_banner_911"})
            AddPicture(Format("ondemand/championship/{0}.png", picture));
    }
    void OpenTop() {
        Open<ChampionshipTopPresenter>(
            [](ChampionshipTopPresenter& screen) { return screen.InitializeAsync(ChampionshipMaster::Get(Cup)); });
        Do({"dismiss Popup/\"Close\" until \"About the cup\""});
    }
    void Join() {
        OpenTop();
        Do({"tap SelectLeagueButton", "tap \"Choose\"", "tap Popup/\"OK\"", "wait GoLiveButton"});
    }
    void Play() { Do({"tap ChampionshipSetlistCellView/0", "tap StartButton", "tap Popup/\"Start\""}); }
};

TEST_F(ChampionshipFlowTest, EveryLiveLeadsBackToItsLeague) {
    Join();
    AssistOption::Current().Tap = true;
    AssistOption::Current().Save();
    Do({"tap GoLiveButton", "expect 3 times"});

    FailCall("IChampionshipService/StartAsync", ApiStatusCode::DailyLimitExceed, 1);
    ExpectError("IChampionshipService/StartAsync");
    Play();
    Do({"tap Popup/ButtonElement", "wait ChampionshipDeckSelect", "enabled StartButton", "back", "expect 3 times"});

    FailCall("IChampionshipService/FinishAsync", ApiStatusCode::LiveAlreadyEnded, 1);
    ExpectError("IChampionshipService/FinishAsync");
    Play();
    Do({"tap Popup/ButtonElement", "wait ChampionshipSetlistSelect", "expect 2 times", "disabled InfoButton"});

    Repeat(3); // chosen for another live, which was not started
    Play();    // without a note
    Do({"wait LiveResultScoreGauge", "tap Next", "wait LiveResultScore",
        "dismiss Popup/\"No\" until \"Song Selection\"", "absent RatingObject", "tap \"Song Selection\"",
        "wait ChampionshipSetlistSelect", "expect 1 time today", "enabled InfoButton"});
    EXPECT_TRUE(AssistOption::Current().Tap) << "only switched off for the live";
}

TEST_F(ChampionshipFlowTest, AnOldLinkSaysThatTheChampionshipIsOver) {
    CustomHrefCommand::Execute("scene:ChampionshipTop,90");
    Answer("has ended", "OK");
}

TEST_F(ChampionshipFlowTest, ARefusedLeagueCanBeChosenAgain) {
    OpenTop();
    FailCall("SelectLeagueAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap SelectLeagueButton", "tap \"Choose\"", "tap Popup/\"OK\"", "tap Popup/\"OK\"", "tap \"Choose\"",
        "tap Popup/\"OK\"", "wait GoLiveButton"});
}

TEST_F(ChampionshipFlowTest, TheEndLeadsBackToTheTop) {
    Join();
    FailCall("GetSetlistStatusesAsync", ApiStatusCode::TermsNotValid, 1);
    Do({"tap GoLiveButton", "expect Please wait", "tap Popup/\"OK\"", "wait ChampionshipTop", "enabled GoLiveButton"});
}

TEST_F(ChampionshipFlowTest, ASpecialStageThatDoesNotLoadLeavesTheTopAsItWas) {
    OverrideRows<ChampionshipMaster>(Format(R"({{"Id": 91, "SubChampionshipId": 92}}, {{"Id": 92, {0}}})", Always));
    OverrideRows<ChampionshipLeagueMaster>(R"({"Id": 921, "ChampionshipId": 92, "LeagueType": "Exhibition"})");
    OpenTop();
    const std::string music = SoundPlayer::BGM().CurrentCue().SheetName;
    AnswerCall("CanEnterSpecialStage", ToMessagePack(true));
    FailCall("GetStatusWithRankAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetStatusWithRankAsync");
    Do({"hold CupLogoButton for 2", "tap Popup/ButtonElement", "absent Front", "tap \"About the cup\""});
    EXPECT_EQ(SoundPlayer::BGM().CurrentCue().SheetName, music);
    EXPECT_EQ(SoundPlayer::BGM().GetStatus(), PlayerStatus::Playing);
}

} // namespace
} // namespace Zav
