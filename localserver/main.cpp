#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "localserver/Server.h"

#include <charconv>
#include <csignal>
#include <iostream>
#include <sys/prctl.h>

using namespace engine;

namespace {

constexpr const char* Help = R"(zav-server [OPTIONS]
  --content DIR   hand out what was packed there, and not build/content
  --headless      keep nothing after the end, unless there is a --home
  --home DIR      keep everything in DIR/server
  --now DATE      begin at this time, in UTC
  --port N        answer on this port
Writes its address once it answers, and ends with the program that started it.
)";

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

struct Arguments {
    LocalServer::Server::Options options{.content = Folders::BuiltInAssets().parent_path() / "build/content"};
    std::optional<DateTime> now;

    Arguments(int count, char** texts) {
        bool isHeadless = false;
        std::filesystem::path home;
        for (int i = 1; i < count; ++i) {
            const std::string name = texts[i];
            if (name == "--help") {
                std::cout << Help;
                std::exit(0);
            }
            if (name == "--headless") {
                isHeadless = true;
                continue;
            }
            if (++i == count)
                throw Error(name + " needs a value; --help lists all options");
            const std::string value = texts[i];
            if (name == "--home")
                home = value;
            else if (name == "--content")
                options.content = value;
            else if (name == "--port")
                options.port = ParsePort(value);
            else if (name == "--now")
                now = ParseDate(value);
            else
                throw Error("unknown option " + name + "; --help lists all");
        }
        const bool isTemporary = isHeadless && home.empty();
        Folders::Open(home, isTemporary);
        if (!isTemporary)
            Folders::Open(Folders::Home() / "server", false);
        options.home = Folders::Home();
    }

    static int ParsePort(const std::string& text) {
        int port = 0;
        if (std::from_chars(text.data(), text.data() + text.size(), port).ptr != text.data() + text.size())
            throw Error("not a port: " + text);
        return port;
    }
    static DateTime ParseDate(const std::string& text) {
        if (auto date = DateTime::Parse(text))
            return *date;
        throw Error("not a date: " + text);
    }
};

/// Tells the client where to find the server.
void Announce(const std::string& url) { std::cout << url << std::endl; }

void Run(const Arguments& arguments) {
    const auto addressFile = arguments.options.home / "address";
    try {
        LocalServer::Server server(arguments.options);
        if (arguments.now)
            server.GetClock().Set(*arguments.now);
        WriteFileSafely(addressFile, server.Url());
        Announce(server.Url());
        int signal = 0;
        sigwait(&EndSignals(), &signal);
    } catch (const LocalServer::DatabaseInUse&) {
        Announce(ReadFile(addressFile)); // two clients with one home share the server of the first
    }
}

} // namespace

int main(int count, char** texts) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &EndSignals(), nullptr); // in all threads: `Run` waits for them
    try {
        const Arguments arguments(count, texts);
        // The server reads the tables that it hands out. The loader looks for them from its folder of downloads.
        const auto tables = relative(arguments.options.content / "files/Master", Folders::PersistentData());
        Zarodor::AssetManagement::MasterLoader::SetDirectoryName(tables.string() + '/');
        Run(arguments);
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    Folders::Close();
    return Log::ErrorCount() ? 1 : 0;
}
