/*
 * Draws the board around the pin and lets the player look about. Positions are relative to the
 * middle of the map; ZoomMap turns such a point and a scale into the container's transform, and
 * the camera methods go through it, except for the pin's moves, which tween the position alone.
 * The model's CurrentGridId decides where pin and camera belong, so it is updated before anything
 * is placed. _currentZoom holds the player's choice, while Zoom() reads what is on the screen,
 * which may differ during animations and the overall view.
 */
#include "client/scenes/sugoroku/board/SugorokuMapView.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuBonusListPopup.h"
#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"
#include "client/scenes/sugoroku/hand/SugorokuOptionPopup.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuMapView)

namespace Zav {

using Zarodor::Input::InputBlockController;

constexpr float HopScale = 1.25f;
constexpr float HeaderHeight = 120;
constexpr float AsideShare = 0.25f; ///< of the width of a block

void SugorokuMapView::InitializeView(std::shared_ptr<SugorokuMapLayoutModel> layoutModel,
                                     std::shared_ptr<SugorokuItemModel> itemModel, CreatedMapData createdMapData) {
    _mapModel = std::move(layoutModel);
    _itemModel = std::move(itemModel);
    _blockSize = createdMapData.BlockObjectSize;
    // With corners at -100 and 300 the size is 400 and the middle 100. Shifting the blocks and
    // props by -100 puts the middle of the map at the container's origin.
    _mapSize = createdMapData.MapUpRight - createdMapData.MapBottomLeft;
    _mapCenter = (createdMapData.MapUpRight + createdMapData.MapBottomLeft) / 2;
    _blockSetter->transform().SetLocalPosition(-_mapCenter);
    _mapNodePropsContainer->SetLocalPosition(-_mapCenter);
    _mapPin->InitializeAsync(_mapModel->LeadCardId()).Forget();
    SetStopSignBoard();
    for (const auto& block : _mapModel->MapBlocks)
        block->RaiseChoiceMark(*_mapNodePropsContainer);

    auto settings = SugorokuSaveData::Load();
    // A saved level beyond the last interval would make GetZoom throw, so it falls back to the
    // closest zoom.
    if (settings.CurrentMapShrinkLevel > int(ZoomIntervals.size())) {
        settings.CurrentMapShrinkLevel = 0;
        settings.Save();
    }
    _currentZoom = GetZoom(settings.CurrentMapShrinkLevel);
    UpdateZoomInOutImage(_shrinkButtonImages, IsZoomIn(settings.CurrentMapShrinkLevel));
    UpdateZoomInOutImage(_overallViewButtonImages, false);
    _animationCancelerButton->gameObject().SetActive(false);
    _actionMoveAnimCancellationToken = _actionMoveAnimCancellationTokenSource.Token();
    // Shows the current block at once, so the map's centre and the zoom have to be set by now.
    SetMapViewMode(false);
    PlacePin(_mapModel->CurrentGridId);
    UpdateItemAmountText();
    BindButtons();
    Player::OnChange()
        .Subscribe([this] {
            // Passing on the item button's present state refreshes the two item-dependent buttons
            // without unlocking anything during a turn.
            UpdateItemAmountText();
            SetButtonInteractable(_itemButton->IsInteractable());
        })
        .AddTo(*this);
}

void SugorokuMapView::BindButtons() {
    for (const auto& button : _mapViewButtons)
        AddSE(button->OnClick()).Subscribe([this] { ToggleMapViewMode(); });
    AddSE(_optionButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<SugorokuOptionPopup>(_mapModel->MapMaster->Id).Forget();
    });
    AddSE(_bonusListButton->OnClick()).Subscribe([this] { ShowBonusListAsync().Forget(); });
    AddSE(_achievementButton->OnClick()).Subscribe([] { MissionTopPresenter::Load(MissionCategory::Achievement); });
    // Taking a new token cancels the previous one, which completes the running move; the next move
    // waits on the new one.
    _animationCancelerButton->OnClick().Subscribe(
        [this] { _actionMoveAnimCancellationToken = _actionMoveAnimCancellationTokenSource.Token(); });
    AddSE(_shrinkButton->OnClick()).Subscribe([this] { ChangeZoomAsync().Forget(); });
    AddSE(_overallViewButton->OnClick()).Subscribe([this] { ChangeOverallViewAsync().Forget(); });
}

