/*
 * Fills the popup with the card's state before and after a limit break, adds the two bottom
 * buttons one after the other, and then waits for a press. The close button runs the caller's
 * callback. The training button opens the training screen for the upgraded card instead and leaves
 * the callback unrun.
 */
#include "client/scenes/cards/upgrade/LimitBreakResultPopup.h"

#include "client/app/screens/OpenScreen.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardParameterView.h"

COMPONENT(Zav::LimitBreakResultPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<> LimitBreakResultPopup::ShowAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                        std::function<void()> onClose) {
    SetTitle(Text::LimitBreakResult);
    _cardIcon->SetDataAsync(cardAfter, CardIcon::Settings::NoDetail).Forget();
    _message->SetText(Format(Text::ParameterUp, cardAfter->Master()->GetCardAndCharacterName()));
    _beforeMaxLevel->SetText(std::to_string(cardBefore->MaxLevel()));
    _afterMaxLevel->SetText(std::to_string(cardAfter->MaxLevel()));
    _paramView->SetData(*cardBefore, *cardAfter, true);

    const auto close = co_await AddBottomTutorialButtonAsync();
    MakeCloseButton(*close, Text::Close, false);
    JoinTutorial(*close, TutorialButtonType::LimitBreakResultPopup_Close, *this);
    // The training button is added after the close button, so the tutorial has already been joined
    // to the close button by then.
    const auto train = co_await AddCloseButtonAsync(Text::Training, true);
    // A card keeps what it earns at its highest level, so it may have reached the new one at once.
    train->Button().SetInteractable(cardAfter->CanLevelUp());
    // The answer is compared as an index into this list, so the order matters: 1 is the training
    // button, and any other result ends in `onClose`.
    const auto pressed = co_await AskAsync({close->Button(), train->Button()});
    if (pressed != 1)
        co_return onClose();
    OpenScreenAsync<CardUpgradePresenter>(cardAfter).Forget();
}

} // namespace Zav
