#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

class CharacterBackgroundView;
class CharacterInfoStoryButtonsView;
class CharacterTopView;
class NumberBadge;

/// The main screen of a character, with buttons to everything about them.
class CharacterTopPresenter : public CharacterSceneBase {
  public:
    MODULES(CharacterSceneBase, _characterModule)

    Task<> OpenAsync() override;

    MORE_FIELDS(CharacterSceneBase, _backgroundView, _view, _storyButtonsView, _characterSelectButton,
                _missionNumberBadge)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> InitializeInternalAsync() override;

  private:
    void BindButtons();
    /// Returns to the list of characters, and from there to the card menu if the player came that way.
    static Task<> BackAsync(std::shared_ptr<CharacterSceneContext> context);

    Ptr<CharacterModule> _characterModule;
    Ptr<CharacterBackgroundView> _backgroundView;
    Ptr<CharacterTopView> _view;
    Ptr<CharacterInfoStoryButtonsView> _storyButtonsView;
    Ptr<Button> _characterSelectButton;
    Ptr<NumberBadge> _missionNumberBadge;
};

} // namespace Zav
