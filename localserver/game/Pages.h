#pragma once
#include "engine/net/Http.h"
#include "localserver/game/World.h"

namespace LocalServer {

/// Answers a browser's request below `World::filesUrl`, in a transaction like a call.
using PageHandler = HttpResponse (*)(World& world, const HttpRequest& request);

/// Serves the paths that begin with `prefix` by a handler instead of from files. Call it inside a `FEATURE` block.
void AddPages(std::string prefix, PageHandler handler);
/// A page in the server's look. `body` is HTML, and holds nothing that a visitor wrote.
HttpResponse MakePage(const std::string& title, const std::string& body, int status = 200);
/// Null when the path names no page.
PageHandler FindPage(std::string_view path);

} // namespace LocalServer
