#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The menu for cards: decks, training and characters.
class CardTopPresenter : public StandardSceneBase {
  public:
    MODULES(StandardSceneBase, _characterModule)

    Task<> InitializeAsync() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    /// Shows the small figure of a card with that appearance.
    Task<> SetCharacterIcon(std::optional<CharacterModule::Appearance> character);

    MORE_FIELDS(StandardSceneBase, _deckEditButton, _memberTrainingButton, _characterListButton, _startAnimation,
                _sdCharacterImage)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "adv/ondemand/background/bg_chapter_10100.jpg"; }

  private:
    void BindCharacterList();
    Task<> SlideButtonsInAsync();
    void PointAtTutorialButton();

    Ptr<CharacterModule> _characterModule;
    Ptr<Button> _deckEditButton, _memberTrainingButton, _characterListButton;
    Ptr<Animation> _startAnimation;
    Ptr<Image> _sdCharacterImage;
    std::vector<Ptr<CanvasGroup>> _buttonCanvasGroups; ///< in order of appearance
};

} // namespace Zav
