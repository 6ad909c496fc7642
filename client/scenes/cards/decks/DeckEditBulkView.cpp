/*
 * Displays the power of a deck under edit and marks how it differs from the deck passed at
 * initialization. Initialize stores the bonus sources and computes the baseline once;
 * SetParameterView computes the same details for the deck it receives and compares the two. Both
 * use GetDetail, so the baseline and the new values rest on the same bonus rows and calculation
 * data.
 */
#include "client/scenes/cards/decks/DeckEditBulkView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Flyout.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/decks/DeckView.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/EventRaveMasters.h"

COMPONENT(Zav::DeckEditBulkView)

namespace Zav {

void DeckEditBulkView::Initialize(const Deck& initialDeck, EventSpecificBonusMaster::Row bonusMaster,
                                  std::shared_ptr<const IParameterCalculable> calculateData,
                                  RowOf<IParameterBonusMaster> parameterBonusMaster, bool showEventParameterBonus) {
    // Must come first: it hands over the calculation data that GetDetail dereferences, and the
    // argument is empty after the move.
    DeckViewBase::Initialize(true, std::move(calculateData));
    _eventBonusMaster = std::move(bonusMaster);
    _eventMaster = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    if (_eventMaster)
        _specialScoreBonusMasters = _eventMaster->GetSpecialScoreBonusMasters();
    // The caller's flag can only switch the event display off; when it is set, a bonus row with a
    // parameter bonus or at least one special score row is still required.
    _hasEventBonus = showEventParameterBonus && ((_eventBonusMaster && _eventBonusMaster->HasAnyParameterBonus()) ||
                                                 !_specialScoreBonusMasters.empty());
    _parameterBonusMaster = std::move(parameterBonusMaster);
    // Needs the calculation data and both bonus rows, so it has to stay below their assignments.
    _initialDetail = GetDetail(initialDeck);
    Flyout::Bind(*_detailWindow, *_detailButton);
}

std::string DeckEditBulkView::GetParameterTextFormat(int beforeValue, int afterValue) {
    // Going from 1200 to 1500 picks the up format and from 1500 to 1200 the down format; equal
    // values get the plain placeholder.
    if (beforeValue == afterValue)
        return "{0}";
    return ToText(beforeValue < afterValue ? DefinedGameTextType::ParamaterUpFormat
                                           : DefinedGameTextType::ParamaterDownFormat);
}

DeckParameterDetail DeckEditBulkView::GetDetail(const Deck& deck) const {
    return deck.GetParameterDetail(*_calculateData, _eventBonusMaster.get(), _parameterBonusMaster.get(),
                                   deck.GetClubEffectItems(*Player::Data()));
}

void DeckEditBulkView::SetParameterView(const Deck& deck) {
    const DeckParameterDetail detail = GetDetail(deck);
    ShowTotal(detail);
    // The shorter list sets the limit, but the baseline is read with the same index, so both
    // details must hold equally many parameters.
    for (size_t i = 0; i < std::min(_paramTexts.size(), detail.Parameters.size()); ++i)
        _paramTexts[i]->SetText(
            Format(GetParameterTextFormat(_initialDetail.Parameters[i], detail.Parameters[i]), detail.Parameters[i]));
    ShowPowerSources(_detailTexts, detail);
    ShinePointParameter(_paramShinyEffects, detail);
    _eventBonusParamObject->SetActive(_hasEventBonus);
    ShowOtherBonus();
}

void DeckEditBulkView::ShowTotal(const DeckParameterDetail& detail) {
    for (const auto& text : _totalParamText)
        text->SetText(Format(GetParameterTextFormat(_initialDetail.Total, detail.Total), detail.Total));
    const bool showsBoth = _showWithoutEvent && _hasEventBonus;
    _eventBonusTotalParamObject->SetActive(showsBoth);
    _defaultTotalParamObject->SetActive(!showsBoth);
    if (showsBoth)
        _withoutEventTotalParamText->SetText(std::to_string(detail.WithoutEventTotal));
}

void DeckEditBulkView::ShowOtherBonus() {
    const EventType other = GetOtherBonusType(_parameterBonusMaster);
    _otherBonusParamObject->SetActive(other != EventType::None);
    _otherBonusParamLabel->SetText(ToText(other));
}

} // namespace Zav
