#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// The character shown by a series of screens. The screens and their back-stack entries share one context, so a change
/// of character is kept when the player goes back. Create it by `std::make_shared`.
class CharacterSceneContext : public Retained {
  public:
    /// Returns true to continue with a change of character.
    using Confirmer = std::function<Task<bool>()>;

    explicit CharacterSceneContext(CharacterMaster::Row character, bool showCharacterSelectPopupOnLoad = false,
                                   std::optional<int> viewClothId = {})
        : Character(std::move(character)), ViewClothId(viewClothId),
          _showCharacterSelectPopupOnLoad(showCharacterSelectPopupOnLoad) {}

    CharacterMaster::Row Character;
    int SelectedIndex = 0;          ///< the initial tab of the chapter selection
    std::optional<int> ViewClothId; ///< a costume that the costume screen tries on at once
    int AlbumTab = 0;               ///< the album's tab and scroll position when it was left
    float AlbumPosition = 0;

    /// Reloads the current screen for another character.
    void UpdateCharacter(CharacterMaster::Row newCharacter);
    /// Lets the player choose another character. Returns before the popup is visible.
    void ShowCharacterSelectPopup(Confirmer loadSceneConfirmer = nullptr);
    /// Call when a screen has opened. Shows the character selection once, if it was requested.
    void OnLoad();
    void LoadChapterSelect(int tab);

  private:
    Task<> ShowCharacterSelectPopupAsync(Confirmer loadSceneConfirmer);

    bool _showCharacterSelectPopupOnLoad;
};

/// Base of the screens that show one character.
class CharacterSceneBase : public StandardSceneBase {
  public:
    /// Opens a screen of this type.
    template <class T> static Task<> LoadAsync(std::shared_ptr<CharacterSceneContext> context) {
        return OpenScreenAsync<T>(context);
    }

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<CharacterSceneContext> context);
    Task<> FinishOpenAsync() override;

  protected:
    /// Initializes the screen from `_context`.
    virtual Task<> InitializeInternalAsync() = 0;

    std::shared_ptr<CharacterSceneContext> _context;
};

/// A random member of the regular units; null when there is none.
CharacterMaster::Row GetRandomNormalCharacter();

/// Opens a character screen directly, for development.
template <class T> class CharacterDebugStarterBase : public ZavDebugStarter<T> {
  protected:
    Task<> AwakeAsync() override {
        co_await ZavDebugStarter<T>::AwakeAsync();
        _context = std::make_shared<CharacterSceneContext>(GetShowCharacter());
    }
    Task<> InitializeAsync(T& scene) override { return scene.InitializeAsync(_context); }
    virtual CharacterMaster::Row GetShowCharacter() { return GetRandomNormalCharacter(); }

  private:
    std::shared_ptr<CharacterSceneContext> _context;
};

} // namespace Zav
