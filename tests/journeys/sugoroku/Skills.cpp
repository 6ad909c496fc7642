// What belongs to a won skill, without having to win one.
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuInitialSkillConfirmPopUp.h"
#include "client/scenes/sugoroku/hand/SugorokuExchangeSkillPopUp.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListPopup.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

SugorokuExchangeSkillInfo MakeWonSkill() {
    return {{.EnemyId = 1, .DropSkillTypeId = 2, .DropSkillNumId = 1},
            SugorokuHelper::GetOwnCards(MakeSugorokuDeck(*Player::Data())),
            SugorokuMapMaster::First()};
}

} // namespace

PREVIEW(SugorokuWonSkill) { co_await ShowPopupAsync<SugorokuExchangeSkillPopUp>(MakeWonSkill()); }
/// All memories are full.
PREVIEW(SugorokuKeepSkill) {
    const auto skill = MakeWonSkill();
    const SugorokuItemListPopup::Memories memories{{1, {1, 1, true}}, {2, {3, 1, true}}, {3, {4, 1, true}}};
    co_await SugorokuItemListPopup::ShowAsync({.SkillMemoryInfos = memories}, skill, skill.MainCards.front());
}
/// A member gets back the skill that they came with.
PREVIEW(SugorokuOwnSkill) {
    const auto card = std::make_shared<Card>(*MakeWonSkill().MainCards.front());
    card->SugorokuUpdateParameter = SugorokuCardUpdateParameter{.SkillId = SugorokuLogic::GetSkillId(card->Id, 2, 1)};
    co_await SugorokuInitialSkillConfirmPopUp::ShowAsync(card, nullptr);
}

} // namespace Zav
