/*
 * Two popups that create a private room, one for ordinary rooms and one for raids. Each fills its
 * own part of the view and passes a request to ShowWithRequestAsync, which adds the fair use
 * setting, the default comment and the buttons. The create button leads to CreateAsync, which adds
 * the comment, opens the matching screen through EnterRoomAsync and hides the popup if that
 * succeeds.
 */
#include "client/scenes/multi/rooms/CreatePrivateRoomPopup.h"

#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/player/Rooms.h"
#include "client/live/multi/PrivateRoomConfirmPopup.h"
#include "client/scenes/multi/rooms/EnterRoom.h"
#include "client/scenes/multi/rooms/MultiRoomViews.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/core/Text.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::CreatePrivateRoomPopup)
COMPONENT(Zav::CreatePrivateRaidRoomPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<> CreatePrivateRoomPopupBase::ShowWithRequestAsync(PrivateRoomRequest request) {
    SetTitle(Text::CreatePrivateRoom);
    request.IsFairUse = Option::Current().IsShowOnlyFairUseMusic;
    _fairUseText->SetText(GetFairUseText(request.IsFairUse));
    _commentInput->SetText(ToText(Text::CreateRoomDefaultComment));
    co_await AddCancelButtonAsync();
    const auto create = co_await AddBottomButtonAsync(true);
    create->SetText(ToText(Text::Create));
    MarkAsCommitting(*create);
    // The lambda holds a copy of the request, so the fair use flag has to be set before this. Each
    // press starts from that copy, still without a comment.
    AddSE(create->Button().OnClick()).Subscribe([this, request] { CreateAsync(request).Forget(); });
    co_await ZavPopupContentBase::ShowAsync();
}

/// If the room is not created, the popup stays open, so that the player can change the comment.
Task<> CreatePrivateRoomPopupBase::CreateAsync(PrivateRoomRequest request) {
    // The exchange returns the previous value, so a second press returns here while the first is
    // still being handled.
    if (std::exchange(_isCreating, true))
        co_return;
    // Runs on every way out, an exception included, so that the player can try again after a
    // failure.
    const Disposing end = Disposable([this] { _isCreating = false; });
    request.Comment = _commentInput->Text();
    // The popup may be gone by the time the screen has opened, hence the check before hiding it.
    if (co_await EnterRoomAsync(OpenScreenAsync<PrivateMultiMatchingPresenter>(request)) && IsAlive())
        co_await HideAsync();
}

// ---- an ordinary room

Task<> CreatePrivateRoomPopup::ShowAsync(int roomId, MultiRoomMaster::Row roomMaster, EventMaster::Row eventMaster) {
    const auto options = MatchingOptionSaveData::Load();
    _liveTypeText->SetText(MultiRoomMaster::GetMultiRoomTitle(roomMaster->Type, false));
    _roomNameText->SetText(roomMaster->Name);
    _optionText->SetText(GetOptionText(options.IsRejectFullAuto));
    _musicSelectOptionText->SetText(GetMusicSelectOptionText(options.IsRandomSelect));
    _commentInput->OnEndEdit().Subscribe([this](const std::string& text) { CheckCommentAsync(text).Forget(); });
    return ShowWithRequestAsync({.RoomId = roomId,
                                 .EventId = eventMaster ? eventMaster->Id : 0,
                                 .IsManualRoom = options.IsRejectFullAuto,
                                 .IsRandomRoom = options.IsRandomSelect});
}

Task<> CreatePrivateRoomPopup::CheckCommentAsync(std::string text) {
    if (text.empty()) {
        _commentInput->SetText(ToText(Text::CreateRoomDefaultComment));
        co_return;
    }
    const auto most = size_t(GetValue(_commentInput->CommonMaxLengthType()));
    // A text of exactly the permitted length is kept. With a limit of 20, one of 23 units is cut
    // to 20 before the message appears.
    if (CountUnits(text) <= most)
        co_return;
    _commentInput->SetText(CutToUnits(text, most));
    co_await Popup().ShowOkPopupAsync(Text::ExcessStringChagingText);
}

// ---- a raid

Task<> CreatePrivateRaidRoomPopup::ShowAsync(int roomId, EventMaster::Row eventMaster) {
    const auto room = MultiRoomMaster::GetByMatchingId(roomId);
    // Only a SingleBattle room counts the event's bonus in the deck total; otherwise a null bonus
    // is passed. Unlike for an ordinary room, the event must not be null, as its id also goes into
    // the request.
    const auto bonus =
        room->Type == LiveType::SingleBattle ? EventSpecificBonusMaster::GetOrDefault(eventMaster->Id) : nullptr;
    co_await _roomCell->SetDataAsync(room, Player::GetMainDeckParameterDetail(bonus.get()).Total, true);
    co_await ShowWithRequestAsync({.RoomId = roomId, .EventId = eventMaster->Id});
}

} // namespace Zav
