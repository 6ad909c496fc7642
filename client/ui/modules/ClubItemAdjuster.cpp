#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"

namespace Zav {

/// Keeps an object in the club at the same distance from the edge on wide screens as on normal ones.
class ClubItemAdjuster : public Component {
  public:
    void Awake() override {
        constexpr float HalfWidth = 9.6f; // of the club, in world units
        const float beyond = std::max(Screen::Size().x * 9 / 16 / Screen::Size().y - 1, 0.f) * HalfWidth;
        Vector3 position = transform().Position();
        position.x += position.x < 0 ? -beyond : beyond;
        transform().SetPosition(position);
    }
};

} // namespace Zav

COMPONENT(Zav::ClubItemAdjuster)
