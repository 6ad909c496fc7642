/*
 * Shows the old and the new skill side by side, asks the player, and for a member who learns a
 * skill also sends the request. Both public `ShowAsync` methods of the exchange popup only choose
 * the skill, the annotation and the request; `LearnAsync` does the rest for them. The overwrite
 * question compares a kept skill with the won one, and sends nothing itself.
 */
#include "client/scenes/sugoroku/hand/SugorokuSkillConfirmPopups.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/data/player/SkillParameter.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuExchangeSkillConfirmPopUp)
COMPONENT(Zav::SugorokuMemorySkillOverwriteConfirmPopup)
COMPONENT(Zav::SugorokuExchangeSkillCancelPopUp)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// A missing row is no error here: it gives the text for an unregistered skill.
std::string Describe(const Card& card, const RowOf<SkillMaster>& skill) {
    return skill ? SkillParameter(card, {}, skill->Id).Description() : ToText(Text::Unregistered);
}

// A memory holds only a type and a number. The skill they stand for is looked up with the card's
// id, so the card must be that of the member in question.
RowOf<SkillMaster> FindSkill(const Card& card, const SugorokuSkillMemoryInfo& memory) {
    return SugorokuLogic::GetSkillMaster(card.Id, memory.SkillTypeId, memory.SkillNumId);
}

} // namespace

Task<bool> SugorokuSkillChangePopupBase::AskAsync(GameText title, const std::string& before, const std::string& after) {
    SetTitle(title);
    _beforeSkillText->SetText(before);
    _afterSkillText->SetText(after);
    return SugorokuHelper::AskAsync(*this);
}

Task<bool> SugorokuExchangeSkillConfirmPopUp::ShowAsync(SugorokuExchangeSkillInfo exchangeSkillInfo, CardPtr card) {
    // A skill won in a live needs no annotation, and the empty string hides that label.
    return LearnAsync(card, exchangeSkillInfo.LiveData.GetDropSkillMaster(card->Id), "", [=] {
        return ApiClient::Create<ISugorokuService>().UpdateSugorokuSkillAsync(exchangeSkillInfo.MapMaster->Id, card->Id,
                                                                              exchangeSkillInfo.LiveData.EnemyId);
    });
}

Task<bool> SugorokuExchangeSkillConfirmPopUp::ShowAsync(SugorokuExchangeMemorySkillInfo exchangeInfo, CardPtr card) {
    return LearnAsync(card, FindSkill(*card, exchangeInfo.MemoryInfo),
                      Format(Text::MemorySkillExchangeAnnotationMessage, exchangeInfo.MemoryItemName), [=] {
                          return ApiClient::Create<ISugorokuService>().UpdateSugorokuSkillUseSkillMemoryAsync(
                              exchangeInfo.MapId, card->Id, exchangeInfo.SkillMemoryId);
                      });
}

// Returns false both when the player declines and when the request fails, so a caller cannot tell
// the two apart. `send` runs only after OK.
Task<bool> SugorokuExchangeSkillConfirmPopUp::LearnAsync(CardPtr card, RowOf<SkillMaster> skill, std::string annotation,
                                                         std::function<Task<CardPtr>()> send) {
    _memorySkillAnnotationText->gameObject().SetActive(!annotation.empty());
    _memorySkillAnnotationText->SetText(annotation);
    if (!co_await AskAsync(Text::SugorokuExchangeSkillConfirmPopUpTitle,
                           SkillParameter(*card, {}, GetOverwriteSkillId(*card)).Description(), Describe(*card, skill)))
        co_return false;
    const auto answer = co_await OrShowErrorAsync(send());
    if (!answer)
        co_return false;
    // The answer has two levels: an empty one means the request failed, while a null card inside
    // it is a success without a card to store.
    if (*answer)
        Player::UpdateCards({{card->Id, *answer}});
    co_await Popup(Text::SugorokuExchangeSkillExecutePopUpTitle)
        .ShowOkPopupAsync(Text::SugorokuExchangeSkillDescription, Text::Close);
    co_return true;
}

Task<bool> SugorokuMemorySkillOverwriteConfirmPopup::ShowAsync(SugorokuExchangeSkillInfo exchangeSkillInfo,
                                                               SugorokuSkillMemoryInfo memoryInfo,
                                                               std::shared_ptr<Card> card) {
    // One zero is enough to count as empty: type 0 with number 3 also returns true without a
    // popup.
    if (memoryInfo.SkillNumId == 0 || memoryInfo.SkillTypeId == 0)
        co_return true;
    co_return co_await WithPopupAsync<SugorokuMemorySkillOverwriteConfirmPopup>([=](auto& popup) {
        return popup.AskAsync(Text::SugorokuExchangeSkillConfirmPopUpTitle,
                              Describe(*card, FindSkill(*card, memoryInfo)),
                              Describe(*card, exchangeSkillInfo.LiveData.GetDropSkillMaster(card->Id)));
    });
}

// OK means giving the skill up here, so true must not be taken for a learned skill.
Task<bool> SugorokuExchangeSkillCancelPopUp::AskAsync() {
    SetTitle(Text::SugorokuExchangeSkillCancelPopUpTitle);
    return SugorokuHelper::AskAsync(*this);
}

} // namespace Zav
