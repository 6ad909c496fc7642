#include "engine/draw/Window.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <SDL.h>
#include <chrono>
#include <future>
#include <thread>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

std::future<void> driver; // being loaded
SDL_Window* window;
bool isVisible;
bool waitsForDisplay; // presenting a frame blocks until the display takes it
Clock::time_point due;
std::atomic<bool> isClosing;
std::atomic<bool> isStale; // the window's own image is lost, or has another size
uint64_t shown;            // the content hash of the image in the window

[[noreturn]] void Fail(const char* what) { throw Error(std::string(what) + ": " + SDL_GetError()); }

/// The centred part of an area that the screen's image fills.
Rect Fit(Vector2 area) {
    Vector2 picture = Screen::Size();
    Vector2 size = picture * std::min(area.x / picture.x, area.y / picture.y);
    return {(area.x - size.x) / 2, (area.y - size.y) / 2, size.x, size.y};
}

/// The display's size, limited to the aspect ratios that screens are laid out for.
Vector2 PictureFor(const SDL_DisplayMode& display) {
    constexpr float Squarest = 4.f / 3, Widest = 20.f / 9;
    float width = std::min(float(display.w), float(display.h) * Widest);
    return {width, std::min(float(display.h), width / Squarest)};
}

/// Sleeps until the next frame begins. If presenting a frame already waits for the display, only whole refresh
/// intervals are left to wait for.
void Wait(bool hasShown) {
    auto seconds = [](double value) {
        return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(value));
    };
    auto length = seconds(1.0 / Screen::FrameRate());
    auto now = Clock::now();
    SDL_DisplayMode mode;
    bool waited = hasShown && waitsForDisplay && !(SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED);
    if (waited && !SDL_GetWindowDisplayMode(window, &mode) && mode.refresh_rate > 0)
        due = now + length - seconds(1.0 / mode.refresh_rate);
    else
        due = std::max(due + length, now);
    std::this_thread::sleep_until(due);
}

} // namespace

void Window::LoadDriver() {
    if (window || driver.valid())
        return;
    driver = std::async(std::launch::async, [] {
        if (eglInitialize(eglGetDisplay(EGL_DEFAULT_DISPLAY), nullptr, nullptr))
            return;
        // Without a display, SDL draws on the first device, too.
        const auto query = reinterpret_cast<PFNEGLQUERYDEVICESEXTPROC>(eglGetProcAddress("eglQueryDevicesEXT"));
        EGLDeviceEXT device;
        EGLint count;
        if (query && query(1, &device, &count) && count)
            eglInitialize(eglGetPlatformDisplay(EGL_PLATFORM_DEVICE_EXT, device, nullptr), nullptr, nullptr);
    });
}

void Window::Open(bool visible, Vector2 wanted) {
    if (window)
        return;
    if (driver.valid())
        driver.wait();
    isVisible = visible;
    if (!visible)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the click that activates the window counts, too
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        Fail("cannot draw");
    if (visible && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        Log::Warning("there is no display, so the window is invisible");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_DisplayMode display;
    Vector2 picture = Screen::Size();
    if (visible && !SDL_GetDesktopDisplayMode(0, &display))
        picture = PictureFor(display);
    constexpr float Share = 0.8f; // of the display's size, initially
    Vector2 size = visible ? picture * Share : Vector2{1, 1};
    if (visible && wanted.x > 0)
        size = wanted * std::min({1.f, size.x / wanted.x, size.y / wanted.y});
    window = SDL_CreateWindow("Zav", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y),
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        Fail("cannot open a window");
    if (!SDL_GL_CreateContext(window))
        Fail("no OpenGL ES 3");
    if (visible) {
        constexpr float MostRows = 720; // as many as a software renderer draws in time
        picture = picture * (HasGpu() ? 1 : std::min(1.f, MostRows / picture.y));
        Screen::SetResolution(int(picture.x), int(picture.y));
    }
    // Watches the events, because the code that polls them may remove these two.
    SDL_AddEventWatch(
        [](void*, SDL_Event* event) {
            if (event->type == SDL_QUIT)
                isClosing = true;
            if (event->type == SDL_WINDOWEVENT)
                isStale = true;
            return 0;
        },
        nullptr);
    waitsForDisplay = visible && SDL_GL_SetSwapInterval(1) == 0;
}

bool Window::IsOpen() { return window; }

bool Window::HasGpu() {
    std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return !name.starts_with("llvmpipe") && !name.starts_with("softpipe");
}

bool Window::IsClosing() { return isClosing.exchange(false); }

void Window::ToggleFullScreen() {
    const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
    if (SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP))
        Log::Warning(std::string("cannot change the window's size: ") + SDL_GetError());
}

void Window::Present() {
    Renderer::Flush();
    if (!isVisible)
        return;
    const bool isNew = isStale.exchange(false) || Screen::Target()->ContentHash() != shown;
    if (isNew) {
        int width, height;
        SDL_GL_GetDrawableSize(window, &width, &height);
        Screen::Target()->CopyToWindow(Fit({float(width), float(height)}));
        SDL_GL_SwapWindow(window);
        shown = Screen::Target()->ContentHash();
    }
    Wait(isNew);
}

Vector2 Window::ToScreen(Vector2 point) {
    if (!window)
        return point;
    int width, height; // in points, which differ from pixels if the system scales its windows
    SDL_GetWindowSize(window, &width, &height);
    Rect place = Fit({float(width), float(height)});
    Vector2 inside{point.x - place.x, float(height) - point.y - place.y};
    return {inside.x / place.width * Screen::Size().x, inside.y / place.height * Screen::Size().y};
}

} // namespace engine
