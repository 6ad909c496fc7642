/*
 * Runs the local server as a process that lives until a signal asks it to end. The arguments come
 * first, and reading them also opens the home folder; then either a visit is prepared and its
 * folder printed, or a server is built, its address announced and the main thread left waiting in
 * `Serve`. With `--commands` that thread also carries out lines from standard input. Some of these
 * set `faults` and `hubFaults`, the state shared with the server's threads, which use the faults
 * up. Whatever is thrown ends in the log, whose error count decides the exit code.
 */
#include "engine/core/Log.h"
#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Json.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "localserver/host/Visit.h"

#include <charconv>
#include <csignal>
#include <iostream>
#include <poll.h>
#include <random>
#include <set>
#include <sys/prctl.h>
#include <sys/signalfd.h>
#include <unistd.h>

using namespace engine;

namespace {

constexpr const char* Help = R"(zav-server [OPTIONS]
  --commands      read lines from standard input, and answer each with "ok": "clock DATE", "clock event NAME" and "advance
                  SECONDS", which also answer the new time; "fail CALLS STATUS" and "fail downloads COUNT", which hold
                  for the next ones; "room cut", "room freeze", "room refuse" and "room heal" for the next message of a
                  hub, which is neither a heartbeat nor a score, or with a NAME for the next one of that name; "room
                  messages" answers the names so far; "account ID" answers what that player gets at login, as JSON
  --content DIR   hand out what was packed there, and not build/content
  --event NAME    begin on the third day of a sample event, such as "poker"
  --headless      keep nothing after the end, unless there is a --home
  --home DIR      keep everything in DIR/server
  --now DATE      begin at this time, in UTC
  --port N        answer on this port
  --seed N        make draws and drops repeatable; --headless implies 1
  --skip-tutorial let new accounts begin after the tutorial
  --veteran       make new accounts veterans, with grown cards and full stocks
  --visit         write the folder of the copy on which the day of --event or --now is played, and end; makes the copy
                  the first time
Writes its address once it answers, and ends with the program that started it.
)";

// Built once, at the first call, for two users that must agree: `main` blocks these signals and
// `Serve` receives them through a descriptor. One that was blocked but missing there would go
// unnoticed, and one that was not blocked would kill the process before anything is cleaned up.
const sigset_t& EndSignals() {
    static const sigset_t signals = [] {
        sigset_t set;
        sigemptyset(&set);
        for (int signal : {SIGTERM, SIGINT, SIGHUP})
            sigaddset(&set, signal);
        return set;
    }();
    return signals;
}

// The whole text must be a number that fits T. `from_chars` reports overflow as an error, and an
// end before that of the text reveals trailing characters: as uint16_t, "8080" passes while
// "70000", "80x" and "" throw. The meaning completes the message, as in "not a seed: abc".
template <class T> T ParseNumber(const std::string& text, const std::string& meaning) {
    T number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw Error("not " + meaning + ": " + text);
    return number;
}

DateTime ParseDate(const std::string& text) {
    if (auto date = DateTime::Parse(text))
        return *date;
    throw Error("not a date: " + text);
}

/// The faults that the next calls and downloads receive instead of a response, by command.
struct Faults {
    // Atomic, because `Execute` sets them on the main thread while the server's threads read them.
    // They start at zero, so nothing fails before a command asks for it.
    std::atomic<int> calls, status, downloads;

    // Uses up one fault and tells whether there was one. If another thread changed the number in
    // between, the exchange fails and reloads `count`, and the loop tests it again. So of two
    // calls that meet a last fault, one gets it and the other is answered normally.
    static bool Take(std::atomic<int>& left) {
        for (int count = left; count > 0;)
            if (left.compare_exchange_weak(count, count - 1))
                return true;
        return false;
    }
} faults;

/// What happens to the next message of a hub.
class HubFaults {
  public:
    /// An empty name stands for any message.
    void Set(LocalServer::HubFault fault, std::string name) {
        // There is room for one fault: a new one replaces another that has not struck yet, which
        // is also how "room heal" works.
        const std::lock_guard lock(_mutex);
        _fault = fault;
        _name = std::move(name);
    }
    LocalServer::HubFault Take(const std::string& message) {
        const std::lock_guard lock(_mutex);
        // Left out before they are recorded, so that they neither use up a fault meant for any
        // message nor appear in the answer to "room messages".
        if (message.ends_with("/PingAsync") || message.find("LiveInfo") != message.npos)
            return LocalServer::HubFault::None; // these are frequent
        _messages.insert(message);
        // The exchange puts the initial value back, so a fault strikes once. A message of another
        // name leaves it waiting.
        return _name.empty() || _name == message ? std::exchange(_fault, {}) : LocalServer::HubFault::None;
    }
    /// Names those since the last time.
    std::string TakeMessages() {
        // The exchange empties the set, so the next answer begins anew. Being a set, it gives each
        // name once and in alphabetical order, however often the message came. The blank before
        // each name lets the list follow "ok" directly.
        const std::lock_guard lock(_mutex);
        std::string names;
        for (const std::string& message : std::exchange(_messages, {}))
            names += ' ' + message;
        return names;
    }

