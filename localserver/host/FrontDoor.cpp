/*
 * Takes each call from encrypted bytes to an encrypted response. `Answer` reads the call without
 * the lock, then holds the lock for one transaction, in which `AnswerOnce` looks for a kept answer
 * and otherwise runs the visitor's or the player's handler. A `Refusal` leaves the transaction as
 * an exception and becomes a status code. Pages and edits share the same mutex and the same kind
 * of transaction.
 */
#include "localserver/host/FrontDoor.h"

#include "localserver/game/Answering.h"
#include "localserver/game/Feature.h"
#include "localserver/game/Pages.h"
#include "localserver/host/RunHandler.h"

namespace LocalServer {
namespace {

/// The new amounts of what has changed.
OrderedMap<int, int> FindChanges(const OrderedMap<int, int>& before, const OrderedMap<int, int>& after) {
    OrderedMap<int, int> changes;
    // Ids that are gone from `after` are not reported. From {1: 5, 2: 3} to {1: 5, 2: 0, 4: 1} the
    // result is {2: 0, 4: 1}.
    for (auto& [id, amount] : after)
        if (auto old = before.find(id); old == before.end() || old->second != amount)
            changes[id] = amount;
    return changes;
}

} // namespace

/// A decrypted call whose method has a handler.
struct FrontDoor::Call {
    // Null if the path belongs to a player's method. `Read` makes sure that at least one of the
    // two is set.
    const Answers<Visitor&>::Entry* visitorMethod;
    const Answers<Player&>::Entry* playerMethod; ///< used when the other is null
    RequestBase base;
    std::string key; ///< identifies a repetition; empty for a call without a request token
    std::string arguments;
};

struct FrontDoor::Reply {
    std::string body;
    ResponseBase base;
    ResponseNotices notices;
    std::map<std::string, int> trailers; ///< are not kept for a repeated call
};

RpcResponse FrontDoor::Answer(const RpcRequest& request) {
    RpcResponse response;
    Reply reply;
    try {
        // Needs only the registry and the cipher, so a call that cannot be read is refused without
        // waiting for the lock.
        const Call call = Read(request);
        std::lock_guard lock(_mutex);
        reply = _world.players.Transact([&] { return AnswerOnce(call); });
        response.body = _cipher.Encrypt(reply.body);
    } catch (const Refusal& refusal) {
        response.code = refusal.Code();
        response.detail = refusal.what();
    } catch (const InvalidText&) {
        response.code = int(ApiStatusCode::StringNGWordIncluded);
        response.detail = ToText(ApiStatusCode::StringNGWordIncluded);
    }
    // Refusals carry these headers too; `reply` is then still empty. A repeated call gets the
    // present time, not that of its first answer.
    reply.base.ServerTime = _world.clock.Now();
    reply.base.ResourceRevision = _world.resourceRevision;
    response.headers = {{BaseHeader, _cipher.Encrypt(ToMessagePack(reply.base))}};
    if (reply.notices != ResponseNotices())
        response.headers.emplace_back(NoticesHeader, _cipher.Encrypt(ToMessagePack(reply.notices)));
    for (const auto& [name, number] : reply.trailers)
        response.trailers.emplace_back(name + "-bin", _cipher.Encrypt(ToMessagePack(number)));
    return response;
}

// Looks up the page before locking, so requests for ordinary files do not wait for running calls.
std::optional<HttpResponse> FrontDoor::AnswerPage(const HttpRequest& request) {
    const PageHandler handler = FindPage(request.url);
    if (!handler)
        return std::nullopt;
    std::lock_guard lock(_mutex);
    return _world.players.Transact([&] { return handler(_world, request); });
}

// If `edit` throws, `Save` is not reached. Unlike `AnswerPlayer`, this neither calls `CatchUp` nor
// emits `DayBegan`.
void FrontDoor::EditPlayer(int64_t id, const std::function<void(Player&)>& edit) {
    std::lock_guard lock(_mutex);
    _world.players.Transact([&] {
        Player player(id, _world);
        edit(player);
        player.Save();
        return true;
    });
}

FrontDoor::Call FrontDoor::Read(const RpcRequest& request) const {
    Call call{_world.registry.VisitorMethods().Find(request.path), _world.registry.PlayerMethods().Find(request.path)};
    if (!call.visitorMethod && !call.playerMethod)
        throw Refusal(RpcResponse::Unimplemented, request.path + " is not answered yet");
    // Checked before decryption, so that no work goes into a body above 4 << 20 = 4,194,304 bytes.
    if (request.body.size() > LargestBody)
        throw Refusal(RpcResponse::ResourceExhausted,
                      "a call of " + std::to_string(request.body.size()) + " bytes is too large");
    const std::string* base = FindHeader(request.headers, BaseHeader);
    if (!base)
        throw Refusal(RpcResponse::InvalidArgument, std::string("the call lacks the header ") + BaseHeader);
    try {
        call.base = FromMessagePack<RequestBase>(_cipher.Decrypt(*base));
        call.arguments = _cipher.Decrypt(request.body);
    } catch (const Error& error) {
        throw Damaged(error);
    }
    // The session keeps players apart who send the same token, and the arguments keep a reused
    // token from fetching the answer to a different call.
    if (const std::string* token = FindHeader(request.headers, RequestTokenHeader))
        call.key = PackArguments(request.path, *token, call.base.Session) + call.arguments;
    return call;
}

// Must run inside the transaction of `Answer`, so that an answer is kept only together with the
// changes it reports. A refusal skips `KeepAnswer`, and the repeated call is then carried out
// anew.
FrontDoor::Reply FrontDoor::AnswerOnce(const Call& call) {
    if (call.key.empty())
        return CallHandler(call);
    if (auto answer = _world.players.FindAnswer(call.key)) {
        auto [body, base, notices] =
            UnpackArguments<std::tuple<std::vector<uint8_t>, ResponseBase, ResponseNotices>>(*answer);
        return {{body.begin(), body.end()}, std::move(base), std::move(notices)};
    }
    Reply reply = CallHandler(call);
    _world.players.KeepAnswer(
        call.key, PackArguments(std::vector<uint8_t>(reply.body.begin(), reply.body.end()), reply.base, reply.notices));
    return reply;
}

FrontDoor::Reply FrontDoor::CallHandler(const Call& call) {
    if (!call.visitorMethod)
        return AnswerPlayer(call);
    Visitor visitor{_world};
    std::string body = RunHandler(*call.visitorMethod, visitor, call.arguments);
    // Read after the handler has run, so that a session it has set reaches the client.
    return {std::move(body), {.Session = visitor.session}};
}

FrontDoor::Reply FrontDoor::AnswerPlayer(const Call& call) {
    auto id = _world.players.FindBySession(call.base.Session);
    if (!id)
        throw Refusal(RpcResponse::Unauthenticated, "the player has to log in");
    Player player(*id, _world);
    player.data.Profile->LastLoginAt = player.now; // friends see who plays now
    // Copied before `CatchUp`, so that stocks changed by listeners are reported along with those
    // changed by the handler.
    const auto stocks = player.data.Stocks();
    player.CatchUp();
    // Stores the new day first, so the event carries today's date. A second call on the same day
    // finds equal dates and emits nothing.
    if (std::exchange(player.lastDay, player.Today()) != player.Today())
        player.Emit(DayBegan{player.lastDay});

    Reply reply{RunHandler(*call.playerMethod, player, call.arguments)};
    player.Emit(Answering{reply.notices});
    if (auto counts = _world.registry.CountNotifications(player); !counts.empty())
        reply.base.Notifications = std::move(counts);
    reply.base.Stocks = FindChanges(stocks, player.data.Stocks());
    reply.trailers = std::move(player.trailers);
    // Comes last, because the listeners and the handler change only this object until then.
    player.Save();
    return reply;
}

} // namespace LocalServer
