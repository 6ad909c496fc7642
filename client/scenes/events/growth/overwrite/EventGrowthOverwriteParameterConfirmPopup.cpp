/*
 * Shows a card beside what an SD card makes of it, first to ask for consent and later to report
 * the result, with isDone picking the text and the buttons. It changes no card itself; the caller
 * acts on the returned bool.
 */
#include "client/scenes/events/growth/overwrite/EventGrowthOverwriteParameterConfirmPopup.h"

#include "client/app/AndroidBackKey.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/cards/CardParameterView.h"
#include "client/ui/rewards/RewardIcon.h"

COMPONENT(Zav::EventGrowthOverwriteParameterConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<bool> EventGrowthOverwriteParameterConfirmPopup::ShowAsync(std::shared_ptr<Card> baseCard,
                                                                std::shared_ptr<Card> overwriteCard, bool isDone) {
    SetTitle(Text::CardParameterOverwriteTitle);
    _description->SetText(ToText(isDone ? Text::CardParameterOverwriteDone : Text::CardParameterOverwriteConfirm));
    _paramView->SetData(*baseCard, *overwriteCard, true);
    // The second card must carry an OverwriteParameter, because it is dereferenced here without a
    // check.
    _skillCompareView->CompareOverwriteSkill(baseCard.get(), overwriteCard->OverwriteParameter->SkillId, {});
    _icon->SetDataAsync(baseCard, CardIcon::Settings::NoDetail).Forget();
    _overwriterIcon->SetIconAsync({RewardCategory::CardParameterOverwriter, baseCard->Id, 1}).Forget();
    _cancelButton->gameObject().SetActive(!isDone);
    _decideButton->gameObject().SetActive(!isDone);
    _okButton->gameObject().SetActive(isDone);
    MakeCloseButton(*_cancelButton, false);
    MakeCloseButton(*_decideButton);
    MakeCloseButton(*_okButton);
    // Only the decide button is passed as an answer, and it is hidden when isDone is set, so the
    // result matters only while asking.
    co_return (co_await AskAsync({_decideButton})).has_value();
}

// OK is tried only if the click on cancel did not succeed. The decide button is left out, so the
// back key can't agree to the change.
bool EventGrowthOverwriteParameterConfirmPopup::PressBackKey() {
    return AndroidBackKey::TryClick(*_cancelButton) || AndroidBackKey::TryClick(*_okButton);
}

} // namespace Zav
