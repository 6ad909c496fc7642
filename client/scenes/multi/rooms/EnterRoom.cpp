/*
 * Waits for a room to be entered and turns failure into false, after telling the player the reason
 * where that is still needed. EnterRoomAsync catches the error and keeps its status, from which
 * ExplainAsync chooses the message.
 */
#include "client/scenes/multi/rooms/EnterRoom.h"

#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/api/hubs/HubConnection.h"
#include "client/app/popups/Popup.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

Task<> ExplainAsync(int status, bool isOfHub) {
    if (status <= RpcResponse::LastOfTransport && isOfHub)
        return Popup().ShowOkPopupAsync(Text::NetworkDisconnected);
    switch (ApiStatusCode(status)) {
    case ApiStatusCode::TermsNotValid:
        return Popup().ShowOkPopupAsync(Text::EventEnded);
    case ApiStatusCode::StringLengthNotCorrect:
        return Popup().ShowOkPopupAsync(
            Format(Text::CommentLengthLimit, GetValue(CommonValueType::PrivateRoomCommentMaxLength)));
    case ApiStatusCode::StringNGWordIncluded:
    case ApiStatusCode::PrivateRoomCannotJoin:
    case ApiStatusCode::PrivateRoomPasswordIncorrect:
    case ApiStatusCode::PrivateRoomCannotOpen:
        return Popup(Text::Error).ShowApiErrorPopupAsync(status);
    default:
        // A status that ErrorHandlingFilter shows gets no second popup here.
        return ErrorHandlingFilter::Shows(status) ? Done() : Popup().ShowApiErrorPopupAsync(status);
    }
}

} // namespace

Task<bool> EnterRoomAsync(Task<> load) {
    // Kept outside the try block because a handler cannot contain co_await. The status stays 0
    // after a cancellation, which therefore returns false without a message; other exceptions pass
    // on to the caller.
    int status = 0;
    bool isOfHub = false;
    try {
        co_await load;
        co_return true;
    } catch (const RpcException& error) {
        status = error.StatusCode();
        isOfHub = dynamic_cast<const HubException*>(&error);
    } catch (const OperationCanceled&) { // the room does not admit the deck, and has said so
    }
    if (status)
        co_await ExplainAsync(status, isOfHub);
    co_return false;
}

} // namespace Zav
