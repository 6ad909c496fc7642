/*
 * Adds the bonuses of the running event to the plain deck display. `InitializeAsync` looks up the
 * event data and keeps it. `ShowDeck` then runs the base class, which calls back into
 * `SetCardIconBonusView` and `SetParameterView`, and afterwards refreshes the event's chooser and
 * the bonus marks. When the player picks another bonus in the chooser, the current deck is drawn
 * again with it.
 */
#include "client/ui/decks/DeckView.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "engine/ui/layout/Layout.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::DeckView)

namespace Zav {
namespace {

/// Whether the bonus is a row of type `Master` and increases any parameter.
template <class Master> bool HasBonusOf(const RowOf<IParameterBonusMaster>& bonus) {
    // The cast gives null for a null bonus as well as for a row of another type, so both count as
    // no bonus.
    const auto master = std::dynamic_pointer_cast<const Master>(bonus);
    return master && master->HasAnyParameterBonus();
}

} // namespace

EventType GetOtherBonusType(const RowOf<IParameterBonusMaster>& bonus) {
    if (HasBonusOf<RaidBossMaster>(bonus))
        return EventType::Raid;
    return HasBonusOf<EventMedleySetlistMaster>(bonus) ? EventType::Medley : EventType::None;
}

Task<> DeckView::InitializeAsync(bool isDeckEdit, std::shared_ptr<const IParameterCalculable> calculateData,
                                 bool showEventParameterBonus, RowOf<IParameterBonusMaster> parameterBonusMaster) {
    Initialize(isDeckEdit, std::move(calculateData));
    // The time is checked only here: an event that starts or ends while the view is open does not
    // change what it shows.
    _eventBonus = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    _eventMaster = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    if (_eventMaster)
        _specialScoreBonusMasters = _eventMaster->GetSpecialScoreBonusMasters();
    _eventView->SetData(_eventBonus);
    _showEventParameterBonus = showEventParameterBonus;
    // A special score bonus for some card is enough, even if the event raises no parameter.
    _hasEventBonus = showEventParameterBonus &&
                     ((_eventBonus && _eventBonus->HasAnyParameterBonus()) || !_specialScoreBonusMasters.empty());
    _parameterBonusMaster = std::move(parameterBonusMaster);

    // Must follow the assignment of `_eventMaster`, whose type selects the chooser. All choosers
    // are hidden first, so that at most the one for this event is visible.
    const Ptr<EventSpecificSelectView> chooser = SpecificView();
    for (const auto& view : _specificViews)
        if (view)
            view->gameObject().SetActive(false);
    if (!chooser)
        return Done();
    chooser->gameObject().SetActive(true);
    // Subscribed before the chooser is initialized, so that a choice published during its start
    // would not be missed.
    chooser->OnChangeSpecific()
        .Subscribe([this](const RowOf<IParameterBonusMaster>& chosen) {
            _parameterBonusMaster = chosen;
            if (const auto boss = std::dynamic_pointer_cast<const RaidBossMaster>(chosen))
                _eventView->SetData(*boss);
            // Before the first `ShowDeck` there is nothing to redraw; that call will use the
            // stored bonus anyway.
            if (CurrentDecks())
                ShowDeck(CurrentDecks());
        })
        .AddTo(*this);
    return chooser->InitializeAsync(_eventMaster, _parameterBonusMaster);
}

void DeckView::InitializeGauge(float maxValue, const DeckPowerGauge::Scales& scales) {
    if (_gaugeView)
        _gaugeView->SetScales(maxValue, scales);
}

Ptr<EventSpecificSelectView> DeckView::SpecificView() const {
    // The event type is the index into the views, so their order has to match the enum. A type
    // beyond the end of the list simply has no chooser.
    if (!_eventMaster || size_t(_eventMaster->Type) >= _specificViews.size())
        return nullptr;
    return _specificViews[size_t(_eventMaster->Type)];
}

void DeckView::ShowDeck(std::shared_ptr<Deck> deck) {
    DeckViewBase::ShowDeck(std::move(deck));
    if (auto chooser = SpecificView())
        chooser->UpdateDeck();
    // `ShowBonusMarks` needs at least one event mark, because it finds the layout to rebuild
    // through the first one. Without any, the marks and labels for other bonuses are not updated
    // either.
    if (!_eventBonusObjects.empty())
        ShowBonusMarks();
}

void DeckView::ShowBonusMarks() {
    for (const auto& mark : _eventBonusObjects)
        mark->SetActive(_hasEventBonus && !IsRave());
    const EventType other = GetOtherBonusType(_parameterBonusMaster);
    for (const auto& mark : _otherBonusObjects)
        mark->SetActive(other != EventType::None);
    for (const auto& label : _otherBonusLabels)
        label->SetText(ToText(other));
    // Switching marks on or off changes the space they need, so their common layout is computed
    // afresh.
    Layout::Rebuild(*_eventBonusObjects.front()->transform().Parent());
}

void DeckView::SetCardIconBonusView(const Card& card, CardIcon& icon) {
    if (_eventBonus)
        icon.PlayShinyEffect(_eventBonus->GetMatchType(*card.Master()));
    const auto bonus =
        std::ranges::find(_specialScoreBonusMasters, card.Id, &EventRaveRecordingBonusCardMaster::CardId);
    // `_eventMaster` cannot be null here, since the list is filled only when there is an event.
    if (bonus != _specialScoreBonusMasters.end())
        icon.ShowEventSpecialScoreBonus(_eventMaster->Type, (*bonus)->GetScoreBonusText());
}

void DeckView::SetParameterView(const Deck& deck) {
    OrderedMap<int, std::shared_ptr<ClubItem>> clubItems;
    // Club items count only while the player edits a deck; otherwise the power is calculated with
    // an empty map.
    if (_isDeckEdit)
        clubItems = deck.GetClubEffectItems(*Player::Data());
    const DeckParameterDetail detail =
        deck.GetParameterDetail(*_calculateData, _showEventParameterBonus ? _eventBonus.get() : nullptr,
                                _parameterBonusMaster.get(), clubItems);
    // The second total appears only if there is an event bonus to leave out, and not during a
    // rave, when the event marks are hidden too.
    _powerView->SetData(detail, _showWithoutEvent && _hasEventBonus && !IsRave());
    if (_gaugeView)
        _gaugeView->SetData(detail);
}

} // namespace Zav
