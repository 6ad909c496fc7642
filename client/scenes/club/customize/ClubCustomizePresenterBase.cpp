/*
 * Connects the model of spots and items with the list, the spot selector, the cameras and the room
 * behind them. A change of the selected spot or of the sort and filter settings leads to `Render`,
 * which brings all views in line with the model. Derived screens edit a layout with `Toggle`, save
 * it themselves, then call `ShowItemAsync` and `TakeThumbnailAsync`. The initialization with a
 * list must be complete before any of these run, since they rely on the model and the background
 * module.
 */
#include "client/scenes/club/customize/ClubCustomizePresenterBase.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/club/customize/ClubCustomizeSpotSelector.h"
#include "client/scenes/club/customize/ClubItemSortFilterPopup.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "engine/storage/Folders.h"

namespace Zav {

Task<> ClubCustomizePresenterBase::InitializeAsync(Ptr<ClubCustomizeModel::List> list) {
    TutorialFlows::OnLoadClubTutorialScene();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Club, DefinedGameTextType::Customize);
    _model = std::make_shared<ClubCustomizeModel>(*list, [](const ClubItem&) { return true; });
    // Awaited before the subscriptions below, because `Render` uses the background module without
    // a null check.
    _backgroundModule = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await _backgroundModule->SetAsync({}, nullptr);

    list->Initialize(_model);
    _spotSelctor->Initialize(_model);
    _model->SelectedSpot.Subscribe([this] { Render(); }).AddTo(*this);
    _model->OnUpdateSetting().Subscribe([this] { Render(); }).AddTo(*this);
    AddSE(_sortFilterButton->OnClick()).Subscribe([this] { EditFilterAsync().Forget(); });
    AddSE(_hideUIButton->OnClick()).Subscribe([this] { ShowRoomAsync(false).Forget(); });
    AddSE(_liveViewButton->OnClick()).Subscribe([this] { ShowRoomAsync(true).Forget(); });
}

void ClubCustomizePresenterBase::Render() {
    const auto spot = _model->SelectedSpot.Value();
    _spotSelctor->UpdateView(spot);
    _model->SetList();
    _backgroundModule->PlayEffectOneSpot(spot->Id);
    (spot->IsDisk() ? _backgroundModule->DiscViewOpenAsync(_clubCamera->transform())
                    : _backgroundModule->DiscViewCloseAsync(_clubCamera->transform()))
        .Forget();
    // A keyword and a filter narrow the list independently, so either one alone switches the icon.
    const bool isNarrowed = !_model->SearchKeyword.empty() || _model->IsFilterEnable();
    BindSprite(isNarrowed ? _filterOnSprite : _filterOffSprite, *_sortFilterIcon);
}

Task<> ClubCustomizePresenterBase::EditFilterAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<ClubItemSortFilterPopup>();
    // The handlers hold the model itself rather than this screen, and the subscription ends with
    // the popup.
    popup->OnSearch().Subscribe([model = _model](const std::string& keyword) { model->Search(keyword); }).AddTo(*popup);
    popup->OnClickResetButton().Subscribe([model = _model, popup] {
        model->Search("");
        popup->SetKeyword("");
    });
    // Shows the search that is still active when the popup is opened again.
    popup->SetKeyword(_model->SearchKeyword);
    co_await popup->EditAsync(_model);
}

Task<> ClubCustomizePresenterBase::ShowRoomAsync(bool isLive) {
    const Ptr<Transform> camera = _clubCamera->transform();
    // Takes back any sideways shift for a disc; the `Render` at the end restores the view of the
    // selected spot.
    LocalMoveToX(*camera, 0, ClubBackgroundModule::AnimationDuration);
    if (isLive)
        co_await _backgroundModule->CheckClubAsync(camera);
    else {
        _backgroundModule->DiscViewCloseAsync(camera).Forget(); // not awaited, because `Render` may open it again
        // The height is read before the camera moves to that of the thumbnail camera, so that it
        // can be put back after the wait.
        const float height = _backgroundModule->GetCameraHeight(*camera);
        _backgroundModule->MoveCamera(*camera, _thumbnailCamera->transform().LocalPosition().y);
        co_await _backgroundModule->CheckClubAsync(nullptr);
        _backgroundModule->MoveCamera(*camera, height);
    }
    Render();
}

Task<> ClubCustomizePresenterBase::CloseAsync() {
    // Still null if the screen closes before its initialization got that far.
    if (_backgroundModule) {
        _backgroundModule->ToggleEffectAll(&ClubItemObject::IsAlwaysAnimate);
        // Awaited because it works on the transform of the camera that is destroyed next.
        co_await _backgroundModule->DiscViewCloseAsync(_clubCamera->transform());
    }
    _clubCamera->gameObject().Destroy();
    co_await FadeModuleBase::CloseAsync();
}

// ---- changes

bool ClubCustomizePresenterBase::Toggle(ClubDeck& deck, const ClubItem& item) const {
    const int spotId = _model->SelectedSpot.Value()->Id;
    // Choosing the item that is already on the spot removes it. If the spot holds item 7, choosing
    // 7 erases the entry, while choosing 9 overwrites it with 9.
    const bool isPlaced = _model->SelectedSpotCurrentItemId() != item.Id;
    if (isPlaced)
        deck.ItemIds[spotId] = item.Id;
    else
        deck.ItemIds.erase(spotId);
    SoundPlayer::SE().Play(isPlaced ? OutgameSE::ClubItemAdd : OutgameSE::ClubItemRemove);
    return isPlaced;
}

Task<> ClubCustomizePresenterBase::ShowItemAsync(std::shared_ptr<ClubItem> item, bool isPlaced) {
    const int spotId = _model->SelectedSpot.Value()->Id;
    if (isPlaced)
        return _backgroundModule->AddAsync(spotId, std::move(item));
    _backgroundModule->Remove(spotId);
    return Done();
}

Task<> ClubCustomizePresenterBase::TakeThumbnailAsync(ClubDeck deck) {
    // Waits at least one frame, then until no other thumbnail is being saved. Nothing suspends
    // between the last check and setting the flag, so two waiting calls cannot both go on.
    do
        co_await NextFrame();
    while (_isSavingThumbnail);
    // The screen may have been closed during the wait.
    if (!IsAlive())
        co_return;
    _isSavingThumbnail = true;
    try {
        constexpr int Width = 480, Height = 270;
        // The target is created for the first thumbnail and reused for later ones.
        if (!_thumbnailCamera->Target())
            _thumbnailCamera->SetTarget(std::make_shared<RenderTexture>(Width, Height, Name() + "_RT"));
        _thumbnailCamera->Render();
        // The layout supplies only the path; the picture shows whatever is in the room now, so
        // callers must update the room first.
        co_await SaveFile(*_thumbnailCamera->Target(), Folders::PersistentData() / deck.ThumbnailFilePath());
    } catch (const std::exception& error) {
        Log::Error(Format("no thumbnail for layout {0}: {1}", deck.DeckId, error.what()));
    }
    // Also reached after a logged error, as otherwise later thumbnails would wait forever.
    _isSavingThumbnail = false;
}

} // namespace Zav
