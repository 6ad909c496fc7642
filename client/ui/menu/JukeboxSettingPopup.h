#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

class LoopText;

/// A place with its song. A tap opens the selection of songs.
class JukeboxSettingListItem : public Component {
  public:
    /// `refreshAction` runs whenever that selection has closed.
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

/// Lists the screen types whose music the player can choose.
class JukeboxSettingPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    void RefreshList(JukeboxPlaceType place);
    /// Plays the song for the current screen, if the player can choose one for it.
    static void RefreshBGM();

    MORE_FIELDS(ZavPopupContentBase, copied(_listItem), _listContent)

  private:
    Ptr<JukeboxSettingListItem> _listItem;
    Ptr<Transform> _listContent;
    std::map<JukeboxPlaceType, Ptr<JukeboxSettingListItem>> _placeItemDic;
};

} // namespace Zav
