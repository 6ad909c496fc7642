/*
 * Shows the characters of a unit with their rank and the buttons for their stories. The base class
 * runs the scene, and this code supplies the cell, the title and the step that hands a character
 * to a cell. The scene can be opened by a link or by the debug starter.
 */
#include "client/scenes/characters/EpisodeCharacterSelectPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/views/CharacterInfoStoryButtonsView.h"

namespace Zav {

/// A character's rank, and the buttons for their stories.
class EpisodeCharacterSelectCell : public UnitCharacterInformationViewBase {
  public:
    Task<> SetDataAsync(CharacterMaster::Row character, float fadeDuration) override {
        SetInt(*_characterRank, Player::GetCharacterRank(character->CharacterId()));
        // Each cell gets a context of its own. The row is copied into it before the statement
        // below moves the row away, so this order must stay.
        _storyButtonsView->SetData(std::make_shared<CharacterSceneContext>(character));
        return UnitCharacterInformationViewBase::SetDataAsync(std::move(character), fadeDuration);
    }

    MORE_FIELDS(UnitCharacterInformationViewBase, _characterRank, _storyButtonsView)

  private:
    Ptr<Label> _characterRank;
    Ptr<CharacterInfoStoryButtonsView> _storyButtonsView;
};

// Matches the extern declaration in the header. It has to follow the cell class, because the
// instantiation needs the complete type.
template class UnitLive2DSelectSceneBase<EpisodeCharacterSelectCell>;

Task<> EpisodeCharacterSelectPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Story, DefinedGameTextType::CharacterStorySelect);
    // Nothing is awaited here, so the base class's task is returned directly.
    return UnitLive2DSelectSceneBase::InitializeAsync(std::move(context));
}

Task<> EpisodeCharacterSelectPresenter::SetCharacterInformationViewAsync(EpisodeCharacterSelectCell& infoView,
                                                                         CharacterMaster::Row master) {
    return infoView.SetDataAsync(std::move(master), FadeTime);
}

class EpisodeCharacterSelectDebugStarter : public ZavDebugStarter<EpisodeCharacterSelectPresenter> {
  protected:
    Task<> InitializeAsync(EpisodeCharacterSelectPresenter& screen) override {
        return screen.InitializeAsync(_context);
    }

  private:
    std::shared_ptr<UnitModelsSceneBase::Context> _context = std::make_shared<UnitModelsSceneBase::Context>();
};

} // namespace Zav

// The cell is defined in this file and nowhere visible outside it, so it is registered here too.
COMPONENT(Zav::EpisodeCharacterSelectCell)
COMPONENT(Zav::EpisodeCharacterSelectPresenter)
COMPONENT(Zav::EpisodeCharacterSelectDebugStarter)

HREF_TARGET(Scene, "EpisodeCharacterSelect", [](const Zav::HrefValue&) {
    // The value of the link is ignored, so a link does not select a unit.
    return Zav::UnitModelsSceneBase::LoadAsync<Zav::EpisodeCharacterSelectPresenter>();
})
