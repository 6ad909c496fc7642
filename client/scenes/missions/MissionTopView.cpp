/*
 * Loads the missions or achievements of one category, turns them into rows and shows them with
 * tabs, badges, time limits, a skin and a button that collects everything. SetMissionDetailAsync
 * is the entry for both kinds, and collecting rewards leads back to it, so the view is rebuilt
 * from fresh data instead of being patched. Each load of missions produces one Category object,
 * which the tab and button handlers share. Initialize has to come first, because the character and
 * the mileage rank go into the context of each row.
 */
#include "client/scenes/missions/MissionTopView.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/missions/AchievementListView.h"
#include "client/scenes/missions/MissionCategoryListView.h"
#include "client/scenes/missions/MissionGroupBlockerView.h"
#include "client/scenes/missions/MissionTopViewUIOverwriter.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/profile/MileagePopups.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::MissionTopView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Creates the row for the reward of a completed panel.
MissionCellModel CreatePanelRow(const MissionPanelMaster& panel, int missionCount, const MissionPanelState* state) {
    MissionCellModel row;
    row.Title = ToText(Text::MissionComplateTitle);
    row.GroupId = panel.GroupId;
    row.PanelId = panel.Id;
    row.Rewards = panel.AllCompleteRewards();
    row.Step = panel.Step;
    row.Category = panel.Group()->Category;
    // For a panel the goal is the number of its missions.
    row.ConditionValue = missionCount;
    // The panel has no recorded progress, so the row keeps its default value and state.
    if (!state)
        return row;
    // States are compared by their order, so a count includes the given state and those after it.
    const auto count = [&](AchieveState least) {
        return int(std::ranges::count_if(state->Values, [&](auto& detail) { return detail.second.State >= least; }));
    };
    row.CurrentValue = count(AchieveState::JustComplete);
    // The panel's own state counts only once the rewards of all its missions are collected. With
    // five missions, two collected and three merely fulfilled, the row shows 5 of 5 but keeps its
    // default state.
    if (count(AchieveState::Completed) >= missionCount)
        row.State = state->State;
    return row;
}

/// Adds a row, unless its tables are incomplete.
template <class F> void TryAdd(std::vector<MissionCellModel>& rows, F create) {
    // The row is created before it is appended, so a failure leaves the list unchanged. Other
    // kinds of exceptions still get through and end the loading.
    try {
        rows.push_back(create());
    } catch (const Zarodor::KeyNotFoundException& error) {
        Log::Warning(Format("skipped a mission: {0}", error.what()));
    }
}

Task<> ShowMileageAsync() { co_await ShowPopupAsync<MileageTopPopup>(); }

} // namespace

// One load of a category: the server's answer and the rows made from it. Handlers keep it alive
// and work with the data that the player saw, even if a newer load has taken its place.
struct MissionTopView::Category {
    MissionCategory category = MissionCategory::Achievement;
    MissionDetailStatusResponse response;
    // Set when the object is created, which is before the request is sent. FindUnlessRestarted
    // compares it with the current time.
    DateTime loadedAt = DateTimeHelper::Now();
    // Shared and constant, because the contexts of the rows refer to the same groups.
    std::shared_ptr<const OrderedMap<int, MissionGroupState>> groups;
    std::vector<MissionGroupMaster::Row> tabs;
    std::vector<MissionPanelMaster::Row> panels;
    std::vector<MissionCellModel> panelRows, detailRows; ///< for all tabs

    const MissionGroupState* Find(int groupId) const { return Zarodor::Extensions::GetOrNull(*groups, groupId); }

    // Counts mission rows only, for the label on a group's tab. Rewards of panels are included
    // just in the count for the whole category.
    int CountWaiting(int groupId, const MissionCellContext& context) const {
        return int(std::ranges::count_if(detailRows, [&](const MissionCellModel& row) {
            return row.GroupId == groupId && row.IsRewardWaiting(context);
        }));
    }

    /// The number of collectable rewards in all groups, including those of panels.
    int CountAllWaiting(const MissionCellContext& context) const {
        const auto isWaiting = [&](const MissionCellModel& row) { return row.IsRewardWaiting(context); };
        return int(std::ranges::count_if(detailRows, isWaiting) + std::ranges::count_if(panelRows, isWaiting));
    }

