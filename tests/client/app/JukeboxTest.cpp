/*
 * Tests which music file a screen plays and how the choice travels to the server. The fixture
 * connects the client to a local game server, whose answers are set before the connection is made.
 * Calls progress only while frames run, so the tests run ten of them before they look at the
 * result.
 */
#include "client/app/screens/BGMAttribute.h"
#include "client/data/player/Player.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IJukeboxService.h"
#include "tests/client/api/GameServer.h"
#include "tests/shared/TableTest.h"
#include "tests/support/LoggedErrors.h"

namespace Zav {

class JukeboxTest : public TableTest {
  protected:
    void Connect() {
        auto connected = ApiClient::InitializeAsync(server.Url());
        while (!connected.IsDone())
            application.RunFrame();
    }

    GameServer server;
};

TEST_F(JukeboxTest, AScreenPlaysTheMusicThatThePlayerChoseForIt) {
    // Rows 1 and 2 end tomorrow, while the end of row 3 is long past.
    const std::string soon = std::to_string(DateTime::UtcNow().AddDays(1).Ticks());
    Fill<JukeboxMaster>(R"([{"Id": 1, "DefaultBGM": "1", "EndDate": )" + soon + R"(},
                            {"Id": 2, "EndDate": )" +
                        soon + R"(}, {"Id": 3, "EndDate": 5}])");
    int told = 0;
    server.answers.On(&IJukeboxService::SetAsync, [&](GameServer::Call&, JukeboxPlaceType, int id) { told += id; });
    Connect();

    const BGMAttribute home(JukeboxPlaceType::Home);
    EXPECT_EQ(home.FilePath(), "bgm/bgm_0001") << "before the login";
    Player::SetData(std::make_shared<UserResponse>());
    // Without a choice (0) row 1 plays as the default. A current choice (2) plays as it is. The
    // expired 3 and the unknown 9 fall back to row 1, and the server is told so: the ids sent add
    // up to 1.
    for (auto [chosen, expected, toldNow] :
         {std::tuple(0, "0001", 0), {2, "0002", 0}, {3, "0001", 1}, {9, "0001", 1}}) {
        Player::Edit().JukeboxInfos[JukeboxPlaceType::Home] = chosen;
        EXPECT_EQ(home.FilePath(), std::string("Jukebox_bgm/Jukebox_bgm_") + expected);
        for (int i = 0; i < 10; ++i)
            application.RunFrame();
        EXPECT_EQ(std::exchange(told, 0), toldNow) << chosen;
    }
}

TEST_F(JukeboxTest, ARefusedChoiceChangesNoOtherPlace) {
    using enum JukeboxPlaceType;
    server.answers.On(&IJukeboxService::SetAsync, [](GameServer::Call&, JukeboxPlaceType place, int) {
        if (place == Home)
            throw GameServer::Refusal{int(ApiStatusCode::ConditionNotSatisfied)};
    });
    Connect();
    Player::SetData(std::make_shared<UserResponse>());
    ExpectError("IJukeboxService/SetAsync");
    // Both choices are made before a frame runs, so the refusal of the first arrives when the
    // second is already set. Undoing it must remove Home alone and not restore the whole earlier
    // map.
    Player::UpdateJukebox(Home, 2);
    Player::UpdateJukebox(Club, 3);
    for (int i = 0; i < 10; ++i)
        application.RunFrame();
    EXPECT_THAT(Player::Data()->JukeboxInfos, testing::ElementsAre(testing::Pair(Club, 3)));
}
} // namespace Zav
