#include "client/app/screens/BGMAttribute.h"
#include "client/data/player/Player.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IJukeboxService.h"
#include "tests/client/api/GameServer.h"
#include "tests/shared/TableTest.h"

namespace Zav {

TEST_F(TableTest, AScreenPlaysTheMusicThatThePlayerChoseForIt) {
    const std::string soon = std::to_string(DateTime::UtcNow().AddDays(1).Ticks());
    Fill<JukeboxMaster>(R"([{"Id": 1, "DefaultBGM": "1", "EndDate": )" + soon + R"(},
                            {"Id": 2, "EndDate": )" +
                        soon + R"(}, {"Id": 3, "EndDate": 5}])");
    GameServer server;
    int told = 0;
    server.answers.On(&IJukeboxService::SetAsync, [&](GameServer::Call&, JukeboxPlaceType, int id) { told += id; });
    auto connected = ApiClient::InitializeAsync(server.Url());
    while (!connected.IsDone())
        application.RunFrame();

    const BGMAttribute home(JukeboxPlaceType::Home);
    EXPECT_EQ(home.FilePath(), "bgm/bgm_0001") << "before the login";
    Player::SetData(std::make_shared<UserResponse>());
    for (auto [chosen, expected, toldNow] :
         {std::tuple(0, "0001", 0), {2, "0002", 0}, {3, "0001", 1}, {9, "0001", 1}}) {
        Player::Data()->JukeboxInfos[JukeboxPlaceType::Home] = chosen;
        EXPECT_EQ(home.FilePath(), std::string("Jukebox_bgm/Jukebox_bgm_") + expected);
        for (int i = 0; i < 10; ++i)
            application.RunFrame();
        EXPECT_EQ(std::exchange(told, 0), toldNow) << chosen;
    }
}

} // namespace Zav
