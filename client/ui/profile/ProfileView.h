#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/profile/HonorIcon.h"
#include "shared/player/UserProfile.h"

namespace Zav {

/// A player's profile plate: card, name, rank, honors, comment and rating. Every element is optional, so that templates
/// only contain the parts they need. Plates can be reused for other players.
class ProfileView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/profile/ProfileView";

    void SetData(const UserProfile& profile, const CardIcon::Settings& iconSettings = CardIcon::Settings::Default);

    /// Fires when the button for the player's profile screen is pressed.
    const Event<>& OnLoadUserProfileClick() const { return _infoButton->OnClick(); }
    /// Whether this is the plate on the profile screen, which has two groups of honors.
    bool IsProfileScene() const { return _onlyProfileHonorGroup && _withMultiHonorGroup; }

    void Awake() override;

    FIELDS(optional(_mainCardIcon), _honorIcons, _onlyProfileHonorIcons, _multiHonorIcons, optional(_nameText),
           optional(_levelText), optional(_ratingText), optional(_commentText), optional(_commentTextLoop),
           optional(_playerIdText), optional(_infoButton), optional(_rankText), optional(_onlyProfileHonorGroup),
           optional(_withMultiHonorGroup), optional(_ratingPrivateSettingObj))

  private:
    void ShowHonors(const UserProfile& profile, bool isOwn);
    Task<> ShowRatingAsync(bool isPublic, CancellationToken token);

    Ptr<CardIcon> _mainCardIcon;
    std::vector<Ptr<HonorIcon>> _honorIcons, _onlyProfileHonorIcons, _multiHonorIcons;
    Ptr<Label> _nameText, _levelText, _ratingText, _commentText, _playerIdText, _rankText;
    Ptr<LoopText> _commentTextLoop;
    Ptr<Button> _infoButton;
    Ptr<GameObject> _onlyProfileHonorGroup, _withMultiHonorGroup, _ratingPrivateSettingObj;

    int64_t _userId = 0;
    Zarodor::AutoCancellationTokenSource _canceller{*this}; ///< for everything started by the last `SetData`
};

} // namespace Zav
