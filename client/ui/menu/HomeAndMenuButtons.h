#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/modules/NavigationUIConfigData.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CampaignMasters.h"

namespace Zav {

/// The buttons for cards, gachas, the club and the stories, with their badges. Used by home and the menu.
class HomeAndMenuButtons : public Component {
  public:
    void Awake() override;

    // Click events with their sounds. The owner connects them to the screens:
    Stream<> OnPushUnitButton() const { return Clicks(*_unitButton); }
    Stream<> OnPushGachaButton() const { return Clicks(*_gachaButton); }
    Stream<> OnPushClubButton() const { return Clicks(*_clubButton); }
    Stream<> OnPushStoryButton() const { return Clicks(*_storyButton); }

    /// Disables the button of the current screen. Another player's club does not count as the club.
    void UpdateButton(const ComponentClass& currentScene, bool isOtherClub);
    void SetBadge();
    void SetClubBadge();
    /// Call when the automatic training has ended.
    void SetClubDoneBadgeVisible();
    void RenderNavigationUI(const Card* card) { _navigationUiData.SetSpriteAsync(card).Forget(); }
    /// Points at the button for the next tutorial step, if any.
    void ShowTutorialNavigator();

    FIELDS(_unitButton, _gachaButton, _gachaNewBadge, _gachaFreeIcon, _clubButton, _clubNewBadge, _clubDoneBadge,
           _storyButton, _storyNewBadge, _navigationUiData)

  private:
    static Stream<> Clicks(const Button& button) { return AddSE(Stream<>(button.OnClick())); }
    void SetGachaBadge();
    void PointAt(Button& button);

    Ptr<Button> _unitButton, _gachaButton, _clubButton, _storyButton;
    Ptr<GameObject> _gachaNewBadge, _gachaFreeIcon, _clubNewBadge, _clubDoneBadge, _storyNewBadge;
    NavigationUIConfigData _navigationUiData;
};

/// An image with the remaining time of a campaign. A tap opens the campaign's link.
class CampaignButton : public Component {
  public:
    /// The current campaigns for a location, oldest first. With `maxButtons`, only the newest ones.
    static std::vector<CampaignButtonMaster::Row> GetRows(CampaignButtonDisplayLocation location,
                                                          std::optional<int> maxButtons = {});

    /// Creates copies of this button as siblings. The button itself stays hidden.
    void Create(CampaignButtonDisplayLocation location, std::optional<int> maxButtons = {});
    /// The button is shown when its image has loaded.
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
