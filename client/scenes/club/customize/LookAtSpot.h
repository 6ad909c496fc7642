#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"
#include "engine/draw/Camera.h"
#include "shared/masters/ClubItemSpotMaster.h"

namespace Zav {

/// Moves the camera of the club sideways, so that a spot is seen beside the panel that covers the left of the screen.
void LookAtSpot(Camera& camera, const RectTransform& panel, const ClubItemSpotMaster& spot);

} // namespace Zav
