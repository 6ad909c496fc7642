/*
 * Assembles the server and hands each call to the front door. The members are built in the order
 * of their declaration, so the call server may already receive calls before the constructor's body
 * has filled in the addresses. `Answer` therefore waits for a latch that the body opens last.
 */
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

uint32_t ReadRevision(const std::filesystem::path& files) {
    using namespace Zarodor::AssetManagement;
    const std::string& list = ResourceListPath();
    // The resource list has an entry for itself, and its revision stands for the whole content.
    // Without that entry `at` throws.
    return uint32_t(ReadResourceList(files / ToEncryptedPath(list)).at(list).Revision);
}

} // namespace

Server::Server(const Options& options)
    : _world{.players = PlayerStore(Existing(options.home) / "players.db"),
             .economy = FromJson<Economy>(ReadFile(options.content / "server/Economy.json")),
             .resourceRevision = ReadRevision(options.content / "files")},
      _frontDoor(_world, Services::All()), _files(options.content / "files"),
      _calls({.call = [this](const RpcRequest& request) { return Answer(request); }, .streams = MakeHubs()},
             options.port) {
    // Both addresses must be written before the latch opens, since waiting calls may read them at
    // once.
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