  private:
    std::mutex _mutex;
    LocalServer::HubFault _fault{};
    std::string _name;
    std::set<std::string> _messages;
} hubFaults;

// The constructor does more than parse: it also opens the folders, so `Folders::Home()` is settled
// before `OpenVisit` or `Run` use it.
struct Arguments {
    LocalServer::Server::Options options{.content = Folders::BuiltInAssets().parent_path() / "build/content"};
    std::string event;
    bool readsCommands = false, isVisit = false;

    Arguments(int count, char** texts) {
        bool isHeadless = false;
        std::filesystem::path home;
        std::optional<uint64_t> seed;
        for (int i = 1; i < count; ++i) {
            const std::string name = texts[i];
            if (name == "--help") {
                std::cout << Help;
                // No folder is open yet, so leaving without the `Folders::Close` of `main` skips
                // nothing.
                std::exit(0);
            }
            // Moves the index of the loop itself, so that the value is not read as an option in
            // the next round.
            auto value = [&]() -> std::string {
                if (++i == count)
                    throw Error(name + " needs a value; --help lists all options");
                return texts[i];
            };
            if (name == "--headless")
                isHeadless = true;
            else if (name == "--skip-tutorial")
                options.skipsTutorial = true;
            else if (name == "--veteran")
                options.veteran = true;
            else if (name == "--commands") {
                readsCommands = true;
                options.interceptCall = [](const RpcRequest&) -> std::optional<RpcResponse> {
                    return Faults::Take(faults.calls) ? std::optional(RpcResponse{.code = faults.status})
                                                      : std::nullopt;
                };
                options.interceptHub = [](int64_t, const std::string& message) { return hubFaults.Take(message); };
                options.fileHooks.answer = [](const HttpRequest&) -> std::optional<HttpResponse> {
                    return Faults::Take(faults.downloads) ? std::optional(HttpResponse{.status = 503}) : std::nullopt;
                };
            } else if (name == "--home")
                home = value();
            else if (name == "--content")
                options.content = value();
            else if (name == "--port")
                options.port = ParseNumber<uint16_t>(value(), "a port from 0 to 65535");
            else if (name == "--seed")
                seed = ParseNumber<uint64_t>(value(), "a seed");
            else if (name == "--visit")
                isVisit = true;
            else if (name == "--event")
                event = value();
            else if (name == "--now")
                options.now = ParseDate(value());
            else
                throw Error("unknown option " + name + "; --help lists all");
        }
        // A visit is just copied here and not served, so it needs no content.
        if (!isVisit && !is_directory(options.content / "files"))
            throw Error("no packed content in " + options.content.string() + "; tools/pack-content creates it");
        options.seed = seed.value_or(isHeadless ? 1 : std::random_device()());
        const bool isTemporary = isHeadless && home.empty();
        Folders::Open(home, isTemporary);
        // The server stores its data below the home, beside that of the game. A visit stays at the
        // home itself, because `OpenVisit` looks for "visits" and "server/players.db" below it.
        if (!isTemporary && !isVisit)
            Folders::Open(Folders::Home() / "server", false);
        // Read after the last `Open`, since that decides what `Home` returns.
        options.home = Folders::Home();
    }
};

/// Prints the server's address for the client.
void Announce(const std::string& url) { std::cout << url << std::endl; }

/// Carries out a line of `--commands` and returns the answer.
std::string Execute(LocalServer::Server& server, const std::string& line) {
    // Without a blank, `space` is npos and `space + 1` wraps to 0, so name and value are both the
    // whole line. A bare "account" is then answered with "not the id of a player: account".
    const size_t space = line.find(' ');
    const std::string name = line.substr(0, space), value = line.substr(space + 1);
    // An `Error` becomes the answer to its line, and the server goes on.
    try {
        if (name == "clock" || name == "advance") {
            if (name == "advance")
                server.GetClock().Advance(TimeSpan::FromSeconds(ParseNumber<int>(value, "a number of seconds")));
            else if (value.starts_with("event "))
                server.GoToEvent(value.substr(value.find(' ') + 1));
            else
                server.GoToDate(value);
            return Format("ok {0:yyyy-MM-dd HH:mm:ss}", server.GetClock().Now());
        }
        // Tested before the faults of rooms, whose table has no "messages" and would call it
        // unknown.
        if (line == "room messages")
            return "ok" + hubFaults.TakeMessages();
        else if (name == "room") {
            static const std::map<std::string, LocalServer::HubFault> byName{{"cut", LocalServer::HubFault::Cut},
                                                                             {"freeze", LocalServer::HubFault::Freeze},
                                                                             {"refuse", LocalServer::HubFault::Refuse},
                                                                             {"heal", LocalServer::HubFault::None}};
            // "cut Join" is split at 3 into the fault "cut" and the name "Join". For "cut" alone,
            // both minimums stop at the size, 3, which leaves the name empty: any message.
            const size_t end = std::min(value.find(' '), value.size());
            const auto fault = byName.find(value.substr(0, end));
            if (fault == byName.end())
                return "unknown command " + line;
            hubFaults.Set(fault->second, value.substr(std::min(end + 1, value.size())));
        } else if (name == "account") {
            // Uses `EditPlayer` for reading: the callback takes the player as const and copies its
            // data out as JSON.
            std::string record;
            server.EditPlayer(ParseNumber<int64_t>(value, "the id of a player"),
                              [&](const LocalServer::Player& player) { record = ToJson(player.data); });
            return "ok " + record;
        } else if (name == "fail" && value.starts_with("downloads "))
            faults.downloads = ParseNumber<int>(value.substr(value.find(' ') + 1), "a count");
        else if (name == "fail") {
            // "2 500" is split at 1 into two calls and the status 500. Without a blank, as in
            // "500", the split falls on the last character, so the status is empty and the line
            // fails before anything is set.
            const size_t end = std::min(value.find(' '), value.size() - 1);
            // Stored before the count, so that a call which takes one of the new faults finds
            // their status in place.
            faults.status = ParseNumber<int>(value.substr(end + 1), "a status");
            faults.calls = ParseNumber<int>(value.substr(0, end), "a count");
        } else
            return "unknown command " + name;
    } catch (const Error& error) {
        return error.what();
    }
    return "ok";
}

