#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/multi/Room.h"
#include "localserver/game/Accounts.h"
#include "localserver/game/Feature.h"
#include "localserver/host/FrontDoor.h"
#include "localserver/host/Hub.h"
#include "shared/masters/ChartMaster.h"
#include "shared/player/Login.h"

#include <cstdlib>
#include <fstream>
#include <ranges>

// Whatever a client sends, the server answers or refuses it, and keeps running. An input is the path of a method, a
// line break and its arguments; or, when it begins with a line break, the bytes of a call as they arrive. A method of a
// hub is called in a room of four, whose round has come a little further each time.

using namespace LocalServer;

namespace {

int FirstChart() {
    return ChartMaster::FirstOrDefault([](auto&) { return true; })->Id;
}

/// The player's end of a hub.
struct Line : RpcServer::Stream {
    void Send(std::string message) override { HubFrame::FromMessage(message); }
    void Finish(RpcResponse) override {}
};

/// A server with one grown player, who has logged in and begun a song.
struct Game {
    World world{.players = PlayerStore(":memory:"),
                .registry = Registry::OfAllFeatures(),
                .settingsFolder = "build/content/server",
                .makesVeterans = true};
    FrontDoor frontDoor{world};
    HubHost hubs{world, frontDoor, {}};
    int64_t id = CreateAccount(world);
    std::string session = world.players.OpenSession(id);
    PlayerRecord start = world.players.Load(id);

    /// Undoes what the previous input did to the player and the live.
    void Reset() {
        world.players.Save(id, start);
        frontDoor.EditPlayer(id, [](Player& player) {
            player.State<AutoRecovery>() = {};
            StartSoloLive(player, {.ChartIds = {FirstChart()}, .VoltageUseCount = 1, .DeckId = 1});
        });
    }

    /// Calls a hub after the player has called `progress` others.
    void CallRoom(const std::string& path, const std::string& arguments, int progress) {
        const auto line = std::make_shared<Line>();
        frontDoor.EditPlayer(id, [&](Player& player) {
            Room& room = player.world.Memory<Rooms>().Add({.Key = "1", .RoomId = 100}, player.now);
            room.Reserve({.Id = id}, {1}, player.now);
            const auto token = GiveRoomTicket(player, room.id).Token;
            hubTicket.assign(token.begin(), token.end());
        });
        hubs.Handlers().at("IMultiLiveHub/Connect")({.headers = {{RoomTokenHeader, hubTicket}}}, line);
        const auto call = [&](std::string_view method, std::string body) {
            world.clock.Advance(TimeSpan::FromSeconds(20)); // the others act meanwhile
            const int32_t number = MethodInfo{"", method}.Id();
            line->onMessage(HubFrame{.MessageId = 1, .MethodId = number, .Body = std::move(body)}.ToMessage());
        };
        call("JoinPublicRoomAsync", PackArguments(std::vector<uint8_t>()));
        for (Room& room : std::views::values(world.Memory<Rooms>().byId))
            if (!room.IsEmpty())
                room.AddMadeUp({.Id = 0}, world.clock.Now());
        const std::pair<std::string_view, std::string> round[] = {
            {"SendStartMultiPlayAsync", PackArguments()},
            {"SelectMusicAsync", PackArguments(0, true, true)},
            {"PingAsync", PackArguments()},
            {"PingAsync", PackArguments()},
            {"PingAsync", PackArguments()},
            {"PingAsync", PackArguments()},
            {"SendLiveStartDataAsync", PackArguments(LiveStartRequest{.ChartIds = {FirstChart()}, .DeckId = 1})},
        };
        for (int i = 0; i < progress; ++i)
            call(round[i].first, round[i].second);
        if (path == "IMultiLiveHub/Connect")
            line->onMessage(arguments);
        else
            call(path.substr(path.find('/') + 1), arguments);
        std::exchange(line->onClosed, nullptr)();
        line->onMessage = nullptr; // it holds the line
    }

    std::string hubTicket;
};

} // namespace

/// Puts calls into the folder that the search starts from, the last argument: one of every method, and some valid ones.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    Folders::Open({}, true);
    std::atexit(Folders::Close);
    const auto tables = std::filesystem::absolute("build/content/files/Master");
    Zarodor::AssetManagement::MasterLoader::SetDirectoryName(relative(tables, Folders::PersistentData()).string() +
                                                             '/');

    std::vector<std::pair<std::string, std::string>> calls{
        {"ILoginService/LoginAsync", PackArguments(DeviceRequest(), std::string("token"), std::string())},
        {"IUserService/EditNicknameAsync", PackArguments(std::string("Mia"))},
        {"IUserService/BulkRecordUnlockedButtonsAsync", PackArguments(std::vector{1, 2}, 1)},
        {"ICardService/ModifyDeckContentAsync", PackArguments(Deck{.DeckId = 1, .CardIds = {11, 0}}, false)},
        {"ILiveService/StartSoloLiveAsync", PackArguments(LiveStartRequest{.ChartIds = {FirstChart()}, .DeckId = 1})},
        {"ILiveService/FinishAsync", PackArguments(LiveFinishRequest{.PlayIdx = 1, .ScoreData = {.Hp = 1}})},
        {"", ""},
    };
    const Registry& registry = Registry::OfAllFeatures();
    for (auto& entry : registry.PlayerMethods().Entries())
        calls.emplace_back(entry.method.Path(), entry.example());
    for (auto& entry : registry.VisitorMethods().Entries())
        calls.emplace_back(entry.method.Path(), entry.example());

    for (auto& [name, hub] : registry.Hubs())
        for (auto& entry : hub.Entries())
            calls.emplace_back(entry.method.Path(), entry.example());
    calls.emplace_back("IMultiLiveHub/Connect", HubFrame{.MessageId = 1, .MethodId = 2}.ToMessage());

    const std::filesystem::path folder = (*arguments)[*count - 1];
    int number = 0;
    if (is_directory(folder))
        for (auto& [path, message] : calls)
            std::ofstream(folder / ("call-" + std::to_string(++number))) << path << '\n' << message;
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const auto cipher = MakeCallCipher();
    static std::optional<Game> game;
    static int runs = 0;
    if (runs++ % 100 == 0) // not more than so many new players at once
        game.emplace();
    game->Reset();

    const std::string_view input(reinterpret_cast<const char*>(data), size);
    const size_t line = std::min(input.find('\n'), size);
    const std::string arguments(input.substr(std::min(line + 1, size)));
    RpcRequest request{.path = std::string(input.substr(0, line))};
    if (request.path.starts_with("IMultiLiveHub/")) {
        game->CallRoom(request.path, arguments, runs % 8);
        return 0;
    }
    if (line == 0)
        request = {.path = "IUserService/EditNicknameAsync", .headers = {{BaseHeader, arguments}}, .body = arguments};
    else
        request = {.path = request.path,
                   .headers = {{BaseHeader, cipher.Encrypt(ToMessagePack(RequestBase{.Session = game->session}))}},
                   .body = cipher.Encrypt(arguments)};

    const RpcResponse response = game->frontDoor.Answer(request);
    if (response.code == RpcResponse::Ok)
        cipher.Decrypt(response.body);
    FromMessagePack<ResponseBase>(cipher.Decrypt(*FindHeader(response.headers, BaseHeader)));
    return 0;
}
