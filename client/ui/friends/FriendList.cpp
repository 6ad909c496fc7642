#include "client/ui/friends/FriendList.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/friends/FriendIdSearchPopup.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IFriendService.h"

TYPE_NAME(Zav::FriendListSaveData)
COMPONENT(Zav::FriendListSortView)
COMPONENT(Zav::FriendListSortPopup)
COMPONENT(Zav::FriendListCell)
COMPONENT(Zav::FriendListManager)

namespace Zav {
namespace {

using enum FriendStatus;

constexpr int MaxRequestCount = 50;

FilterItem<FriendProfile> CreateTab(FriendFilterType type, std::set<FriendStatus> statuses) {
    return {Zarodor::Helpers::EnumHelper::GetName(type),
            [statuses](const FriendProfile& entry) { return statuses.contains(entry.Status); }};
}

int GetMaxFriendCount() {
    const auto row = UserExpMaster::GetOrDefault(Player::Data()->Profile->Level.Value);
    return row ? row->MaxFriendCount : 0;
}

} // namespace

FriendListModel::FriendListModel(std::vector<FriendProfile> friends) {
    InitializeRelations<FriendSortType>(std::move(friends), FriendListSaveData::LoadShared(), &FriendProfile::CreatedAt,
                                        {CreateTab(FriendFilterType::Friend, {Friend, FavoriteFriend}),
                                         CreateTab(FriendFilterType::Sent, {Sent}),
                                         CreateTab(FriendFilterType::Pending, {Pending})});
}

void FriendListCell::Awake() {
    _profile->OnLoadUserProfileClick().Subscribe([this] {
        if (Context().OnLoadUserProfile)
            Context().OnLoadUserProfile();
    });
    AddSE(_selectButton->OnClick()).Subscribe([this] { Context().OnSelectedAsync(_userId).Forget(); });
}

void FriendListCell::UpdateData(const FriendProfile& data) {
    const bool isChoice = bool(Context().UpdateSelectButton);
    _userId = data.Profile->Id;
    _profile->SetData(*data.Profile);
    _lastLoginAt->SetText(DateTimeHelper::GetLastLoginString(data.Profile->LastLoginAt));
    _selectButton->gameObject().SetActive(isChoice);
    _buttonBase->gameObject().SetActive(!isChoice);
    if (isChoice)
        Context().UpdateSelectButton(*_selectButton, data);
    else
        _buttonBase->UpdateButton(_userId, data.Status);
    _favoriteFriendIcon->SetActive(data.Status == FavoriteFriend);
    _favoriteImage->SetActive(data.IsMusicFavorite);
}

Task<> FriendListManager::InitializeAsync(FriendListContext context,
                                          std::shared_ptr<FriendListOpenContext> sceneContext) {
    const CancellationToken token = DestroyToken();
    _onHandledFriendRequest = context.OnHandledFriendRequest;
    Initialize(context);
    auto friends = co_await ApiClient::Create<IFriendService>().GetFriendListAsync(context.TargetMusicId);
    token.ThrowIfCanceled();
    for (const auto& button : {_idSearchButton, _findFriendsButton})
        if (button)
            SetShowPopup<FriendIdSearchPopup>(
                AddSE(button->OnClick()),
                [onFound = context.OnSelectedAsync](FriendIdSearchPopup& popup) { return popup.ShowAsync(onFound); });
    Show(std::make_shared<FriendListModel>(std::move(friends)), std::move(sceneContext));
}

int FriendListManager::PendingFriends() const {
    return _model ? int(std::ranges::count(_model->AllData(), Pending, &FriendProfile::Status)) : 0;
}

std::string FriendListManager::EmptyMessage(int tab) const {
    using Text = DefinedGameTextType;
    constexpr std::array Subjects{Text::FriendListFriends, Text::FriendListRequested, Text::FriendListAwaitingApproval};
    return Format(Text::HasNobody, Subjects.at(size_t(tab)));
}

void FriendListManager::ShowCount(int count) {
    const bool isFriendTab = ShownTab() == int(FriendFilterType::Friend);
    _friendCountText->SetText(Format("{0}/{1}", count, isFriendTab ? GetMaxFriendCount() : MaxRequestCount));
    if (_findFriendsButton)
        _findFriendsButton->gameObject().SetActive(ShownTab() != int(FriendFilterType::Pending));
}

void FriendListManager::ListenTo(FriendListCell& cell) {
    cell.OnPressed()
        .Subscribe([this](const std::pair<int64_t, FriendButtonType>& press) {
            ExecuteAsync(press.first, press.second).Forget();
        })
        .AddTo(cell);
}

Task<> FriendListManager::ExecuteAsync(int64_t userId, FriendButtonType type) {
    const CancellationToken token = DestroyToken();
    const auto status = co_await FriendButtonExecutor::ExecuteButtonAsync(userId, type);
    if (token.IsCanceled())
        co_return;
    _model->UpdateStatus(userId, status);
    const bool isAnswer = type == FriendButtonType::Approve || type == FriendButtonType::Deny;
    if (isAnswer && status != Pending && _onHandledFriendRequest)
        _onHandledFriendRequest();
}

} // namespace Zav
