/*
 * Scrolls a row of tabs to centre one of them, without passing the row's ends.
 */
#include "client/ui/lists/CenterInRow.h"

#include "engine/core/GameObject.h"
#include "engine/core/RectTransform.h"

namespace Zav {

Task<> CenterInRowAsync(Ptr<Component> tab) {
    co_await AfterLayout(tab->DestroyToken());
    RectTransform& row = tab->transform().Parent()->gameObject().rect();
    const float window = row.Parent()->gameObject().rect().Size().x;
    const float centre = tab->gameObject().rect().AnchoredPosition().x;
    // Window 300, row 1000: a centre at 500 scrolls 350, at 50 nothing, at 950 the limit of 700.
    const float scrolled = std::clamp(centre - window / 2, 0.f, std::max(0.f, row.Size().x - window));
    row.SetAnchoredPosition({-scrolled, row.AnchoredPosition().y});
}

} // namespace Zav
