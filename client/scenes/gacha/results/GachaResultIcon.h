#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shared/outgame/Enums.h"

namespace Zav {

/// Shows how many shells a duplicate card of this rarity is converted to.
class GachaResultSoundShellIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/results/SoundShell";

    /// Completes when the image is loaded.
    Task<> PrepareAsync(std::shared_ptr<Card> card, CancellationToken cancellationToken);

    FIELDS(_icon, _numText)

  private:
    Ptr<RawImage> _icon;
    Ptr<Label> _numText;
};

/// A drawn card. The icon of a duplicate changes to the items that it was converted to.
///
/// After `PrepareAsync` the icon keeps the small scale of its template. `PlayShowAnimation` reveals it;
/// `RenderImmediately` shows the final state.
class GachaResultIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/results/ResultIcon";

    float SparkleDefaultScale = 16;
    GachaCardStatus CardStatus = GachaCardStatus::NewCard;

    /// Completes when the images are loaded. With `canHold`, a long press on a new card opens its details.
    Task<> PrepareAsync(std::shared_ptr<Card> card, CardIcon::Settings settings, GachaCardStatus cardStatus,
                        bool isGrowth, bool canHold, bool isPickup, CancellationToken cancellToken);

    void PlayShowAnimation();
    void ShowRarityEffect();
    /// `getCardStack` is true for a card that was converted to a stack copy or an item besides the shells.
    void PlayStockChangeAnimation(bool getCardStack);
    /// Alternates between the card and the items that it was converted to.
    void PlayCrossFadeLoopAnimation();
    void RenderImmediately();

    /// Fires when the card is tapped.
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
    Ptr<HoldButton> _overrideHoldButton; ///< covers the icon
    std::vector<Ptr<GachaResultSoundShellIcon>> _soundShellIcons;
    Ptr<StockIcon> _stockIcon;                     ///< shown with its parent
    std::vector<Ptr<Animation>> _rarityAnimations; ///< by rarity id; some are null
    std::vector<Ptr<Transform>> _sparkleTransforms;
    Ptr<Animation> _stockSwitchAnimation; ///< the first clip ends with the shells, the second with the item
    Ptr<GameObject> _shine, _newIcon;
    Ptr<CanvasGroup> _cardIconCanvas, _soundShellIconCanvas, _multiStockCanvas;
    Ptr<Animation> _newIconAnimation;
    Ptr<Image> _pickupImage;
    Sprites _pickupSprites; ///< for a limited and for a permanent card

    Disposable _disposeHoldButton;
    Tween _appearance;
    std::vector<Tween> _crossFade;
    int _preparations = 0; ///< to ignore the icons of a previous card that load late
    bool _isSwitching = false, _isLooping = false, _isNew = false, _isPickup = false;
};

} // namespace Zav
