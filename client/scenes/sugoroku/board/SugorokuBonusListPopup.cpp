/*
 * Shows the bonuses of a run as a scrolling list, where each cell turns one bonus into a title and
 * a remaining duration.
 */
#include "client/scenes/sugoroku/board/SugorokuBonusListPopup.h"

#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/Marquee.h"

COMPONENT(Zav::SugorokuBonusListCell)
COMPONENT(Zav::SugorokuBonusListView)
COMPONENT(Zav::SugorokuBonusListPopup)

namespace Zav {

void SugorokuBonusListCell::UpdateData(const SugorokuBonus& data) {
    // Both texts run under one token, so they are stopped together.
    const auto token = _loopTextCanceller.Token();
    PlayMarquee(*_bonusTitleText, Format(data.BonusName(), SugorokuHelper::GetBonusValue(*data.Master())), token);
    PlayMarquee(*_bonusContentText, SugorokuHelper::GetBonusDetailText(data), token);
}

Task<> SugorokuBonusListPopup::ShowAsync(OrderedMap<int, SugorokuBonus> bonusesInfo) {
    SetTitle(DefinedGameTextType::SugorokuBonusList);
    std::vector<SugorokuBonus> bonuses;
    // The ids are dropped; the order of the map becomes the order of the list.
    for (const auto& [id, bonus] : bonusesInfo)
        bonuses.push_back(bonus);
    // The list is set up before it gets its data, and filled before the popup opens.
    _bonusListView->Initialize();
    _bonusListView->SetList(bonuses);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
