#include "client/scenes/sugoroku/SugorokuInitialSkillConfirmPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/data/player/SkillParameter.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ICardService.h"

COMPONENT(Zav::SugorokuInitialSkillConfirmPopUp)

namespace Zav {

using Text = DefinedGameTextType;

Task<> SugorokuInitialSkillConfirmPopUp::ShowAsync(std::shared_ptr<Card> card, std::function<void()> onInitialized) {
    const auto popup = co_await PopupCreator::CreateAsync<SugorokuInitialSkillConfirmPopUp>();
    popup->SetTitle(Text::SugorokuInitialSkillPopUpTitle);
    popup->_beforeSkillText->SetText(SkillParameter(*card, {}, GetOverwriteSkillId(*card)).Description());
    popup->_afterSkillText->SetText(SkillParameter(*card, {}, card->Master()->SkillId).Description());
    if (!co_await SugorokuHelper::AskAsync(popup))
        co_return;

    const std::shared_ptr<Card> answer = co_await ApiClient::Create<ICardService>().InitOverWriteSkillAsync(card->Id);
    // Changes the player's own card in place, because other screens and the profile share it.
    if (const auto own = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), card->Id); own && answer)
        *own = *answer;
    co_await Popup(Text::SugorokuResetSkillPopUpTitle)
        .ShowOkPopupAsync(Text::SugorokuResetSkillDescription, Text::Close);
    if (onInitialized)
        onInitialized();
}

} // namespace Zav
