#pragma once
#include "client/scenes/story/select/StorySceneBase.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/NavigationUIConfigData.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// A button for one type of stories.
class StoryButton {
  public:
    const Event<>& OnClick() const { return _button->OnClick(); }
    void SetActiveNewBadge(bool isActive) const { _newBadge->SetActive(isActive); }
    RawImage& Image() const { return *_image; }

    FIELDS(_button, _newBadge, _image)

  private:
    Ptr<Button> _button;
    Ptr<GameObject> _newBadge;
    Ptr<RawImage> _image;
};

/// The main menu for all stories and the town.
class StoryTopPresenter : public StorySceneBase {
  public:
    static constexpr const char* AnotherBannerPath = "ondemand/event/Another/banner_Another.png";

    MODULES(StandardSceneBase, _characterModule, _footerMenuModule)

    Task<> InitializeAsync() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;
    /// Only changes the images of this screen, not those of the headers.
    void RenderNavigationUI(const Card* card) override { _navigationUIData.SetSpriteAsync(card).Forget(); }

    FIELDS(_mainStoryButton, _eventStoryButton, _characterStoryButton, _anotherStoryButton, _mapButton, _startAnimation,
           _navigationUIData)

  private:
    Ptr<CharacterModule> _characterModule;
    Ptr<FooterMenuModule> _footerMenuModule;
    StoryButton _mainStoryButton, _eventStoryButton, _characterStoryButton, _anotherStoryButton;
    Ptr<Button> _mapButton;
    Ptr<Animation> _startAnimation;
    NavigationUIConfigData _navigationUIData;
};

/// Lets the player choose a generation of the main story.
class MainStorySelectPresenter : public StorySceneBase {
  public:
    Task<> InitializeAsync() override;

    FIELDS(_mainStoryButton, _secondGenerationStoryButton)

  private:
    StoryButton _mainStoryButton, _secondGenerationStoryButton;
};

} // namespace Zav