    /// Whether there is something for "collect all".
    bool IsAnyClaimable(const MissionCellContext& context) const {
        // A mission must be fulfilled but not collected, and its step must be open. For panels the
        // goal must also be above zero, because a panel without missions has 0 of 0 and would
        // otherwise seem complete.
        return std::ranges::any_of(detailRows,
                                   [&](auto& row) {
                                       return row.GetState(context).State == AchieveState::JustComplete &&
                                              row.IsStepOpen(context);
                                   }) ||
               std::ranges::any_of(panelRows, [&](auto& row) {
                   return row.ConditionValue > 0 && row.CurrentValue >= row.ConditionValue &&
                          row.State != AchieveState::Completed && row.IsStepOpen(context);
               });
    }

    /// The panel's state in this list; null when its missions have begun anew since.
    const MissionPanelState* FindUnlessRestarted(const MissionPanelMaster& panel) const {
        // Compares the start of the period at loading with its start now. If a group's period
        // begins anew at 4:00, a list loaded at 3:59 is outdated at 4:01. The null then makes
        // GetGranted count each received reward in the answer as new.
        const auto master = panel.Group();
        const auto* group = Find(panel.GroupId);
        return group && master->GetMissionOpenPeriod(loadedAt).first ==
                            master->GetMissionOpenPeriod(DateTimeHelper::Now()).first
                   ? Zarodor::Extensions::GetOrNull(group->Panels, panel.Id)
                   : nullptr;
    }

    /// What "collect all" has granted: the rewards that its answer shows as received and this list did not. First those
    /// of the missions, then those of the panels that they complete.
    std::vector<Reward> GetGranted(const std::vector<MissionGroupState>& answer) const {
        std::vector<Reward> granted;
        const auto add = [&](const std::vector<RewardMaster::Row>& rewards) {
            for (const auto& reward : rewards)
                granted.push_back(ToReward(*reward));
        };
        // Completed panels are set aside until the loop has added the rewards of all missions.
        std::vector<MissionPanelMaster::Row> completed;
        for (const MissionGroupState& group : answer)
            for (const auto& [panelId, state] : group.Panels) {
                const auto panel = MissionPanelMaster::Get(panelId);
                const MissionPanelState* before = FindUnlessRestarted(*panel);
                for (const auto& [id, mission] : state.Values) {
                    const auto* old = before ? Zarodor::Extensions::GetOrNull(before->Values, id) : nullptr;
                    // A mission that the list did not know counts as not received before. One that
                    // was already collected is left out, so its reward is not shown a second time.
                    if (mission.State == AchieveState::Completed && (!old || old->State != AchieveState::Completed))
                        add(MissionDetailMaster::Get(id)->Rewards());
                }
                if (state.State == AchieveState::Completed && (!before || before->State != AchieveState::Completed))
                    completed.push_back(panel);
            }
        // Panels of the same step stay in the order of the answer.
        std::ranges::stable_sort(completed, {}, &MissionPanelMaster::Step);
        for (const auto& panel : completed)
            add(panel->AllCompleteRewards());
        return granted;
    }
};

void MissionTopView::Initialize(Ptr<CharacterModule> characterModule, MileageStatus mileageStatus) {
    // The module may be null, in which case Thank stays silent.
    _characterModule = std::move(characterModule);
    _mileageStatus = mileageStatus;
}

void MissionTopView::AddCategoryBadge(MissionCategory category, int count) {
    _categoryListView->OnAddBadgeCount(category, count);
}

Task<> MissionTopView::SetMissionDetailAsync(MissionCategory currentCategory) {
    // The selection is visible at once, before the server answers.
    _categoryListView->OnChangeCategory(currentCategory);
    // The loaders check this token after their request, before they change anything in the view,
    // so a cancelled load leaves the screen as it is.
    const CancellationToken isCurrent = _loadCanceller.Token();
    return currentCategory == MissionCategory::Achievement ? LoadAchievementsAsync(isCurrent)
                                                           : LoadMissionsAsync(currentCategory, isCurrent);
}

// An empty function disables the button. The old handlers are removed in any case, because
// otherwise one press would also collect for the categories shown earlier.
void MissionTopView::SetReceiveAll(std::function<void()> receive) {
    _allReceiveButton->SetInteractable(receive != nullptr);
    _allReceiveButton->OnClick().Clear();
    if (receive)
        AddSE(_allReceiveButton->OnClick()).Subscribe(std::move(receive));
}

void MissionTopView::Thank() {
    if (_characterModule)
        _characterModule->TalkAsync(Live2DUIChatCategory::Mission, true).Forget();
}

// ---- missions