Task<> SugorokuMapView::ShowBonusListAsync() {
    const auto bonuses = co_await OrShowErrorAsync(
        ApiClient::Create<ISugorokuService>().GetSugorokuBonusesAsync(_mapModel->MapMaster->Id));
    if (bonuses)
        co_await ShowPopupAsync<SugorokuBonusListPopup>(*bonuses);
}

void SugorokuMapView::SetButtonInteractable(bool interactable) {
    for (const auto& button : _mapButtons)
        button->SetInteractable(interactable);
    _itemButton->SetInteractable(interactable);
    // These two also need a usable item of their kind, so unlocking the rest may leave them
    // locked.
    _changeHandButton->SetInteractable(
        interactable && SugorokuHelper::GetIsUsableItem(*_itemModel, SugorokuItemEffectType::ChangeHand));
    _deckEditButton->SetInteractable(
        interactable && SugorokuHelper::GetIsUsableItem(*_itemModel, SugorokuItemEffectType::ModifyMemberDeck));
}

void SugorokuMapView::UpdateItemAmountText() {
    const auto getText = [](SugorokuItemEffectType type) {
        return Format(DefinedGameTextType::AmountFormat, SugorokuHelper::GetUseItemAmount(type));
    };
    _changeHandItemAmountText->SetText(getText(SugorokuItemEffectType::ChangeHand));
    _deckEditItemAmountText->SetText(getText(SugorokuItemEffectType::ModifyMemberDeck));
}

// ---- those who stand on the board

void SugorokuMapView::SetStopSignBoard() {
    // Only goals and strong opponents get a sign.
    for (const auto& block : _mapModel->Graph->Blocks()) {
        const auto type = _mapModel->Graph->GetBlockType(block->GridId);
        if (type != SugorokuBlockType::Goal && type != SugorokuBlockType::StrongVersus)
            continue;
        GameObject& sign = _stopSignBoardPrefab->Copy(_mapNodePropsContainer.Get());
        sign.SetActive(true);
        sign.transform().SetLocalPosition(Vector3(block->GetMapPosition()) + SugorokuConsts::StopSignBoardOffset);
    }
}

void SugorokuMapView::SortSDImages() {
    // The pin goes last first, and then those who belong behind it in the sibling order follow.
    // With the pin at Y 3 and images at 5, 3 and 1, the one at 5 stays before the pin, and 3 and
    // then 1 come after it.
    _mapPin->transform().SetAsLastSibling();
    const auto& pinBlock = _mapModel->CurrentBlock();
    // The lists are copied, so sorting leaves the model's order alone.
    for (auto images : {_mapModel->MapCharacterImages, _mapModel->MapStrongEnemyImages}) {
        const auto getBlock = [&](const auto& image) -> auto& { return _mapModel->Graph->Get(image->GridId); };
        std::ranges::stable_sort(images, std::greater(),
                                 [&](const auto& image) { return getBlock(image).CoordinateY; });
        for (const auto& image : images) {
            const SugorokuMapLayoutMaster& block = getBlock(image);
            image->SetLocate(block, _mapCenter, false);
            if (pinBlock.CoordinateY >= block.CoordinateY)
                image->transform().SetAsLastSibling();
            // The offset is subtracted, so a smaller x moves the image to the right. On a block
            // 100 wide it stands 25 right of the middle and the pin 25 left, as GetPinPosition has
            // it.
            if (pinBlock.GridId == block.GridId)
                image->SetLocate(block, _mapCenter - Vector2{_blockSize.x * AsideShare, 0}, true);
        }
    }
    // Sorting has moved images to the end, so the props have to be put back behind them in the
    // order.
    _mapNodePropsContainer->SetAsLastSibling();
}

// ---- the pin

Vector2 SugorokuMapView::GetPinPosition(int gridId) const {
    return GetPosition(gridId) - Vector2{_mapModel->IsCharacterBlock(gridId) ? _blockSize.x * AsideShare : 0, 0};
}

void SugorokuMapView::PlacePin(int gridId) {
    // Sorting and the camera both read the current block, so it changes first.
    _mapModel->UpdateCurrentBlock(gridId);
    SortSDImages();
    _mapPin->transform().SetLocalPosition(GetPinPosition(gridId));
    UpdateMapScale();
}

void SugorokuMapView::RemoveCharacter() {
    _mapModel->RemoveCharacter();
    // Nobody shares the block any more, so placing the pin again brings it back to the middle.
    PlacePin(_mapModel->CurrentGridId);
}

