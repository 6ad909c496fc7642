/*
 * Passes clicks out and display states in for the buttons around a card's illustration, so that
 * the owner works with named events and setters instead of the buttons. Each setter writes
 * straight to a child component and no state about the card is kept, so the owner has to set
 * everything again when the card changes. Calls about the episode go one level further, through a
 * nested component with its own title, icons and play button.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Opens the story of the card.
class EpisodeButton : public Component {
  public:
    // Setting the title is also the step that enables the play button. No other method of this
    // class changes whether it responds.
    void SetTitle(const std::string& title) {
        _title->SetText(title);
        _playButton->SetInteractable(true);
    }
    // The icon is only a picture. Showing it does not disable the play button, which is controlled
    // separately.
    void SetLockedIconActive(bool isActive) { _lockedIcon->SetActive(isActive); }
    void SetAchieveIconActive(bool isActive) { _achieveIcon->SetActive(isActive); }
    const Event<>& OnPlayClick() const { return _playButton->OnClick(); }

    FIELDS(_title, _achieveIcon, _lockedIcon, own(_playButton))

  private:
    Ptr<Label> _title;
    Ptr<GameObject> _achieveIcon; ///< shown while a reward can be collected
    Ptr<GameObject> _lockedIcon;
    Ptr<Button> _playButton;
};

/// The buttons around a card's illustration.
class CardDetailButtonView : public Component {
  public:
    const Event<>& OnIllustChangeClick() const { return _illustChangeButton->OnClick(); }
    const Event<>& OnIllustExpandClick() const { return _illustExpandButton->OnClick(); }
    const Event<>& OnClickSetProfileCardButton() const { return _setProfileCardButton->OnClick(); }
    const Event<>& OnClickUnSetProfileCardButton() const { return _unsetProfileCardButton->OnClick(); }
    const Event<>& OnEpisodeClick() const { return _episodeButton->OnPlayClick(); }
    const Event<>& OnClickCharacterTopButton() const { return _characterTopButton->OnClick(); }
    const Event<>& OnClickFeaturedStoryButton() const { return _featuredStoryButton->OnClick(); }
    const Event<>& OnClickPlayGachaAnimationButton() const { return _playGachaAnimationButton->OnClick(); }

    // Interactable methods leave the button visible and change whether it responds, while the
    // Active methods below show or hide objects.
    void ChangeIllustChangeButtonInteractable(bool value) { _illustChangeButton->SetInteractable(value); }
    void ChangeFeaturedStoryButtonInteractable(bool value) { _featuredStoryButton->SetInteractable(value); }
    void ChangePlayGachaAnimationButtonInteractable(bool value) { _playGachaAnimationButton->SetInteractable(value); }
    void SetEpisodeButtonActive(bool isActive) { _episodeButton->gameObject().SetActive(isActive); }
    void SetEpisodeLockedIconActive(bool isActive) { _episodeButton->SetLockedIconActive(isActive); }
    void SetEpisodeAchieveIconActive(bool isActive) { _episodeButton->SetAchieveIconActive(isActive); }
    void SetEpisodeTitle(const std::string& title) { _episodeButton->SetTitle(title); }
    /// Shows the button to remove the profile card or to set it.
    void SetProfileCardButton(bool alreadySet) {
        // The two flags are opposites, so exactly one button is switched on by a call: with
        // `alreadySet` true the unset button appears and the set button disappears.
        _unsetProfileCardButton->gameObject().SetActive(alreadySet);
        _setProfileCardButton->gameObject().SetActive(!alreadySet);
    }

    FIELDS(_illustChangeButton, _illustExpandButton, _setProfileCardButton, _unsetProfileCardButton, _episodeButton,
           _characterTopButton, _featuredStoryButton, _playGachaAnimationButton)

  private:
    Ptr<Button> _illustChangeButton, _illustExpandButton, _setProfileCardButton, _unsetProfileCardButton;
    Ptr<EpisodeButton> _episodeButton;
    Ptr<Button> _characterTopButton, _featuredStoryButton, _playGachaAnimationButton;
};

} // namespace Zav