Task<> MissionTopView::LoadMissionsAsync(MissionCategory category, CancellationToken isCurrent) {
    const auto loaded = std::make_shared<Category>();
    loaded->category = category;
    loaded->response = co_await ApiClient::Create<IMissionService>().GetMissionDetailsAsync(category);
    isCurrent.ThrowIfCanceled();
    loaded->groups = std::make_shared<const OrderedMap<int, MissionGroupState>>(loaded->response.Groups);

    // The missions per panel are counted in the loop over the details, before the panel rows that
    // need the number are created.
    std::map<int, int> missionCounts; // by panel
    std::set<int> panelIds;
    for (const auto& panel : MissionPanelMaster::GetList())
        if (const auto group = panel->Group(); group->Category == category && IsValidTerm(*group)) {
            loaded->panels.push_back(panel);
            panelIds.insert(panel->Id);
            // A group can have several panels but gets one tab, placed where its first panel
            // appears in the table.
            if (std::ranges::find(loaded->tabs, group) == loaded->tabs.end())
                loaded->tabs.push_back(group);
        }
    for (const auto& detail : MissionDetailMaster::GetList())
        if (panelIds.contains(detail->PanelId)) {
            // Counted before the row is created, so a mission that is skipped for incomplete
            // tables still belongs to the panel's goal.
            ++missionCounts[detail->PanelId];
            TryAdd(loaded->detailRows, [&] { return MissionCellModel(detail, 0); });
        }
    for (const auto& panel : loaded->panels) {
        const auto* group = loaded->Find(panel->GroupId);
        // Without a group the iterator is only a placeholder of the right type. The check for the
        // group below comes first, so it is never compared or read.
        const auto state = group ? group->Panels.find(panel->Id) : decltype(group->Panels.end())();
        TryAdd(loaded->panelRows, [&] {
            return CreatePanelRow(*panel, missionCounts[panel->Id],
                                  group && state != group->Panels.end() ? &state->second : nullptr);
        });
    }
    const MissionCellContext context = CreateContext(*loaded);
    // The rows were created with a value of 0. Their real progress depends on the context, which
    // needs the loaded groups.
    for (MissionCellModel& row : loaded->detailRows)
        row.CurrentValue = row.GetMissionConditionValue(context);

    // When the same category is loaded again, for example after a reward was collected, the list
    // keeps its position. Another category starts at 0.
    const bool isReload = std::exchange(_shownCategory, category) == category;
    ShowTabs(loaded, isReload ? _missionCellListView->GetContentPosition() : 0);
}

void MissionTopView::ShowTabs(Loaded loaded, float contentPosition) {
    const auto& tabs = loaded->tabs;
    const MissionCellContext context = CreateContext(*loaded);
    std::vector<Tab::Entry> labels;
    for (const auto& group : tabs)
        labels.emplace_back(group->Name, loaded->CountWaiting(group->Id, context));
    // Collecting a reward may have completed a panel, whose reward is now available.
    _categoryListView->OnSetBadgeCount(loaded->category, loaded->CountAllWaiting(context));
    _cellListViewTab->gameObject().SetActive(tabs.size() > 1);
    // Tabs make sense only for several groups. A single one shows its name as a title instead, and
    // only if it is time-limited.
    SetActiveFromParent(*_missionTabTitle, tabs.size() == 1 && loaded->category == MissionCategory::TimeLimited);
    if (tabs.size() == 1)
        _missionTabTitle->SetText(tabs.front()->Name);

    // The handler holds on to this load, because GetGranted compares the answer with the states
    // from before collecting.
    SetReceiveAll(loaded->IsAnyClaimable(context) ? [this, loaded] { ReceiveAllAsync(loaded).Forget(); }
                                                  : std::function<void()>());
    if (tabs.empty()) { // the last group has ended since the screen was opened
        // Without groups there are no rows either, so this empties the list and clears what
        // belonged to the previous group.
        ShowTab(*loaded, 0, [this](auto rows) { _missionCellListView->SetList(std::move(rows)); });
        return;
    }

    // The tab is remembered across loads and categories, so it has to be limited to the tabs that
    // exist now. If the fourth was open and only two are left, the second is selected.
    const int selected = std::min(_toggleSelect, int(tabs.size()) - 1);
    const Toggles toggles = _cellListViewTab->Create(labels, selected);
    const auto showAtLastPosition = ScrollToggleExtensions::Bind(toggles, *_missionCellListView);
    // The first call restores the position from before the reload; later ones use the last
    // position of each tab. The flag is shared because the handler outlives this method.
    const auto isFirst = std::make_shared<bool>(true);
    _toggleDisposable = OnSelectChanged(toggles).Subscribe([=, this](int index) {
        _toggleSelect = index;
        // The inner function may capture by reference, because ShowTab calls it before returning
        // and does not keep it.
        ShowTab(*loaded, loaded->tabs[size_t(index)]->Id, [&](std::vector<MissionCellModel> rows) {
            if (std::exchange(*isFirst, false))
                _missionCellListView->SetList(std::move(rows), contentPosition);
            else
                showAtLastPosition(std::move(rows), index);
        });
    });
    if (loaded->response.MusicResetFlag)
        Popup(Text::Confirm).ShowOkPopupAsync(Text::AutoLotteryMusicConfirmMessage).Forget();
}

