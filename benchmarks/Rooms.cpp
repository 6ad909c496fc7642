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

    void Call(std::string_view method, std::string arguments) const {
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
    for (int i = 1; i < RoomCount + int(LocalServer::Room::Size); ++i) {
        std::string token;
        server->EditPlayer(1, [&](LocalServer::Player& player) {
            auto& rooms = player.world.Memory<LocalServer::Rooms>();
            // The full room comes last: players who are silent for long are taken for lost.
            auto& room = i <= RoomCount ? rooms.Add({.Key = "1", .RoomId = 100}, player.now)
                                        : rooms.byId.at(Format("multi {0}", rooms.last));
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
    const Line &sender = *lines[RoomCount - 1], &last = *lines.back();
    for (auto _ : state) {
        const int before = last.heard;
        sender.Call("SendStampAsync", PackArguments(Stamp));
        while (last.heard == before)
            Background::RunDelivered();
    }
}
// The number is fixed because the rooms are opened anew for each estimate.
BENCHMARK_REGISTER_F(SampleGame, RoomsStamp)->Unit(benchmark::kMicrosecond)->UseRealTime()->Iterations(1000);
