#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class CharacterMissionListView;

/// A mission that increases a character's rank, with the player's progress.
struct CharacterMissionItem {
    CharacterMissionMaster::Row Master;
    CharacterMissionStatus Status;
};

/// Lists the missions of one character, and collects their rewards.
class CharacterMissionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the list is shown. After rewards were collected, `updateDigRankView` receives the number of those
    /// left.
    Task<> ShowAsync(int characterId, std::function<void(int)> updateDigRankView = nullptr);
    /// The available missions, those with a collectable reward first.
    static Task<std::vector<CharacterMissionItem>> GetData(int characterId);

    MORE_FIELDS(ZavPopupContentBase, _listView, _receiveAllButton)

  private:
    Task<> ReceiveAllAsync();
    Task<> ReloadAsync();
    /// Returns the number of collectable rewards.
    int Show(std::vector<CharacterMissionItem> items);

    Ptr<CharacterMissionListView> _listView;
    Ptr<Button> _receiveAllButton;

    int _characterId = 0;
    std::function<void(int)> _updateDigRankView;
    bool _isReceiving = false;
};

} // namespace Zav
