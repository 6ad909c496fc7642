#include "engine/draw/Window.h"

#include "engine/core/Error.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <chrono>
#include <thread>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

SDL_Window* window;
bool isVisible;
bool waitsForDisplay; // showing a picture blocks until the display takes it
Clock::time_point due;

[[noreturn]] void Fail(const char* what) { throw Error(std::string(what) + ": " + SDL_GetError()); }

/// The part of an area that the screen's picture fills, in the middle.
Rect Fit(Vector2 area) {
    Vector2 picture = Screen::Size();
    Vector2 size = picture * std::min(area.x / picture.x, area.y / picture.y);
    return {(area.x - size.x) / 2, (area.y - size.y) / 2, size.x, size.y};
}

/// The picture is as large as the display, within the shapes that screens are laid out for.
void MatchDisplay() {
    constexpr float Squarest = 4.f / 3, Widest = 20.f / 9;
    SDL_DisplayMode mode;
    if (SDL_GetDesktopDisplayMode(0, &mode) || mode.w <= 0 || mode.h <= 0)
        return;
    float width = std::min(float(mode.w), float(mode.h) * Widest);
    Screen::SetResolution(int(width), int(std::min(float(mode.h), width / Squarest)));
}

/// Sleeps until the next frame begins. Where showing a picture waits for the display, what is left is whole refreshes.
void Wait() {
    auto seconds = [](double value) {
        return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(value));
    };
    auto length = seconds(1.0 / Screen::FrameRate());
    auto now = Clock::now();
    SDL_DisplayMode mode;
    bool waited = waitsForDisplay && !(SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED);
    if (waited && !SDL_GetWindowDisplayMode(window, &mode) && mode.refresh_rate > 0)
        due = now + length - seconds(1.0 / mode.refresh_rate);
    else
        due = std::max(due + length, now);
    std::this_thread::sleep_until(due);
}

} // namespace

void Window::Open(bool visible) {
    if (window)
        return;
    isVisible = visible;
    if (!visible)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        Fail("cannot draw");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    if (visible)
        MatchDisplay();
    constexpr float Share = 0.8f; // of the display, at first
    Vector2 size = visible ? Screen::Size() * Share : Vector2{1, 1};
    window = SDL_CreateWindow("Zav", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        Fail("cannot open a window");
    if (!SDL_GL_CreateContext(window))
        Fail("no OpenGL ES 3");
    waitsForDisplay = visible && SDL_GL_SetSwapInterval(1) == 0;
}

bool Window::IsOpen() { return window; }

bool Window::IsClosing() {
    if (!window)
        return false;
    SDL_PumpEvents();
    return SDL_HasEvent(SDL_QUIT);
}

void Window::Present() {
    Renderer::Flush();
    if (!isVisible)
        return;
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::Picture()->CopyToWindow(Fit({float(width), float(height)}));
    SDL_GL_SwapWindow(window);
    Wait();
}

Vector2 Window::ToScreen(Vector2 point) {
    if (!window)
        return point;
    int width, height; // not in pixels where the system scales its windows
    SDL_GetWindowSize(window, &width, &height);
    Rect place = Fit({float(width), float(height)});
    Vector2 inside{point.x - place.x, float(height) - point.y - place.y};
    return {inside.x / place.width * Screen::Size().x, inside.y / place.height * Screen::Size().y};
}

} // namespace engine
