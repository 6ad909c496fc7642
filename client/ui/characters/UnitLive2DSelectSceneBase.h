#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/ui/cards/UnitListView.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/UnitMaster.h"

namespace engine {
class HorizontalLayoutGroup;
}

namespace Zav {

class Live2DCharacter;
class UnitLogo;

/// The panel below a character's model.
class UnitCharacterInformationViewBase : public Component {
  public:
    /// Completes when the panel has faded in.
    virtual Task<> SetDataAsync(CharacterMaster::Row character, float fadeDuration);
    Task<> HideAsync(float fadeDuration);

    FIELDS(_name, own(_canvasGroup))

  private:
    Ptr<Label> _name;
    Ptr<CanvasGroup> _canvasGroup;
};

/// A background in a unit's colour, with its logo.
class CharacterBackgroundView : public Component {
  public:
    static constexpr float BackgroundAlpha = 0.8f;

    void SetData(const UnitMaster& unit);
    /// Uses the character's own colour.
    void SetData(const CharacterMaster& character);
    /// `colorCode` is a code such as "FF8800".
    void SetData(const std::string& colorCode, const UnitMaster& unit);

    // The button only exists on screens with rewards.
    void SetInteractable(bool interactable);
    Stream<> OnClickReceiveAllMissionRewardButton() const;

    FIELDS(_unitBackgrounds, _unitLogos, optional(_receiveAllMissionRewardButton))

  private:
    std::vector<Ptr<Image>> _unitBackgrounds;
    std::vector<Ptr<UnitLogo>> _unitLogos;
    Ptr<Button> _receiveAllMissionRewardButton;
};

/// The part of `UnitLive2DSelectSceneBase` that does not depend on the type of its panels.
class UnitModelsSceneBase : public StandardSceneBase {
  public:
    struct Context {
        int ImageIndex = 1; ///< the unit's tab; updated with the player's selection
        UnitListView::MissionCounts UnrewardedMissionDict;
    };

    /// Opens a screen of this type.
    template <class T> static Task<> LoadAsync(std::shared_ptr<Context> context = std::make_shared<Context>()) {
        return OpenScreenAsync<T>(context);
    }

    using StandardSceneBase::InitializeAsync;
    /// The first unit continues to load in the background.
    virtual Task<> InitializeAsync(std::shared_ptr<Context> context);
    Task<> LoadCharacterTopSceneAsync(CharacterMaster::Row master);

    FIELDS(optional(_backgroundView), _characters, _unitListView, _infoViews, _horizontalLayoutGroup)

  protected:
    /// The first unit of a tab with a current card.
    static UnitMaster::Row GetUnit(int imageIndex);
    /// The characters shown for a unit, in the order of their panels.
    static std::vector<CharacterMaster::Row> GetMembers(const UnitMaster& unit);

    virtual Task<> FillPanelAsync(UnitCharacterInformationViewBase& infoView, CharacterMaster::Row master) = 0;
    /// Called once for each change of unit.
    virtual void SetBackgroundView(const UnitMaster& /*unit*/, int /*unrewardedMissionCount*/) {}

    Ptr<CharacterBackgroundView> _backgroundView;
    std::vector<Ptr<Live2DCharacter>> _characters;
    Ptr<UnitListView> _unitListView;
    std::vector<Ptr<UnitCharacterInformationViewBase>> _infoViews; ///< by slot; each is shown with its parent
    Ptr<HorizontalLayoutGroup> _horizontalLayoutGroup;
    std::shared_ptr<Context> _context;

  private:
    Task<> SwitchUnitAsync(int imageIndex);
    Task<> RemoveModelsAsync();
    Task<> CreateModelAsync(Ptr<Live2DCharacter> slot, CharacterMaster::Row character);
    Task<> ShowSlotAsync(size_t index, CharacterMaster::Row character);
};

/// Base of the screens that show a unit's characters side by side, each with a `TView` below, and a tab for each unit.
/// Characters beyond the template's slots are omitted. A screen's header only needs a forward declaration of its
/// `TView` if it declares the instance as `extern template`, which its .cpp file then defines.
template <class TView> class UnitLive2DSelectSceneBase : public UnitModelsSceneBase {
  protected:
    virtual Task<> SetCharacterInformationViewAsync(TView& infoView, CharacterMaster::Row master) = 0;

  private:
    Task<> FillPanelAsync(UnitCharacterInformationViewBase& infoView, CharacterMaster::Row master) final;
};

template <class TView>
Task<> UnitLive2DSelectSceneBase<TView>::FillPanelAsync(UnitCharacterInformationViewBase& infoView,
                                                        CharacterMaster::Row master) {
    return SetCharacterInformationViewAsync(dynamic_cast<TView&>(infoView), std::move(master));
}

} // namespace Zav
