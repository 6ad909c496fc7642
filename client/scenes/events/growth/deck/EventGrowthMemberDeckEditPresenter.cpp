/*
 * Shows the member slots of a run and leads on to the other editing screens. A tap on a slot
 * stores it in the shared context and opens the member selection, while the next button opens the
 * action card deck.
 */
#include "client/scenes/events/growth/deck/EventGrowthMemberDeckEditPresenter.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/deck/EventGrowthMemberSelectPresenter.h"
#include "client/ui/events/growth/EventGrowthMemberDeckEditCell.h"

namespace Zav {

// Selects no slot, since this screen shows the whole deck and needs no argument.
class EventGrowthMemberDeckEditDebugStarter
    : public EventGrowthDeckEditDebugStarterBase<EventGrowthMemberDeckEditPresenter> {};

Task<> EventGrowthMemberDeckEditPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::EventGrowthTitle,
                                   DefinedGameTextType::EventGrowthMemberEditTitle);
    const auto members = _context->DeckModel.Members();
    for (size_t i = 0; i < std::min(members.size(), _cells.size()); ++i) {
        _cells[i]->SetData(members[i].ToCard(), int(i));
        AddSE(_cells[i]->OnClick()).Subscribe([this](int slot) {
            // Must be set before the selection opens, which finds its slot in the context. The
            // member is read again at the tap, because the local view of the deck doesn't outlive
            // a replacement of the deck.
            _context->SetMemberSelectSceneContext(slot, _context->DeckModel.Members()[size_t(slot)]);
            LoadAsync<EventGrowthMemberSelectPresenter>().Forget();
        });
    }
    AddSE(_nextSceneButton->OnClick()).Subscribe([this] {
        LoadAsync<EventGrowthActionCardDeckEditPresenter>().Forget();
    });
    // One empty slot is enough to keep the player from going on.
    _nextSceneButton->SetInteractable(
        std::ranges::all_of(members, [](const GrowthMember& member) { return member.CardId > 0; }));
    return Done();
}

} // namespace Zav

COMPONENT(Zav::EventGrowthMemberDeckEditPresenter)
COMPONENT(Zav::EventGrowthMemberDeckEditDebugStarter)
