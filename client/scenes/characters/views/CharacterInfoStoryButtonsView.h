#pragma once
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/IChapterSelectableEpisodeMaster.h"

namespace Zav {

class Gauge;

/// Opens a group of a character's stories, and shows how many of them the player has read.
class CharacterInfoStoryButton : public Component {
  public:
    const Event<>& OnClick() const { return _button->OnClick(); }
    void SetData(const std::vector<RowOf<IChapterSelectableEpisodeMaster>>& episodeMasters);
    void SetInteractable(bool isEnable);

    void Awake() override;

    FIELDS(own(_button), _progressImage, _progressText, _newIcon)

  private:
    Ptr<Button> _button;
    Ptr<Gauge> _progressImage;
    Ptr<Label> _progressText;
    Ptr<GameObject> _newIcon;
};

/// The buttons for the stories of a character and of their cards.
class CharacterInfoStoryButtonsView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/characters/StoryButtons";

    void SetData(std::shared_ptr<CharacterSceneContext> sceneContext);

    void Awake() override;

    FIELDS(_characterEpisodeButton, _cardEpisodeButton)

  private:
    Ptr<CharacterInfoStoryButton> _characterEpisodeButton, _cardEpisodeButton;

    std::shared_ptr<CharacterSceneContext> _sceneContext;
};

} // namespace Zav
