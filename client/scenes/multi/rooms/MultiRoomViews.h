#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Shared {
struct DeckParameterDetail;
}

namespace Zav {

class DeckPowerView;

/// Remembers the room that was chosen last.
struct MultiRoomSelectSaveData : Zarodor::SaveData::SaveData<MultiRoomSelectSaveData> {
    int LastSelectRoomId = 0;

    FIELDS(LastSelectRoomId)
};

/// A room with its picture, and the deck power that it asks for.
class MultiRoomSelectCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/multi/rooms/RoomCell";

    /// Completes when the picture is shown. The cell is locked unless the deck may enter and the room is open.
    Task<> SetDataAsync(MultiRoomMaster::Row master, int currentTotalPower, bool isOpenRoom);
    /// Publishes the room when it is chosen.
    Stream<MultiRoomMaster::Row> OnPush() const;
    bool IsOn() const { return _toggle->IsOn(); }
    void SetIsOn(bool isOn) { _toggle->SetOn(isOn); }
    const MultiRoomMaster::Row& Master() const { return _master; }

    FIELDS(_conditionDeckPowerArea, _conditionDeckPowerValueText, _conditionText, _lockedObject, _lockedIcon,
           own(_toggle), _backgroundImage)

  private:
    Ptr<GameObject> _conditionDeckPowerArea;
    Ptr<Label> _conditionDeckPowerValueText, _conditionText;
    Ptr<GameObject> _lockedObject, _lockedIcon;
    Ptr<Toggle> _toggle;
    Ptr<RawImage> _backgroundImage;
    MultiRoomMaster::Row _master;
};

/// The rooms of one kind of live.
class MultiRoomCellsView : public Component {
  public:
    using Rooms = std::vector<MultiRoomMaster::Row>;

    /// Also restores the last choice, if the deck may enter that room.
    Task<> InitializeCellsAsync(Rooms masters, DeckParameterDetail deckPower, bool isOpenRoom);
    void UpdateCellSelectView(const MultiRoomMaster::Row& master);
    /// Null when none is chosen.
    MultiRoomMaster::Row GetSelectedRoom() const;
    const Stream<MultiRoomMaster::Row>& OnSelectCell() const { return _onSelectCellSubject; }

    FIELDS(_isEventRoom, _deckPowerView, _cells, _roomTitleText)

  private:
    bool _isEventRoom = false;
    Ptr<DeckPowerView> _deckPowerView;
    std::vector<Ptr<MultiRoomSelectCell>> _cells;
    Ptr<Label> _roomTitleText;
    Subject<MultiRoomMaster::Row> _onSelectCellSubject;
};

/// The matching options, which are saved at once.
class MultiRoomOptionView : public Component {
  public:
    void Initialize();

    FIELDS(_rejectFullAutoToggle, _randomSelectToggle)

  private:
    Ptr<Toggle> _rejectFullAutoToggle, _randomSelectToggle;
};

} // namespace Zav
