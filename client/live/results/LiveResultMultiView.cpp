/*
 * Fills one result cell per room member after a multiplayer live, and lets the player like,
 * befriend or block the others from there. InitializeAsync places the cells over the club
 * characters, fetches today's likes, then calls SetData for each occupied seat before it adds the
 * rank and the block button. Block clicks leave the cell as a seat index for BlockAsync and
 * UnblockAsync, while likes and friend requests are handled inside the cell. A communication
 * block, read once in SetData, stops those two; the block buttons switch the separate matchmaking
 * block.
 */
#include "client/live/results/LiveResultMultiView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/ui/friends/Blocks.h"
#include "client/ui/friends/FriendButton.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::LiveResultMultiViewCell)
COMPONENT(Zav::LiveResultMultiView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

/// Virtual players, who fill empty seats, have ids below 1.
bool IsOtherPlayer(int64_t userId) { return userId > 0 && userId != Player::Data()->Profile->Id; }

/// Awaits a call, and returns the status code if it is refused.
Task<std::optional<int>> RefusalOfAsync(Task<> call) {
    // Turns just an RpcException into a value, so that callers can branch on the status code;
    // other exceptions still reach the caller.
    try {
        co_await call;
    } catch (const RpcException& error) {
        co_return error.StatusCode();
    }
    co_return std::nullopt;
}

} // namespace

// A second call would subscribe the buttons again, so that one click sends two requests, and would
// move the block buttons by YOffset once more, because the offset is added to their current
// position.
void LiveResultMultiViewCell::SetData(const RoomUser& user, int score, ClearRank clearRank, Color color,
                                      LiveFriendStatus friendStatus, int index,
                                      const std::vector<int64_t>& likedUsers) {
    _index = index;
    _userId = user.Id;
    _friendStatus = friendStatus;
    _isCommunicationBlocked = Blocks::IsBlocked(user.Id, BlockStatus::Communication);
    _score->SetText(std::to_string(score));
    _nameBar->SetColor(color);
    _name->SetColor(color);
    _name->SetText(user.Name);
    // Shows the badge whose index equals the clear rank and hides the rest; ranks without a badge
    // leave a null entry.
    for (size_t i = 0; i < _clearRankObjects.size(); ++i)
        if (_clearRankObjects[i])
            _clearRankObjects[i]->SetActive(i == size_t(clearRank));

    RenderFriendStatus();
    AddSE(_friendRequestButton->OnClick()).Subscribe([this] { RequestFriendAsync().Forget(); });
    // Both buttons start hidden, and stay so for the local player and virtual players. SetButton
    // must therefore run after this method, or its choice is lost.
    for (const auto& button : {_blockButton, _unblockButton}) {
        button->gameObject().SetActive(false);
        if (!IsFullCombo(clearRank))
            Zarodor::Extensions::AddLocalPositionY(button->transform(), YOffset);
    }
    // The button and the icon are never visible together, and a communication block hides both.
    // The button also needs a real player other than the local one.
    const bool isLiked = std::ranges::count(likedUsers, user.Id) > 0;
    _likeButton->gameObject().SetActive(!_isCommunicationBlocked && !isLiked && IsOtherPlayer(user.Id));
    _likedIcon->SetActive(isLiked && !_isCommunicationBlocked);
    AddSE(_likeButton->OnClick()).Subscribe([this] { LikeAsync().Forget(); });
}

void LiveResultMultiViewCell::RenderFriendStatus() {
    const FriendStatus status = _friendStatus.Status;
    _friendRequestButton->gameObject().SetActive(_friendStatus.Available);
    _friendRequestButton->SetInteractable(status == FriendStatus::None || status == FriendStatus::Pending);
    // A status without a sprite leaves the current icon in place.
    if (size_t(status) < _friendStatusSprites.size())
        _friendStatusIcon->SetSprite(_friendStatusSprites[size_t(status)]);
}

void LiveResultMultiViewCell::RenderRank(int rank) {
    // Throws when there are fewer sprites than the rank needs, so the list must cover one rank per
    // player in a battle.
    _rankIcon->SetSprite(_rankSprite.at(size_t(rank)));
    _rankIcon->gameObject().SetActive(true);
}

void LiveResultMultiViewCell::SetButton(bool isBlock) {
    _blockButton->gameObject().SetActive(!isBlock);
    _unblockButton->gameObject().SetActive(isBlock);
}

void LiveResultMultiViewCell::SetScoreFramePosition(int formationPattern) {
    // An unknown formation uses the first entry. A negative one does too, since the cast makes it
    // a huge index. The list must not be empty.
    const CellPosition& at =
        _cellPositions.at(size_t(formationPattern) < _cellPositions.size() ? size_t(formationPattern) : 0);
    _scoreFrame->SetLocalPosition(at.ScorePosition);
    _friendRequestButton->transform().SetLocalPosition(at.FriendButtonPosition);
    _likeButton->transform().SetLocalPosition(at.LikeButtonPosition);
    _likedIcon->transform().SetLocalPosition(at.LikedIconPosition);
}

Stream<int> LiveResultMultiViewCell::IndexOnClick(const Button& button) const {
    // The index is read at the time of the click, not when the stream is created.
    return AddSE(button.OnClick().Select([this](Unit) { return _index; }));
}

