/*
 * Loads the home screen, connects its buttons and badges, and hides its interface when the player
 * is idle. InitializeAsync prepares the background and then calls GetHomeDataAsync, whose response
 * in _data feeds the queued notices, the carousels and the badges, so nothing that reads _data may
 * run before it. Notices are only queued during the load and are shown after OpenAsync has faded
 * the screen in. The beginner missions are kept per login outside the screen, so that static
 * functions can answer without one.
 */
#include "client/scenes/home/HomePresenter.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/NewDay.h"
#include "client/data/Term.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/fanactivity/VadozaderCharacterTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderThemeTopPresenter.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/home/HomeBackgroundView.h"
#include "client/scenes/home/HomeViews.h"
#include "client/scenes/home/KeptNotices.h"
#include "client/scenes/home/TutorialMissionBalloon.h"
#include "client/scenes/home/VadozaderCarousels.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/menu/HomeAndMenuButtons.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/notifications/VadozaderNotificationModule.h"
#include "client/ui/presents/PresentListPopUp.h"
#include "engine/input/Touches.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

namespace Zav {

class HomeDebugStarter : public ZavDebugStarter<HomePresenter> {};

namespace {

// Empty until a home response has arrived. The functions that read it then fall back to a default
// BeginnerMissionData.
PerLogin<std::optional<BeginnerMissionData>> beginnerMissions;

Task<> ConfirmReturnToTitleAsync() {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::ReturnToTitleConfirm))
        co_await SceneManager::LoadSceneAsync<TitlePresenter>();
}

/// Once a day, tells the player whose rankings they now lead or no longer lead.
void QueueVadozaderNews(const VadozaderHomeData& data) {
    using enum DefinedGameTextType;
    auto saved = VadozaderSaveData::Load();
    // The date is saved below even if there was no news, so the lists are looked at once a day at
    // most.
    if (saved.IsTopCharacterRankingsNotifiedToday())
        return;
    std::vector<VadozaderNotificationData> news;
    for (int characterId : data.FirstPlaceNoticeCharacters)
        news.push_back({ToText(VadozaderSupporterRankingTopNotificationTitle), characterId,
                        ToText(VadozaderSupporterRankingTopNotificationContent)});
    for (int characterId : data.FirstPlaceTakenNoticeCharacters)
        news.push_back({ToText(VadozaderSupporterRankingTopTakenNotificationTitle), characterId,
                        ToText(VadozaderSupporterRankingTopTakenNotificationContent)});
    VadozaderNotificationModule::AddNotification(news);
    saved.SaveTopCharacterRankingsNotifiedDate();
}

} // namespace

Task<> HomePresenter::RefreshTutorialMissionInfo(const HomeDataResponse& homeResponse) {
    // A server that does not mention the missions offers them.
    beginnerMissions = homeResponse.HomeBeginnerMissionInfo.value_or(BeginnerMissionData{true, 0});
    // Reads the value assigned just above, so the order matters. If the response has no mission
    // info, that value is true with 0 unrewarded missions.
    Player::TutorialMissionInfo().IsOffered = IsShowBeginnersButton();
    return Done();
}

// Tells a real answer from the default that the two functions below give before the first
// response.
bool HomePresenter::BeginnerButttonInitialized() { return beginnerMissions->has_value(); }

bool HomePresenter::IsShowBeginnersButton() {
    return beginnerMissions->value_or(BeginnerMissionData()).BeginnerMissionAvailable;
}

int HomePresenter::UnrewardedBeginnerMissionCount() {
    return beginnerMissions->value_or(BeginnerMissionData()).UnrewardedBeginnerMissionCount;
}

std::vector<Zarodor::Scene::ModuleField> HomePresenter::GetModuleFields() {
    return {_statusHeaderModule, _menuButtonModule, _characterModule, _footerMenu};
}

void HomePresenter::RenderNavigationUI(const Card* card) {
    _navigationUiData.SetSpriteAsync(card).Forget();
    _buttonsView->RenderNavigationUI(card);
}

// ---- loading

