#pragma once
#include "client/ui/controls/Tab.h"
#include "client/ui/missions/MissionCell.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/services/IUserService.h"

namespace Zav {

class AchievementListView;
class MissionCategoryListView;
class MissionGroupBlockerView;
class MissionTopViewUIOverwriter;

/// The missions of one category, with a tab for each group; or the achievements.
class MissionTopView : public Component {
  public:
    void Initialize(Ptr<CharacterModule> characterModule, MileageStatus mileageStatus);
    /// Loads the category from the server and shows it. The newest call wins.
    Task<> SetMissionDetailAsync(MissionCategory currentCategory);
    void AddCategoryBadge(MissionCategory category, int count);

    FIELDS(_categoryListView, _cellListViewTab, _missionTabTitle, _missionCellListView, _achievementCellListView,
           _allReceiveButton, _completeText, _limitText, _groupBlocker, _missionTopViewUIOverwriter,
           _missionColorOverwriter)

  private:
    /// The missions of a category, as received from the server.
    struct Category;
    using Loaded = std::shared_ptr<const Category>;

    Task<> LoadMissionsAsync(MissionCategory category, CancellationToken isCurrent);
    void ShowTabs(Loaded loaded, float contentPosition);
    void ShowTab(const Category& loaded, int groupId, const std::function<void(std::vector<MissionCellModel>)>& show);
    bool IsBlocked(const Category& loaded, int groupId);
    MissionCellContext CreateContext(const Category& loaded);
    void ShowSkin(int groupId);
    Task<> ReceiveAllAsync(Loaded loaded);

    Task<> LoadAchievementsAsync(CancellationToken isCurrent);
    Task<> ReceiveAllAchievementsAsync();

    /// Replaces the action of the "collect all" button. Without an action it is disabled.
    void SetReceiveAll(std::function<void()> receive);
    void Thank();

    Ptr<MissionCategoryListView> _categoryListView;
    Ptr<Tab> _cellListViewTab;
    Ptr<Label> _missionTabTitle, _completeText, _limitText;
    Ptr<MissionCellListView> _missionCellListView;
    Ptr<AchievementListView> _achievementCellListView;
    Ptr<Button> _allReceiveButton;
    Ptr<MissionGroupBlockerView> _groupBlocker;
    Ptr<MissionTopViewUIOverwriter> _missionTopViewUIOverwriter;
    Ptr<MissionColorOverwriter> _missionColorOverwriter;

    Ptr<CharacterModule> _characterModule;
    MileageStatus _mileageStatus;
    Disposable _toggleDisposable;
    int _toggleSelect = 0; ///< kept when the category changes
    std::optional<MissionCategory> _shownCategory;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