void MissionTopView::ShowTab(const Category& loaded, int groupId,
                             const std::function<void(std::vector<MissionCellModel>)>& show) {
    const MissionCellContext context = CreateContext(loaded);
    // The cover has to be removed before IsBlocked, which may put up a new one.
    _groupBlocker->Dismiss();
    const bool isBlocked = IsBlocked(loaded, groupId);
    // Its message for an empty list would be visible through the cover.
    _missionCellListView->gameObject().SetActive(!isBlocked);
    // The context comes before the rows, which are handed over at the very end.
    _missionCellListView->Initialize(context);
    std::vector<MissionCellModel> rows;
    if (!isBlocked)
        for (const auto* source : {&loaded.panelRows, &loaded.detailRows})
            std::ranges::copy_if(*source, std::back_inserter(rows), [&](auto& row) { return row.GroupId == groupId; });
    // Rows with an open reward come first, then those already received, each part ordered by step.
    // The sort is stable and the panels were copied first, so within a step the panel stands above
    // its missions.
    std::ranges::stable_sort(rows, {}, [&](const MissionCellModel& row) {
        return std::pair(row.IsMissionRewardReceived(context), row.Step);
    });
    // Panels count like missions. A panel with four missions gives five rows: three fulfilled
    // missions show 3/5, and the fourth completes the panel as well, which gives 5/5.
    const auto reached = std::ranges::count_if(rows, [](auto& row) { return row.CurrentValue >= row.ConditionValue; });
    SetActiveFromParent(*_completeText, !isBlocked);
    _completeText->SetText(Format("{0}/{1}", int(reached), int(rows.size())));

    const auto group = MissionGroupMaster::GetOrDefault(groupId);
    // An unknown group gets an empty date, and its time limit stays hidden.
    const DateTime end = group ? group->GetMissionOpenPeriod(DateTimeHelper::Now()).second : DateTime();
    SetActiveFromParent(*_limitText, group && DateTimeHelper::NeedsRemainString(end));
    _limitText->SetText(DateTimeHelper::GetRemainString(end));
    ShowSkin(groupId);
    show(std::move(rows));
}

// More than a query: if the group is blocked, this also shows the cover with its explanation. Only
// monthly missions can be blocked.
bool MissionTopView::IsBlocked(const Category& loaded, int groupId) {
    if (loaded.category != MissionCategory::Monthly)
        return false;
    std::vector<MileageRank> ranks;
    for (const auto& panel : loaded.panels)
        if (panel->GroupId == groupId) {
            // One panel that is playable with the player's rank is enough to open the whole group.
            if (panel->IsPlayableMileageRank(_mileageStatus.Rank))
                return false;
            ranks.insert(ranks.end(), panel->MileageRanks.begin(), panel->MileageRanks.end());
        }
    // Without any listed rank there is nothing to ask for, so the group stays open.
    if (ranks.empty())
        return false;
    // The lowest of the ranks is named, since it is the nearest goal.
    _groupBlocker->Show(
        Format(Text::MonthlyMissionAlertText, Zarodor::Helpers::EnumHelper::GetName(std::ranges::min(ranks))),
        ToText(Text::ToMileage), [] { ShowMileageAsync().Forget(); });
    return true;
}

// The callbacks check the view before using it, because rows may still call them when it is gone.
// The category is copied, so a completed mission reloads the category it belongs to rather than
// whichever is selected by then.
MissionCellContext MissionTopView::CreateContext(const Category& loaded) {
    return {.MissionGroupStateDataList = loaded.groups,
            .ChallengeMusicId = loaded.response.ChallengeMusicId,
            .OnAddCategoryBadge =
                [self = Ptr(this)](MissionCategory category, int change) {
                    if (self)
                        self->AddCategoryBadge(category, change);
                },
            .OnCompleted = [self = Ptr(this), category = loaded.category]() -> Task<> {
                return self ? self->SetMissionDetailAsync(category) : Done();
            },
            .CharacterModule = _characterModule,
            .MileageRank = _mileageStatus.Rank};
}

