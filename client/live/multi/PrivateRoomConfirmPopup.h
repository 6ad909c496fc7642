#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/live/Rooms.h"

namespace Zav {

// The lines that describe a room, in the popups around private rooms.

std::string GetOptionText(bool isManualRoom);
std::string GetMusicSelectOptionText(bool isRandomRoom);
std::string GetFairUseText(bool isFairUse);

/// Shows the settings of a private room while the player enters it. There is no way back.
class PrivateRoomConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(PrivateRoomInfo privateRoomInfo);

    MORE_FIELDS(ZavPopupContentBase, _liveTypeText, _roomNameText, _musicSelectOptionText, _fairUseText, _optionText)

  private:
    Ptr<Label> _liveTypeText, _roomNameText, _musicSelectOptionText, _fairUseText, _optionText;
};

} // namespace Zav
