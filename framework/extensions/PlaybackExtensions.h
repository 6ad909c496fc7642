#pragma once
#include "engine/animation/Animation.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "framework/Namespace.h"

#include <functional>
#include <optional>

namespace Zarodor {

namespace Extensions {

// Animations, by their default clip.

/// Activates its object and waits until nothing plays any more.
Task<> PlayAndWaitFinishedAsync(Animation& self, CancellationToken cancellationToken = {});
Task<> WaitFinishedAsync(Animation& self, CancellationToken cancellationToken = {});
void PlayReverse(Animation& self);
/// Rewinds without starting or stopping anything.
void Reset(Animation& self);
/// Leaves the rest out without stopping it.
void Skip(Animation& self);

// Timelines.

Task<> PlayAndWaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken = {});
/// Waits for the next time that it stops; one that has stopped already is not enough.
Task<> WaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken = {});
void Skip(TimelineDirector& self);

// Textures.

std::shared_ptr<Sprite> ToSprite(const std::shared_ptr<Texture>& self, std::optional<Rect> rect = {},
                                 std::optional<Borders> border = {}, std::optional<Vector2> pivot = {});
/// Scales the picture itself, smoothly.
void Resize(Texture& tex, float rate);

} // namespace Extensions

namespace Helpers {

struct UniTaskHelper {
    /// Calls back with the progress from 0 to 1, at once and then once a frame. A cancellation ends it quietly.
    static Task<> SetIntervalAsync(float totalTime, std::function<void(float)> callback,
                                   CancellationToken cancellationToken = {});
};

struct GraphicsHelper {
    /// Draws a texture into another through a material. What is drawn into now stays.
    static void Blit(const std::shared_ptr<Texture>& src, const std::shared_ptr<RenderTexture>& dest,
                     const Material& material);
};

} // namespace Helpers
} // namespace Zarodor
