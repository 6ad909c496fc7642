/*
 * Picks one set list of a medley event and announces it through `_onChangeSpecific`.
 * InitializeAsync fetches the rankings, builds `_models` and shows the wanted entry; a click later
 * hands the same models to the popup, whose result is saved and shown. Both paths end in Show,
 * which keeps the view and the subscribers in step.
 */
#include "client/ui/decks/bonus/MedleyEventSpecificSelectView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventSpecificSelectSaveData.h"
#include "shared/services/IEventMedleyService.h"

COMPONENT(Zav::MedleyEventSpecificSelectView)
COMPONENT(Zav::MedleyEventSpecificSelectPopup)

namespace Zav {

Task<> MedleyEventSpecificSelectView::InitializeAsync(EventMaster::Row eventMaster,
                                                      RowOf<IParameterBonusMaster> bonusMaster) {
    // Hidden until the rankings have arrived, so every early exit below leaves the view hidden.
    gameObject().SetActive(false);
    SetlistRankingData rankings;
    try {
        rankings = co_await ApiClient::Create<IEventMedleyService>().GetSetlistRankingsAsync(eventMaster->Id);
    } catch (const RpcException& error) {
        // Only this status counts as a normal answer; other errors go on to the caller.
        if (error.StatusCode() != int(ApiStatusCode::TermsNotValid))
            throw;
        co_return;
    }
    _models = EventMedleySelectCellModel::CreateCellModels(eventMaster, rankings, /*isForceUnlock*/ true);
    if (_models.empty() || !IsAlive())
        co_return;

    const auto given = std::dynamic_pointer_cast<const EventMedleySetlistMaster>(bonusMaster);
    // A null bonus or one of another type casts to null, and the saved choice is used instead. If
    // 7 is saved but the models have 3 and 5, nothing is found and the front one, 3, is shown.
    const int wanted = given ? given->AggregationId : EventSpecificSelectSaveData::Load().AggregationId;
    const auto found = std::ranges::find(_models, wanted, [](auto& model) { return model.Setlist->AggregationId; });
    AddSE(_changeSetlistButton->OnClick()).Subscribe([this] { ChangeSetlistAsync().Forget(); });
    gameObject().SetActive(true);
    Show(found != _models.end() ? *found : _models.front());
}

Task<> MedleyEventSpecificSelectView::ChangeSetlistAsync() {
    const auto chosen = co_await ShowPopupAsync<MedleyEventSpecificSelectPopup>(_models);
    // After a cancel the saved choice stays as it was. The view may also have been destroyed while
    // the popup was open.
    if (!chosen || !IsAlive())
        co_return;
    EventSpecificSelectSaveData record;
    record.AggregationId = chosen->Setlist->AggregationId;
    record.Save();
    Show(*chosen);
}

void MedleyEventSpecificSelectView::Show(const EventMedleySelectCellModel& model) {
    _setlistView->SetData(model);
    _onChangeSpecific.Publish(model.Setlist);
}

Task<std::optional<EventMedleySelectCellModel>>
MedleyEventSpecificSelectPopup::ShowAsync(std::vector<EventMedleySelectCellModel> listData,
                                          std::shared_ptr<Deck> selectedDeck) {
    SetTitle(DefinedGameTextType::ChallengeMusicMedleyChange);
    co_await AddCancelButtonAsync();
    // Started but not awaited yet, so that the list is filled while the popup is still opening.
    auto opening = ShowAsync();
    co_await AfterLayout(); // so that the list knows the size of its window
    _listView->Initialize({std::move(selectedDeck)});
    _listView->SetList(std::move(listData));
    AddSE(_listView->OnSelected()).Subscribe([this](const EventMedleySelectCellModel& model) {
        _chosen = model;
        HideAsync().Forget();
    });
    co_await opening;
    co_await WaitHideAsync();
    co_return _chosen;
}

} // namespace Zav