/// Returns when the process is asked to end.
void Serve(LocalServer::Server& server, bool readsCommands, const LocalServer::VisitTime& visitTime) {
    // Turns the blocked signals into a descriptor, so that one `poll` can wait for them and for
    // commands. A source whose descriptor is -1 is ignored by `poll`.
    const FileHandle signals(signalfd(-1, &EndSignals(), SFD_CLOEXEC));
    pollfd sources[] = {{signals.Get(), POLLIN}, {readsCommands ? STDIN_FILENO : -1, POLLIN}};
    auto& [end, commands] = sources;
    std::string line;
    while (!end.revents) {
        // A visit wakes up each second to save its time even if nothing else happens; other
        // servers sleep until there is input or a signal.
        const int changes = poll(sources, std::size(sources), visitTime ? 1000 : -1);
        // Comes before any look at what has arrived, so the time is saved once more when a signal
        // ends the loop.
        visitTime.Save(server.GetClock());
        if (changes <= 0 || !commands.revents)
            continue;
        // Reads one byte past the buffers of `std::cin`, which could hold lines back that `poll`
        // would no longer report. At the end of the input the source is switched off, and the
        // server keeps running.
        if (char c = 0; read(commands.fd, &c, 1) != 1)
            commands.fd = -1;
        else if (c != '\n')
            line += c;
        else
            std::cout << Execute(server, std::exchange(line, {})) << std::endl;
    }
}

/// What the folder of a visit is called.
std::string NameDay(const Arguments& arguments) {
    // Equal options give equal names and so lead back to the same visit. "poker" with the time
    // 2026-03-01 8:05 becomes "poker2026-03-01_08-05-00".
    std::string name = arguments.event;
    if (!name.empty())
        LocalServer::Server::FindWeek(name); // throws if there is no such event
    if (arguments.options.now)
        name += Format("{0:yyyy-MM-dd_HH-mm-ss}", *arguments.options.now);
    if (name.empty())
        throw Error("--visit needs --event or --now");
    return name;
}

// Runs a server until it is asked to end, or, if another one holds the database of this home,
// announces the address which that one has left in the file.
void Run(const Arguments& arguments) {
    // The server reads the tables that it publishes. The loader expects a path relative to its folder of downloads.
    const auto tables = relative(arguments.options.content / "files/Master", Folders::PersistentData());
    Zarodor::AssetManagement::MasterLoader::SetDirectoryName(tables.string() + '/');
    const auto addressFile = arguments.options.home / "address";
    try {
        LocalServer::Server server(arguments.options);
        if (!arguments.event.empty())
            server.GoToEvent(arguments.event);
        // Follows `--now` and `--event`, which say where a visit begins: the time that an earlier
        // run saved replaces theirs if it is later.
        const LocalServer::VisitTime visitTime(arguments.options.home);
        visitTime.Restore(server.GetClock());
        // Written once the clock is right and before the address is printed, so whoever waits for
        // that line finds both ready.
        WriteFileSafely(addressFile, server.Url());
        Announce(server.Url());
        Serve(server, arguments.readsCommands, visitTime);
    } catch (const LocalServer::DatabaseInUse&) {
        Announce(ReadFile(addressFile)); // two clients with one home share the server of the first
    }
}

} // namespace

int main(int count, char** texts) {
    // The kernel sends SIGTERM when the parent ends. `Serve` receives it like any other request to
    // end, so the server is still destroyed in order.
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &EndSignals(), nullptr); // in all threads: `Serve` waits for them
    try {
        const Arguments arguments(count, texts);
        if (arguments.isVisit) {
            // Also moves the home to the visit, which is why the next line prints the folder of
            // the copy.
            LocalServer::OpenVisit(NameDay(arguments));
            std::cout << Folders::Home().string() << '\n';
        } else
            Run(arguments);
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    // Reached after failures too, and after `Run` has destroyed the server that stored its data
    // there.
    Folders::Close();
    return Log::ErrorCount() ? 1 : 0;
}
