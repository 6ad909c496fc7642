#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

class LoopText;

/// A place with its song. A tap opens the choice of songs.
class JukeboxSettingListItem : public Component {
  public:
    /// `refreshAction` runs whenever that choice has closed.
    void Init(JukeboxPlaceType place, std::function<void()> refreshAction);
    void RefreshMusicSetting();

    FIELDS(_placeName, _musicName, own(_changeButton))

  private:
    Ptr<Label> _placeName;
    Ptr<LoopText> _musicName;
    Ptr<Button> _changeButton;
    JukeboxPlaceType _place = JukeboxPlaceType::None;
    Zarodor::AutoCancellationTokenSource _musicNameLoopTextCanceller{*this};
};

/// Lists the kinds of screens whose music the player can choose.
class JukeboxSettingPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    void RefreshList(JukeboxPlaceType place);
    /// Plays the song of the current screen's place, if it has one.
    static void RefreshBGM();

    MORE_FIELDS(ZavPopupContentBase, copied(_listItem), _listContent)

  private:
    Ptr<JukeboxSettingListItem> _listItem;
    Ptr<Transform> _listContent;
    std::map<JukeboxPlaceType, Ptr<JukeboxSettingListItem>> _placeItemDic;
};

} // namespace Zav
