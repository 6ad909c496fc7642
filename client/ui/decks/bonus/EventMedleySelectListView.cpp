/*
 * Turns the set lists of a medley event into list cells and decides which of them can be chosen.
 * CreateCellModels joins the master rows with the player's ranking data. A cell passes its model
 * to MedleySetlistView, which shows the songs, result and bonus, and itself checks the points and
 * tickets; the tickets are read from the player's inventory at each update.
 */
#include "client/ui/decks/bonus/EventMedleySelectListView.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/MedleyJacketsView.h"
#include "client/ui/decks/bonus/DeckEventCardBonusView.h"
#include "client/ui/decks/bonus/DeckEventView.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/events/EventMedley.h"

COMPONENT(Zav::MedleySetlistView)
COMPONENT(Zav::EventMedleySelectListCell)
COMPONENT(Zav::EventMedleySelectListView)

namespace Zav {

std::vector<EventMedleySelectCellModel>
EventMedleySelectCellModel::CreateCellModels(const Shared::EventMaster::Row& eventMaster,
                                             const SetlistRankingData& medleyData, bool isForceUnlock) {
    std::vector<EventMedleySelectCellModel> models;
    for (const auto& setlist : EventMedleySetlistMaster::GetList()) {
        // A set list is tied to its event through its aggregation. Those of other events and those
        // outside their term are skipped.
        if (setlist->Aggregation()->EventId != eventMaster->Id || !IsValidTerm(*setlist))
            continue;
        std::optional<EventRank> rank;
        // Ranks are stored by aggregation id, not by set list. Without an entry the rank stays
        // empty, which later marks the set list as not played.
        if (medleyData.Ranks.contains(setlist->AggregationId))
            rank = medleyData.Ranks.at(setlist->AggregationId);
        models.push_back({eventMaster, setlist, rank, medleyData.EventPoint, isForceUnlock});
    }
    // The sort is stable, so set lists with the same order value stay as they are in the master
    // list.
    std::ranges::stable_sort(models, {}, [](const auto& model) { return model.Setlist->Order; });
    return models;
}

void MedleySetlistView::SetData(const EventMedleySelectCellModel& model) {
    const EventMedleySetlistMaster& setlist = *model.Setlist;
    _targetNameText->SetText(setlist.Name);
    _jackets->SetData(setlist.MusicIds);

    _playObject->SetActive(model.RankInfo.has_value());
    _noPlayObject->SetActive(!model.RankInfo);
    if (model.RankInfo) {
        _highScore->SetText(std::to_string(model.RankInfo->Point));
        _rank->SetText(std::to_string(model.RankInfo->Rank));
        _rankOrdinal->SetText(GetOrdinal(model.RankInfo->Rank));
    }

    // The list of bonus cards also contains the characters.
    const bool hasCards = !setlist.BonusCardIds.empty();
    // At most one of the two bonus views is visible: the button if there are bonus cards, the
    // faces if there are only characters, and neither if the set list favours nobody.
    _deckEventView->gameObject().SetActive(!hasCards && !setlist.SpecificBonusCharacterIds.empty());
    _deckEventView->SetData(setlist);
    _deckEventCardView->gameObject().SetActive(hasCards);
    _deckEventCardView->SetData(model.Setlist);
}

void EventMedleySelectListCell::UpdateData(const EventMedleySelectCellModel& data) {
    _setlistView->SetData(data);

    const EventMaster& event = *data.EventMaster;
    // Reaching the required points exactly is enough: 500 of 500 unlocks the set list.
    // IsForceUnlock overrides both this check and the one for tickets.
    const bool isUnlocked = data.IsForceUnlock || data.EventPoint >= data.Setlist->RequiredPoint;
    const bool hasTickets = data.IsForceUnlock || event.HasResource(Player::Data()->Inventory);
    _button->SetInteractable(isUnlocked && hasTickets);
    // Only one shortage is shown at a time: missing points come first, and missing tickets are
    // mentioned once the points suffice.
    _pointShortageText->gameObject().SetActive(!isUnlocked);
    _pointShortageText->SetText(Format(DefinedGameTextType::UnlockWhenEventPointAbove, data.Setlist->RequiredPoint));
    _resourceShortageText->gameObject().SetActive(isUnlocked && !hasTickets);
    // The icon is a child of the text, so it needs loading only while the text is shown.
    if (isUnlocked && !hasTickets) {
        _resourceShortageText->SetText(Format(DefinedGameTextType::CanChallengeWhen, event.StockAmountPerUse));
        BindFramelessIconAsync(*StockMaster::Get(event.StockId), *_resourceIcon).Forget();
    }
}

} // namespace Zav
