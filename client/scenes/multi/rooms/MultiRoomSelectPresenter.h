/*
 * Declares the screen for choosing a public room, which holds two lists of the same view type, one
 * for ordinary rooms and one for the event's, and a single choice that spans both.
 */
#pragma once
#include "client/app/screens/BGMAttribute.h"
#include "client/scenes/multi/rooms/MultiRoomViews.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The list of public rooms, and the way to private ones.
class MultiRoomSelectPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    MORE_FIELDS(StandardSceneBase, _eventBonus, _singleRoomCellsView, _eventRoomCellsView, _roomOptionView, _joinButton,
                _createRoomButton, _findRoomButton, _live2dConfigButton, _honorSettingButton, _eventTopButton,
                _eventLogoImage)

  private:
    Task<> ShowRoomsAsync();
    Task<> ShowRaidAsync();
    void BindButtons();
    void OnSelectRoomBanner(MultiRoomMaster::Row master);

    Ptr<GameObject> _eventBonus;
    Ptr<MultiRoomCellsView> _singleRoomCellsView, _eventRoomCellsView;
    Ptr<MultiRoomOptionView> _roomOptionView;
    Ptr<Button> _joinButton, _createRoomButton, _findRoomButton, _live2dConfigButton, _honorSettingButton,
        _eventTopButton;
    Ptr<RawImage> _eventLogoImage;

    // Null when no event is current, so it is tested before use.
    EventMaster::Row _currentEvent;
    // The target of the join and create buttons. It is set during ShowRoomsAsync, before the
    // buttons are bound.
    MultiRoomMaster::Row _currentRoom;
};

} // namespace Zav
