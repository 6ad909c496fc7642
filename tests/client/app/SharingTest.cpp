/*
 * Shares two texts through SocialConnectorHelper against a local game server, then reads the text
 * files and the screenshot that the shares leave in numbered folders under "shared". The server's
 * answer captures the list `hidden` by reference, so assigning to it between the two shares
 * changes what the second one is told about the profile.
 */
#include "client/app/links/DeepLinkManager.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/data/player/Player.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IUserService.h"
#include "tests/client/api/GameServer.h"
#include "tests/support/ShellTest.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

TEST_F(ShellTest, SharedTextsContainALinkToTheGame) {
    GameServer server;
    server.resourceUrl = "http://files.test/";
    std::vector<ProfileAccessType> hidden;
    server.answers.On(&IUserService::GetProfileConfigsAsync, [&](GameServer::Call&) { return hidden; });
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>(UserProfile{.PlayerId = "Q7"});

    Run([&](Held) -> Task<> {
        co_await ApiClient::InitializeAsync(server.Url());
        // {0} becomes the link, with "p=abc" added to its query, and {1} the first extra argument,
        // "Momo". The player's ID follows on a line of its own, which the second share lacks once
        // the profile hides the ID.
        auto sharing = SocialConnectorHelper::ShareWithScreenshotAsync("{1}: {0}", "p=abc", {}, {"Momo"});
        EXPECT_TRUE(Zarodor::Input::InputBlockController::IsBlocking()) << "a second tap would write the same file";
        co_await sharing;
        hidden = {ProfileAccessType::PlayerId};
        co_await SocialConnectorHelper::ShareAsync("{0}");
    });
    const auto shared = Folders::Home() / "shared";
    EXPECT_EQ(ReadFile(shared / "1/text.txt"), "Momo: http://files.test/play/?from=friend&p=abc\n👤Q7");
    EXPECT_TRUE(exists(shared / "1/screenshot.png"));
    EXPECT_EQ(ReadFile(shared / "2/text.txt"), "http://files.test/play/?from=friend");
}

} // namespace
} // namespace Zav
