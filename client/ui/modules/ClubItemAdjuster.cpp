#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"

namespace Zav {

/// Keeps something in the club room as far from the edge of a wide screen as it is on the usual one.
class ClubItemAdjuster : public Component {
  public:
    void Awake() override {
        constexpr float HalfWidth = 9.6f; // of the room
        const float beyond = std::max(Screen::Size().x * 9 / 16 / Screen::Size().y - 1, 0.f) * HalfWidth;
        Vector3 place = transform().Position();
        place.x += place.x < 0 ? -beyond : beyond;
        transform().SetPosition(place);
    }
};

} // namespace Zav

COMPONENT(Zav::ClubItemAdjuster)
