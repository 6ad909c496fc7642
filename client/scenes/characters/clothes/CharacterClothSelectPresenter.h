#pragma once
#include "client/scenes/characters/clothes/CharacterClothSelectList.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/app/ScopedState.h"
#include "engine/device/Orientation.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

class CharacterAbstractView;
class CharacterBackgroundView;
class ClothSelectView;

/// The screen for trying on costumes, and for choosing the one that a character wears in the whole game. It can be
/// rotated to portrait, and its interface hidden.
class CharacterClothSelectPresenter : public CharacterSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    Task<> OpenAsync() override;
    Task<> CloseAsync() override;
    void Update() override;

    MORE_FIELDS(CharacterSceneBase, _noSafeArea, _safeAreaCanvasGroup, _clothSelectViews, _characterAbstractView,
                _characterSelectButton, _clothConfirmButtons, _canvasScaler, _landScapeView, _portraitView,
                _showUIButtons, _displayOwnClothCheckBoxes, _backgroundView, _portraitBackButton)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "adv/ondemand/background/bg_adv_10290.jpg"; }
    Task<> InitializeInternalAsync() override;

  private:
    const CharacterMaster::Row& Character() const { return _context->Character; }
    static bool IsPortrait();
    size_t Layout() const { return IsPortrait() ? 1 : 0; }

    void ConnectButtons();
    void ConnectView(ClothSelectView& view);
    void UpdateView();
    std::vector<CharacterClothSelectData> GetListedClothes() const;
    std::string GetClothName() const;
    bool IsOwnedOrDefault() const;
    Task<> ConfirmClothAsync();
    /// If a costume was only tried on, asks whether to discard it. With `resetUI`, orientation and interface are then
    /// restored for the next screen.
    Task<bool> ConfirmLoadSceneAsync(bool resetUI);
    Task<> BackAsync();

    // The character:
    Task<> ShowCharacterAsync();
    /// Shows the costume that was chosen. `data` is empty for the default costume.
    Task<> OnPushClothCellAsync(Ptr<ClothSelectView> view, std::optional<CharacterClothSelectData> data);
    Task<> CurtainAnimationAsync(Ptr<ClothSelectView> view);

    // Orientation and interface:
    Task<> RotateAsync();
    Task<> RotateScreenAsync();
    static void TurnToLandscape();
    void UpdateScreenView();
    void SwitchCommonUI(bool isShow);
    Task<> SwitchUIAsync(bool isShow);
    std::vector<Ptr<CanvasGroup>> GetCommonCanvasGroups() const;

    Ptr<CharacterModule> _characterModule;
    Ptr<CanvasGroup> _noSafeArea, _safeAreaCanvasGroup;
    // By layout: landscape, portrait.
    std::vector<Ptr<ClothSelectView>> _clothSelectViews;
    std::vector<Ptr<Button>> _clothConfirmButtons, _showUIButtons;
    std::vector<Ptr<Toggle>> _displayOwnClothCheckBoxes;
    Ptr<GameObject> _landScapeView, _portraitView;

    Ptr<CharacterAbstractView> _characterAbstractView;
    Ptr<CharacterBackgroundView> _backgroundView;
    Ptr<Button> _characterSelectButton, _portraitBackButton;
    Ptr<Canvas> _canvasScaler;

    CardMaster::Row _defaultCard; ///< the card whose costume is the default
    int _initCharaClothId = 0;    ///< the costume that the character wears; 0 for the default
    int _currentClothId = 0;      ///< the costume shown on the screen
    bool _isConfirming = false, _isInterfaceHidden = false;
    Zarodor::AutoCancellationTokenSource _showButtonCanceller{*this};

    /// The orientation before the screen was rotated to portrait.
    static inline PerApplication<engine::ScreenOrientation> _cacheOrientation{
        [] { return engine::ScreenOrientation::LandscapeLeft; }};
    static inline Ptr<CharacterClothSelectPresenter> _newest;
};

} // namespace Zav
