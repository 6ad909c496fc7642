#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/screens/ZavModuleBase.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/TitleDisplayMaster.h"

namespace Shared {
struct Card;
}

namespace Zav {

class DownloadTipsView;

ENUM(TitleViewType, Default, Collabo, Anniversary)

/// The visible part of the title: the logo in one of three layouts, the lights, the featured card and the tap prompt.
class TitleView : public Component {
  public:
    using TitleType = TitleViewType;

    /// The row that determines the featured card; may be null.
    const TitleDisplayMaster::Row& Display() const { return _display; }
    void SetDisplay(TitleDisplayMaster::Row value) { _display = std::move(value); }

    /// Chooses the card, then shows the logo and the tap prompt.
    Task<> ShowAsync();
    /// Downloads and shows the chosen card, if any, and moves the logo to the side.
    Task<> ShowCardAsync(TitleLogoChangeMaster::Row titleLogoChangeMaster);
    /// Replaces the logos by a built-in image file.
    Task<> ChangeLogoAsync(std::string filePath);
    Task<> HideAsync();

    DECLARE_FIELDS

  private:
    /// Whether the logo is placed in front of the card's area, without an intro.
    bool UsesCardArea() const { return _card || _titleType == TitleType::Anniversary; }
    Transform& Logo() const;
    Task<> PlayLogoEntranceAsync();
    void MoveDefaultLogoAside(float scale);
    void MoveCollaboLogosAside(float scale);

    std::vector<Ptr<Animation>> _lightAnimations;
    // Each has clips to appear, to idle and to disappear:
    Ptr<AnimationSequencer> _defaultAnimation, _startAnimation;
    Ptr<RawImage> _cardImage;
    TitleType _titleType = TitleType::Default;

    Ptr<Image> _defaultTitleLogo;
    Ptr<Transform> _defaultTitleLogoContainer;
    Ptr<Graphic> _collaboLogo, _collaboX, _collaboTitleLogo;
    Ptr<CanvasGroup> _collaboLogoRoot;
    Ptr<Transform> _collaboLogoContainer, _collaboTitleLogoContainer;
    Ptr<RectTransform> _collaboObiRect; ///< the background band of the two logos
    std::vector<Ptr<Graphic>> _collaboImages;
    Ptr<Image> _anniversaryLogo;
    float _collaboLogoFinishSizeRate = 0.75f;
    Vector2 _collaboObiSizeRate{0.8f, 0.95f};
    std::vector<Ptr<Image>> _logoImages;

    std::shared_ptr<Card> _card;
    bool _isHiding = false;
    TitleDisplayMaster::Row _display;
};

/// Covers the transition from the title to the first screen, and shows a loading tip.
class TitleTransitModule : public ZavModuleBase {
  public:
    Task<> CloseAsync() override;
    Task<> FinishOpenAsync() override;
    /// For popups that open before the first screen has loaded.
    void HideTip();

    DECLARE_FIELDS

  private:
    Ptr<Animation> _closeAnimation;
    Ptr<DownloadTipsView> _tipsView; ///< its parent is the tips area
};

} // namespace Zav
