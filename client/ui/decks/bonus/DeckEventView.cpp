/*
 * Picks the bonus view for an event's type and fills it, or shows a text when no event is running.
 * The overload for a bonus row hides all views and then activates at most one. The overloads for a
 * set list and a boss only fill theirs, and leave its visibility and the text alone.
 */
#include "client/ui/decks/bonus/DeckEventView.h"

#include "client/api/DateTimeHelper.h"
#include "client/ui/decks/bonus/EventSpecificSelectView.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::DeckEventView)
COMPONENT(Zav::EventSpecificSelectView)

namespace Zav {

void DeckEventView::SetData(const EventSpecificBonusMaster::Row& master) {
    for (const auto& view : _deckEventBonusViews)
        view->gameObject().SetActive(false);
    // The running event matters only without a row.
    const auto event = master ? master->Event() : EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    _disableText->SetText(event ? "" : ToText(DefinedGameTextType::OutOfEventDate));
    if (!event)
        return;
    DeckEventBonusView& view = ViewOf(event->Type);
    view.SetData(master);
    view.gameObject().SetActive(master || event->Type != EventType::Growth); // which favours nobody in ordinary songs
}

void DeckEventView::SetData(const EventMedleySetlistMaster& setlistMaster) {
    ViewOf(EventType::Medley).SetData(setlistMaster);
}

void DeckEventView::SetData(const RaidBossMaster& boss) {
    ViewOf(EventType::Raid).SetSpecificBonusForRaidBossCard(boss);
}

DeckEventBonusView& DeckEventView::ViewOf(EventType type) const {
    // With three views, types 0 to 2 get their own and type 5 gets the last. There must be at
    // least one view, or the subtraction would wrap around.
    return *_deckEventBonusViews.at(std::min(size_t(type), _deckEventBonusViews.size() - 1));
}

} // namespace Zav
