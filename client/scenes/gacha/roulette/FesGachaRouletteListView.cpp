/*
 * Draws one row per wheel. A row's look depends on the context shared with the list's owner, so a
 * new selection shows only once the context is changed and the rows are updated.
 */
#include "client/scenes/gacha/roulette/FesGachaRouletteListView.h"

#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::FesGachaRouletteListCell)
COMPONENT(Zav::FesGachaRouletteListView)

namespace Zav {

void FesGachaRouletteListCell::UpdateData(const FesGachaRouletteModel& data) {
    const auto& presented = Context()->PresentedTrigger;
    // The comparison serves as an index: 1 for the displayed wheel, 0 for another one or when none
    // is presented.
    const size_t state = presented && presented->Id == data.TriggerMaster->Id;
    for (size_t i = 0; i < _rouletteName.size(); ++i)
        _rouletteName[i]->gameObject().SetActive(i == state);
    _rouletteName.at(state)->SetText(data.TriggerMaster->Name);
    _buttonImage->SetSprite(_buttonSprites.at(state));
    _nextBalloon->SetActive(data.IsCurrent || data.IsNextSpecial);
    _nextBalloonText->SetText(
        data.IsCurrent ? ToText(DefinedGameTextType::FesGachaNextRouletteBalloon)
                       : Format(DefinedGameTextType::FesGachaNextSpecialRouletteBalloon, data.remainingGaugeValue));
}

} // namespace Zav
