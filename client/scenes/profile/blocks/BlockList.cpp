/*
 * Fills the two tabs of blocked players and lets the player lift a block from either. The manager
 * fetches the entries, wraps them in a model with one filter per tab, and listens to the unblock
 * button of its cells. The tab on display decides which kind of block is lifted and which limit is
 * shown. After a successful unblock the model's entry is updated in place rather than fetched
 * again.
 */
#include "client/scenes/profile/blocks/BlockList.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/friends/Blocks.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IUserService.h"

TYPE_NAME(Zav::BlockListSaveData)
COMPONENT(Zav::BlockListSortView)
COMPONENT(Zav::BlockListSortPopup)
COMPONENT(Zav::BlockListCell)
COMPONENT(Zav::BlockListManager)

namespace Zav {
namespace {

FilterItem<BlockedPlayerProfile> CreateTab(BlockFilterType type, BlockStatus status) {
    return {Zarodor::Helpers::EnumHelper::GetName(type), [status](const BlockedPlayerProfile& entry) {
                return entry.Status == status || entry.Status == BlockStatus::Complete;
            }};
}

// Any tab other than Matching counts as Communication.
BlockStatus KindOf(int tab) {
    return tab == int(BlockFilterType::Matching) ? BlockStatus::MatchMaking : BlockStatus::Communication;
}

/// Returns the status after one kind of block is removed.
BlockStatus GetRest(BlockStatus status, BlockStatus lifted) {
    // A single block leaves nothing behind. Complete stands for both kinds, so lifting MatchMaking
    // from it leaves Communication, and the reverse.
    if (status != BlockStatus::Complete)
        return BlockStatus::None;
    return lifted == BlockStatus::MatchMaking ? BlockStatus::Communication : BlockStatus::MatchMaking;
}

} // namespace

// The tabs must be in the order of BlockFilterType, because KindOf compares the tab index with the
// enum's value.
BlockListModel::BlockListModel(std::vector<BlockedPlayerProfile> blockedPlayer) {
    InitializeRelations<BlockSortType>(std::move(blockedPlayer), BlockListSaveData::LoadShared(),
                                       &BlockedPlayerProfile::BlockedAt,
                                       {CreateTab(BlockFilterType::Matching, BlockStatus::MatchMaking),
                                        CreateTab(BlockFilterType::Communication, BlockStatus::Communication)});
}

void BlockListCell::Awake() {
    AddSE(_unBlockButton->OnClick());
    const auto onTap = Context().OnLoadUserProfile;
    // Without a callback the plate is disabled, so it does not react to taps.
    _plateButton->SetEnabled(bool(onTap));
    if (onTap)
        _plateButton->OnClick().Subscribe(onTap);
}

void BlockListCell::UpdateData(const BlockedPlayerProfile& data) {
    _userId = data.Profile->Id;
    _profile->SetData(*data.Profile);
    _lastLoginAt->SetText(DateTimeHelper::GetLastLoginString(data.Profile->LastLoginAt));
}

Stream<int64_t> BlockListCell::OnPressed() const {
    // The id is read at the click and not at subscription, so a cell that is given other data
    // publishes the player it shows now.
    return _unBlockButton->OnClick().Select([this](Unit) { return _userId; });
}

Task<> BlockListManager::InitializeAsync(BlockListContext context, std::shared_ptr<BlockListOpenContext> sceneContext) {
    const CancellationToken token = DestroyToken();
    Initialize(std::move(context));
    auto blocked = co_await ApiClient::Create<IUserService>().GetBlockedUsersArrayAsync();
    token.ThrowIfCanceled();
    Show(std::make_shared<BlockListModel>(std::move(blocked)), std::move(sceneContext));
}

std::string BlockListManager::EmptyMessage(int tab) const {
    return KindOf(tab) == BlockStatus::MatchMaking ? "No users are blocked from matching."
                                                   : "No users are blocked from communication.";
}

void BlockListManager::ShowCount(int count) {
    // A missing master value gives a limit of 0, so three entries would read "3/0".
    const auto most = CommonValueMaster::GetOrDefault(KindOf(ShownTab()) == BlockStatus::MatchMaking
                                                          ? CommonValueType::MatchingBlockMaxCount
                                                          : CommonValueType::CommunicationBlockMaxCount);
    _blockCountText->SetText(Format("{0}/{1}", count, most ? most->Value : 0));
}

void BlockListManager::ListenTo(BlockListCell& cell) {
    cell.OnPressed().Subscribe([this](int64_t userId) { UnblockAsync(userId).Forget(); }).AddTo(cell);
}

Task<> BlockListManager::UnblockAsync(int64_t userId) {
    const CancellationToken token = DestroyToken();
    // Remembered before the wait, since the shown tab could change before the answer arrives.
    const BlockStatus kind = KindOf(ShownTab());
    if (!co_await Blocks::UnblockAsync(userId, kind) || token.IsCanceled())
        co_return;
    // Leaves the loop right after the update, so it does not continue over data that has just
    // changed.
    for (const auto& entry : _model->AllData())
        if (entry.Profile->Id == userId)
            co_return _model->UpdateStatus(userId, GetRest(entry.Status, kind));
}

} // namespace Zav
