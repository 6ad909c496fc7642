/*
 * Makes objects on the map react to taps. A button plays its animation and sends its configured
 * events, and the handlers registered below for animation events play sounds, open a popup of
 * linked destinations or count the tap. The popup makes one cell per destination, closes when one
 * is chosen and then loads that scene. Tap counts are kept in the local save data and reported to
 * the server when the app pauses or the target is reached, until the server has accepted a count
 * that meets the target.
 */
#include "client/scenes/map/objects/MapObjectBehaviour.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/map/MapSaveData.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "engine/device/ApplicationEvents.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/TowerMaster.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::MapObjectButton)
COMPONENT(Zav::MapObjectBehaviour)
COMPONENT(Zav::MapLoadSceneSelectCellView)
COMPONENT(Zav::MapLoadSceneSelectPopup)
COMPONENT(Zav::MapObjectTapCountBehaviour)

ANIMATION_EVENT(Zav::MapObjectBehaviour, ShowLoadSceneSelectPopup)
ANIMATION_EVENT(Zav::MapObjectBehaviour, PlayMapSound)
ANIMATION_EVENT(Zav::MapObjectBehaviour, PlayStampVoice)
ANIMATION_EVENT(Zav::MapObjectBehaviour, PlayOutGameSE)
ANIMATION_EVENT(Zav::MapObjectBehaviour, Vibrate)
ANIMATION_EVENT(Zav::MapObjectTapCountBehaviour, IncrementCount)