void MissionTopView::ShowSkin(int groupId) {
    // Both resets come first, so a group without rows of its own gets the normal look and not that
    // of the previous group.
    _missionTopViewUIOverwriter->ResetOverwriteImages();
    _missionColorOverwriter->ResetOverwriteColors();
    if (auto images = MissionTopViewUIOverwriter::GetRows(groupId); !images.empty())
        _missionTopViewUIOverwriter->OverwriteImagesAsync(std::move(images)).Forget();
    _missionColorOverwriter->OverwriteColors(MissionColorOverwriter::GetRows(groupId));
}

Task<> MissionTopView::ReceiveAllAsync(Loaded loaded) {
    const MissionCategory category = loaded->category;
    const auto response = co_await ApiClient::Create<IMissionService>().ReceiveCategoryAllRewardsAsync(category);
    // The inventory is updated before the popups, which wait for the player.
    Player::UpdateInventory(response.Inventory);
    Thank();
    // The answer contains states and not a list of rewards, so what was granted is found by
    // comparing it with the earlier load.
    co_await RewardListPopup::ShowAsync(Text::AchievedRewards, "", loaded->GetGranted(response.Groups));
    co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
    SetMissionDetailAsync(category).Forget();
    // The reload above is not awaited, so it runs alongside this request. The new counts replace
    // those of all listed categories, not just this one.
    _categoryListView->OnSetBadges(co_await ApiClient::Create<IMissionService>().GetMissionNotRewardBadgesAsync());
}

// ---- achievements

Task<> MissionTopView::LoadAchievementsAsync(CancellationToken isCurrent) {
    const auto chains = co_await ApiClient::Create<IMissionService>().GetAchievementStatusAsync();
    // Nothing in the view has been touched up to here, so a cancelled load can simply stop.
    isCurrent.ThrowIfCanceled();
    const bool isReload = std::exchange(_shownCategory, MissionCategory::Achievement) == MissionCategory::Achievement;
    // Achievements have no group and therefore no skin; the one of the last mission group must not
    // remain.
    _missionTopViewUIOverwriter->ResetOverwriteImages();
    _missionColorOverwriter->ResetOverwriteColors();

    std::vector<AchievementRow> rows;
    // Fulfilled achievements get their own goal as their value and so count as reached. A chain
    // with two uncollected ones and a current one gives three rows. Ids that are missing in the
    // table are skipped.
    for (const auto& [chain, status] : chains)
        for (int id : status.ClearNotRewardIds)
            if (const auto achievement = AchievementMaster::GetOrDefault(id))
                rows.emplace_back(achievement, achievement->ConditionValue());
    for (const auto& [chain, status] : chains)
        if (const auto achievement = AchievementMaster::GetOrDefault(status.CurrentId))
            rows.emplace_back(achievement, status.Value);
    const bool isAnyClaimable = std::ranges::any_of(rows, [](const AchievementRow& row) {
        const auto& [achievement, value] = row;
        return value >= achievement->ConditionValue();
    });
    std::ranges::stable_sort(rows, {}, [](const AchievementRow& row) {
        const auto& [achievement, value] = row;
        // Reached achievements come first, because false sorts before true. The negative sign puts
        // higher event types first: of 7 and 2, the 7 leads. The id decides the rest, lowest
        // first.
        return std::tuple(value < achievement->ConditionValue(), -int(achievement->EventType), achievement->Id);
    });
    _achievementCellListView->SetData(std::move(rows),
                                      {.OnCompleted = [self = Ptr(this)]() -> Task<> {
                                           return self ? self->SetMissionDetailAsync(MissionCategory::Achievement)
                                                       : Done();
                                       },
                                       .OnAddCategoryBadge =
                                           [self = Ptr(this)](MissionCategory category, int change) {
                                               if (self)
                                                   self->AddCategoryBadge(category, change);
                                           },
                                       .CharacterModule = _characterModule},
                                      isReload ? _achievementCellListView->GetContentPosition() : 0);
    // Unlike for missions, no earlier data has to be kept, because the answer lists the ids that
    // were received.
    SetReceiveAll(isAnyClaimable ? [this] { ReceiveAllAchievementsAsync().Forget(); } : std::function<void()>());
}

Task<> MissionTopView::ReceiveAllAchievementsAsync() {
    const auto response = co_await ApiClient::Create<IMissionService>().ReceiveAllAchievementReward2Async();
    Player::UpdateInventory(response.Inventory);
    Thank();
    co_await ShowPopupAsync<AchievementCompletePopup>(response.ReceivedIds);
    co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
    // The badge is cleared directly, without another request for counts. The other categories keep
    // theirs.
    _categoryListView->OnSetBadgeCount(MissionCategory::Achievement, 0);
    SetMissionDetailAsync(MissionCategory::Achievement).Forget();
}

} // namespace Zav
