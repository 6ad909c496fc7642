/*
 * Builds the world from the options, then the front door, the hubs and the two network servers on
 * top of it, and lets tests move the clock. The order of construction matters: the file server
 * hands pages to the front door, and the call server takes its streams from the hubs. Calls can
 * arrive as soon as the port is open, so `Answer` waits on `_isOpen` until the constructor has set
 * the clock and the addresses.
 */
#include "localserver/host/Server.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/game/Feature.h"
#include "shared/DateTimeExtensions.h"

#include <fstream>

namespace LocalServer {
namespace {

constexpr const char* CallsPortFile = "calls-port";
constexpr const char* FilesPortFile = "files-port";

// Returns the folder, so that it can be created within the initializer list before the store opens
// its file there.
std::filesystem::path Existing(std::filesystem::path folder) {
    create_directories(folder);
    return folder;
}

// The resource list has an entry for itself, whose revision stands for the whole content. `at`
// throws if that entry is absent.
uint32_t ReadRevision(const std::filesystem::path& files) {
    using namespace Zarodor::AssetManagement;
    const std::string& list = ResourceListPath();
    return uint32_t(ReadResourceList(files / ToEncryptedPath(list)).at(list).Revision);
}

// Falls back to the default `DateTime` if the file does not exist or its text is not a date.
DateTime ReadCycleStart(const std::filesystem::path& content) {
    const auto file = content / "cycle.txt";
    return exists(file) ? DateTime::Parse(ReadFile(file)).value_or(DateTime()) : DateTime();
}

/// The file server also serves the features' pages, unless a test answers first.
HttpServer::Hooks WithPages(HttpServer::Hooks hooks, FrontDoor& frontDoor) {
    // Copies the old hook into `first` before replacing it. The front door is held by reference
    // and must outlive the file server.
    hooks.answer = [first = hooks.answer, &frontDoor](const HttpRequest& request) {
        auto answer = first ? first(request) : std::nullopt;
        return answer ? answer : frontDoor.AnswerPage(request);
    };
    return hooks;
}

/// Listens on the port that the file names if it is free, so that a running client finds a restarted server again.
template <class F> auto ListenAsBefore(const std::filesystem::path& portFile, F listen) {
    // The first start has no such file and goes straight to port 0, which lets the system choose a
    // free one. So does a text that is not a 16-bit number.
    if (uint16_t port = 0; std::ifstream(portFile) >> port) {
        try {
            return listen(port);
        } catch (const Error& error) {
            Log::Info(std::string(error.what()) + "; taking another one");
        }
    }
    return listen(0);
}

} // namespace

Server::Server(const Options& options)
    : _interceptCall(options.interceptCall), _world{.players = PlayerStore(Existing(options.home) / "players.db"),
                                                    .registry = Registry::OfAllFeatures(),
                                                    .settingsFolder = options.content / "server",
                                                    .dice = Dice(options.seed),
                                                    .makesVeterans = options.veteran,
                                                    .skipsTutorial = options.skipsTutorial,
                                                    .resourceRevision = ReadRevision(options.content / "files"),
                                                    .cycleStart = ReadCycleStart(options.content)},
      _frontDoor(_world), _hubs(_world, _frontDoor, options.interceptHub),
      _files(ListenAsBefore(options.home / FilesPortFile,
                            [&](int port) {
                                return HttpServer(options.content / "files", WithPages(options.fileHooks, _frontDoor),
                                                  port);
                            })),
      _calls([&] {
          auto listen = [&](int port) {
              return RpcServer(
                  {.call = [this](const RpcRequest& request) { return Answer(request); }, .streams = _hubs.Handlers()},
                  port);
          };
          // A port that was asked for is not exchanged for another: if it is taken, the error ends
          // the construction.
          return options.port ? listen(options.port) : ListenAsBefore(options.home / CallsPortFile, listen);
      }()) {
    if (options.now)
        _world.clock.Set(*options.now);
    _world.filesUrl = _files.Url();
    _world.url = "http://" + _calls.Address();
    // Releases the calls that have been waiting in `Answer`. The clock and both addresses must be
    // set before this.
    _isOpen.count_down();
    // Written only now that both servers listen, for `ListenAsBefore` to read at the next start.
    std::ofstream(options.home / FilesPortFile) << _files.Port();
    std::ofstream(options.home / CallsPortFile) << _calls.Port();
}

// Returns the week counted from 0: "bingo" gives 0 and "rave" gives 6.
int Server::FindWeek(std::string_view event) {
    constexpr std::array<std::string_view, 7> Events{"bingo", "poker", "medley", "raid", "slot", "growth", "rave"};
    const auto found = std::ranges::find(Events, event);
    if (found == Events.end())
        throw Error("there is no event " + std::string(event));
    return int(found - Events.begin());
}

DateTime Server::GoToEvent(std::string_view name) {
    // Noon, two days after the week begins. For "raid", week 3, that is 7 * 3 + 2 = 23 days and 12
    // hours after the start of the cycle.
    const DateTime time = _world.cycleStart.AddDays(7 * FindWeek(name) + 2).AddHours(12);
    _world.clock.Set(time);
    return time;
}

DateTime Server::GoToDate(const std::string& text) {
    // A full date takes precedence; otherwise the text is read as a yearly date in relation to the
    // start of the cycle. If neither fits, the clock is left as it was.
    const auto date = DateTime::Parse(text), yearly = date ? date : ParseYearlyDate(text, _world.cycleStart);
    if (!yearly)
        throw Error("not a date: " + text);
    _world.clock.Set(*yearly);
    return *yearly;
}

RpcResponse Server::Answer(const RpcRequest& request) {
    _isOpen.wait();
    // An intercepted call does not reach the front door, so it changes no player and is not logged
    // here.
    if (auto intercepted = _interceptCall ? _interceptCall(request) : std::nullopt)
        return *intercepted;
    RpcResponse response = _frontDoor.Answer(request);
    if (response.code)
        Log::Info(request.path + " refused: " + std::to_string(response.code) + " " + response.detail);
    return response;
}

} // namespace LocalServer
