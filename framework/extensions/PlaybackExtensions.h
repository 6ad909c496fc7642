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

/// Activates the animation's object and waits until playback ends.
Task<> PlayAndWaitFinishedAsync(Animation& self, CancellationToken cancellationToken = {});
Task<> WaitFinishedAsync(Animation& self, CancellationToken cancellationToken = {});
void PlayReverse(Animation& self);
/// Rewinds without starting or stopping anything.
void Reset(Animation& self);
/// Jumps to the end without stopping playback.
void Skip(Animation& self);

// Timelines.

Task<> PlayAndWaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken = {});
/// Waits for the next stop; it does not return for a director that has already stopped.
Task<> WaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken = {});
void Skip(TimelineDirector& self);

// Textures.

std::shared_ptr<Sprite> ToSprite(const std::shared_ptr<Texture>& self, std::optional<Rect> rect = {},
                                 std::optional<Borders> border = {}, std::optional<Vector2> pivot = {});
/// Resamples the texture in place.
void Resize(Texture& tex, float rate);

} // namespace Extensions

namespace Helpers {

struct UniTaskHelper {
    /// Calls back with the progress from 0 to 1, immediately and then once per frame. Cancellation ends it without an
    /// exception.
    static Task<> SetIntervalAsync(float totalTime, std::function<void(float)> callback,
                                   CancellationToken cancellationToken = {});
};

struct GraphicsHelper {
    /// Draws a texture into another through a material. The current render target is unchanged.
    static void Blit(const std::shared_ptr<Texture>& src, const std::shared_ptr<RenderTexture>& dest,
                     const Material& material);
};

} // namespace Helpers
} // namespace Zarodor
