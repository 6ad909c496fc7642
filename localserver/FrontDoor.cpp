/*
 * Turns an enciphered request into an enciphered response. Read checks and deciphers the call
 * before the lock is taken; then, inside a transaction, AnswerOnce looks for a kept answer and
 * otherwise lets CarryOut run the method. A Refusal raised on this path ends the call and becomes
 * the code and detail of the response, while other errors leave Answer.
 */
#include "localserver/FrontDoor.h"

#include "framework/assetmanagement/KeyNotFoundException.h"
#include "localserver/Refusal.h"

namespace LocalServer {
namespace {

/// The new amounts of what has changed.
OrderedMap<int, int> FindChanges(const OrderedMap<int, int>& before, const OrderedMap<int, int>& after) {
    // From {1: 100, 2: 5} to {1: 70, 2: 5, 3: 1} this gives {1: 70, 3: 1}. An id that is gone
    // afterwards is not reported, so a stock that is used up has to stay in the map with 0.
    OrderedMap<int, int> changes;
    for (auto& [id, amount] : after)
        if (auto old = before.find(id); old == before.end() || old->second != amount)
            changes[id] = amount;
    return changes;
}

Refusal Damaged(const Error& error) {
    return {RpcResponse::InvalidArgument, std::string("the call is damaged: ") + error.what()};
}

} // namespace

/// A call that can be read, and whose method has an answer.
struct FrontDoor::Call {
    const Answers<Visitor&>::Entry* visitorMethod;
    const Answers<Player&>::Entry* playerMethod; ///< looked at when the other is null
    RequestBase base;
    std::string key; ///< tells the same call when it comes again; empty when that does not matter
    std::string arguments;
};

struct FrontDoor::Reply {
    std::string body; ///< enciphered
    ResponseBase base;
};

RpcResponse FrontDoor::Answer(const RpcRequest& request) {
    RpcResponse response;
    Reply reply;
    try {
        const Call call = Read(request);
        std::lock_guard lock(_mutex);
        reply = _world.players.Transact([&] { return AnswerOnce(call); });
        response.body = std::move(reply.body);
    } catch (const Refusal& refusal) {
        response.code = refusal.Code();
        response.detail = refusal.what();
    }
    // Set after the call and for refusals too, so a repeated answer also carries the present time
    // and revision instead of kept ones.
    reply.base.ServerTime = _world.clock.Now();
    reply.base.ResourceRevision = _world.resourceRevision;
    response.headers = {{BaseHeader, _cipher.Encrypt(ToMessagePack(reply.base))}};
    return response;
}

FrontDoor::Call FrontDoor::Read(const RpcRequest& request) const {
    Call call{_services.visitors.Find(request.path), _services.players.Find(request.path)};
    if (!call.visitorMethod && !call.playerMethod)
        throw Refusal(RpcResponse::Unimplemented, request.path + " is not answered yet");
    // Checked before anything is deciphered, so an oversized body costs no further work.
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
    // The path and the session are part of the key, so the same token sent to another method or in
    // another session counts as a different call.
    if (const std::string* token = FindHeader(request.headers, RequestTokenHeader))
        call.key = request.path + '\n' + *token + '\n' + call.base.Session;
    return call;
}

FrontDoor::Reply FrontDoor::AnswerOnce(const Call& call) {
    if (call.key.empty())
        return CarryOut(call);
    if (auto answer = _world.players.FindAnswer(call.key))
        return {answer->body, FromMessagePack<ResponseBase>(_cipher.Decrypt(answer->base))};
    Reply reply = CarryOut(call);
    // Kept in the same transaction as the changes of the call, so neither exists without the
    // other. A refused call never gets here and is carried out afresh when it is repeated.
    _world.players.KeepAnswer(call.key, {reply.body, _cipher.Encrypt(ToMessagePack(reply.base))});
    return reply;
}

FrontDoor::Reply FrontDoor::CarryOut(const Call& call) {
    Reply reply;
    auto answer = [&](auto* method, auto& caller) {
        try {
            reply.body = _cipher.Encrypt(method->answer(caller, call.arguments));
        } catch (const WireError& error) {
            throw Damaged(error);
        } catch (const Zarodor::KeyNotFoundException& error) { // the call names something that no table knows
            throw Refusal(int(ApiStatusCode::ConditionNotSatisfied), error.what());
        }
    };
    if (call.visitorMethod) {
        Visitor visitor{_world};
        answer(call.visitorMethod, visitor);
        reply.base.Session = visitor.session;
        return reply;
    }
    auto id = _world.players.FindBySession(call.base.Session);
    if (!id)
        throw Refusal(RpcResponse::Unauthenticated, "the player has to log in");
    Player player(_world.players.Load(*id), _world);
    // A copy, because the method changes the player's own stocks and the two are compared
    // afterwards.
    const auto stocks = player.data.Stocks();
    answer(call.playerMethod, player);
    // Reached only when the method has raised nothing; changes made before a refusal are thus
    // never saved.
    _world.players.Save(*id, player);
    reply.base.Stocks = FindChanges(stocks, player.data.Stocks());
    return reply;
}

} // namespace LocalServer