Task<> HomePresenter::InitializeAsync() {
    Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->ClearCacheAll();
    // Tasks may be left from an earlier load that failed or never opened. GetHomeDataAsync queues
    // the full set again, so they would otherwise run twice.
    ClearOpenTasks();
    ReloadOnNewDay(*this);
    RenewWithEvent(*this, EventMaster::GetCurrentOrDefault(DateTimeHelper::Now()));
    try {
        // Set only while the background is prepared. It has to be reset on both ways out, hence
        // the second reset in the handler, which also covers a failed request for the home data.
        NavigationGadgetData::Instance().SetTransitionStatus(true);
        co_await _background->InitializeAsync(_characterModule);
        NavigationGadgetData::Instance().SetTransitionStatus(false);
        co_await GetHomeDataAsync();
    } catch (...) { // the previous screen stays open
        NavigationGadgetData::Instance().SetTransitionStatus(false);
        throw;
    }

    // Spending diamonds can raise the mileage rank while home is open, so the check from the
    // opening is repeated here. AddTo ends the subscription together with the screen.
    _statusHeaderModule->OnRecoverVoltageByDiamond()
        .Subscribe([this] { NotifyNextMileageRankAsync().Forget(); })
        .AddTo(*this);
    _statusHeaderModule->ShowShopNoticeBadge();
    _statusHeaderModule->ShowPlayerScoreAsync().Forget();
    RenderNavigationUI(FavoriteCardHelper::GetUiNavigationCardOrDefault().get());
    _menuButtonModule->DisableHome();
    Merge(Player::OnChange(), _menuButtonModule->OnUpdateNotificationBadge())
        .Subscribe([this] { _notifyView->SetBadge(); })
        .AddTo(*this);
    AutoTrainingCompletionTimer::OnAutoTrainingComplete()
        .Subscribe([this] { _buttonsView->SetClubDoneBadgeVisible(); })
        .AddTo(*this);
    _campaignButtonBase->Create(CampaignButtonDisplayLocation::Home, MaxCampaignButtons);
    BindButtons();
    SetUpAutoHide();
    // Done only after the data has arrived. If the request fails, the previous screen stays open
    // and still has its way back.
    SceneManager::ClearBackSceneStack();
    co_await SetAllTutorialButtonsLockAsync();
}

Task<> HomePresenter::GetHomeDataAsync() {
    _data = std::make_shared<HomeDataResponse>(co_await RequestHomeDataAsync());
    GachaSaveData::UpdateEndDate(_data->GachaOverrideEndDate);
    // Must come before the balloon, which is given the mission state that this call stores.
    co_await RefreshTutorialMissionInfo(*_data);
    _tutorialMissionBalloon->InitializeAsync(IsShowBeginnersButton(), UnrewardedBeginnerMissionCount()).Forget();
    // Only fills the queue; the notices run once home is open. The announcements further down are
    // different: they are shown during the load.
    QueueOpenTasks();

    _buttonsView->SetBadge();
    _notifyView->SetBadge();
    _eventView->Render(_data->Events);
    _menuButtonModule->ShowInformationButton(_data->InformationIds);
    ShowVadozaderInfo();
    co_await ShowAnnouncementsAsync();
    // Cleared after the announcements because two of them read the list. If an exception leaves
    // ShowAnnouncementsAsync, the bonuses are kept for the next load.
    UnseenNotices().LoginBonuses.clear();
}

void HomePresenter::ShowVadozaderInfo() {
    std::vector<VadozaderThemeCarouselCellData> banners;
    for (const auto& theme : VadozaderUtility::GetOpenThemes())
        banners.emplace_back(theme->Id);
    // The carousel always gets at least one cell: without an open theme it shows the supporter
    // ranking.
    if (banners.empty())
        banners.push_back(VadozaderThemeCarouselCellData::CreateSupporterRankingCellData());
    _vadozaderThemeCarousel->SetData(std::move(banners));

    std::vector<VadozaderCharacterSupportRankingCarouselCellData> leaders;
    // Skips a missing leader and one without a profile, so the ranking carousel gets between 0 and
    // 2 cells and is hidden at 0.
    const auto add = [&](const auto& leader, VadozaderCharacterSupportRankingViewType type) {
        if (leader && leader->Profile)
            leaders.emplace_back(*leader, type);
    };
    if (const auto& data = _data->VadozaderHomeData) {
        add(data->OverallTopSupporterUser, VadozaderCharacterSupportRankingViewType::TopCharacter);
        add(data->SelfTopCharacterSupporterUser, VadozaderCharacterSupportRankingViewType::RecentSupportCharacter);
    }
    _vadozaderRankingCarousel->gameObject().SetActive(!leaders.empty());
    if (leaders.empty())
        return;
    _vadozaderRankingCarousel->SetData(std::move(leaders));
    // The value is present here, because leaders can be filled only from VadozaderHomeData.
    // Without leaders no news is queued, and the day is not marked as notified.
    QueueVadozaderNews(*_data->VadozaderHomeData);
}

Task<> HomePresenter::OpenAsync() {
    _buttonsView->UpdateButton(Class(), false);
    _footerMenu->UpdateDataAsync().Forget();
    // Removes the loading display that ShowAnnouncementsAsync may have put above the last
    // announcement.
    InSceneLoading::HideAsync().Forget();
    co_await FadeModuleBase::OpenAsync();
    // After the fade, so that the last announcement stays on screen until home can be seen.
    co_await UnloadLoginModuleAsync();
}

