#pragma once
#include "client/scenes/sugoroku/deck/SugorokuMapSelectListView.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The maps of the board game. A tap opens the run on a map, or the choice of a deck for a new one.
class SugorokuMapSelectPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;
    /// Opens the run on a map or the choice of a deck, from a link.
    static Task<> LoadMapAsync(int mapId);

    MORE_FIELDS(StandardSceneBase, _listView)

  private:
    /// Ignores a second tap.
    Task<> SelectAsync(SugorokuMapMaster::Row map);
    static Task<> EnterMapAsync(SugorokuMapMaster::Row map, bool isPlaying);

    Ptr<SugorokuMapSelectListView> _listView;
    CheckSugorokuPlayResponse _state;
    bool _isEntering = false;
};

} // namespace Zav