Task<> LiveResultMultiViewCell::RequestFriendAsync() {
    if (_isCommunicationBlocked)
        co_return co_await Popup().ShowOkPopupAsync(Text::SendFriendRequestForBlockUser);
    // Taken before the call, because the cell may be destroyed while the request runs and its
    // members must not be touched then.
    const CancellationToken destroyed = DestroyToken();
    const auto status = co_await FriendButtonExecutor::ExecuteButtonAsync(_userId, FriendButtonType::Request);
    if (!status || destroyed.IsCanceled())
        co_return;
    _friendStatus.Status = *status;
    // Availability can be lost here but not regained: a result of None hides the button, other
    // results keep what it was.
    _friendStatus.Available &= *status != FriendStatus::None;
    RenderFriendStatus();
}

Task<> LiveResultMultiViewCell::LikeAsync() {
    const CancellationToken destroyed = DestroyToken();
    const auto refusal =
        co_await RefusalOfAsync(ApiClient::Create<IHomeService>().SendLikeAsync(_userId, LikeCategory::Multi));
    // Reaching the limit means that today's like was already sent, so after the popup the cell
    // goes on to show the player as liked. Another refusal ends here and leaves the button for a
    // new try. Without a refusal the optional is empty and both conditions are false.
    if (refusal == int(ApiStatusCode::LimitExceed))
        co_await Popup().ShowOkPopupAsync(Text::SentLikeToday);
    else if (refusal)
        co_return co_await Popup().ShowApiErrorPopupAsync(*refusal);
    // The call and the popup both take time, so this stops the method before it uses a cell that
    // is gone.
    destroyed.ThrowIfCanceled();
    _likeButton->gameObject().SetActive(false);
    _likedIcon->SetActive(true);
}

Task<> LiveResultMultiView::InitializeAsync(Ptr<MultiConnectionHolderModule> holder, Ptr<Camera> characterCamera,
                                            OrderedMap<int64_t, LiveFriendStatus> friendStatuses) {
    co_await UpdateCellPositionAsync(characterCamera);
    const auto users = holder->Users; // a copy, because players may leave during the call
    const auto plays = holder->PlayData;
    const auto liked = co_await ApiClient::Create<IUserService>().GetTodayLikedUsersAsync();
    const auto scoreOf = [&](const RoomUser& user) { return GetOrDefault(plays, user.Id).ScoreData.Score; };

    // Walks the cells rather than the users, so that cells of empty seats are switched off.
    for (size_t seat = 0; seat < _cell.size(); ++seat) {
        LiveResultMultiViewCell& cell = *_cell[seat];
        cell.gameObject().SetActive(seat < users.size());
        if (seat >= users.size())
            continue;
        const RoomUser& user = users[seat];
        cell.SetData(user, scoreOf(user), GetOrDefault(plays, user.Id).ClearRank,
                     MultiLiveConsts::PlayerTextColor.at(seat), GetOrDefault(friendStatuses, user.Id), int(seat),
                     liked);
        // The rank is the number of players with a strictly higher score, so equal scores share a
        // rank: 900, 700, 700 and 500 give 0, 1, 1 and 3.
        if (holder->IsBattle())
            cell.RenderRank(
                int(std::ranges::count_if(users, [&](auto& other) { return scoreOf(other) > scoreOf(user); })));
        if (IsOtherPlayer(user.Id))
            cell.SetButton(Blocks::IsBlocked(user.Id, BlockStatus::MatchMaking));
        // The id is captured by value, because `user` refers to the local copy of the list, which
        // ends with this method.
        cell.OnClickBlockButton().Subscribe([this, id = user.Id](int index) { BlockAsync(index, id).Forget(); });
        cell.OnClickUnBlockButton().Subscribe([this, id = user.Id](int index) { UnblockAsync(index, id).Forget(); });
    }
}

Task<> LiveResultMultiView::UpdateCellPositionAsync(Ptr<Camera> characterCamera) {
    constexpr Vector3 Height = {0, 1.3f, 0}; // of a character
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    const auto toLocal = [&](const Vector3& position) {
        const Vector3 onScreen = characterCamera->WorldToScreen(position);
        return Canvas::ToLocal(Vector2(onScreen.x, onScreen.y), transform()).value_or(Vector2());
    };
    // Projects the character's feet and a point 1.3 above them through the camera into this view's
    // space. The difference is the height on the canvas, so it shrinks for characters further
    // away. For feet at y = -200 and a head at y = -50, the parts above the head move up by 150.
    Zarodor::Extensions::ZipExecute(_cell, club->Characters(), [&](auto& cell, auto& character) {
        const Vector3 position = character->transform().Position();
        const Vector2 feet = toLocal(position), head = toLocal(position + Height);
        cell->transform().SetLocalPosition({feet.x, feet.y, 0});
        cell->SetScoreFramePosition(Player::Data()->ClubFormationId);
        cell->SetHeight(head.y - feet.y);
    });
}

Task<> LiveResultMultiView::BlockAsync(int seat, int64_t userId) {
    // Holds the cell across the call and tests it again afterwards, since the view may have closed
    // by then. The button changes only if the block succeeded.
    const auto cell = _cell.at(size_t(seat));
    if (co_await Blocks::BlockAsync(userId, BlockStatus::MatchMaking) && cell)
        cell->SetButton(true);
}

Task<> LiveResultMultiView::UnblockAsync(int seat, int64_t userId) {
    const auto cell = _cell.at(size_t(seat));
    if (!co_await Blocks::UnblockAsync(userId, BlockStatus::MatchMaking))
        co_return;
    // The confirmation comes first; the block button returns once the popup is closed.
    co_await Popup().ShowOkPopupAsync(Text::UnRegisterMatchingBlock);
    if (cell)
        cell->SetButton(false);
}

} // namespace Zav