// ---- buttons and badges

void HomePresenter::BindButtons() {
    SetLoadScene<CardTopPresenter>(_buttonsView->OnPushUnitButton());
    SetLoadScene<StoryTopPresenter>(_buttonsView->OnPushStoryButton());
    _notifyView->OnPushMissionButton().Subscribe([] { MissionTopPresenter::Load(MissionCategory::Daily); });
    _buttonsView->OnPushGachaButton().Subscribe(
        [] { GachaTopPresenter::LoadAsync({.ForceSelectLastCheckedGachaIndex = false}).Forget(); });
    _buttonsView->OnPushClubButton().Subscribe([] { ClubPresenter::LoadAsync().Forget(); });
    _notifyView->OnPushExchangeShopButton().Subscribe([] { ExchangeShopListPresenter::LoadAsync().Forget(); });

    SetShowPopup<PresentListPopUp>(_notifyView->OnPushPresentIconButton());
    _notifyView->OnUpdatePresent().Subscribe([this] { UpdatePresentAsync().Forget(); }).AddTo(*this);

    _vadozaderRankingCarousel->OnClickedSelectedCell().Subscribe(
        [] { VadozaderCharacterTopPresenter::LoadVadozaderCharacterTopAsync().Forget(); });
    _vadozaderThemeCarousel->OnSelectTheme().Subscribe([](int themeId) {
        // The supporter ranking shares the carousel with the themes but has a screen of its own,
        // so its id is sorted out first.
        if (themeId == VadozaderUtility::SupporterRankingThemeId)
            VadozaderCharacterTopPresenter::LoadVadozaderCharacterTopAsync().Forget();
        else
            VadozaderThemeTopPresenter::LoadAsync(themeId).Forget();
    });

    // The first function handles the key and returns true to consume it. The second reports when
    // this screen no longer exists, so that the registration can end with it.
    AndroidBackKey::RegisterCallback(
        [] {
            ConfirmReturnToTitleAsync().Forget();
            return true;
        },
        [self = Ptr<HomePresenter>(this)] { return !self; });
}

Task<> HomePresenter::UpdatePresentAsync() {
    // Taken before the request, because the screen may be destroyed during the wait and its fields
    // must not be used then. Only the information badge is updated; _data keeps the response from
    // the load.
    const CancellationToken token = DestroyToken();
    const HomeDataResponse response = co_await RequestHomeDataAsync();
    token.ThrowIfCanceled();
    _menuButtonModule->UpdateInformationBadge(response.InformationIds);
}

// ---- hiding the interface

void HomePresenter::SetUpAutoHide() {
    _background->OnPushHideUIButton().Subscribe([this] { HideUiAsync().Forget(); });
    const HomeScreenDisplayConfig& config = Player::Data()->Profile->HomeScreenDisplayConfig;
    // Without this setting _autoHideSeconds stays empty and Update does nothing, but the hide
    // button still works.
    if (config.EnableAutoHideUi)
        _autoHideSeconds = _secondsUntilHide = float(config.AutoHideSeconds);
}

void HomePresenter::Update() {
    const bool isCovered = PopupRoot::AnyPopup() || Zarodor::ADV::ADVInstanceManager::Current();
    // While something covers home the countdown pauses and is not restarted: with 4 seconds left
    // when a popup opens, 4 are left when it closes.
    if (!_autoHideSeconds || _isUiHidden || isCovered || SceneManager::IsLoading())
        return;
    // A touch starts the full time again. With a setting of 10 seconds and 3 left, the value goes
    // back to 10; without a touch each frame subtracts its duration until 0 is reached.
    if (Touches::IsDown())
        _secondsUntilHide = *_autoHideSeconds;
    else if ((_secondsUntilHide -= Time::Delta()) <= 0)
        HideUiAsync().Forget();
}

Task<> HomePresenter::HideUiAsync() {
    // The button and the countdown can both get here. Whoever comes second finds the flag set and
    // leaves.
    if (std::exchange(_isUiHidden, true))
        co_return;
    co_await _background->HideUiAsync();
    _isUiHidden = false;
    // Without a fresh value the countdown would still be at or below 0 and would hide the
    // interface again at once. The 0 for a missing setting is not used, since Update returns
    // earlier.
    _secondsUntilHide = _autoHideSeconds.value_or(0);
}

} // namespace Zav

COMPONENT(Zav::HomePresenter)
COMPONENT(Zav::HomeDebugStarter)
