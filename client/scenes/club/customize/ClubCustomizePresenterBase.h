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

/// Base of the two screens for decorating the club: the spots and their items, in front of the club.
class ClubCustomizePresenterBase : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule)

    Task<> CloseAsync() override;
    /// Updates the view from the model.
    virtual void Render();

    /// Saves a screenshot of the club as the layout's thumbnail. Errors are only logged.
    Task<> TakeThumbnailAsync(ClubDeck deck);

    FIELDS(_hideUIButton, _liveViewButton, _spotSelctor, _sortFilterButton, _sortFilterIcon, _filterOnSprite,
           _filterOffSprite, _clubCamera, _thumbnailCamera)

  protected:
    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(Ptr<ClubCustomizeModel::List> list);
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Club); }

    /// Places or removes the item on the selected spot of a copy of the layout, and plays the sound. Returns true if it
    /// was placed.
    bool Toggle(ClubDeck& deck, const ClubItem& item) const;
    /// Updates the selected spot in the club.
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
    /// Shows the whole club until the player taps, either as in a live or in its current state.
    Task<> ShowRoomAsync(bool isLive);

    Ptr<Button> _hideUIButton, _liveViewButton;
    Ptr<ClubCustomizeSpotSelector> _spotSelctor;
    Ptr<Button> _sortFilterButton;
    Ptr<Image> _sortFilterIcon;
    std::shared_ptr<Sprite> _filterOnSprite, _filterOffSprite; ///< while a filter or search is active, and otherwise
    Ptr<Camera> _thumbnailCamera; ///< sees the whole club; the club's own camera is shifted because of the panels
    bool _isSavingThumbnail = false;
};

} // namespace Zav
