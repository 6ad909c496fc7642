#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class CharacterMissionListView;

/// A mission that increases the rank of a character, and how far the player has come.
struct CharacterMissionItem {
    CharacterMissionMaster::Row Master;
    CharacterMissionStatus Status;
};

/// Lists the missions of one character, and receives their rewards.
class CharacterMissionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Ends when the list is shown. `updateDigRankView` is told how many rewards wait, whenever some were received.
    Task<> ShowAsync(int characterId, std::function<void(int)> updateDigRankView = nullptr);
    /// The open missions, those with a reward first.
    static Task<std::vector<CharacterMissionItem>> GetData(int characterId);

    MORE_FIELDS(ZavPopupContentBase, _listView, _receiveAllButton)

  private:
    Task<> ReceiveAllAsync();
    Task<> ReloadAsync();
    /// Returns how many rewards wait.
    int Show(std::vector<CharacterMissionItem> items);

    Ptr<CharacterMissionListView> _listView;
    Ptr<Button> _receiveAllButton;

    int _characterId = 0;
    std::function<void(int)> _updateDigRankView;
    bool _isReceiving = false;
};

} // namespace Zav
