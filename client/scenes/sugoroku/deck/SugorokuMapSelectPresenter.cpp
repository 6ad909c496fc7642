/*
 * Lists the maps that the server reports as available and takes the player into one of them. A tap
 * and a link both end in EnterMapAsync, which turns away a missing or expired map, resumes a
 * waiting run, or starts the choice of a deck with a fresh context. A tap relies on the state
 * fetched when the scene opened, while a link fetches its own.
 */
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"
#include "client/scenes/sugoroku/deck/SugorokuMainDeckEditPresenter.h"
#include "shared/masters/Term.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuMapSelectPresenter)
HREF_TARGET(Scene, "SugorokuMapSelect",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::SugorokuMapSelectPresenter>(); })

namespace Zav {
namespace {

bool Contains(const std::vector<int>& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }

} // namespace

Task<> SugorokuMapSelectPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Sugoroku, DefinedGameTextType::SugorokuMapSelect);
    // Has to finish before the list is built: the filter, the playing icons and later taps all
    // read this state.
    _state = co_await ApiClient::Create<ISugorokuService>().CheckSugorokuPlayAsync();
    SugorokuSaveData::Load().RemoveInvalidTermDeckData(_state.AvailableMapIds);
    _listView->Initialize({_state.PlayingMapIds});
    _listView->SetList(SugorokuMapMaster::Where([this](const auto& map) {
                           return Contains(_state.AvailableMapIds, map->Id);
                       }).ToList());
    AddSE(_listView->OnClickEntryButton())
        .Subscribe([this](const SugorokuMapMaster::Row& map) { SelectAsync(map).Forget(); })
        .AddTo(*this);
    co_await StandardSceneBase::InitializeAsync();
}

Task<> SugorokuMapSelectPresenter::SelectAsync(SugorokuMapMaster::Row map) {
    // The exchange sets the flag and tests its old value in one step, so a second tap returns
    // while the first is still entering.
    if (std::exchange(_isEntering, true))
        co_return;
    // Clears the flag however the coroutine ends, also by an exception, so the list does not stay
    // blocked after the popup about the term.
    const Disposing end = Disposable([this] { _isEntering = false; });
    co_await EnterMapAsync(map, Contains(_state.PlayingMapIds, map->Id));
}

Task<> SugorokuMapSelectPresenter::EnterMapAsync(SugorokuMapMaster::Row map, bool isPlaying) {
    // The term is checked again on entry because a map can expire while the list is open. The
    // check comes before the one for a run, so even a waiting run is not opened after the term. An
    // unknown id from a link arrives as null.
    if (!map || !IsValidTerm(*map, DateTimeHelper::Now()))
        return SugorokuNotValidTermPopup::ShowPopupAsync();
    if (isPlaying)
        return SugorokuMapViewPresenter::LoadRunAsync(map->Id);
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(map->Id);
    return SugorokuMainDeckEditPresenter::LoadAsync(context);
}

Task<> SugorokuMapSelectPresenter::LoadMapAsync(int mapId) {
    // This method is static and has no scene state to consult, so it asks the server whether a run
    // is waiting.
    const auto state = co_await ApiClient::Create<ISugorokuService>().CheckSugorokuPlayAsync();
    co_await EnterMapAsync(SugorokuMapMaster::GetOrDefault(mapId), Contains(state.PlayingMapIds, mapId));
}

} // namespace Zav
