/*
 * Lets the player compare a card's replaced skill with its own one, then has the server restore
 * it. The steps run strictly in turn: question, request, update of the player's cards, notice,
 * callback. A refusal ends the flow before anything is sent.
 */
#include "client/scenes/sugoroku/SugorokuInitialSkillConfirmPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/data/player/SkillParameter.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ICardService.h"

COMPONENT(Zav::SugorokuInitialSkillConfirmPopUp)

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuInitialSkillConfirmPopUp::ShowAsync(std::shared_ptr<Card> card, std::function<void()> onInitialized) {
    // Describes the same card under a given skill id, so that the two texts differ only by skill.
    const auto describe = [&](std::optional<int> skillId) { return SkillParameter(*card, {}, skillId).Description(); };
    if (!co_await WithPopupAsync<SugorokuInitialSkillConfirmPopUp>([&](auto& popup) {
            return popup.AskAsync(Text::SugorokuInitialSkillPopUpTitle, describe(GetOverwriteSkillId(*card)),
                                  describe(card->Master()->SkillId));
        }))
        co_return;

    if (const auto answer = co_await ApiClient::Create<ICardService>().InitOverWriteSkillAsync(card->Id))
        Player::UpdateCards({{card->Id, answer}});
    co_await Popup(Text::SugorokuResetSkillPopUpTitle)
        .ShowOkPopupAsync(Text::SugorokuResetSkillDescription, Text::Close);
    if (onInitialized)
        onInitialized();
}

} // namespace Zav
