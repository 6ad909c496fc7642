/*
 * Builds the screen that lists public rooms and keeps one of them chosen as the target of its
 * buttons. InitializeAsync looks up the current event, fills both room lists, shows the raid
 * shortcut and binds the buttons after that, because their handlers dereference _currentRoom,
 * which ShowRoomsAsync sets. Later choices in either list pass through OnSelectRoomBanner, which
 * replaces _currentRoom and decides whether private rooms are offered. Joining goes through
 * MultiRoomSelectHelper.
 */
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/data/player/Rooms.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/home/honors/HonorPresenter.h"
#include "client/scenes/multi/rooms/CreatePrivateRoomPopup.h"
#include "client/scenes/multi/rooms/MultiRoomSelectHelper.h"
#include "client/scenes/multi/rooms/PrivateRoomSearchPopups.h"
#include "client/ui/profile/Live2DCustomConfigPopup.h"
#include "shared/events/EventPoints.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::MultiRoomSelectPresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> MultiRoomSelectPresenter::InitializeAsync() {
    AssistOption::Discard(); // a room may have switched the assists off
    _titleHeaderModule->UpdateData(Text::MultiLive, Text::RoomSelect);
    _roomOptionView->Initialize();
    _currentEvent = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    RenewWithOpenEvent(*this); // its rooms open and close with it
    co_await ShowRoomsAsync();
    co_await ShowRaidAsync();
    BindButtons();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> MultiRoomSelectPresenter::ShowRoomsAsync() {
    const auto roomsOf = [](LiveType type) {
        // A local copy, so erasing the other types leaves the source list as it is.
        auto rooms = MultiRoomMaster::GetNormalRoomList();
        std::erase_if(rooms, [=](const auto& room) { return room->Type != type; });
        return rooms;
    };
    const auto rooms = roomsOf(LiveType::Single);
    Task<> singleRooms = _singleRoomCellsView->InitializeCellsAsync(rooms, Player::GetMainDeckParameterDetail(), true);

    const EventType type = _currentEvent ? _currentEvent->Type : EventType::None;
    // The bonus row is looked up for bingo events alone. It may be null, and then the event list
    // shows the deck's power without a bonus.
    const auto bonus = type == EventType::Bingo ? EventSpecificBonusMaster::GetOrDefault(_currentEvent->Id) : nullptr;
    // The event found above may be outside its opening term, so the term is checked separately. In
    // that case its rooms are still listed, but each cell is locked.
    const bool isOpenRoom =
        _currentEvent && _currentEvent->IsOpeningTerm(DateTimeHelper::Now()) && CountsOrdinaryLives(type);
    Task<> eventRooms =
        _eventRoomCellsView->InitializeCellsAsync(roomsOf(MultiRoomMaster::GetEventMultiRoomType(_currentEvent.get())),
                                                  Player::GetMainDeckParameterDetail(bonus.get()), isOpenRoom);
    co_await WhenAll(std::move(singleRooms), std::move(eventRooms));
    _eventBonus->SetActive(bonus && bonus->HasAnyParameterBonus());

    // InitializeCellsAsync has already switched on the cell of the remembered room if the deck may
    // enter it. The ordinary list is asked first, then the event list.
    auto room = _singleRoomCellsView->GetSelectedRoom();
    if (!room)
        room = _eventRoomCellsView->GetSelectedRoom();
    if (!room) {
        // With nothing restored, the first ordinary room becomes the choice and is saved as such.
        // This needs at least one ordinary room, as at(0) throws on an empty list.
        room = rooms.at(0);
        auto saved = MultiRoomSelectSaveData::Load();
        saved.LastSelectRoomId = room->Id;
        saved.Save();
    }
    OnSelectRoomBanner(room);
    if (isOpenRoom)
        _eventRoomCellsView->UpdateCellSelectView(room);
    _singleRoomCellsView->UpdateCellSelectView(room); // last, because some events show the same rooms again
    // Subscribed after the cells have been set, so that those changes are not taken for a tap by
    // the player.
    for (const auto& view : {_singleRoomCellsView, _eventRoomCellsView})
        AddSE(view->OnSelectCell())
            .Subscribe([this](const MultiRoomMaster::Row& chosen) { OnSelectRoomBanner(chosen); })
            .AddTo(*this);
}

/// Raid rooms have a list of their own, on the top screen of their event.
Task<> MultiRoomSelectPresenter::ShowRaidAsync() {
    const bool isRaid = _currentEvent && _currentEvent->Type == EventType::Raid;
    _eventTopButton->gameObject().SetActive(isRaid);
    if (!isRaid)
        co_return;
    // The event is captured by value, so the handler does not need this screen to find it.
    AddSE(_eventTopButton->OnClick()).Subscribe([event = _currentEvent] {
        EventTopPresenter::LoadAsync(event).Forget();
    });
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_currentEvent->GetTitleLogoPath(DateTimeHelper::Now())),
                       *_eventLogoImage, DestroyToken());
}

void MultiRoomSelectPresenter::OnSelectRoomBanner(MultiRoomMaster::Row master) {
    _currentRoom = std::move(master);
    // Battles are left out of private rooms, so choosing one disables both creating and finding
    // them until another type is chosen.
    const bool canBePrivate = _currentRoom->Type != LiveType::SingleBattle;
    _createRoomButton->SetInteractable(canBePrivate);
    _findRoomButton->SetInteractable(canBePrivate);
}

void MultiRoomSelectPresenter::BindButtons() {
    AddSE(_joinButton->OnClick()).Subscribe([this] {
        // An ordinary room is joined without an event even while one is running; for the other
        // types the current event goes along. The room is read at the moment of the tap, so the
        // latest choice counts.
        const auto event = _currentRoom->Type == LiveType::Single ? nullptr : _currentEvent;
        MultiRoomSelectHelper::ConfirmJoinAsync(_currentRoom->Type == LiveType::SingleBattle, GetRoomId(*_currentRoom),
                                                event,
                                                [] { return StatusHeaderModule::ShowVoltageRecoveryPopupAsync(); })
            .Forget();
    });
    AddSE(_createRoomButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<CreatePrivateRoomPopup>(GetRoomId(*_currentRoom), _currentRoom, _currentEvent).Forget();
    });
    AddSE(_findRoomButton->OnClick()).Subscribe([] { ShowPopupAsync<PrivateRoomSearchTypeSelectPopup>().Forget(); });
    AddSE(_live2dConfigButton->OnClick()).Subscribe([] {
        Live2DCustomConfigPopup::EditAsync(CharacterDisplayScene::MultiLive).Forget();
    });
    AddSE(_honorSettingButton->OnClick()).Subscribe([] {
        SceneManager::LoadSceneAsync<HonorPresenter>([](HonorPresenter& screen) {
            return screen.InitializeWithPageAsync(HonorPage::MultiAndRanking);
        }).Forget();
    });
}

} // namespace Zav
