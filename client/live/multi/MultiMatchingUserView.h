#pragma once
#include "client/data/live/VadozaderResourcePath.h"
#include "client/ui/cards/Live2DCardIcon.h"
#include "client/ui/profile/HonorIcon.h"
#include "shared/live/Rooms.h"

namespace Zav {

/// A player's place in a room: card or model, name and honors in the colour of the seat.
class MultiMatchingUserView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/multi/UserView";

    void Initialize(int index);
    /// `vadozaderTopSupportCharacterIds` are the characters whose fans this player leads. Their frames are shown in
    /// turn.
    void SetData(RoomUser& userInfo, CharacterDisplayMode ownCharacterDisplayMode,
                 std::vector<int> vadozaderTopSupportCharacterIds, VadozaderTopFrameType frameType);
    /// Shows an empty place.
    void Clear();
    /// What it says while it is empty.
    void SetMatchingText(const std::string& text);

    FIELDS(optional(_icon), optional(_framelessIcon), _name, _honorIcons, _coloredImages, optional(_matchingTextArea),
           optional(_vadozaderTopFrame), optional(_vadozaderTopFadeInFrame), optional(_isPlayingArea), _matchingTexts)

  private:
    void ShowCard(const RoomUser& user, CharacterDisplayMode ownCharacterDisplayMode);
    void ShowHonors(const std::vector<int>& honors);
    void HideFrames();
    Task<> ShowVadozaderTopFrameAsync(std::vector<int> vadozaderTopSupportCharacterIds,
                                      VadozaderTopFrameType frameType);
    Task<> ReplaceFrameAsync(std::shared_ptr<Texture> next, CancellationToken token);

    Ptr<Live2DCardIcon> _icon;
    Ptr<CardIcon> _framelessIcon; ///< where there is no place for a model
    Ptr<Label> _name;
    std::vector<Ptr<HonorIcon>> _honorIcons;
    std::vector<Ptr<Graphic>> _coloredImages;
    Ptr<GameObject> _matchingTextArea; ///< of an empty place
    Ptr<RawImage> _vadozaderTopFrame, _vadozaderTopFadeInFrame;
    Ptr<GameObject> _isPlayingArea; ///< the player is still in a live
    std::vector<Ptr<Label>> _matchingTexts;

    int64_t _currentUserId = NoUser;
    Zarodor::AutoCancellationTokenSource _userInfoCts{*this}, _vadozaderFrameCts{*this};

    static constexpr int64_t NoUser = INT64_MIN; ///< computer players have ids below 1
};

} // namespace Zav
