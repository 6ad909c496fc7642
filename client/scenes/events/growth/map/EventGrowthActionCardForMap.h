#pragma once
#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"
#include "client/scenes/events/growth/map/EventGrowthMapStatusArrowAnimator.h"

namespace Zav {

/// A place in the hand, and its card. A picked card stands out. Cancelling an animation completes it.
class EventGrowthActionCardForMap : public EventGrowthActionCard {
  public:
    int CardId() const { return Model().CardId; }

    /// Call once. New cards come from the place of `bottomBackground`, which has the same parent.
    void Initialize(Ptr<RectTransform> bottomBackground);
    /// Keeps the card's side and place.
    Task<> SetDataAsync(GrowthActionCard model, CancellationToken cancellationToken = {}) override;

    Task<> PlayPickAnimationAsync(bool isSelect, CancellationToken token);
    /// Turns the card down, and takes it away.
    Task<> PlayTurnOverAnimationAsync(CancellationToken token = {});
    /// Deals the card, and turns it up.
    Task<> PlayAddNewCardAnimationAsync(CancellationToken token = {});
    /// Shows that the card's level has changed.
    Task<> PlayEffectAsync(int before, int after, bool isBuff, CancellationToken token = {});

    MORE_FIELDS(EventGrowthActionCard, own(_canvasGroup), _confirmedStatus, _unconfirmedStatus, _arrowAnimator,
                _selectedBaseFrame, _textColors, _moveCountFrameSprites)

  private:
    NESTED_ENUM(TextColorType, LevelDefault, MoveDefault, Selected)

    void RenderSelect(bool isSelect);
    Task<> PlayOpenAnimationAsync(bool isInverse, CancellationToken token);

    Ptr<CanvasGroup> _canvasGroup;
    Ptr<RectTransform> _confirmedStatus, _unconfirmedStatus; ///< the card's face and its back
    Ptr<EventGrowthMapStatusArrowAnimator> _arrowAnimator;
    Ptr<Image> _selectedBaseFrame;
    std::vector<Color> _textColors;                              ///< by `TextColorType`
    std::vector<std::shared_ptr<Sprite>> _moveCountFrameSprites; ///< normal, selected

    bool _isSelecting = false;
    Vector3 _defaultPos;
    Ptr<RectTransform> _bottomBackgroundRectTrans;
};

} // namespace Zav
