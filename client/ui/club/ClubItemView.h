#pragma once
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/LoopText.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/popup/PopupContentBase.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// The small icons of a club item: its active special effect, and the cards that it strengthens.
class ClubItemAbilityIconsView : public Component {
  public:
    Task<> SetDataAsync(std::shared_ptr<ClubItem> item, CancellationToken token = {});
    Task<> SetAbilitySpriteAsync(RowOf<ClubItemDetailMaster> detail, CancellationToken token = {});

    FIELDS(_specialIconImage, _specialIconText, _buffIconImage, _characterAttributeIcon, _unitLogoIcon,
           _specialIconSprites, _characterParameterIconSprites, _allIconSprite)

  private:
    Ptr<Image> _specialIconImage;
    Ptr<Label> _specialIconText;
    Ptr<Image> _buffIconImage;
    Ptr<AttributeIcon> _characterAttributeIcon;
    Ptr<UnitLogo> _unitLogoIcon;
    Sprites _specialIconSprites; ///< for items without and with a special effect
    Sprites _characterParameterIconSprites;
    std::shared_ptr<Sprite> _allIconSprite;
};

struct ClubItemViewOptions {
    bool ShowNextLevelData = false; ///< beside the current level; only for an item with a further level
    bool PlayAnimation = false;     ///< whether a long name scrolls
    std::function<void()> OnUpdate; ///< called when the player has changed the item in its details
};

/// Shows a club item with the details for which the template has labels. A long press opens all details.
class ClubItemView : public Component {
  public:
    /// Completes when the image is loaded.
    Task<> SetDataAsync(std::shared_ptr<ClubItem> item, ClubItemViewOptions options = {},
                        CancellationToken cancellationToken = {});

    FIELDS(optional(_icon), optional(_nextLevelIcon), optional(_levelText), optional(_nextLevelText),
           optional(_levelTextObject), optional(_nameText), optional(_spotText), optional(_effectText),
           optional(_nextLevelEffectText), optional(_descriptionText), optional(_detailButton),
           optional(_abilityIconsView), _levelFormat)

  private:
    void ShowLevels(const ClubItem& item, bool showNext);

    Ptr<RawImage> _icon, _nextLevelIcon;
    Ptr<Label> _levelText, _nextLevelText;
    Ptr<GameObject> _levelTextObject; ///< hidden for an item with a single level
    Ptr<LoopText> _nameText;
    Ptr<Label> _spotText, _effectText, _nextLevelEffectText, _descriptionText;
    Ptr<HoldButton> _detailButton;
    Ptr<ClubItemAbilityIconsView> _abilityIconsView;
    std::string _levelFormat = "{0}"; ///< the arguments are the level and the maximum level

    Disposable _onHoldDisposable;
    Zarodor::AutoCancellationTokenSource _nameLoopTextCanceller{*this};
};

/// A club item as an element of a popup.
class ClubItemElement : public Zarodor::Popup::BaseElement {
  public:
    ClubItemView& View() const { return *_view; }

    FIELDS(_view)

  private:
    Ptr<ClubItemView> _view;
};

} // namespace Zav
