/*
 * Runs two scalings in sequence and switches off the first side between them, at the moment when
 * neither side has any width.
 */
#include "client/ui/effects/TurnOver.h"

#include "engine/core/GameObject.h"

namespace Zav {

Tween TurnOver(Ptr<RectTransform> shown, Ptr<RectTransform> hidden, float secondsPerHalf) {
    static constexpr Vector3 Open{1, 1, 1}, Closed{0, 1, 1};
    shown->gameObject().SetActive(true);
    hidden->gameObject().SetActive(true);
    // The hidden side is already active during the first half, so it must start without width.
    hidden->SetLocalScale(Closed);
    Sequence turn;
    turn.Append(ScaleTo(*shown, Closed, secondsPerHalf));
    turn.AppendCallback([shown] {
        shown->gameObject().SetActive(false);
        // Restores the full width while the side is inactive, ready for its next use.
        shown->SetLocalScale(Open);
    });
    turn.Append(ScaleTo(*hidden, Open, secondsPerHalf));
    turn.TieTo(*shown);
    return turn;
}

} // namespace Zav