Task<> SugorokuMapView::AnimateAsync(Vector2 pinTarget, Vector2 cameraTarget, float zoom) {
    // Uncovers the screen however the move ends, or the invisible cover would keep taking the
    // taps. The view may be gone by then.
    const Disposing uncover = Disposable([cover = _animationCancelerButton] {
        if (cover)
            cover->gameObject().SetActive(false);
    });
    _animationCancelerButton->gameObject().SetActive(true);
    Transform& pin = _mapPin->transform();
    Sequence move;
    // The container moves against the camera: a target of (200, 0) at zoom 0.5 puts it at (-100,
    // 0). The scale is not touched, so the zoom passed in should be the one on the screen.
    move.Append(AnchoredMoveTo(*_mapNodeContainer, cameraTarget * -zoom, MoveDuration));
    // The pin grows for the first 0.15 seconds and shrinks for the other 0.15, while it travels
    // for all 0.3.
    move.Insert(0, ScaleTo(pin, HopScale, MoveDuration / 2));
    move.Insert(MoveDuration / 2, ScaleTo(pin, 1, MoveDuration / 2));
    move.Insert(0, LocalMoveTo(pin, pinTarget, MoveDuration));
    SortSDImages();
    SoundPlayer::SE().Play(OutgameSE::Growth2_Move);
    // Cancelling jumps to the end of the move instead of throwing, so the caller goes on as after
    // a full move.
    co_await move.Wait(_actionMoveAnimCancellationToken, WhenCanceled::CompleteQuietly);
}

Task<> SugorokuMapView::MoveBlockAnimationAsync(int gridId) {
    // Has to come before AnimateAsync, whose sorting makes whoever stands on the new block step
    // aside.
    _mapModel->UpdateCurrentBlock(gridId);
    return AnimateAsync(GetPinPosition(gridId), GetPosition(gridId), _currentZoom);
}

Task<> SugorokuMapView::MoveBlockCenterAnimationAsync() {
    const int gridId = _mapModel->CurrentGridId;
    // Uses the zoom on the screen, not the chosen one, so that a forced zoom is kept.
    if (_mapModel->IsCharacterBlock(gridId))
        co_await AnimateAsync(GetPosition(gridId), GetPosition(gridId), Zoom());
}

// ---- the camera

void SugorokuMapView::ZoomMap(Vector2 centerPos, float multiplier) {
    // Every block can be in the middle of the screen, so that the board stays where it is when scrolling begins.
    _mapNodeContainer->SetSizeDelta(_mapSize + _mapScrollRect->Viewport().Size() / multiplier);
    _mapNodeContainer->SetLocalScale({multiplier, multiplier, 1});
    // The position is not scaled with the container, so the centre is multiplied here. With a map
    // 1000 wide, a window of 800 and a zoom of 0.5, the size is 2600, or 1300 on the screen: the
    // map's 500 and one whole window.
    _mapNodeContainer->SetAnchoredPosition(centerPos * -multiplier);
}

void SugorokuMapView::SetMapViewMode(bool isMapViewMode, bool isChoosing) {
    _isChoosing = isChoosing;
    _choiceMessage->SetActive(isChoosing);
    _isMapViewMode = isMapViewMode;
    // Every change of mode ends the overall view, so its flag and icon are reset together.
    _isOverallViewMode = false;
    UpdateZoomInOutImage(_overallViewButtonImages, false);
    _mapScrollRect->SetEnabled(isMapViewMode);
    for (size_t i = 0; i < 2; ++i) {
        // Index 0 belongs to the normal mode and index 1 to map view mode, so exactly one set is
        // shown and one button can be pressed.
        _mapViewUI.at(i)->SetActive(isMapViewMode == (i == 1));
        _mapViewButtons.at(i)->SetInteractable(isMapViewMode == (i == 1));
    }
    // Leaving the mode drops whatever the player scrolled to and returns to the pin.
    if (!isMapViewMode)
        return UpdateMapScale();
    const Ptr<SugorokuMapView> self = *this;
    AndroidBackKey::RegisterCallback(
        [self] {
            // The back key tries the button that leaves the mode, then the one for the overall
            // view. The overall view locks the former, so there the latter is the one to end it.
            return AndroidBackKey::TryClick(*self->_mapViewButtons.at(1)) ||
                   AndroidBackKey::TryClick(*self->_overallViewButton);
        },
        [self] { return !self || !self->_isMapViewMode; });
}

