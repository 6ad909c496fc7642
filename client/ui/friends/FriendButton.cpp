#include "client/ui/friends/FriendButton.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/ClubPresenter.h"
#include "shared/services/IFriendService.h"

COMPONENT(Zav::FriendButtonBase)

namespace Zav {
namespace {

using enum FriendButtonType;

bool Offers(FriendStatus status, FriendButtonType type) {
    switch (status) {
    case FriendStatus::None:
        return type == Request;
    case FriendStatus::Sent:
        return type == Cancel;
    case FriendStatus::Pending:
        return type == Deny || type == Approve;
    case FriendStatus::Friend:
        return type == Club || type == Release || type == SetFavorite;
    case FriendStatus::FavoriteFriend:
        return type == Club || type == Release || type == RemoveFavorite;
    }
    return false;
}

struct Dialogue {
    const char* question = nullptr;
    std::optional<FriendStatus> whenDeclined;
    const char* result = nullptr;
};

Dialogue GetDialogue(FriendButtonType type) {
    switch (type) {
    case Release:
        return {"Remove this friend.\nAre you sure?", std::nullopt, "Friend removed."};
    case Cancel:
        return {"Cancel this friend request.\nAre you sure?", FriendStatus::Sent, "Friend request has been canceled."};
    case Approve:
        return {"Approve this friend request.\nAre you sure?", FriendStatus::Pending, "Approved friend request."};
    case Deny:
        return {"Reject this friend request.\nAre you sure?", FriendStatus::Pending, "Rejected friend request."};
    case Request:
        return {.result = "Friend request sent."};
    default:
        return {};
    }
}

Task<FriendStatus> CallAsync(int64_t id, FriendButtonType type) {
    const auto service = ApiClient::Create<IFriendService>();
    if (type == Request || type == Approve)
        co_return (co_await service.SendFriendRequestAsync(id, type == Approve)).Status;
    if (type == SetFavorite || type == RemoveFavorite) {
        co_await service.SetFavoriteAsync(id, type == SetFavorite);
        co_return type == SetFavorite ? FriendStatus::FavoriteFriend : FriendStatus::Friend;
    }
    if (type == Release)
        co_await service.DeleteFriendAsync(id);
    else if (type == Cancel || type == Deny)
        co_await service.CancelFriendRequestAsync(id);
    co_return FriendStatus::None;
}

/// Returns the relation between the players that follows from a refusal.
std::optional<FriendStatus> GetStatusAfter(ApiStatusCode refusal) {
    if (refusal == ApiStatusCode::FriendAlreadyAccepted)
        return FriendStatus::Friend;
    if (refusal == ApiStatusCode::FriendRequestIsNotRegistered || refusal == ApiStatusCode::FriendNotFound)
        return FriendStatus::None;
    return std::nullopt;
}

} // namespace

void FriendButtonBase::Awake() {
    for (const auto& entry : _buttons)
        AddSE(entry.Button->OnClick()).Subscribe([this, type = entry.Type] { _onPressed.Publish({_userId, type}); });
}

void FriendButtonBase::UpdateButton(int64_t id, FriendStatus status) {
    _userId = id;
    for (const auto& entry : _buttons)
        entry.Button->gameObject().SetActive(Offers(status, entry.Type));
}

Task<std::optional<FriendStatus>> FriendButtonExecutor::ExecuteButtonAsync(int64_t id, FriendButtonType buttonType) {
    if (buttonType == Club) {
        co_await ClubPresenter::LoadAsync(id);
        co_return std::nullopt;
    }
    const Dialogue dialogue = GetDialogue(buttonType);
    const Popup popup = buttonType == Release ? Popup::ForDeletion() : Popup();
    if (dialogue.question && !co_await popup.ShowOkCancelPopupAsync(dialogue.question))
        co_return dialogue.whenDeclined;
    int refusal = 0;
    try {
        const FriendStatus status = co_await CallAsync(id, buttonType);
        // A request to somebody who has just sent one, too, accepts that.
        const bool accepts = buttonType == Request && status == FriendStatus::Friend;
        if (const char* result = accepts ? GetDialogue(Approve).result : dialogue.result)
            co_await Popup().ShowOkPopupAsync(result);
        co_return status;
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    co_await Popup("Error").ShowApiErrorPopupAsync(refusal);
    co_return GetStatusAfter(ApiStatusCode(refusal));
}

} // namespace Zav
