/*
 * Turns a record at constant speed while its centre follows in whole steps.
 */
#include "client/ui/modules/ClubCustomizeDisc.h"

COMPONENT(Zav::ClubCustomizeDisc)

namespace Zav {

void ClubCustomizeDisc::Update() {
    constexpr float DegreesPerSecond = -100;
    _time += Time::Delta();
    const float angle = DegreesPerSecond * _time;
    transform().SetLocalRotation(Quaternion::FromEuler({0, 0, angle}));
    // An angle of -50 puts the centre at -48.
    _center->SetLocalRotation(Quaternion::FromEuler({0, 0, CenterStep * std::trunc(angle / CenterStep)}));
}

} // namespace Zav
