#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/draw/Camera.h"
#include "shared/player/ClubItem.h"

namespace Zav {

class ClubItemView;

/// A club item in full. Its owner can choose its effect, mark it as a favourite and increase its level here.
class ClubItemDetailPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. With `showNextLevelData` it compares the next level and offers no upgrade.
    /// `onUpdate` runs after every change. `isClubCustomize` is for the player's own club: changes of the effect are
    /// stored there, and otherwise only tried out.
    Task<> ShowAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData, std::function<void()> onUpdate,
                     bool isClubCustomize);
    /// Creates and shows one.
    static Task<> OpenAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData = false,
                            std::function<void()> onUpdate = nullptr, bool isClubCustomize = false);

    /// Shows a room with the item on all its spots, until the player taps.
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
    /// The highest special effect that the item can ever have.
    int MaxReachableEffectIndex() const;

    Ptr<ClubItemView> _itemView;
    Ptr<Button> _specialButton, _specialButtonOn; ///< the second one covers the first while a special effect is on
    Ptr<GameObject> _specialLockedIcon;
    Ptr<Label> _specialIconText, _specialButtonOnText;
    Ptr<Button> _demoButton;
    Ptr<Camera> _demoCameraBase;
    Ptr<Button> _favoriteOnButton, _favoriteOffButton; ///< the second one covers the first while it is a favourite
    Ptr<GameObject> _level, _maxLevelWarningText;
    Ptr<Label> _category;
    std::shared_ptr<Material> _monitorEmptyMaterial; ///< of a screen in the demo, where no live is running

    std::shared_ptr<ClubItem> _item;
    bool _showNextLevelData = false, _isClubCustomize = false;
    std::function<void()> _onUpdate;
    Ptr<ButtonElement> _upgradeButton;
    bool _isChanging = false;
};

} // namespace Zav
