/*
 * Lets one player write wishes on two birthday flowers, a public and a personal one, and reads the
 * public stand as that player and as another. Only the public wish may appear, to both alike, and
 * it goes when its author's account is deleted.
 */
#include "shared/services/IBirthdayService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

using BirthdayHallTest = SampleServerTest;

TEST_F(BirthdayHallTest, AWishOnThePublicStandIsReadByOthersUntilTheAccountIsDeleted) {
    constexpr int Character = 1, Public = 10, Personal = 11;
    server->GoToDate("04-12 12:00");
    const std::string token = CreateUser().UserToken;
    // Hands over the flowers directly, since a comment needs a flower to be written on.
    server->EditPlayer(1, [](Player& player) { player.data.Inventory.BirthdayFlowers = {Public, Personal}; });
    Run(IBirthdayService{client}.EditBirthdayFlowerCommentAsync(Personal, "Only for you"));
    Run(IBirthdayService{client}.EditBirthdayFlowerCommentAsync(Public, "<b>For all"));
    const auto other = Connect();
    Run(ILoginService{other}.CreateUserAndLoginAsync({}, ""));
    const auto readWishes = [&](const std::shared_ptr<TestClient>& by) {
        std::vector<std::string> wishes;
        // Keeps only the wishes of player 1, as the stand may show others too.
        for (const auto& flower : Run(IBirthdayService{by}.GetPublicBirthdayFlowerInfoAsync(Character)))
            if (flower.Profile->Id == 1)
                wishes.push_back(flower.Comment);
        return wishes;
    };
    EXPECT_EQ(readWishes(other), std::vector<std::string>{"<b>For all"});
    EXPECT_EQ(readWishes(client), std::vector<std::string>{"<b>For all"});
    Run(ILoginService{client}.DeleteUserAsync(token));
    EXPECT_TRUE(readWishes(other).empty());
}

} // namespace
