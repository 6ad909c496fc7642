#pragma once
#include "engine/net/Rpc.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "localserver/game/Refusal.h"

namespace LocalServer {

inline Refusal Damaged(const Error& error) {
    return {RpcResponse::InvalidArgument, std::string("the call is damaged: ") + error.what()};
}

/// Runs a handler and turns the errors that are the caller's fault into refusals.
template <class Entry, class Caller>
std::string RunHandler(const Entry& method, Caller& caller, std::string_view arguments) {
    try {
        return method.answer(caller, arguments);
    } catch (const WireError& error) {
        throw Damaged(error);
    } catch (const Zarodor::KeyNotFoundException& error) { // the call names a row that no table has
        throw Refusal(int(ApiStatusCode::ConditionNotSatisfied), error.what());
    }
}

} // namespace LocalServer
