/*
 * Checks what an account sees of others and what it may change about itself: profiles of made-up
 * and real players, the search by player id, honors and nicknames. Requests count as those of the
 * account that the client created last, so a second CreateUser makes the first account, with id 1,
 * another player.
 */
#include "localserver/game/OtherPlayers.h"
#include "shared/services/IFriendService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

using ProfileTest = ServerTest;

TEST_F(ProfileTest, MadeUpPlayersAreTheSameAfterARestart) {
    WriteFileSafely(content / "server/Roster.json", R"({"Players": [{"Name": "Pim"}, {"Name": "Wren"}]})");
    // Apart from their ids the two cards differ only in EndDate, and the made-up player's deck has
    // to begin with the one that has it.
    Fill<CardMaster>(R"([{"Id": 11, "CharacterId": 7, "RarityId": 1, "EndDate": 3155378975999999999},
                         {"Id": 12, "CharacterId": 7, "RarityId": 1}])");
    CreateUser();
    std::vector<int64_t> roster;
    server->EditPlayer(1, [&](Player& player) { roster = GetRoster(player.world); });
    ASSERT_EQ(roster.size(), 2u);

    const auto wren = Run(IFriendService{client}.GetUserDetailProfileAsync(roster[1]));
    EXPECT_EQ(wren.Profile->Nickname, "Wren");
    EXPECT_EQ(wren.MainDeck->CardIds.at(0), 11);
    EXPECT_EQ(Run(IFriendService{client}.GetUserIdFromPlayerIdAsync(wren.Profile->PlayerId)), roster[1]);
    // The server starts again. The affection is compared with the earlier answer, so it must not
    // be drawn anew at each start.
    Start();
    EXPECT_EQ(Run(IFriendService{client}.GetUserDetailProfileAsync(roster[1])).Profile->ProfileCard->Affection,
              wren.Profile->ProfileCard->Affection);
    // 0 is no account, 2 would be the second account, of which there is none, and the last one is
    // just past the end of the roster.
    for (int64_t unknown : {int64_t(0), int64_t(2), roster[1] + 1})
        EXPECT_EQ(RefusalOf(IFriendService{client}.GetUserDetailProfileAsync(unknown)),
                  ApiStatusCode::PlayerDataNotFound);
}

TEST_F(ProfileTest, WhatAPlayerHidesIsHiddenFromOthersOnly) {
    const std::string playerId = CreateUser().PlayerId;
    // The list names what is hidden, so IdSearchAvailable in it turns the search off.
    Run(IUserService{client}.SetProfileConfigsAsync(
        {ProfileAccessType::PlayerId, ProfileAccessType::IdSearchAvailable}));
    EXPECT_EQ(Run(IFriendService{client}.GetUserDetailProfileAsync(1)).Profile->PlayerId, playerId);
    CreateUser();
    EXPECT_EQ(Run(IFriendService{client}.GetUserDetailProfileAsync(1)).Profile->PlayerId, "");
    EXPECT_EQ(RefusalOf(IFriendService{client}.GetUserIdFromPlayerIdAsync(playerId)),
              ApiStatusCode::PlayerDataNotFound);
}

TEST_F(ProfileTest, APlayerIsFoundWithoutTheLeadingZeros) {
    const std::string playerId = CreateUser().PlayerId;
    CreateUser();
    // The full id and the bare number lead to the same account. The whole text has to be a number,
    // so 1x is refused, and 3 belongs to nobody, as there are two accounts.
    for (const std::string& text : {playerId, std::string("1")})
        EXPECT_EQ(Run(IFriendService{client}.GetUserIdFromPlayerIdAsync(text)), 1) << text;
    for (const char* text : {"1x", "x", "3"})
        EXPECT_EQ(RefusalOf(IFriendService{client}.GetUserIdFromPlayerIdAsync(text)), ApiStatusCode::PlayerDataNotFound)
            << text;
}

TEST_F(ProfileTest, OnlyOwnedHonorsCanBeWorn) {
    Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "HonorMaxCount", "Value": 2}])");
    CreateUser();
    server->EditPlayer(1, [](Player& player) { player.Give({{RewardCategory::Honor, 5}}); });
    // Honor 6 is not owned, 5 is worn twice, and three places are more than the limit of 2. A 0 is
    // an empty place and keeps its position, as the accepted list below shows.
    for (const std::vector<int>& ids : {std::vector{6}, {5, 5}, {5, 0, 0}})
        EXPECT_NE(StatusOf(IUserService{client}.ChangeHonorAsync(ids)), 0);
    Run(IUserService{client}.ChangeHonorAsync({0, 5}));
    EXPECT_THAT(GetUser().Profile->Honors, testing::ElementsAre(0, 5));
}

TEST_F(ProfileTest, ANameIsMoreThanBlanks) {
    CreateUser();
    // The last one is the ideographic space, which a check for the ASCII blank alone would let
    // through.
    for (const char* blank : {"", "  ", "\u3000"})
        EXPECT_EQ(RefusalOf(IUserService{client}.EditNicknameAsync(blank)), ApiStatusCode::StringLengthNotCorrect);
    EXPECT_EQ(Run(IUserService{client}.EditNicknameAsync("Pim ")).Text, "Pim") << "other texts continue after it";
}

} // namespace
