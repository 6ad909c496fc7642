#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/draw/Camera.h"
#include "shared/player/ClubItem.h"

namespace Zav {

class ClubItemView;

/// All details of a club item. Its owner can select its effect, mark it as a favourite and upgrade it here.
class ClubItemDetailPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. With `showNextLevelData` it compares the next level and offers no upgrade.
    /// `onUpdate` runs after every change. With `isClubCustomize`, changes of the player's own item are saved;
    /// otherwise they are only a preview.
    Task<> ShowAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData, std::function<void()> onUpdate,
                     bool isClubCustomize);
    /// Creates and shows the popup.
    static Task<> OpenAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData = false,
                            std::function<void()> onUpdate = nullptr, bool isClubCustomize = false);

    /// Shows a club with the item on all its spots, until the player taps.
    Task<> ShowLiveDemoAsync(std::shared_ptr<ClubItem> item);

    MORE_FIELDS(ZavPopupContentBase, _itemView, _specialButton, _specialButtonOn, _specialLockedIcon, _specialIconText,
                _specialButtonOnText, _demoButton, _demoCameraBase, _favoriteOnButton, _favoriteOffButton, _level,
                _maxLevelWarningText, _category, _monitorEmptyMaterial)

  private:
    Task<> UpdateDataAsync();
    void BindButtons();
    void RenderSpecialButtons();
    Task<> SwitchEffectAsync();
    Task<> SwitchFavoriteAsync();
    Task<> UpgradeAsync();
    /// False for a preview, and for the item of another player.
    bool IsOwn() const;
    /// The highest special effect that the item can reach.
    int MaxReachableEffectIndex() const;

    Ptr<ClubItemView> _itemView;
    Ptr<Button> _specialButton, _specialButtonOn; ///< the second covers the first while a special effect is on
    Ptr<GameObject> _specialLockedIcon;
    Ptr<Label> _specialIconText, _specialButtonOnText;
    Ptr<Button> _demoButton;
    Ptr<Camera> _demoCameraBase;
    Ptr<Button> _favoriteOnButton, _favoriteOffButton; ///< the second covers the first while the item is a favourite
    Ptr<GameObject> _level, _maxLevelWarningText;
    Ptr<Label> _category;
    std::shared_ptr<Material> _monitorEmptyMaterial; ///< for the screens in the demo, because no live is running

    std::shared_ptr<ClubItem> _item;
    bool _showNextLevelData = false, _isClubCustomize = false;
    std::function<void()> _onUpdate;
    Ptr<ButtonElement> _upgradeButton;
    bool _isChanging = false;
};

} // namespace Zav
