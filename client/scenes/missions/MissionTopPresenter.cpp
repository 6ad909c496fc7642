/*
 * Builds the mission screen: it works out which categories get a tab, picks a valid one to start
 * with, and connects the category list, the arrows and the character mission button. The chosen
 * category lives in a shared context that the selection handler updates. Loading and showing the
 * missions themselves is left to the mission top view; this code only switches between the mission
 * and the achievement area. Once the screen is open, the tutorial scene and the character follow,
 * with the menu and back buttons locked meanwhile.
 */
#include "client/scenes/missions/MissionTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/Term.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/home/KeptNotices.h"
#include "client/scenes/missions/BeginnersButton.h"
#include "client/scenes/missions/MissionCategoryListView.h"
#include "client/scenes/missions/MissionTopView.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/controls/NumberBadge.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IMissionService.h"

namespace Zav {
namespace {

/// Returns whether the player was invited, and updates the missions of inviters.
Task<InviteCodeInputStatus> GetInviteStatusAsync() {
    const DateTime now = DateTimeHelper::Now();
    // Without a running campaign neither of the two requests below is sent.
    if (!UserInviteCampaignMaster::Any(
            [now](auto& row) { return row->CpMissonStartDate <= now && now <= row->CpMissionEndDate; }))
        co_return InviteCodeInputStatus::InputUnavailable;
    // This comes before the status, and LoadCategoriesAsync asks for the badges only after this
    // method, so their counts can include the updated progress.
    co_await ApiClient::Create<IMissionService>().CheckAndUpdateInviterMissionProgressAsync();
    co_return co_await ApiClient::Create<IUserService>().GetInviteCodeStatusAsync(Player::Data()->Profile->Id);
}

/// `waiting` is the number of unclaimed rewards.
bool HasTab(const MissionGroupMaster& group, InviteCodeInputStatus status, int waiting) {
    // Outside its term a group gives no tab, even if rewards are still waiting.
    if (!IsValidTerm(group))
        return false;
    switch (group.Category) {
    case MissionCategory::Tutorial:
    case MissionCategory::Chart:
        return false;
    case MissionCategory::Invitee:
        return status == InviteCodeInputStatus::InputFinished;
    case MissionCategory::Inviter: // after the campaign nobody can be invited, only rewards can be claimed
        return waiting > 0 || UserInviteCampaignMaster::Any([](auto& campaign) { return IsValidTerm(*campaign); });
    default:
        return true;
    }
}

} // namespace

void MissionTopPresenter::Load(MissionCategory defaultCategory) {
    OpenScreenAsync<MissionTopPresenter>(std::make_shared<Context>(Context{defaultCategory})).Forget();
}

Task<> MissionTopPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    _characterModule->HideMessageWindowAsync().Forget(); // a line from the previous screen would hide behind the panels
    _titleHeaderModule->UpdateData(DefinedGameTextType::ZERava, DefinedGameTextType::VanticMixZovarori);
    ReloadOnNewDay(*this);
    RenewWithTermsOf<MissionGroupMaster>(*this);
    // The requested category may have no tab; a link to Chart, for example, never has one. Then
    // Daily is tried, and if that is missing too, the first tab is used. The check reads the
    // context on each call, so the second one tests Daily. The list is not empty, because
    // LoadCategoriesAsync adds the achievements in any case.
    const auto categories = co_await LoadCategoriesAsync();
    const auto isShown = [&](const auto& category) { return category.first == context->MissionCategory; };
    if (std::ranges::none_of(categories, isShown))
        context->MissionCategory = MissionCategory::Daily;
    if (std::ranges::none_of(categories, isShown))
        context->MissionCategory = categories.front().first;
    co_await BindCharacterMissionsAsync();
    const MileageStatus mileage = co_await MileageHelper::GetMileageStatusAsync();

    // The items must exist before SetMissionDetailAsync marks the selected one among them.
    _categoryListView->SetCategories(categories);
    BindCategories(context);
    SwitchView(context->MissionCategory);
    co_await HomePresenter::RefreshTutorialMissionInfo(co_await RequestHomeDataAsync());
    _beginnersButton->TryShowBeginner();
    // The view needs the character and the mileage before it loads, because its rows are built
    // with them.
    _missionTopView->Initialize(_characterModule, mileage);
    // Not awaited, so the screen can go on opening while the missions load.
    _missionTopView->SetMissionDetailAsync(context->MissionCategory).Forget();
    co_await StandardSceneBase::InitializeAsync();
}

Task<std::vector<std::pair<MissionCategory, int>>> MissionTopPresenter::LoadCategoriesAsync() {
    const InviteCodeInputStatus inviteStatus = co_await GetInviteStatusAsync();
    const auto badges = co_await ApiClient::Create<IMissionService>().GetMissionNotRewardBadgesAsync();
    std::vector<std::pair<MissionCategory, int>> categories;
    const auto count = [&](MissionCategory category) { return Zarodor::Extensions::GetOrDefault(badges, category); };
    // Several groups can share a category. The first one adds the tab, so the tabs follow the
    // order of the group list.
    const auto add = [&](MissionCategory category) {
        if (std::ranges::none_of(categories, [&](auto& other) { return other.first == category; }))
            categories.emplace_back(category, count(category));
    };
    for (const auto& group : MissionGroupMaster::GetList())
        if (group->Category != MissionCategory::Achievement && HasTab(*group, inviteStatus, count(group->Category)))
            add(group->Category);
    // Achievements need no group: they are skipped above and come last, unconditionally.
    add(MissionCategory::Achievement);
    co_return categories;
}

