/*
 * Helpers for playing, reversing and awaiting animations and timelines, making sprites, scaling
 * textures and running per-frame callbacks. Most forward to the engine; Resize and
 * SetIntervalAsync do their own calculations.
 */
#include "framework/extensions/PlaybackExtensions.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Renderer.h"

namespace Zarodor {
namespace Extensions {

// Nothing here deactivates the object again once the animation has finished.
Task<> PlayAndWaitFinishedAsync(Animation& self, CancellationToken cancellationToken) {
    self.gameObject().SetActive(true);
    self.Play();
    return WaitFinishedAsync(self, std::move(cancellationToken));
}

Task<> WaitFinishedAsync(Animation& self, CancellationToken cancellationToken) {
    return self.WaitUntilStopped(std::move(cancellationToken));
}

// Starts at the end, as there is nothing to play backwards from time 0. The speed stays at -1
// until Reset or another call changes it.
void PlayReverse(Animation& self) {
    auto state = self.GetState();
    state->SetSpeed(-1);
    state->SetTime(state->Length());
    self.Play();
}

void Reset(Animation& self) {
    self.GetState()->SetSpeed(1);
    self.GetState()->SetTime(0);
}

void Skip(Animation& self) { self.GetState()->SetTime(self.GetState()->Length()); }

Task<> PlayAndWaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken) {
    self.Play();
    return WaitFinishedAsync(self, std::move(cancellationToken));
}

Task<> WaitFinishedAsync(TimelineDirector& self, CancellationToken cancellationToken) {
    // The capture is evaluated during the call, not at the first await, so waiting for the stop is
    // set up before the caller gets the task.
    return Hold(
        [stopped = self.Stopped().First(std::move(cancellationToken))](Held) mutable -> Task<> { co_await stopped; });
}

void Skip(TimelineDirector& self) { self.SetTime(self.Duration()); }

// By default the sprite covers the whole texture and has its pivot in the centre.
std::shared_ptr<Sprite> ToSprite(const std::shared_ptr<Texture>& self, std::optional<Rect> rect,
                                 std::optional<Borders> border, std::optional<Vector2> pivot) {
    if (!self) // a picture that could not be loaded
        return nullptr;
    return std::make_shared<Sprite>(self, rect.value_or(Rect{0, 0, self->Size().x, self->Size().y}),
                                    pivot.value_or(Vector2{0.5f, 0.5f}), 100.f, border.value_or(Borders()));
}

// Scales with bilinear filtering, mixing four source pixels for each result pixel. The texture is
// replaced only at the end, so an exception before that leaves it as it was.
void Resize(Texture& tex, float rate) {
    const Bitmap source = tex.Read();
    const int width = Truncate(float(source.Width()) * rate), height = Truncate(float(source.Height()) * rate);
    // Sizes are truncated: 3 pixels at a rate of 0.3 give 0 and end here.
    if (width < 1 || height < 1)
        throw Error("a texture cannot be scaled to nothing: " + tex.Name());
    Bitmap result(width, height);
    // From 4 to 8 pixels the step is 1 / (8 / 3) = 0.375, so x = 7 reads position 2.625, between
    // columns 2 and 3. A source one pixel wide divides by zero to infinity, which gives a step of
    // 0.
    const float stepX = 1 / (float(width) / float(source.Width() - 1)),
                stepY = 1 / (float(height) / float(source.Height() - 1));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const float fromX = stepX * float(x), fromY = stepY * float(y);
            const int left = int(fromX), bottom = int(fromY);
            // A source one pixel wide or high has no neighbour, so the pixel itself is used twice.
            const int right = std::min(left + 1, source.Width() - 1), top = std::min(bottom + 1, source.Height() - 1);
            auto mix = [&](uint8_t Color32::* channel) {
                auto at = [&](int px, int py) { return float(source.At(px, py).*channel); };
                float low = Lerp(at(left, bottom), at(right, bottom), fromX - float(left));
                float high = Lerp(at(left, top), at(right, top), fromX - float(left));
                // Adding 0.5 rounds to the nearest value, as the cast alone would cut 127.6 to
                // 127.
                return uint8_t(Lerp(low, high, fromY - float(bottom)) + 0.5f);
            };
            result.At(x, y) = {mix(&Color32::r), mix(&Color32::g), mix(&Color32::b), mix(&Color32::a)};
        }
    tex.Replace(std::move(result));
}

} // namespace Extensions

namespace Helpers {

// Passes progress from 0 to 1, once a frame. With a total of 1 and frames of 0.4 the callback gets
// 0, 0.4, 0.8 and then 1. A total of 0 or less gives a single call with 1. Cancellation noticed in
// the loop skips the closing call.
Task<> UniTaskHelper::SetIntervalAsync(float totalTime, std::function<void(float)> callback,
                                       CancellationToken cancellationToken) {
    for (float elapsed = 0; totalTime > 0 && elapsed <= totalTime; elapsed += Time::Delta()) {
        if (cancellationToken.IsCanceled())
            co_return;
        callback(elapsed / totalTime);
        co_await NextFrame();
    }
    callback(1);
}

void GraphicsHelper::Blit(const std::shared_ptr<Texture>& src, const std::shared_ptr<RenderTexture>& dest,
                          const Material& material) {
    Renderer::Blit(src, dest, &material);
}

} // namespace Helpers
} // namespace Zarodor
