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

/// Where the player tries costumes on, and decides what a character wears throughout the game. The screen can be turned
/// upright, and its interface hidden, for a better look.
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
    /// Whether the player gives up a costume that was only tried on. With `resetUI`, the screen then looks as others
    /// do.
    Task<bool> ConfirmLoadSceneAsync(bool resetUI);
    Task<> BackAsync();

    // The character
    Task<> ShowCharacterAsync();
    /// Shows the costume that was just chosen. There is no data for the default costume.
    Task<> OnPushClothCellAsync(Ptr<ClothSelectView> view, std::optional<CharacterClothSelectData> data);
    Task<> CurtainAnimationAsync(Ptr<ClothSelectView> view);

    // Orientation and interface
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

    CardMaster::Row _defaultCard; ///< whose costume is the default one
    int _initCharaClothId = 0;    ///< what the character wears; 0 for the default costume
    int _currentClothId = 0;      ///< what the screen shows
    bool _isConfirming = false, _isInterfaceHidden = false;
    Zarodor::AutoCancellationTokenSource _showButtonCanceller{*this};

    /// The orientation before the screen was turned upright.
    static inline PerApplication<engine::ScreenOrientation> _cacheOrientation{
        [] { return engine::ScreenOrientation::LandscapeLeft; }};
    static inline Ptr<CharacterClothSelectPresenter> _newest;
};

} // namespace Zav