namespace Zav {

using LoadSceneType = MapObjectBehaviour::LoadSceneType;

// The events are sent to the button's own object, even if it has no animation to play.
void MapObjectButton::Awake() {
    _button->OnClick().Subscribe([this] {
        if (const auto animation = GetComponent<Animation>())
            animation->Play();
        for (const AnimationEvent& event : _events)
            event.Send(gameObject());
    });
}

// Uses the second of the configured titles. If there are fewer than two or it is empty, the
// general confirmation title appears instead.
void MapObjectBehaviour::ShowLoadSceneSelectPopup() {
    constexpr size_t English = 1;
    const bool hasTitle = _popupTitles.size() > English && !_popupTitles[English].empty();
    const GameText title = hasTitle ? GameText(_popupTitles[English]) : GameText(DefinedGameTextType::Confirm);
    ShowPopupAsync<MapLoadSceneSelectPopup>(title, _loadScenes).Forget();
}

void MapObjectBehaviour::PlayMapSound(int soundId) { SoundPlayer::PlayMap(soundId); }

void MapObjectBehaviour::PlayStampVoice(int stampId) {
    // An id without a master row is ignored, so outdated data on an object only leaves it silent.
    if (const auto stamp = StampMaster::GetOrDefault(stampId))
        SoundPlayer::PlayStamp(*stamp);
}

void MapObjectBehaviour::PlayOutGameSE(int soundId) {
    if (SoundPlayer::SE().Exists(OutgameSE(soundId)))
        SoundPlayer::SE().Play(OutgameSE(soundId));
}

// ---- linked tours and towers

std::pair<std::string, std::string> MapLoadSceneSelectCellView::GetContext(const Destination& destination) {
    // An unknown tower keeps its label and loses only the banner. Other scene types give two empty
    // strings, which `Setup` shows as a cell without banner or text.
    switch (destination.SceneType) {
    case LoadSceneType::Tower: {
        const auto tower = TowerMaster::GetOrDefault(destination.Id);
        return {tower ? tower->GetBannerPath() : "", GameText(DefinedGameTextType::Tower)};
    }
    case LoadSceneType::Quest:
        return {QuestMapMaster::QuestBannerUrl(destination.Id), "Vantic Mix Tours"};
    default:
        return {};
    }
}

void MapLoadSceneSelectCellView::Setup(const Destination& destination) {
    const auto [banner, label] = GetContext(destination);
    gameObject().SetActive(true);
    _text->SetText(label);
    _bannerImage->SetEnabled(!banner.empty());
    if (!banner.empty())
        BindAsync(TextureCache::Instance().GetOrLoadAsync(banner), *_bannerImage, DestroyToken()).Forget();
    // Captures a copy of the destination, because the reference belongs to the caller's list and
    // the tap may come later.
    AddSE(_button->OnClick()).Subscribe([this, destination] { _onClick.Publish(destination); });
}

// Completes when the popup is hidden. The cells are made before it is shown, so that it opens with
// its full content.
Task<> MapLoadSceneSelectPopup::ShowAsync(std::string title, std::vector<Destination> destinations) {
    SetTitle(title);
    for (const Destination& destination : destinations) {
        if (destination.SceneType == LoadSceneType::None)
            continue;
        // The template is copied under its own parent, so the cells join the same layout. `Setup`
        // activates each copy.
        auto& cell = Copy(*_viewBase, _viewBase->transform().Parent());
        cell.Setup(destination);
        cell.OnClick().Subscribe([this](const Destination& chosen) { ChooseAsync(chosen).Forget(); }).AddTo(*this);
    }
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
}

// The popup is hidden before the next scene starts to load. The destination is passed by value,
// because it must outlive the wait.
Task<> MapLoadSceneSelectPopup::ChooseAsync(Destination destination) {
    co_await HideAsync();
    co_await LoadSceneAsync(destination);
}

Task<> MapLoadSceneSelectPopup::LoadSceneAsync(Destination destination) {
    if (destination.SceneType == LoadSceneType::Tower) {
        const auto tower = TowerMaster::GetOrDefault(destination.Id);
        // A tower that is unknown or outside its term is replaced by null, so the selection scene
        // is still loaded but without that tower.
        return TowerSelectPresenter::LoadTowerAsync(tower && IsValidTerm(*tower) ? tower : nullptr);
    }
    if (destination.SceneType == LoadSceneType::Quest)
        return QuestMapPresenter::LoadAsync(QuestMapMaster::GetOrDefault(destination.Id));
    // For other scene types the choice only closes the popup.
    return Done();
}

// ---- tap counts

void MapObjectTapCountBehaviour::Start() {
    const auto taps = MapObjectSaveData::Current().GetTappedCounts(AchievementId);
    _totalCount = taps.count;
    _isFinished = taps.isFinished;
    // Set after the stored values are in place. Until then `IncrementCount` ignores taps, which
    // would otherwise overwrite the stored count with one that started at 0.
    _isInitialized = true;
    ApplicationEvents::Paused()
        .Subscribe([this](bool isPaused) {
            if (isPaused)
                ReportProgress();
        })
        .AddTo(*this);
    // No call can be sent during shutdown. The count is stored, and reported at the next visit.
    ApplicationEvents::Quitting().Subscribe([this] { _isInitialized = false; }).AddTo(*this);
}

void MapObjectTapCountBehaviour::IncrementCount() {
    if (!_isInitialized || _isFinished)
        return;
    // Each tap is stored at once, so a count below the target survives even if no report is ever
    // sent.
    MapObjectSaveData::Current().SaveParameter(AchievementId, ++_totalCount, false);
    if (_totalCount >= TriggerCount)
        SaveAndRequestTapCountAsync(true).Forget();
}

// Nothing is sent before the stored count is loaded, after the target has been accepted, or if
// there are no taps at all.
void MapObjectTapCountBehaviour::ReportProgress() {
    if (_isInitialized && !_isFinished && _totalCount != 0)
        SaveAndRequestTapCountAsync().Forget();
}

Task<> MapObjectTapCountBehaviour::SaveAndRequestTapCountAsync(bool isFromTap) {
    const int sentCount = _totalCount; // the player may continue tapping during the call
    try {
        co_await ApiClient::Create<IMissionService>().ProcessTapCountOfMapObjectAsync(AchievementId, sentCount);
        // Tests the count that the server received, not the current one. With a target of 10, a
        // report of 9 does not finish the object even if a tenth tap arrives during the call; that
        // tap sends its own report.
        if (sentCount >= TriggerCount) {
            _isFinished = true;
            // Stores the current count, which includes taps made during the call.
            MapObjectSaveData::Current().SaveParameter(AchievementId, _totalCount, true);
        }
        co_return;
    } catch (const RpcException& error) {
        // Only an ended term is handled here; other errors go on to the caller.
        if (!error.Is(ApiStatusCode::TermsNotValid))
            throw;
    }
    // Only a tap may take the player out of the event, not a report sent on pause. `IsAlive` comes
    // before the member access, because the object may have been destroyed during the call. The
    // exchange stops further counting and lets only the first of several failed calls leave.
    if (!isFromTap || !IsAlive() || !std::exchange(_isInitialized, false))
        co_return;
    co_await LeaveEndedEventAsync();
}

} // namespace Zav
