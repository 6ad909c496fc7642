#pragma once
#include "client/ui/friends/RelationList.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/player/FriendProfile.h"

namespace Zav {

ENUM(BlockFilterType, Matching, Communication)
ENUM(BlockSortType, RegisterDate NAMED("By Entry Date"), LastLoginDate NAMED("Last Log-in"), Level NAMED("Rank"))

/// The callbacks of the screen with the block list.
struct BlockListContext {
    std::function<Task<>(int64_t userId)> OnSelectedAsync; ///< opens a player's profile; unused by the rows
    std::function<void()> OnLoadUserProfile;               ///< called when a row is tapped
};

/// The place in the block list. Share it between visits, so that it is restored.
struct BlockListOpenContext {
    BlockFilterType FilterType = BlockFilterType::Matching;
    float ScrollPosition = 0;
};

struct BlockListSaveData : SortFilterSaveData<BlockListSaveData> {
    FIELDS(SortFilterSetting)
};

/// A player who is blocked in both ways is listed on both tabs.
class BlockListModel final : public RelationListModel<BlockedPlayerProfile> {
  public:
    explicit BlockListModel(std::vector<BlockedPlayerProfile> blockedPlayer);
};

class BlockListSortView : public SortFilterViewBase<FakeEnum, BlockSortType, BlockedPlayerProfile> {};
class BlockListSortPopup : public SortFilterPopup<BlockListSortView, FakeEnum, BlockSortType, BlockedPlayerProfile> {};

class BlockListCell : public Zarodor::List::ListItemViewBase<BlockedPlayerProfile, BlockListContext> {
  public:
    void UpdateData(const BlockedPlayerProfile& data) override;
    /// Publishes the id of the player when the unblock button is pressed.
    Stream<int64_t> OnPressed() const;

    void Awake() override;

    FIELDS(own(_profile), own(_plateButton), _lastLoginAt, _unBlockButton)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Button> _plateButton;
    Ptr<Label> _lastLoginAt;
    Ptr<Button> _unBlockButton;
    int64_t _userId = 0;
};

class BlockListManager : public RelationListManager<BlockListCell, BlockedPlayerProfile, BlockListContext,
                                                    BlockListModel, BlockSortType, BlockListSortPopup> {
  public:
    Task<> InitializeAsync(BlockListContext context, std::shared_ptr<BlockListOpenContext> sceneContext);

    MORE_FIELDS(RelationListManager, _blockCountText)

  protected:
    std::string EmptyMessage(int tab) const override;
    void ShowCount(int count) override;
    void ListenTo(BlockListCell& cell) override;

  private:
    Task<> UnblockAsync(int64_t userId);

    Ptr<Label> _blockCountText;
};

} // namespace Zav
