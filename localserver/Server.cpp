#include "localserver/Server.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/wire/Json.h"
#include "localserver/Content.h"
#include "localserver/Hub.h"

namespace LocalServer {
namespace {

std::filesystem::path Existing(std::filesystem::path folder) {
    create_directories(folder);
    return folder;
}

Economy ReadEconomy(const std::filesystem::path& content) {
    const auto file = content / Economy::FileName;
    return exists(file) ? FromJson<Economy>(ReadFile(file)) : Economy();
}

} // namespace

Server::Server(const Options& options)
    : _world{.players = PlayerStore(Existing(options.home) / "players.db"), .economy = ReadEconomy(options.content)},
      _frontDoor(_world, Services::All()), _files(Existing(options.home / "data")),
      _calls({.call =
                  [this](const RpcRequest& request) {
                      _isOpen.wait();
                      RpcResponse response = _frontDoor.Answer(request);
                      if (response.code)
                          Log::Info(request.path + " refused: " + std::to_string(response.code) + " " +
                                    response.detail);
                      return response;
                  },
              .streams = MakeHubs()},
             options.port) {
    if (!options.content.empty())
        _world.resourceRevision = Content::Publish(options.content, options.home / "data");
    _world.filesUrl = _files.Url();
    _world.url = "http://" + _calls.Address();
    _isOpen.count_down();
}

} // namespace LocalServer
