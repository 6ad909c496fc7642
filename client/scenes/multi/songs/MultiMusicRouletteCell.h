#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/Rooms.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class AnimationEventReceiver;
class CardIcon;
class HonorIcon;
class LoopText;

/// A player on the wheel with their song. The song of a player who leaves the choice to the others is covered.
class MultiMusicRouletteCell : public Component {
  public:
    /// `index` is the seat.
    void SetUserData(int index, const RoomUser& userInfo);
    void SetMusicData(int musicId, bool isRandom);
    int MusicId() const { return _musicId; }

    /// Greys the cell out if it has no song, or one that is covered.
    void SetDisableCell();
    /// Uncovers the song.
    Task<> PlayRevealAnimationAsync();
    void SetActiveCursor(bool isActive) { _cursor->SetActive(isActive); }
    /// The cursor blinks, then disappears.
    Task<> PlayDecideAnimationAsync();

    void Awake() override;

    FIELDS(_jacketImage, _randomJakectImage, _randomObject, own(_revailEventReceiver), own(_revailAnimation), _icon,
           _name, _honorIcons, _coloredImages, _musicNameText, _cursor, _disablePanel)

  private:
    void ShowMusicName(const std::string& name);

    Ptr<RawImage> _jacketImage;
    Ptr<RawImage> _randomJakectImage; ///< below the cover
    Ptr<GameObject> _randomObject;    ///< the covered jacket
    Ptr<AnimationEventReceiver> _revailEventReceiver;
    Ptr<Animation> _revailAnimation;
    Ptr<CardIcon> _icon;
    Ptr<Label> _name;
    std::vector<Ptr<HonorIcon>> _honorIcons;
    std::vector<Ptr<Image>> _coloredImages; ///< in the colour of the seat
    Ptr<LoopText> _musicNameText;
    Ptr<GameObject> _cursor, _disablePanel;

    int _musicId = 0;
    MusicMaster::Row _music; ///< null without a song
    bool _isRandom = false;
    Zarodor::AutoCancellationTokenSource _musicNameLoopTextCanceller{*this}, _jacketCanceller{*this};
};

} // namespace Zav
