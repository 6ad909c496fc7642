#include "localserver/host/Hub.h"

#include "localserver/game/Feature.h"
#include "localserver/game/Guest.h"
#include "shared/protocol/HubFrame.h"

namespace LocalServer {
namespace {

std::string Answer(const Answers<Guest&>& answers, Guest& guest, const HubFrame& call) {
    auto* method = answers.Find(call.MethodId);
    if (!method)
        throw Refusal(RpcResponse::Unimplemented,
                      "the hub does not implement " + std::to_string(call.MethodId) + " yet");
    try {
        return method->answer(guest, call.Body);
    } catch (const WireError& error) {
        throw Refusal(RpcResponse::InvalidArgument, std::string("the call is damaged: ") + error.what());
    }
}

/// Answers what a guest calls, until the stream ends.
void Serve(const Answers<Guest&>& answers, std::shared_ptr<RpcServer::Stream> stream) {
    stream->onMessage = [&answers, stream](const std::string& message) {
        HubFrame answer;
        try {
            const HubFrame call = HubFrame::FromMessage(message);
            answer = {.MessageId = call.MessageId, .MethodId = call.MethodId};
            Guest guest{*stream};
            answer.Body = Answer(answers, guest, call);
        } catch (const WireError& error) { // the rest of the stream cannot be trusted
            return stream->Finish({.code = RpcResponse::InvalidArgument, .detail = error.what()});
        } catch (const Refusal& refusal) {
            answer.StatusCode = refusal.Code();
            answer.Detail = refusal.what();
        }
        if (answer.MessageId)
            stream->Send(answer.ToMessage());
    };
}

} // namespace

std::map<std::string, HubHandler, std::less<>> MakeHubs(const Registry& registry) {
    std::map<std::string, HubHandler, std::less<>> hubs;
    for (auto& [name, answers] : registry.Hubs())
        hubs[std::string(name) + "/Connect"] = [&answers](const RpcRequest&,
                                                          std::shared_ptr<RpcServer::Stream> stream) {
            Serve(answers, std::move(stream));
        };
    return hubs;
}

} // namespace LocalServer
