#include "localserver/game/Pages.h"

namespace LocalServer {
namespace {

/// Filled while the features register, which is before any server listens.
std::map<std::string, PageHandler>& Handlers() {
    static std::map<std::string, PageHandler> handlers;
    return handlers;
}

} // namespace

void AddPages(std::string prefix, PageHandler handler) { Handlers().emplace(std::move(prefix), handler); }

PageHandler FindPage(std::string_view path) {
    for (const auto& [prefix, handler] : Handlers())
        if (path.starts_with(prefix))
            return handler;
    return nullptr;
}

} // namespace LocalServer
