/*
 * Draws the rooms as selectable cells, remembers the last choice and edits the matching options. A
 * toggle that goes on travels from the cell's OnPush to its list, which saves the room's id and
 * publishes the room to the screen. UpdateCellSelectView goes the other way and makes the toggles
 * follow a room chosen elsewhere.
 */
#include "client/scenes/multi/rooms/MultiRoomViews.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Rooms.h"
#include "client/scenes/multi/rooms/MultiRoomSelectHelper.h"
#include "client/ui/decks/DeckPowerView.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::MultiRoomSelectCell)
COMPONENT(Zav::MultiRoomCellsView)
COMPONENT(Zav::MultiRoomOptionView)
TYPE_NAME(Zav::MultiRoomSelectSaveData)

namespace Zav {

using Text = DefinedGameTextType;

// ---- a room

Task<> MultiRoomSelectCell::SetDataAsync(MultiRoomMaster::Row master, int currentTotalPower, bool isOpenRoom) {
    _master = master;
    gameObject().SetActive(true);
    const auto condition = MultiRoomSelectHelper::GetEntryCondition(*master);
    _conditionDeckPowerArea->SetActive(condition != DeckPowerCondition::None);
    // Without a condition this still says More, but the area around it has just been hidden.
    _conditionText->SetText(ToText(condition == DeckPowerCondition::Under ? Text::Under : Text::More));
    _conditionDeckPowerValueText->SetText(Format("{0:#,0}", MultiRoomSelectHelper::GetConditionDeckPower(*master)));
    const bool isOpen = MultiRoomSelectHelper::IsConditionSatisfied(*master, currentTotalPower) && isOpenRoom;
    _toggle->SetInteractable(isOpen);
    _lockedObject->SetActive(!isOpen);
    _lockedIcon->SetActive(!isOpen);
    // Fetched before the wait, because the cell may be destroyed while its picture loads; the
    // check afterwards keeps the code from touching the image then.
    const CancellationToken destroyed = DestroyToken();
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetTexturePath()), *_backgroundImage, destroyed);
    destroyed.ThrowIfCanceled();
    _backgroundImage->gameObject().SetActive(true);
}

Stream<MultiRoomMaster::Row> MultiRoomSelectCell::OnPush() const {
    // Switching off is filtered out, so moving from one room to another reports just the new one.
    // A cell without a room reports nothing.
    return _toggle->OnChanged().Where([this](bool isOn) { return isOn && _master; }).Select([this](bool) {
        return _master;
    });
}

// ---- a list of rooms

Task<> MultiRoomCellsView::InitializeCellsAsync(Rooms masters, DeckParameterDetail deckPower, bool isOpenRoom) {
    _deckPowerView->SetData(deckPower, false);
    auto saved = std::make_shared<MultiRoomSelectSaveData>(MultiRoomSelectSaveData::Load());
    std::vector<Task<>> cells;
    // The shorter of the two lists sets the count: with five rooms and three cells, the last two
    // rooms are not shown.
    for (size_t i = 0; i < std::min(masters.size(), _cells.size()); ++i) {
        const auto& room = masters[i];
        _roomTitleText->SetText((_isEventRoom ? ToText(Text::Event) + ToText(Text::ColonSymbol) : "") +
                                MultiRoomMaster::GetMultiRoomTitle(room->Type, _isEventRoom && !isOpenRoom));
        // A remembered room is restored only if this list is open and the deck still has the power
        // for it. Otherwise the cell stays as it is and GetSelectedRoom may find none.
        if (isOpenRoom && room->Id == saved->LastSelectRoomId && room->CanJoin(deckPower.Total)) {
            _cells[i]->SetIsOn(true);
            _onSelectCellSubject.Publish(room);
        }
        cells.push_back(_cells[i]->SetDataAsync(room, deckPower.Total, isOpenRoom));
    }
    co_await WhenAll(std::move(cells));
    // Connected after the restoring above, so that switching a cell on there does not save the
    // choice again.
    for (const Ptr<MultiRoomSelectCell>& cell : _cells)
        cell->OnPush().Subscribe([this, saved](const MultiRoomMaster::Row& room) {
            saved->LastSelectRoomId = room->Id;
            saved->Save();
            _onSelectCellSubject.Publish(room);
        });
}

void MultiRoomCellsView::UpdateCellSelectView(const MultiRoomMaster::Row& master) {
    // The first test keeps cells without a room from matching a null master; with null, each cell
    // is switched off.
    for (const Ptr<MultiRoomSelectCell>& cell : _cells)
        cell->SetIsOn(cell->Master() && cell->Master() == master);
}

MultiRoomMaster::Row MultiRoomCellsView::GetSelectedRoom() const {
    const auto cell = std::ranges::find_if(_cells, [](const auto& cell) { return cell->IsOn(); });
    return cell == _cells.end() ? nullptr : (*cell)->Master();
}

// ---- the options

void MultiRoomOptionView::Initialize() {
    // Shared by both handlers, which outlive this method. Saving after one toggle therefore also
    // writes the current value of the other.
    const auto options = std::make_shared<MatchingOptionSaveData>(MatchingOptionSaveData::Load());
    const auto bind = [&](Toggle& toggle, bool MatchingOptionSaveData::* option) {
        // Set silently, so showing the stored value neither plays a sound nor saves.
        toggle.SetOnSilently((*options).*option);
        AddSE(toggle.OnChanged(), OutgameSE::Select).Subscribe([options, option](bool isOn) {
            (*options).*option = isOn;
            options->Save();
        });
    };
    bind(*_rejectFullAutoToggle, &MatchingOptionSaveData::IsRejectFullAuto);
    bind(*_randomSelectToggle, &MatchingOptionSaveData::IsRandomSelect);
}

} // namespace Zav
