#include "localserver/Server.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/wire/Json.h"
#include "framework/assetmanagement/ResourceList.h"
#include "localserver/Hub.h"

namespace LocalServer {
namespace {

std::filesystem::path Existing(std::filesystem::path folder) {
    create_directories(folder);
    return folder;
}

Economy ReadEconomy(const std::filesystem::path& content) {
    return content.empty() ? Economy() : FromJson<Economy>(ReadFile(content / "server/Economy.json"));
}

uint32_t ReadRevision(const std::filesystem::path& content) {
    using namespace Zarodor::AssetManagement;
    const std::string& list = ResourceListPath();
    return content.empty() ? 0
                           : uint32_t(ReadResourceList(content / "files" / ToEncryptedPath(list)).at(list).Revision);
}

} // namespace

Server::Server(const Options& options)
    : _world{.players = PlayerStore(Existing(options.home) / "players.db"),
             .economy = ReadEconomy(options.content),
             .resourceRevision = ReadRevision(options.content)},
      _frontDoor(_world, Services::All()), _files(options.content / "files"),
      _calls({.call = [this](const RpcRequest& request) { return Answer(request); }, .streams = MakeHubs()},
             options.port) {
    _world.filesUrl = _files.Url();
    _world.url = "http://" + _calls.Address();
    _isOpen.count_down();
}

RpcResponse Server::Answer(const RpcRequest& request) {
    _isOpen.wait();
    RpcResponse response = _frontDoor.Answer(request);
    if (response.code)
        Log::Info(request.path + " refused: " + std::to_string(response.code) + " " + response.detail);
    return response;
}

} // namespace LocalServer
