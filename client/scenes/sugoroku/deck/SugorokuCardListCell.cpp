/*
 * Adds two marks to the cell of a card list, a lock and a band for a card at its limit, and makes
 * that band blink without end.
 */
#include "client/scenes/sugoroku/deck/SugorokuCardListCell.h"

#include "engine/ui/GraphicTweens.h"
#include "shared/masters/SugorokuMasters.h"

COMPONENT(Zav::SugorokuCardListCell)
COMPONENT(Zav::SugorokuReachLimitBand)

namespace Zav {

void SugorokuCardListCell::UpdateData(const std::shared_ptr<Card>& card) {
    const auto& context = dynamic_cast<const SugorokuCardListContext&>(*Context());
    const bool isLocked = context.IsLock(*card);
    _lock->SetActive(isLocked);
    // The lock wins: a locked card at its limit shows only the lock.
    _reachLimit->SetActive(!isLocked && context.IsReachLimit(*card));
    CardListCell::UpdateData(card);
}

void SugorokuReachLimitBand::Start() {
    FadeTo(*_reachLimitGroup, 0, SugorokuConsts::ReachLimitObiBlinkSpeed)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, Loop::Yoyo);
}

} // namespace Zav
