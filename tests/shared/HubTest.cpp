#include "shared/live/DJSimulatorHub.h"
#include "shared/live/MultiLiveHub.h"

#include <gmock/gmock.h>

using namespace Shared;

namespace {

class Room : public IDJSimulatorHub {
  public:
    int JoinRoomAsync(std::vector<uint8_t> token, bool recreate) override { return int(token.size()) + recreate; }
    void SendStampAsync(int stampId) override { stamps.push_back(stampId); }
    void SendLightStickDataAsync(int, int) override {}
    void DestroyRoomAsync() override {}
    void PingAsync() override { throw Error("the room is closed"); }

    std::vector<int> stamps;
};

TEST(HubTest, NamesMethodsByNumbersThatOthersKnow) {
    std::pair<int32_t, std::string_view> calls[] = {
        {-566098079, "JoinPublicRoomAsync"}, {163874992, "SelectMusicAsync"}, {1262368019, "PingAsync"}};
    for (auto& [id, name] : calls)
        EXPECT_EQ(MultiLiveHubCalls::FindName(id), name);
    std::pair<int32_t, std::string_view> events[] = {
        {-1297457280, "OnJoin"}, {-2013444402, "OnAllUserLiveEnded"}, {280884128, "OnHandleError"}};
    for (auto& [id, name] : events)
        EXPECT_EQ(MultiLiveHubEvents::FindName(id), name);
    EXPECT_EQ(MultiLiveHubEvents::FindName(1), "");
}

TEST(HubTest, CallsAndAnswers) {
    Room room;
    HubFrame join{.MessageId = 7,
                  .MethodId = HubMethod<&IDJSimulatorHub::JoinRoomAsync>::Id,
                  .Body = PackArguments(std::vector<uint8_t>(4), true)};
    auto received = HubFrame::FromMessage(join.ToMessage());
    received.Body = *DJSimulatorHubCalls::Invoke(room, received.MethodId, received.Body);
    auto answer = HubFrame::FromMessage(received.ToMessage());
    EXPECT_EQ(answer.MessageId, 7);
    EXPECT_EQ(answer.MethodId, join.MethodId);
    EXPECT_EQ(UnpackArguments<std::tuple<int>>(answer.Body), std::tuple(5));

    auto stamp = HubMethod<&IDJSimulatorHub::SendStampAsync>::Id;
    EXPECT_EQ(DJSimulatorHubCalls::Invoke(room, stamp, PackArguments(12)), PackArguments());
    EXPECT_THAT(room.stamps, testing::ElementsAre(12));
    EXPECT_EQ(DJSimulatorHubCalls::Invoke(room, 1, PackArguments()), std::nullopt);
}

TEST(HubTest, KeepsTheFormOfItsMessages) {
    HubFrame ping{.MethodId = 1262368019};
    EXPECT_EQ(ping.ToMessage(), std::string("\x92\xce\x4b\x3e\x35\x13\xc0", 7));
    EXPECT_FALSE(HubFrame::FromMessage(ping.ToMessage()).MessageId);

    auto failed = HubFrame::FromMessage(HubFrame{.MessageId = 3, .StatusCode = 124, .Detail = "over"}.ToMessage());
    EXPECT_EQ(failed.MessageId, 3);
    EXPECT_EQ(failed.StatusCode, 124);
    EXPECT_EQ(failed.Detail, "over");

    for (std::string_view damaged :
         {"", "\x91\x01", "\x92\x01", "\x95\x01\x02\xc0\xc0\xc0", "\x92\x01\xc0\xc0", "\x07"})
        EXPECT_THROW(HubFrame::FromMessage(damaged), WireError);
}

} // namespace
