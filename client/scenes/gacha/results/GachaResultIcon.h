#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shared/outgame/Enums.h"

namespace Zav {

/// How many shells a spare card of this rarity becomes.
class GachaResultSoundShellIcon : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/results/SoundShell";

    /// Completes when the picture is there.
    Task<> PrepareAsync(std::shared_ptr<Card> card, CancellationToken cancellationToken);

    FIELDS(_icon, _numText)

  private:
    Ptr<RawImage> _icon;
    Ptr<Label> _numText;
};

/// A drawn card. One that the player already had turns into what it became.
///
/// After `PrepareAsync` the icon is as small as its template leaves it. `PlayShowAnimation` reveals it, or
/// `RenderImmediately` shows how it looks afterwards.
class GachaResultIcon : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/results/ResultIcon";

    float SparkleDefaultScale = 16;
    GachaCardStatus CardStatus = GachaCardStatus::NewCard;

    /// Completes when the pictures are there. `canHold` lets a long press on a new card open its details.
    Task<> PrepareAsync(std::shared_ptr<Card> card, CardIcon::Settings settings, GachaCardStatus cardStatus,
                        bool isGrowth, bool canHold, bool isPickup, CancellationToken cancellToken);

    void PlayShowAnimation();
    void ShowRarityEffect();
    /// `getCardStack` for a card that became a spare copy or a stock, besides the shells.
    void PlayStockChangeAnimation(bool getCardStack);
    /// Shows the card and what it became in turn.
    void PlayCrossFadeLoopAnimation();
    void RenderImmediately();

    /// Taps on the card.
    const Event<>& OnClick() const { return _overrideHoldButton->OnClick(); }

    void OnDisable() override;

    FIELDS(SparkleDefaultScale, _cardIcon, _overrideHoldButton, _soundShellIcons, _stockIcon, _rarityAnimations,
           _sparkleTransforms, _stockSwitchAnimation, _shine, _newIcon, _cardIconCanvas, _soundShellIconCanvas,
           _multiStockCanvas, _newIconAnimation, _pickupImage, _pickupSprites)

  private:
    CanvasGroup& DuplicateCanvas() const;
    void Reset();
    Task<> ShowMarksAsync();
    Task<> OpenDetailAsync(int cardId);

    Ptr<CardIcon> _cardIcon;
    Ptr<HoldButton> _overrideHoldButton; ///< lies over the icon
    std::vector<Ptr<GachaResultSoundShellIcon>> _soundShellIcons;
    Ptr<StockIcon> _stockIcon;                     ///< shown with its parent
    std::vector<Ptr<Animation>> _rarityAnimations; ///< by rarity id; some are empty
    std::vector<Ptr<Transform>> _sparkleTransforms;
    Ptr<Animation> _stockSwitchAnimation; ///< the first clip ends with the shells, the second with the stock
    Ptr<GameObject> _shine, _newIcon;
    Ptr<CanvasGroup> _cardIconCanvas, _soundShellIconCanvas, _multiStockCanvas;
    Ptr<Animation> _newIconAnimation;
    Ptr<Image> _pickupImage;
    Sprites _pickupSprites; ///< for a limited and for a permanent card

    Disposable _disposeHoldButton;
    Tween _appearance;
    std::vector<Tween> _crossFade;
    int _preparations = 0; ///< ends the marks of the previous card
    bool _isSwitching = false, _isLooping = false, _isNew = false, _isPickup = false;
};

} // namespace Zav
