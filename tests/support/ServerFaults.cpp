/*
 * Decides for each request whether the server's answer is replaced. Rules, added files and a room
 * fault are set up by the test; the interceptors check them and return nothing, or no fault, to
 * let the server answer. Both sides share their state under one mutex. A rule with an answer
 * applies to calls and one without to downloads, so each interceptor skips the other's rules.
 */
#include "tests/support/ServerFaults.h"

#include "client/api/hubs/HubConnection.h"
#include "engine/core/Text.h"
#include "engine/wire/MessagePack.h"
#include "tests/framework/AssetEncryption.h"
#include "tests/support/SampleContent.h"

#include <gtest/gtest.h>

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;

// The slash keeps a bare name from matching the end of a longer one: "LoginAsync" fits
// "ILoginService/LoginAsync" but not "ILoginService/CreateUserAndLoginAsync".
bool IsCallOf(const std::string& path, const std::string& method) {
    return path == method || path.ends_with('/' + method);
}

} // namespace

// With 2 times left it returns true, true, then false; a negative count is never lowered and so
// never runs out. The caller must hold the mutex and ask this last, after the name has matched, as
// asking uses the rule up.
bool ServerFaults::Rule::Take() {
    if (timesLeft == 0)
        return false;
    if (timesLeft > 0)
        --timesLeft;
    hasMatched = true;
    return true;
}

ServerFaults::~ServerFaults() {
    for (const Rule& rule : _rules)
        EXPECT_TRUE(rule.hasMatched) << "The game never asked for " << rule.name;
}

void ServerFaults::AddCall(std::string method, RpcResponse answer, int times) {
    const std::lock_guard lock(_mutex);
    _rules.push_back({std::move(method), times, std::move(answer)});
}

void ServerFaults::AddDownload(std::string part, int times) {
    const std::lock_guard lock(_mutex);
    _rules.push_back({std::move(part), times});
}

// Rules are spent rather than erased, so the destructor still checks that each had matched.
void ServerFaults::Clear() {
    const std::lock_guard lock(_mutex);
    for (Rule& rule : _rules)
        rule.timesLeft = 0;
}

void ServerFaults::AddFile(const std::string& path, std::string_view content) {
    const std::lock_guard lock(_mutex);
    // The first added file starts from a copy of the sample list, so the list served from then on
    // still names all other files.
    if (_list.empty())
        _list = SampleContent::ServerFiles();
    const std::string& bytes = _files[ToEncryptedPath(path)] =
        IsPlain(path) ? std::string(content) : EncryptAsset(content);
    ServerItem& item = _list[path];
    // The old revision is read before the entry is overwritten, so adding the same path twice
    // raises it twice. The size is that of the bytes as sent, after any encryption.
    item = {.Revision = item.Revision + 1, .Size = int(bytes.size())};
}

int ServerFaults::CountCalls(const std::string& method) const {
    const std::lock_guard lock(_mutex);
    return int(std::ranges::count_if(_calls, [&](const std::string& path) { return IsCallOf(path, method); }));
}

void ServerFaults::SetRoomFault(LocalServer::HubFault fault, int message) {
    const std::lock_guard lock(_mutex);
    // Message numbers count from this call, so the earlier ones must go.
    _roomMessages.clear();
    _roomFault = fault;
    _faultyMessage = message;
}

std::vector<std::string> ServerFaults::RoomMessages() const {
    const std::lock_guard lock(_mutex);
    return _roomMessages;
}

LocalServer::HubFault ServerFaults::InterceptHub(int64_t userId, const std::string& message) {
    const std::lock_guard lock(_mutex);
    // These are left out of the count, so they cannot shift the number at which the fault strikes.
    if (userId != 1 || message.ends_with("/PingAsync") || message.ends_with("LiveInfo") ||
        message.ends_with("LiveInfoAsync"))
        return LocalServer::HubFault::None;
    // Keeps what follows the first slash; without one, find gives npos, which plus 1 is 0, and the
    // whole message stays.
    _roomMessages.push_back(message.substr(message.find('/') + 1));
    // Strikes one message only: for 3, the first two pass, the third is disturbed and the fourth
    // passes. The count is at least 1 here, so 0 never matches.
    if (std::ssize(_roomMessages) != _faultyMessage)
        return LocalServer::HubFault::None;
    if (_roomFault == LocalServer::HubFault::Freeze)
        HubConnection::StopFrameWaits();
    return _roomFault;
}

std::optional<RpcResponse> ServerFaults::Intercept(const RpcRequest& request) {
    const std::lock_guard lock(_mutex);
    _calls.push_back(request.path);
    // Rules are tried in the order they were added, and a spent one lets the next match, so
    // several rules for one method answer in sequence.
    for (Rule& rule : _rules)
        if (rule.answer && IsCallOf(request.path, rule.name) && rule.Take())
            return rule.answer;
    return std::nullopt;
}

std::optional<HttpResponse> ServerFaults::Intercept(const HttpRequest& request) {
    const std::lock_guard lock(_mutex);
    // Rules come before added files, so a download of an added file can fail first and succeed on
    // a retry.
    for (Rule& rule : _rules)
        if (!rule.answer && Contains(request.url, rule.name) && rule.Take())
            return HttpResponse{.status = 503};
    if (const auto file = _files.find(request.url); file != _files.end())
        return HttpResponse{.status = 200, .body = file->second};
    // Without added files the server sends its own list.
    if (!_list.empty() && request.url == ToEncryptedPath(ResourceListPath()))
        return HttpResponse{.status = 200, .body = EncryptAsset(ToMessagePack(_list))};
    return std::nullopt;
}

} // namespace Zav
