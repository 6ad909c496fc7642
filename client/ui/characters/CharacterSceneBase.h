#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// The character that a chain of screens shows. The screens and their back-stack entries share one context, so a
/// change of character also holds on the way back. Made by `std::make_shared`.
class CharacterSceneContext : public Retained {
  public:
    /// Returns true to go ahead with a change of character.
    using Confirmer = std::function<Task<bool>()>;

    explicit CharacterSceneContext(CharacterMaster::Row character, bool showCharacterSelectPopupOnLoad = false,
                                   std::optional<int> viewClothId = {})
        : Character(std::move(character)), ViewClothId(viewClothId),
          _showCharacterSelectPopupOnLoad(showCharacterSelectPopupOnLoad) {}

    CharacterMaster::Row Character;
    int SelectedIndex = 0;          ///< the tab that the chapter select opens on
    std::optional<int> ViewClothId; ///< a costume that the costume select tries on at once

    /// Rebuilds the current screen for another character.
    void UpdateCharacter(CharacterMaster::Row newCharacter);
    /// Lets the player choose another character. Returns before the popup is visible.
    void ShowCharacterSelectPopup(Confirmer loadSceneConfirmer = nullptr);
    /// Call when a screen has opened. Shows that popup once, if it was requested.
    void OnLoad();
    void LoadChapterSelect(int tab);

  private:
    Task<> ShowCharacterSelectPopupAsync(Confirmer loadSceneConfirmer);

    bool _showCharacterSelectPopupOnLoad;
};

/// Base of the screens that show one character.
class CharacterSceneBase : public StandardSceneBase {
  public:
    /// Opens such a screen.
    template <class T> static Task<> LoadAsync(std::shared_ptr<CharacterSceneContext> context) {
        return SceneManager::LoadSceneAsync<T>([context](T& screen) { return screen.InitializeAsync(context); });
    }

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<CharacterSceneContext> context);
    Task<> FinishOpenAsync() override;

  protected:
    /// Builds the screen from `_context`.
    virtual Task<> InitializeInternalAsync() = 0;

    std::shared_ptr<CharacterSceneContext> _context;
};

/// A random member of the game's own units; null when there is none.
CharacterMaster::Row GetRandomNormalCharacter();

/// Opens a character screen by itself, for development.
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
