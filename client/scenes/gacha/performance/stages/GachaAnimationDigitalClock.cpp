/*
 * Writes the server time, shifted by a fixed number of seconds, to its active labels each frame.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationDigitalClock.h"

#include "client/api/DateTimeHelper.h"

COMPONENT(Zav::GachaAnimationDigitalClock)

namespace Zav {

void GachaAnimationDigitalClock::LateUpdate() {
    // The offset is added before the parts are taken, so it carries over: 90 turns 23:59:00 into
    // 00:00:30 of the next day.
    const DateTime time = DateTimeHelper::Now() + TimeSpan::FromSeconds(_animationOffset);
    const std::string shown =
        Format(_format, time.Year(), time.Month(), time.Day(), time.Hour(), time.Minute(), time.Second());
    for (const Ptr<Label>& text : _texts)
        if (text && text->gameObject().IsActive())
            text->SetText(shown);
}

} // namespace Zav
