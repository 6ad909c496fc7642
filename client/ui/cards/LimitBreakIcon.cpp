/*
 * Fills two icons from one card: the card as it is, and a copy with the new limit break count and
 * illustration.
 */
#include "client/ui/cards/LimitBreakIcon.h"

COMPONENT(Zav::LimitBreakIcon)
COMPONENT(Zav::LimitBreakiconElement)

namespace Zav {

void LimitBreakIcon::SetIcon(const std::shared_ptr<Card>& data, int limitBreakCount) {
    // The copy keeps the caller's card unchanged, since only the second icon may show the new
    // state.
    const auto after = std::make_shared<Card>(*data);
    after->LimitBreakCount = limitBreakCount;
    after->IllustType = CardIllustType::LimitBreak;
    _beforeIcon->SetDataAsync(data, CardIcon::Settings::NoDetail).Forget();
    _afterIcon->SetDataAsync(after, CardIcon::Settings::NoDetail).Forget();
}

} // namespace Zav