void MissionTopPresenter::BindCategories(std::shared_ptr<Context> context) {
    _categoryListView->OnScrollEvent()
        .Subscribe([this](Vector2 position) {
            // An arrow disappears within the last 5% on its side. At 0.97 only the down arrow is
            // visible, at 0.5 both are.
            _upArrow->gameObject().SetActive(position.y < 0.95f);
            _downArrow->gameObject().SetActive(position.y > 0.05f);
        })
        .AddTo(*this);
    AddSE(_categoryListView->OnSelected())
        .Subscribe([this, context](const MissionCategoryItem& item) {
            // Stored before loading starts, so the choice is kept even if loading fails.
            context->MissionCategory = item.Category;
            ShowCategoryAsync(item.Category).Forget();
        })
        .AddTo(*this);
    AddSE(_upArrow->OnClick()).Subscribe([this] { _categoryListView->ScrollTopOrBottom(false); });
    AddSE(_downArrow->OnClick()).Subscribe([this] { _categoryListView->ScrollTopOrBottom(true); });
}

// The area is switched only after loading, so the old content stays until the new one is ready. If
// loading throws, also because it was cancelled, there is no switch.
Task<> MissionTopPresenter::ShowCategoryAsync(MissionCategory category) {
    co_await _missionTopView->SetMissionDetailAsync(category);
    SwitchView(category);
}

void MissionTopPresenter::SwitchView(MissionCategory category) {
    _missionView->SetActive(category != MissionCategory::Achievement);
    _achievementView->SetActive(category == MissionCategory::Achievement);
}

Task<> MissionTopPresenter::BindCharacterMissionsAsync() {
    const auto badges = co_await ApiClient::Create<IMissionService>().GetCharacterMissionNotRewardBadgesAsync();
    int waiting = 0;
    // One badge stands for the waiting rewards of all characters together.
    for (const auto& [characterId, count] : badges)
        waiting += count;
    _characterMissionBadge->SetUp(waiting);
    _characterMissionButton->gameObject().SetActive(!IsInFirstTutorial());
    // The context is created once, together with the handler, so repeated presses pass the same
    // one to the character selection.
    SetLoadScene<CharacterSelectPresenter>(
        AddSE(_characterMissionButton->OnClick()),
        [context = std::make_shared<CharacterSelectPresenter::Context>()](CharacterSelectPresenter& screen) {
            return screen.InitializeAsync(context);
        });
}

void MissionTopPresenter::SetTransitButtonInteractable(bool interactable) {
    _menuButtonModule->SetInteractable(interactable);
    _backButtonModule->SetInteractable(interactable);
}

Task<> MissionTopPresenter::ShowCharacterAsync() {
    // Outside the first tutorial, or if there is no such character, a random one appears.
    const auto staff = IsInFirstTutorial() ? CharacterMaster::CafeStaff() : nullptr;
    if (staff)
        co_await _characterModule->ShowAsync(CharacterModule::Appearance{staff}, {}, Live2DUIPosition::Left);
    else
        co_await _characterModule->ShowRandomAsync(Live2DUIPosition::Left);
    co_await _characterModule->HideMessageWindowAsync();
}

Task<> MissionTopPresenter::FinishOpenAsync() {
    // The player must not leave while the tutorial scene or the character is loading. Both run
    // inside TryAsync, so that a failure does not leave the buttons locked.
    SetTransitButtonInteractable(false);
    if (IsInFirstTutorial())
        co_await TryAsync(this, [] {
            return TutorialFlows::PlayAdvVersion1Async(TutorialAdvSubId::FinishCardUpgradeMissionTop, false);
        });
    // If the character fails to load, the missions still work.
    co_await TryAsync(this, [this] { return ShowCharacterAsync(); });
    SetTransitButtonInteractable(true);
    // The navigator comes last, when the character is in place and the buttons work again.
    if (IsInFirstTutorial())
        TutorialNavigator::Show(_beginnersButton->BeginnersMissionButton(), "", 10, true, "");
    co_await StandardSceneBase::FinishOpenAsync();
}

class MissionTopDebugStarter : public ZavDebugStarter<MissionTopPresenter> {
  protected:
    Task<> InitializeAsync(MissionTopPresenter& screen) override {
        return screen.InitializeAsync(std::make_shared<MissionTopPresenter::Context>());
    }
};

} // namespace Zav

COMPONENT(Zav::MissionTopPresenter)
COMPONENT(Zav::MissionTopDebugStarter)

// The link's value may contain the number of a category.
HREF_TARGET(Scene, "MissionTop", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // Without a number the link opens Daily. A number whose category has no tab is replaced later,
    // in InitializeAsync.
    MissionTopPresenter::Load(MissionCategory(value.Number(1).value_or(int(MissionCategory::Daily))));
    return Done();
})
