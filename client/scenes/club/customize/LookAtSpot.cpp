#include "client/scenes/club/customize/LookAtSpot.h"

#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Tween.h"
#include "engine/draw/Screen.h"

namespace Zav {
namespace {

/// Where the spot's item stands; of a pair, the right one.
float GetPlace(int spotId) {
    switch (spotId) {
    case ClubItemSpotMaster::LeftDiskId:
        return -8.6f;
    case ClubItemSpotMaster::RightDiskId:
        return 8.6f;
    case ClubItemSpotMaster::SpeakersId:
        return 5.2f;
    case ClubItemSpotMaster::LeftCornerId:
        return -7.7f;
    case ClubItemSpotMaster::RightCornerId:
    case ClubItemSpotMaster::FrameId:
        return 7.7f;
    default:
        return 0;
    }
}

} // namespace

void LookAtSpot(Camera& camera, const RectTransform& panel, const ClubItemSpotMaster& spot) {
    constexpr float Wall = 12; // from the middle of the club
    Transform& eye = camera.transform();
    const auto getDistance = [&](float pixel) {
        return camera.ScreenToWorld({pixel, 0, -eye.Position().z}).x - eye.Position().x;
    };
    const float left = getDistance(panel.LocalToWorld().Point({panel.Rect().Max().x, 0, 0}).x);
    const float right = getDistance(Screen::Size().x);
    // The items of the frame hang where the view of the whole club ends. Only the discs stand beyond it.
    const float end = spot.IsDisk() ? Wall : right;
    const float x = std::clamp(GetPlace(spot.Id) - (left + right) / 2, -end - left, end - right);
    LocalMoveToX(eye, x, ClubBackgroundModule::AnimationDuration);
}

} // namespace Zav
