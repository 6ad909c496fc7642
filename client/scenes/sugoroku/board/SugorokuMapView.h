#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapBlockSetter.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/board/SugorokuMapPin.h"
#include "client/scenes/sugoroku/hand/SugorokuItemModel.h"
#include "engine/ui/Label.h"
#include "engine/ui/scroll/ScrollView.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// The board in a window that follows the pin, and the buttons around it.
///
/// The container's scale is the zoom, and its position is the camera. In map view mode the player scrolls it.
class SugorokuMapView : public Component {
  public:
    void InitializeView(std::shared_ptr<SugorokuMapLayoutModel> layoutModel,
                        std::shared_ptr<SugorokuItemModel> itemModel, CreatedMapData createdMapData);

    // ---- the pin

    /// Puts the pin on a block at once.
    void PlacePin(int gridId);
    /// Whoever stands beside the pin leaves the board.
    void RemoveCharacter();
    /// Moves the pin and the camera to the next block. A tap completes the move.
    Task<> MoveBlockAnimationAsync(int gridId);
    /// Moves the pin to the middle of its block if it stands aside.
    Task<> MoveBlockCenterAnimationAsync();
    void SetActiveMapPin(bool isActive) { _mapPin->gameObject().SetActive(isActive); }
    Task<> PlayPowerUpPinAnimation(SugorokuBlockType blockType, int powerGrowth, bool isBonus) {
        return _mapPin->ParameterUpAnimationAsync(blockType, powerGrowth, isBonus);
    }
    /// Cancelled when a tap completes the moves of the moment.
    CancellationToken GetActionMoveCancellationToken() const { return _actionMoveAnimCancellationToken; }

    // ---- the camera

    /// Lets the player scroll the board. Without it, the camera is on the pin at the chosen zoom. With `isChoosing` the
    /// player is asked to choose a way.
    void SetMapViewMode(bool isMapViewMode, bool isChoosing = false);
    void ToggleMapViewMode() { SetMapViewMode(!_isMapViewMode, _isChoosing); }
    Task<> ForceZoomMaxMapAsync();
    /// Returns to the chosen zoom.
    void UpdateMapScale() { ShowCurrentBlock(_currentZoom); }
    /// The scale that the board has on the screen.
    float Zoom() const { return _mapNodeContainer->LocalScale().x; }

    // ---- buttons

    /// Call it when the items or a turn have changed.
    void SetButtonInteractable(bool interactable);
    void SetBonusListButtonActive(bool isActive) { _bonusListButton->gameObject().SetActive(isActive); }
    const Event<>& OnClickItemButton() const { return _itemButton->OnClick(); }
    const Event<>& OnClickChangeHandButton() const { return _changeHandButton->OnClick(); }
    const Event<>& OnClickDeckEditButton() const { return _deckEditButton->OnClick(); }

    FIELDS(_mapViewUI, _mapViewButtons, _mapPin, _optionButton, _bonusListButton, _achievementButton,
           _animationCancelerButton, _itemButton, _changeHandButton, _deckEditButton, _shrinkButton,
           _shrinkButtonImages, _overallViewButton, _overallViewButtonImages, _zoomOutSprite, _zoomInSprite,
           _mapButtons, _mapNodeContainer, _mapNodePropsContainer, _mapScrollRect, copied(_stopSignBoardPrefab),
           _changeHandItemAmountText, _deckEditItemAmountText, _blockSetter, _choiceMessage)

  private:
    static constexpr float MoveDuration = 0.3f, ZoomMoveDuration = 0.5f, ForcedZoomDuration = 0.2f;
    static constexpr float MaxZoomInMultiplier = 1, OverallZoomOutMultiplier = 0.1f;
    static constexpr std::array ZoomIntervals{0.5f, 0.13f};

    void BindButtons();
    Task<> ShowBonusListAsync();
    void UpdateItemAmountText();
    void SetStopSignBoard();
    void SortSDImages();

    Vector2 GetPosition(int gridId) const { return _mapModel->Graph->Get(gridId).GetMapPosition(_mapCenter); }
    /// Where the pin stands on a block, beside whoever is there.
    Vector2 GetPinPosition(int gridId) const;
    void ZoomMap(Vector2 centerPos, float multiplier);
    void ShowCurrentBlock(float multiplier) { ZoomMap(GetPosition(_mapModel->CurrentGridId), multiplier); }
    Task<> AnimateAsync(Vector2 pinTarget, Vector2 cameraTarget, float zoom);
    Task<> ChangeZoomAsync();
    Task<> ChangeOverallViewAsync();
    /// The zoom at which the whole map can be seen.
    float GetOverallZoom() const;

    /// Saves the next zoom level and returns it.
    static int GetAndUpShrinkLevel();
    static float GetZoom(int level);
    static bool IsZoomIn(int level) { return level >= int(ZoomIntervals.size()); }
    void UpdateZoomInOutImage(const std::vector<Ptr<Image>>& images, bool isZoomIn) const;

    std::vector<Ptr<GameObject>> _mapViewUI;  ///< outside and inside map view mode
    std::vector<Ptr<Button>> _mapViewButtons; ///< these change the mode, in the same order
    Ptr<SugorokuMapPin> _mapPin;
    Ptr<Button> _optionButton, _bonusListButton, _achievementButton;
    Ptr<Button> _animationCancelerButton; ///< covers the screen while the pin moves
    Ptr<Button> _itemButton, _changeHandButton, _deckEditButton;
    Ptr<Button> _shrinkButton, _overallViewButton;
    std::vector<Ptr<Image>> _shrinkButtonImages, _overallViewButtonImages;
    std::shared_ptr<Sprite> _zoomOutSprite, _zoomInSprite;
    std::vector<Ptr<Button>> _mapButtons; ///< locked during a turn
    Ptr<RectTransform> _mapNodeContainer, _mapNodePropsContainer;
    Ptr<ScrollView> _mapScrollRect;
    Ptr<GameObject> _stopSignBoardPrefab;
    Ptr<Label> _changeHandItemAmountText, _deckEditItemAmountText;
    Ptr<SugorokuMapBlockSetter> _blockSetter;
    Ptr<GameObject> _choiceMessage;

    std::shared_ptr<SugorokuMapLayoutModel> _mapModel;
    std::shared_ptr<SugorokuItemModel> _itemModel;
    Vector2 _blockSize, _mapSize, _mapCenter;
    float _currentZoom = 1; ///< that the player has chosen
    bool _isMapViewMode = false, _isOverallViewMode = false, _isChoosing = false;
    Zarodor::AutoCancellationTokenSource _actionMoveAnimCancellationTokenSource{*this};
    CancellationToken _actionMoveAnimCancellationToken;
};

} // namespace Zav
