/*
 * Turns the settings of a private room into lines of text and shows them in a popup with an OK
 * button. The labels and the button are complete before the base class opens the popup.
 */
#include "client/live/multi/PrivateRoomConfirmPopup.h"

#include "shared/masters/MultiRoomMaster.h"

COMPONENT(Zav::PrivateRoomConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

std::string GetOptionText(bool isManualRoom) { return ToText(isManualRoom ? Text::ManualOnly : Text::None); }
std::string GetMusicSelectOptionText(bool isRandomRoom) {
    return ToText(isRandomRoom ? Text::RandomSelectOnly : Text::AllMusic);
}
// Without the restriction this gives the same text as a room without random selection, so both
// lines may read alike.
std::string GetFairUseText(bool isFairUse) { return ToText(isFairUse ? Text::FairUseMusicOnly : Text::AllMusic); }

Task<> PrivateRoomConfirmPopup::ShowAsync(PrivateRoomInfo privateRoomInfo) {
    SetTitle(Text::Confirm);
    // The popup gets the matching id, while the title and name come from the master row found by
    // it.
    const auto room = MultiRoomMaster::GetByMatchingId(privateRoomInfo.RoomId);
    _liveTypeText->SetText(MultiRoomMaster::GetMultiRoomTitle(room->Type, false));
    _roomNameText->SetText(room->Name);
    _optionText->SetText(GetOptionText(privateRoomInfo.IsManualRoom));
    _musicSelectOptionText->SetText(GetMusicSelectOptionText(privateRoomInfo.IsRandomRoom));
    _fairUseText->SetText(GetFairUseText(privateRoomInfo.IsFairUse));
    co_await AddOKButtonAsync(true);
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