Task<> SugorokuMapView::ForceZoomMaxMapAsync() {
    // Leaves _currentZoom alone, so UpdateMapScale can return to the player's choice afterwards.
    if (Zoom() < MaxZoomInMultiplier)
        co_await Tween::Between<float>(Zoom(), MaxZoomInMultiplier, ForcedZoomDuration,
                                       [this](float zoom) { ShowCurrentBlock(zoom); })
            .SetEase(Ease::OutQuad)
            .TieTo(*this)
            .Wait();
}

Task<> SugorokuMapView::ChangeZoomAsync() {
    // Input stays blocked until the coroutine ends, so a second press cannot start a rival tween.
    const auto block = InputBlockController::BlockWithUsing();
    const int level = GetAndUpShrinkLevel();
    // The new zoom is stored before the animation, and the old one becomes its start.
    const float before = std::exchange(_currentZoom, GetZoom(level));
    UpdateZoomInOutImage(_shrinkButtonImages, IsZoomIn(level));
    co_await Tween::Between<float>(before, _currentZoom, ZoomMoveDuration,
                                   [this](float zoom) { ShowCurrentBlock(zoom); })
        .SetEase(Ease::OutQuad)
        .TieTo(*this)
        .Wait();
}

float SugorokuMapView::GetOverallZoom() const {
    const Vector2 window = _mapScrollRect->Viewport().Size() - Vector2{0, HeaderHeight * 2};
    const Vector2 map = _mapSize + _blockSize * 1.5f;
    // A window of 1000 by 600 and a padded map of 2000 by 1500 give 0.5 and 0.4, so 0.4 fits both
    // ways. The result is at least 0.1, unless the chosen zoom is smaller, and does not exceed the
    // chosen zoom, so the overall view never zooms in.
    return std::min(_currentZoom, std::max(OverallZoomOutMultiplier, std::min(window.x / map.x, window.y / map.y)));
}

Task<> SugorokuMapView::ChangeOverallViewAsync() {
    if (!_isMapViewMode)
        co_return;
    const auto block = InputBlockController::BlockWithUsing();
    // Scrolling is off during the tween, as both would move the container.
    _mapScrollRect->SetEnabled(false);
    _isOverallViewMode = !_isOverallViewMode;
    UpdateZoomInOutImage(_overallViewButtonImages, _isOverallViewMode);
    const float from = Zoom(), to = _isOverallViewMode ? GetOverallZoom() : _currentZoom;
    // The reverse of ZoomMap: a position of (-100, 0) at zoom 0.5 gives the centre (200, 0), so
    // the animation starts from wherever the player has scrolled.
    const Vector2 fromCenter = _mapNodeContainer->AnchoredPosition() / -from;
    // The zero vector is the middle of the map, as positions are relative to it.
    const Vector2 toCenter = _isOverallViewMode ? Vector2() : GetPosition(_mapModel->CurrentGridId);
    co_await Tween::Progress(ZoomMoveDuration,
                             [=, this](float t) { ZoomMap(Lerp(fromCenter, toCenter, t), Lerp(from, to, t)); })
        .TieTo(*this)
        .Wait();
    // In the overall view the player can neither scroll nor leave map view mode directly; both
    // come back with the closer view.
    _mapViewButtons.at(1)->SetInteractable(!_isOverallViewMode);
    _mapScrollRect->SetEnabled(!_isOverallViewMode);
}

// ---- zoom levels

int SugorokuMapView::GetAndUpShrinkLevel() {
    auto settings = SugorokuSaveData::Load();
    // Two intervals make three levels, so the saved level goes 0, 1, 2 and back to 0.
    settings.CurrentMapShrinkLevel = (settings.CurrentMapShrinkLevel + 1) % (int(ZoomIntervals.size()) + 1);
    settings.Save();
    return settings.CurrentMapShrinkLevel;
}

float SugorokuMapView::GetZoom(int level) {
    // Each level takes off one more interval: 1, then 0.5, then 0.37. The level must not exceed
    // the number of intervals.
    float zoom = MaxZoomInMultiplier;
    for (int i = 0; i < level; ++i)
        zoom -= ZoomIntervals.at(size_t(i));
    return zoom;
}

void SugorokuMapView::UpdateZoomInOutImage(const std::vector<Ptr<Image>>& images, bool isZoomIn) const {
    for (const auto& image : images)
        image->SetSprite(isZoomIn ? _zoomInSprite : _zoomOutSprite);
}

} // namespace Zav
