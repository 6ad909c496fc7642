/*
 * Answers hub calls inside the process, without a server. The constructor registers answers for
 * some of the hub's methods, and `CallAsync` looks one up by method number and passes its packed
 * result to `read` before the task completes. The answers for stamps, scores and results also push
 * the matching event straight into the receiver, under the one user id given here.
 */
#include "client/api/hubs/MockMultiLiveHub.h"

namespace Zav {

MockMultiLiveHub::MockMultiLiveHub(int64_t userId, std::shared_ptr<HubReceiver> receiver) {
    using Hub = IMultiLiveHub;
    using Events = IMultiLiveHubReceiver;
    auto tell = [receiver](auto event, const auto&... arguments) {
        receiver->Receive(HubFrame::Event(event, arguments...));
    };
    _answers.On(&Hub::SendStampAsync, [=](int stampId) { tell(&Events::OnReceiveStamp, userId, stampId); });
    _answers.On(&Hub::SendLiveInfoAsync,
                [=](const ScoreData& score) { tell(&Events::OnReceiveLiveInfo, userId, score); });
    _answers.On(&Hub::SendResultAsync, [=](const MultiLiveResult& result) {
        tell(&Events::OnFinishLive, userId, result);
        tell(&Events::OnAllUserLiveEnded);
    });

    auto nobody = [](const auto&...) { return std::vector<RoomUser>(); };
    _answers.On(&Hub::JoinPublicRoomAsync, nobody);
    _answers.On(&Hub::CreatePrivateRoomAsync, nobody);
    _answers.On(&Hub::JoinPrivateRoomAsync, nobody);
    _answers.On(&Hub::ReJoinPrivateRoomAsync, nobody);
}

Task<> MockMultiLiveHub::CallAsync(MethodInfo method, std::string arguments,
                                   std::function<void(std::string_view answer)> read) {
    auto* entry = _answers.Find(method.Id());
    // A method without a registered answer still gets a reply, an empty argument pack, so the
    // caller's `read` runs for each call.
    read(entry ? entry->answer(arguments) : PackArguments());
    co_return;
}

} // namespace Zav
