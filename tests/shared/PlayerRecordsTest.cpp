/*
 * Checks how player records are laid out in MessagePack and that they come back unchanged. Records
 * are written as arrays, so a field is known by its position and not by a name; moving one would
 * break stored or exchanged data.
 */
#include "engine/wire/MessagePack.h"
#include "engine/wire/MessagePackToJson.h"
#include "shared/player/Transfer.h"
#include "shared/player/UserResponse.h"

#include <gtest/gtest.h>

using namespace Shared;

namespace {

// Turns a record into JSON text by way of its wire form, so two records can be compared field by
// field.
template <class T> std::string Show(const T& record) {
    const std::string message = ToMessagePack(record);
    MessagePackReader reader(message);
    return MessagePackToJson(reader);
}

TEST(PlayerRecordsTest, SomeFieldsHaveFixedPositionsOnTheWire) {
    EXPECT_EQ(Show(SNSDeepLinkData{TransferType::Apple, {{"key", "Sora", 5}}, {"", "x"}, 7}),
              R"([1,["key","Sora",5],["","x"],7])");

    UserResponse player;
    player.UnitSurveyResultId = 77;
    const std::string message = ToMessagePack(player);
    MessagePackReader reader(message);
    // Stops the test if the array is too short; otherwise the loop would skip past its end.
    // Skipping 19 values leads to the twentieth.
    ASSERT_GT(reader.ReadArray(), 19u);
    for (int i = 0; i < 19; ++i)
        reader.Skip();
    EXPECT_EQ(reader.ReadInteger<int>(), 77);

    UserProfile profile;
    profile.Id = 1, profile.Nickname = "Sora", profile.LastLoginAt = DateTime(2026, 4, 1);
    const std::string shown = Show(profile);
    // Compares only the first 12 characters, up to the nickname in third place.
    EXPECT_EQ(shown.substr(0, 12), R"([1,"","Sora")") << shown;
}

TEST(PlayerRecordsTest, APlayerSurvivesSerialization) {
    UserResponse player;
    player.Profile = std::make_shared<UserProfile>();
    player.Profile->ProfileCard = std::make_shared<Card>();
    player.Profile->FavoriteCards = {nullptr, player.Profile->ProfileCard};
    // One card is shared by the profile, its favorites and the card list, so the parameter set
    // below shows up in all three.
    player.Cards()[5] = player.Profile->ProfileCard;
    player.Cards()[5]->OverwriteParameter = {{1, 2, 3}, 4};
    player.GetParameterLevels(11)[1] = {3, 70};
    player.Staminas[StaminaCategory::Voltage] = {DateTime(2026, 4, 1), 3};

    auto read = FromMessagePack<UserResponse>(ToMessagePack(player));
    EXPECT_EQ(Show(read), Show(player));
    EXPECT_EQ(read.Profile->FavoriteCards[0], nullptr);
    EXPECT_EQ(read.Cards()[5]->OverwriteParameter->SkillId, 4);
    EXPECT_EQ(read.GetParameterLevels(11)[1].Exp, 70);
    // Unit 12 was never set, so its level starts at 1.
    EXPECT_EQ(read.GetParameterLevels(12)[1].Value, 1);
}

} // namespace
