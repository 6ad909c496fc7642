#pragma once
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/SwipeDetector.h"
#include "engine/core/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/events/Sugoroku.h"

namespace Zav {

/// A place in the hand, and its card. A card is picked and played by taps or by a flick, as the player has chosen.
class SugorokuActionCardForMap : public Component, public PressHandler {
  public:
    /// Gets the place, or null for none.
    using Callback = std::function<void(Ptr<SugorokuActionCardForMap>)>;

    SugorokuActionCard CardData;
    bool IsUsed = false; ///< the place waits for its next card

    /// Call once. The card shows the figure of the player's card `playCharacterCardId`. `onSelect` is called when a
    /// card is selected, twice to play it, and with null to drop the picked one; `onHold` at each press.
    void InitializeData(int playCharacterCardId, SugorokuActionCard card, Callback onSelect, Callback onHold);
    /// Completes when the picture is loaded.
    Task<> UpdateCardDataAsync(SugorokuActionCard cardData);
    void SetSelectable(bool isSelectable);
    /// Leaves the place empty at once.
    void Hide();

    // Cancelling an animation completes it.

    Task<> PlayPickAnimationAsync(bool isSelect, CancellationToken token);
    Task<> PlayUseAnimationAsync(CancellationToken token);
    Task<> PlayReplenishAnimationAsync(SugorokuActionCard replenishCard);
    Task<> PlayExchangeAnimationAsync(SugorokuActionCard exchangedCard, std::function<CancellationToken()> getToken);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    FIELDS(_cardType, own(_swipeDetector), own(_canvasGroup), own(_button), _characterImage, _cardSDImage,
           _selectedFrame, _cardFaceSide, _cardBackSide, _moveCount, _bonusText, _cardReleaseTimeSecond)

  private:
    static constexpr float WaitDuration = 0.1f, FlipSeconds = 0.1f;
    static constexpr float PickedHeight = 62, UsedHeight = 512, DealtHeight = -124; ///< above the resting place

    static SugorokuActionCardSelectType CurrentSelectType() { return SugorokuSaveData::Load().ActionCardSelectType; }
    /// Turns the card over to its face, or to its back.
    Task<> PlayOpenAnimationAsync(bool isInverse, CancellationToken token);
    /// Completes the previous motion first.
    Task<> MoveAsync(Tween motion, CancellationToken token);

    std::vector<Ptr<GameObject>> _cardType; ///< the pictures of a normal card and of one with a character
    Ptr<SwipeDetector> _swipeDetector;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<HoldButton> _button;
    Ptr<RawImage> _characterImage, _cardSDImage;
    Ptr<GameObject> _selectedFrame;
    Ptr<RectTransform> _cardFaceSide, _cardBackSide;
    Ptr<Label> _moveCount, _bonusText;
    float _cardReleaseTimeSecond = 0.5f; ///< a flick is shorter

    Vector3 _defaultPos;
    Callback _onSelect, _onHold;
    bool _selectable = true;
    bool _isSwipe = false; ///< this touch has moved upwards
    double _tapStartTime = 0;
    Tween _motion;
};

} // namespace Zav
