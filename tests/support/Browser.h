#pragma once
#include "engine/core/Task.h"
#include "engine/net/HttpClient.h"

namespace engine {

/// Fills in the local server's sign-in page as a browser would, and returns the link that leads back to the game.
inline Task<std::string> SignInWithBrowserAsync(std::string url, std::string name) {
    HttpRequest form{.url = url, .method = "POST", .body = "name=" + name};
    const std::string page = (co_await HttpClient::Send(form)).body;
    const size_t start = page.find("zav://");
    if (start == page.npos)
        throw Error("the sign-in page has no link to the game");
    co_return page.substr(start, page.find('"', start) - start);
}

} // namespace engine
