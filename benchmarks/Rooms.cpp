#include "benchmarks/SampleGame.h"
#include "engine/core/Background.h"
#include "engine/net/RpcChannel.h"
#include "localserver/features/multi/Room.h"
#include "localserver/game/Accounts.h"

using namespace Zav;

namespace {

/// A player's stream to a room, without a game.
struct Line {
    std::shared_ptr<RpcStream> stream;
    int heard = 0;

    void Call(std::string_view method, std::string arguments = PackArguments()) {
        stream->Send(HubFrame{.MessageId = 1, .MethodId = MethodInfo{"", method}.Id(), .Body = std::move(arguments)}
                         .ToMessage());
    }
};

} // namespace

/// The time from a stamp of one player until the three others have it, while 100 rooms are open.
BENCHMARK_DEFINE_F(SampleGame, RoomsStamp)(benchmark::State& state) {
    constexpr int RoomCount = 100, Stamp = 1;
    RpcChannel channel("127.0.0.1:" + std::to_string(server->Port()));
    std::vector<std::unique_ptr<Line>> lines;
    for (int i = 0; i < RoomCount + 3; ++i) {
        std::string token;
        server->EditPlayer(1, [&](LocalServer::Player& player) {
            auto& rooms = player.world.Memory<LocalServer::Rooms>();
            const bool isInFirst = !lines.empty() && lines.size() < LocalServer::Room::Size;
            auto& room = isInFirst ? rooms.byId.begin()->second : rooms.Add({.Key = "1", .RoomId = 100}, player.now);
            LocalServer::Player guest(LocalServer::CreateAccount(player.world), player.world);
            room.Reserve({.Id = guest.id}, {Stamp}, player.now);
            const auto bytes = LocalServer::GiveRoomTicket(guest, room.id).Token;
            token.assign(bytes.begin(), bytes.end());
        });
        Line& line = *lines.emplace_back(std::make_unique<Line>());
        line.stream = channel.Open("IMultiLiveHub/Connect", [&line](const std::string&) { ++line.heard; },
                                   {.headers = {{RoomTokenHeader, token}}});
        line.Call("JoinPublicRoomAsync", PackArguments(std::vector<uint8_t>()));
        while (line.heard == 0)
            application->RunFrame();
    }
    for (auto _ : state) {
        const int before = lines[3]->heard;
        lines[0]->Call("SendStampAsync", PackArguments(Stamp));
        while (lines[3]->heard == before)
            Background::RunDelivered();
    }
}
BENCHMARK_REGISTER_F(SampleGame, RoomsStamp)->Unit(benchmark::kMicrosecond)->UseRealTime();
