#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/live/Rooms.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

class MultiRoomSelectCell;
class ZavInputField;

/// What the popups that create a private room have in common.
class CreatePrivateRoomPopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _commentInput, _fairUseText)

  protected:
    /// Adds the texts and buttons, and shows the popup. The comment is filled in here.
    Task<> ShowWithRequestAsync(PrivateRoomRequest request);

    Ptr<ZavInputField> _commentInput;

  private:
    Task<> CreateAsync(PrivateRoomRequest request);

    Ptr<Label> _fairUseText;
    bool _isCreating = false;
};

/// Creates a private room of the kind that is chosen in the room list.
class CreatePrivateRoomPopup : public CreatePrivateRoomPopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// `roomId` contains the matching options.
    Task<> ShowAsync(int roomId, MultiRoomMaster::Row roomMaster, EventMaster::Row eventMaster);

    MORE_FIELDS(CreatePrivateRoomPopupBase, _liveTypeText, _roomNameText, _musicSelectOptionText, _optionText)

  private:
    Task<> CheckCommentAsync(std::string text);

    Ptr<Label> _liveTypeText, _roomNameText, _musicSelectOptionText, _optionText;
};

/// Creates a private room against a raid boss.
class CreatePrivateRaidRoomPopup : public CreatePrivateRoomPopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(int roomId, EventMaster::Row eventMaster);

    MORE_FIELDS(CreatePrivateRoomPopupBase, _roomCell)

  private:
    Ptr<MultiRoomSelectCell> _roomCell;
};

} // namespace Zav
