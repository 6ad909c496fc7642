/*
 * Keeps the page handlers by path prefix and finds the one for a browser's request. The map is
 * filled by `AddPages` during registration and only read afterwards, so it has no lock.
 */
#include "localserver/game/Pages.h"

namespace LocalServer {
namespace {

/// Filled while the features register, which is before any server listens.
std::map<std::string, PageHandler>& Handlers() {
    static std::map<std::string, PageHandler> handlers;
    return handlers;
}

} // namespace

// A prefix that is already taken keeps its first handler.
void AddPages(std::string prefix, PageHandler handler) { Handlers().emplace(std::move(prefix), handler); }

HttpResponse MakePage(const std::string& title, const std::string& body, int status) {
    return {.status = status,
            .headers = {{"Content-Type", "text/html; charset=utf-8"}, {"Cache-Control", "no-store"}},
            .body = "<!doctype html><title>" + title +
                    "</title><style>"
                    "body{font:18px/1.5 sans-serif;max-width:32em;margin:15vh auto;background:#14122b;color:#f7f5ff}"
                    "a{color:#ffc857}input,button{font:inherit;padding:.4em .8em}code{word-break:break-all}</style>" +
                    body};
}

// Prefixes are tried in sorted order, where a shorter one precedes its extensions: with `/a` and
// `/ab` registered, `/abc` goes to `/a`.
PageHandler FindPage(std::string_view path) {
    for (const auto& [prefix, handler] : Handlers())
        if (path.starts_with(prefix))
            return handler;
    return nullptr;
}

} // namespace LocalServer
