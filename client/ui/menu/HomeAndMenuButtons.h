#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/modules/NavigationUIConfigData.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CampaignMasters.h"

namespace Zav {

/// The buttons that lead to cards, gachas, the club and the stories, with their badges. Home and the menu show them.
class HomeAndMenuButtons : public Component {
  public:
    // Clicks, with their sound. The owner binds them to the screens.
    Stream<> OnPushUnitButton() const { return Clicks(*_unitButton); }
    Stream<> OnPushGachaButton() const { return Clicks(*_gachaButton); }
    Stream<> OnPushClubButton() const { return Clicks(*_clubButton); }
    Stream<> OnPushStoryButton() const { return Clicks(*_storyButton); }

    /// Disables the button of the screen that is shown. Another player's club does not count as the club.
    void UpdateButton(const ComponentClass& currentScene, bool isOtherClub);
    void SetBadge();
    void SetClubBadge();
    /// For the moment at which the automatic training ends.
    void SetClubDoneBadgeVisible();
    void RenderNavigationUI(const Card* card) { _navigationUiData.SetSpriteAsync(card).Forget(); }
    /// Points at the button that the tutorial wants pressed next, if any.
    void ShowTutorialNavigator();

    FIELDS(_unitButton, _gachaButton, _gachaNewBadge, _gachaFreeIcon, _clubButton, _clubNewBadge, _clubDoneBadge,
           _storyButton, _storyNewBadge, _navigationUiData)

  private:
    static Stream<> Clicks(const Button& button) { return AddSE(Stream<>(button.OnClick())); }
    void PointAt(Button& button);

    Ptr<Button> _unitButton, _gachaButton, _clubButton, _storyButton;
    Ptr<GameObject> _gachaNewBadge, _gachaFreeIcon, _clubNewBadge, _clubDoneBadge, _storyNewBadge;
    NavigationUIConfigData _navigationUiData;
};

/// A picture with the time that a campaign has left, which follows the campaign's link.
class CampaignButton : public Component {
  public:
    /// The campaigns of a location today, oldest first. With `maxButtons`, only the newest ones.
    static std::vector<CampaignButtonMaster::Row> GetRows(CampaignButtonDisplayLocation location,
                                                          std::optional<int> maxButtons = {});

    /// Fills the row with copies of this button, which stays hidden.
    void Create(CampaignButtonDisplayLocation location, std::optional<int> maxButtons = {});
    /// The button appears when its picture has loaded.
    void Initialize(const CampaignButtonMaster& master);

    FIELDS(link(_parent), _buttonText, _buttonImage, own(_button))

  private:
    Task<> ShowImageAsync(std::string path);

    Ptr<GameObject> _parent;
    Ptr<Label> _buttonText;
    Ptr<RawImage> _buttonImage;
    Ptr<Button> _button;
};

} // namespace Zav
