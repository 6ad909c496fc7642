/*
 * Asks the player whether to start a battle, showing both sides, the predicted outcome and a
 * toggle for skipping the show. ShowAsync fills the popup first, then adds the buttons and waits
 * for the answer. The toggle saves itself apart from that answer.
 */
#include "client/scenes/events/rave/deck/RavePlayConfirmPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/rave/deck/RaveBattlerView.h"
#include "client/ui/events/rave/RaveDeckHelper.h"

COMPONENT(Zav::RavePlayConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<bool> RavePlayConfirmPopup::ShowAsync(std::shared_ptr<const RaveOpponentModel> model,
                                           RavePlayConfirmPredictData predictData, EventRaveData eventRaveData) {
    SetTitle(Text::Confirm);
    _player->UpdatePlayerData(eventRaveData);
    // The figure is the first card of party 0 in the deck for the opponent's club.
    const auto party = RaveDeckHelper::GetDeckCardFromDeckIndex(model->ClubId, 0);
    _player->ShowFigure(party.empty() ? nullptr : party.front(), predictData.PlayerSdPose);
    _target->UpdateTargetData(*model, predictData.TargetSdPose);
    _messageText->SetText(ToText(Text::RavePlayConfirm));
    _predictImage->SetSprite(predictData.PredictSprite);
    _predictImage->SetNativeSize();
    BindSkip();

    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    // Only the OK button is passed as an answer, so a result without a value means that the battle
    // does not begin.
    co_return (co_await AskAsync({ok->Button()})).has_value();
}

/// The choice is stored at once, also if the player then cancels.
void RavePlayConfirmPopup::BindSkip() {
    const auto saved = RavePlaySkipSaveData::Load();
    // The toggle shows on only if skipping is also unlocked: a stored IsSkipPlay without CanSkip
    // appears as off.
    _skip->SetOnSilently(saved.CanSkip && saved.IsSkipPlay);
    _skip->SetInteractable(saved.CanSkip);
    _skipText->SetText(ToText(saved.CanSkip ? Text::RaveSkipMessage : Text::RaveSkipLockMessage));
    AddSE(_skip->OnChanged()).Subscribe([](bool isOn) {
        // The record is loaded again at each change, so saving alters only IsSkipPlay and keeps
        // whatever else was stored since the popup opened.
        auto record = RavePlaySkipSaveData::Load();
        record.IsSkipPlay = isOn;
        record.Save();
    });
}

} // namespace Zav
