/*
 * Keeps what the deck screens have in common: the context they hand on, a guard against double
 * taps and the conversion of growth. The context is stored before InitializeInternalAsync runs, so
 * a derived screen can read it there.
 */
#include "client/scenes/sugoroku/deck/SugorokuCardSelectSceneBase.h"

#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

Task<> SugorokuCardSelectSceneBase::InitializeAsync(Context context) {
    _context = std::move(context);
    co_await InitializeInternalAsync();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> SugorokuCardSelectSceneBase::RunAsync(std::function<Task<>()> task) {
    if (std::exchange(_isRunning, true))
        co_return;
    // Frees the guard even when the task throws; otherwise the screen would ignore later taps.
    const Disposing end = Disposable([this] { _isRunning = false; });
    co_await task();
}

Task<bool> SugorokuCardSelectSceneBase::ConvertGrowthAsync(SugorokuDeckModel::Members members) {
    // The player has to agree twice, first to the question and then to the approval.
    for (const bool isApproval : {false, true})
        if (!co_await SugorokuConvertConfirmPopup::ShowConfirmPopupAsync(members, isApproval))
            co_return false;
    const auto service = ApiClient::Create<ISugorokuService>();
    // Each card is updated right after its own answer, so those already converted stay correct if
    // a later request fails.
    for (const auto& [slot, card] : members)
        Player::UpdateCards({{card->Id, co_await service.ConvertCardParameterGrowthToSugorokuAsync(
                                            _context->DeckModel->MapId(), card->Id)}});
    co_await SugorokuConvertResultPopup::ShowResultPopupAsync();
    co_return true;
}

} // namespace Zav
