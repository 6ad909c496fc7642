/*
 * Plays rave battles against the local server and checks that the show ends at the event top, even
 * when its data has gaps. Play fetches the battle data, a test may change it, and
 * ShowRaveBattleAsync then runs unawaited while the test steps through the scenes.
 * ExpectTheWayBack closes each such run. Two further tests leave the show aside and check the
 * choice of opponents' songs and the formula for the vote share.
 */
#include "client/scenes/events/rave/battle/RaveBattle.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveAllResultScorePresenter.h"
#include "client/scenes/events/rave/battle/RaveMainAnimationDirector.h"
#include "localserver/game/Player.h"
#include "shared/events/RaveRules.h"
#include "shared/services/IEventRaveService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/RaveSample.h"

using namespace Zav;

namespace {

constexpr int OneSong = 7, TwoSongs = 8;
constexpr size_t Weakest = 0;

class RaveBattleTest : public GameFixture {
  protected:
    RaveBattleTest() : GameFixture({.event = "rave"}) {}

    void SetUp() override {
        GameFixture::SetUp();
        // The event top is opened first because it is the scene to which the back button of the
        // results must lead.
        Run(EventTopPresenter::LoadAsync(EventMaster::Get(7)));
    }

    // Fetches the battle without showing it, which leaves room to alter the data in between;
    // opponent is an index, with 0 for the first.
    std::shared_ptr<RaveData> Play(int clubId, size_t opponent = Weakest) {
        return Run(PlayRaveBattleAsync(clubId, opponent, false));
    }
    /// Reads all popups, and waits until the way back is open.
    void ExpectTheWayBack() {
        WaitFor<RaveAllResultScorePresenter>();
        Do({"dismiss Popup/\"Close\" or Popup/\"OK\" until RaveAllResultScore/BackButton", "enabled BackButton",
            "back"});
        WaitFor<EventTopPresenter>();
    }
};

TEST_F(RaveBattleTest, EmptySlotsDoNotKeepTheBattleFromThePlayer) {
    const auto data = Play(OneSong);
    auto opponent = *data->Model;
    // Works on a copy of the model and reads its second card, so the sampled opponent needs at
    // least two. The first slot becomes null, as do the leader and the only song.
    opponent.CardDatas = {nullptr, opponent.CardDatas[1]};
    opponent.LeaderCard = nullptr;
    opponent.MusicMasters = {nullptr};
    data->Model = std::make_shared<RaveOpponentModel>(opponent);
    data->Result.NPCTurns[0].MusicId = 0;
    ShowRaveBattleAsync(data).Forget();
    RunUntil([] { return Shows("RaveResult"); }, 3000);
    ExpectTheWayBack();
}

TEST_F(RaveBattleTest, TheOpponentsSongsStayWhenThePlayerGetsAnother) {
    // Before this date, only those who own the song find it.
    OverrideRows<MusicMaster>(R"({"Id": 110001, "UnlockDate": 3155378975999999999})");
    // Removes the song before perhaps adding it, so both runs start from the same state whatever
    // the player owned.
    const auto getSongs = [&](bool ownsAnother) {
        EditPlayer([=](LocalServer::Player& player) {
            player.data.Musics().erase(110001);
            if (ownsAnother)
                player.data.Musics().insert(110001);
        });
        const int shift = FindRaveShift(DateTimeHelper::Now())->Id;
        std::vector<int> songs;
        const auto targets = Run(ApiClient::Create<IEventRaveService>().GetPlayTargetAsync(7, shift, TwoSongs));
        for (const auto& opponent : targets.Opponents)
            songs.insert(songs.end(), opponent.MusicIds.begin(), opponent.MusicIds.end());
        return songs;
    };
    // Compares the lists in order, so the same songs dealt to other opponents would also fail.
    EXPECT_EQ(getSongs(false), getSongs(true));
}

TEST_F(RaveBattleTest, AfterAFailureTheLastResultsOpen) {
    const auto data = Play(OneSong);
    data->Result.NPCTurns.clear(); // nothing can be compared any more
    // Part of the message libstdc++ gives when at() is called past the end of a vector. The show
    // fails with it, yet the results must still open.
    ExpectError("range_check");
    ShowRaveBattleAsync(data).Forget();
    ExpectTheWayBack();
}

TEST_F(RaveBattleTest, AWinLetsThePlayerSkipTheNextShow) {
    EXPECT_FALSE(RavePlaySkipSaveData::Load().CanSkip);
    ShowRaveBattleAsync(Play(OneSong)).Forget();
    ExpectTheWayBack();
    auto skip = RavePlaySkipSaveData::Load();
    EXPECT_TRUE(skip.CanSkip);
    // CanSkip is earned by the win, while IsSkipPlay is the player's choice; it must be saved
    // before the next show starts.
    skip.IsSkipPlay = true;
    skip.Save();

    const auto data = Play(TwoSongs);
    ShowRaveBattleAsync(data).Forget();
    // Stops at whichever scene comes first. Waiting for the final results alone would let
    // RaveResult pass unnoticed.
    RunUntil([] { return bool(Scenes::Find<RaveAllResultScorePresenter>()) || Shows("RaveResult"); }, 3000);
    EXPECT_FALSE(Shows("RaveResult"));
    ExpectTheWayBack();
}

TEST(RaveVoteTest, TheShareFollowsTheScores) {
    struct Case {
        int player, enemy;
        float share;
    };
    constexpr int Unbeatable = EventRavePlayTurn::Unmeasurable;
    // Scores from 0 up share by proportion: 300 to 100 gives 300 / 400 = 0.75. If one side is
    // negative the other takes all, and if both are, the smaller loss gets more: -100 to -300
    // gives 0.75 again. Against Unbeatable the share is 0, unless both have it.
    for (const auto& [player, enemy, share] :
         {Case{300, 100, 0.75f}, Case{0, 0, 0.5f}, Case{100, -50, 1}, Case{-50, 100, 0}, Case{-100, -300, 0.75f},
          Case{500, Unbeatable, 0}, Case{Unbeatable, Unbeatable, 0.5f}})
        EXPECT_NEAR(RaveMainAnimationDirector::GetShare(player, enemy), share, 0.001f) << player << " : " << enemy;
}

} // namespace
