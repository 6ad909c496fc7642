#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/club/customize/ClubCustomizeModel.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Image.h"

namespace Zav {

class ClubBackgroundModule;
class ClubCustomizeSpotSelector;

/// What the two screens share on which the player furnishes the club: the spots and their items, before the room.
class ClubCustomizePresenterBase : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule)

    Task<> CloseAsync() override;
    /// Shows what the model holds.
    virtual void Render();

    /// Stores a picture of the room as that layout's thumbnail. Errors are only logged.
    Task<> TakeThumbnailAsync(ClubDeck deck);

    FIELDS(_hideUIButton, _liveViewButton, _spotSelctor, _sortFilterButton, _sortFilterIcon, _filterOnSprite,
           _filterOffSprite, _clubCamera, _thumbnailCamera)

  protected:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(Ptr<ClubCustomizeModel::List> list);
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Club); }

    /// Places or removes the item on the chosen spot of a copy of the layout, with its sound. Returns true when it
    /// was placed.
    bool Toggle(ClubDeck& deck, const ClubItem& item) const;
    /// Brings the chosen spot of the room up to date.
    Task<> ShowItemAsync(std::shared_ptr<ClubItem> item, bool isPlaced);

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;

    Ptr<Camera> _clubCamera;
    Ptr<ClubBackgroundModule> _backgroundModule;
    std::shared_ptr<ClubCustomizeModel> _model;

  private:
    Task<> EditFilterAsync();
    /// Shows the whole room until the player taps, as in a live or as it is.
    Task<> ShowRoomAsync(bool isLive);

    Ptr<Button> _hideUIButton, _liveViewButton;
    Ptr<ClubCustomizeSpotSelector> _spotSelctor;
    Ptr<Button> _sortFilterButton;
    Ptr<Image> _sortFilterIcon;
    std::shared_ptr<Sprite> _filterOnSprite, _filterOffSprite; ///< while a filter or a search is on, and otherwise
    float _cameraX = 0;                                        ///< of the club's camera, while no disc is chosen
    Ptr<Camera> _thumbnailCamera; ///< sees the whole room; the club's camera makes up for what the panels cover
};

} // namespace Zav
