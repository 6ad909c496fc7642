#pragma once

namespace engine {

/// Draws the current frame if a headless run has skipped it. `RenderTexture::Read` does so itself; call this before
/// copying the screen on the GPU.
void DrawSkippedFrame();

} // namespace engine
