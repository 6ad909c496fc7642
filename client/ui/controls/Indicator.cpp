/*
 * Creates page dots on demand and keeps them for reuse, so a smaller page count only hides the
 * surplus.
 */
#include "client/ui/controls/Indicator.h"

COMPONENT(Zav::Indicator)

namespace Zav {

void Indicator::SetUp(int number) {
    gameObject().SetActive(number > 1);
    if (number <= 1)
        return;
    while (int(_indicators.size()) < number)
        _indicators.emplace_back(Copy(*_indicatorBase, &transform()))->SetGroup(_toggleGroup);
    for (int i = 0; const auto& dot : _indicators)
        dot->gameObject().SetActive(i++ < number);
    MoveTo(0);
}

void Indicator::MoveTo(int index) {
    // A negative index becomes a huge `size_t`, so one comparison rejects both kinds of invalid
    // index.
    if (size_t(index) >= _indicators.size())
        return;
    // Comes before the loop, which takes each dot's width from its toggle state.
    _indicators[size_t(index)]->SetOn(true);
    const Vector2 size = _indicatorBase->gameObject().rect().Size();
    for (const auto& dot : _indicators)
        dot->gameObject().rect().SetSize({dot->IsOn() ? _currentWidth : size.x, size.y});
}

} // namespace Zav
