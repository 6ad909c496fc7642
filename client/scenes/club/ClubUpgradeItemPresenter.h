#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/club/customize/ClubCustomizeCells.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/draw/Camera.h"

namespace Zav {

class ClubBackgroundModule;

/// The club items that can be upgraded, spot by spot.
class ClubUpgradeItemListView
    : public SelectableVerticalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                               std::shared_ptr<ClubCustomizeModel>> {
  public:
    using Base = SelectableVerticalGridListManager<ClubCustomizeItemListCell, std::shared_ptr<ClubItem>,
                                                   std::shared_ptr<ClubCustomizeModel>>;

    /// Whether the player owns an item for the spot that has another level.
    static bool CanUpgrade(const ClubItemSpotMaster& spot);

    void Initialize(std::shared_ptr<ClubCustomizeModel> context);
    /// Shows the items of the chosen spot.
    void UpdateView();

    MORE_FIELDS(Base, _spotCellBase)

  private:
    Ptr<ClubCustomizeSpotCell> _spotCellBase;
    std::vector<std::pair<int, Ptr<ClubCustomizeSpotCell>>> _spotCells; ///< by spot
    std::shared_ptr<ClubCustomizeModel> _model;
};

/// The screen for upgrading the player's club items, with the club in the background.
class ClubUpgradeItemPresenter : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule)

    /// When there is nothing to upgrade, it says so, and cancels the load unless the player comes back to this screen.
    Task<> InitializeAsync() override;
    Task<> CloseAsync() override;
    /// Plays only the effect of the item on the selected spot.
    Task<> PlayEffectSelectedSpotAsync();

    FIELDS(_itemList, _clubCamera, _ground)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Club); }

  private:
    void ShowDetail(const std::shared_ptr<ClubItem>& item);

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<ClubUpgradeItemListView> _itemList;
    Ptr<Camera> _clubCamera;
    Ptr<RectTransform> _ground; ///< of the list

    Ptr<ClubBackgroundModule> _clubBackground;
    std::shared_ptr<ClubCustomizeModel> _model;
};

} // namespace Zav
