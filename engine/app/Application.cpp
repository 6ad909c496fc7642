#include "engine/app/Application.h"

#include "engine/animation/AnimationPlayer.h"
#include "engine/app/Heap.h"
#include "engine/app/RealFrames.h"
#include "engine/app/ScopedState.h"
#include "engine/app/Walkthrough.h"
#include "engine/core/Background.h"
#include "engine/core/FrameCost.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"
#include "engine/core/Scheduler.h"
#include "engine/core/Stream.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/LinkSocket.h"
#include "engine/device/Notifications.h"
#include "engine/device/ScreenSleep.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/input/TouchScript.h"
#include "engine/net/HttpClient.h"
#include "engine/net/RpcChannel.h"
#include "engine/scene/AssetStore.h"
#include "engine/sound/SoundDevice.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/text/FontFace.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/Pointers.h"
#include "engine/ui/scroll/ScrollView.h"

#include <chrono>
#include <fstream>
#include <future>

namespace engine {
namespace {

constexpr double LongestWait = 300; // seconds for work on other threads, also on a busy machine

bool quitting;

double Clock() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

double loadsEnd, otherWork; // when this frame's loads ended, and how long the previous frame worked after its loads
double timeForLoads;        // what is left of it in this frame

/// The seconds that a frame may go on with loads for which the player waits.
double TimeForLoads() {
    constexpr double Least = 1.0 / 3, UsedWithOtherWork = 3.0 / 4; // of a frame; the rest is a reserve
    const double frame = 1.0 / Screen::FrameRate();
    return std::max(Least * frame, UsedWithOtherWork * frame - otherWork);
}

/// A frame runs loads at its start, and goes on with them before it waits for the display: what a tap begins to load
/// would otherwise stand still until the next frame.
void RunLoads() {
    if (timeForLoads <= 0)
        return;
    const double start = Clock();
    Background::RunDelivered(timeForLoads);
    timeForLoads -= Clock() - start;
}

/// Plays a walkthrough. Any failure ends the program with an error.
Task<> Follow(std::filesystem::path walkthrough, bool quitsAtTheEnd) {
    try {
        co_await Walkthrough::Play(walkthrough);
        if (quitsAtTheEnd)
            Application::Quit();
    } catch (...) {
        Log::Unhandled(std::current_exception());
        Application::Quit();
    }
}

/// A headless run uses a temporary home, which is deleted at the end, unless the options name one.
bool HasTemporaryHome(const Options& options) { return options.headless && options.home.empty(); }

/// Each takes several milliseconds, too long for the frame that first needs it.
void OpenFonts() {
    for (const std::string_view family : {"M PLUS 1", "VL PGothic"})
        for (const int weight : {500, 700, 800})
            FontFace::Get(family, weight);
}

void Paint() {
    Renderer::Clear(Color::Black);
    Camera::RenderAll();
    Canvas::PaintAll();
}

void ShutDown() {
    RealFrames::SetOn(false);
    Screen::SetFrameCompleter(nullptr);
    ApplicationEvents::Quit();
    Pointers::Shutdown();
    Scenes::Shutdown();
    AssetStore::SetBuiltIn(nullptr);
    Tween::Shutdown();
    AnimationPlayer::Shutdown();
    Input::Shutdown();
    Scheduler::Shutdown();
    Tween::Shutdown(); // ended tasks may have begun new ones, for example a fade back to the former volume
    StateScope::EndAll();
    Scheduler::SetUnobservedErrorHandler(nullptr);
    RpcChannel::Shutdown();
    HttpClient::Shutdown();
    SoundDevice::Close();
    Background::Shutdown();
    Object::FreeDestroyed();
    Preferences::Close();
    LinkSocket::Close();
    Log::SetFile("");
    Folders::Close();
}

} // namespace

Application::Application(Options options, const std::function<void()>& begin) try : _options(std::move(options)) {
    quitting = false;
    std::future<void> fonts;
    if (_options.draw) {
        PrepareHeap();
        Background::StartWorkers(); // the system starts no thread while it loads a library
        fonts = std::async(std::launch::async, OpenFonts);
        Window::LoadDriver(); // the longest part of the start, so it begins first
    }
    Folders::Open(_options.home, HasTemporaryHome(_options));
    if (!HasTemporaryHome(_options)) {
        Log::SetFile(Folders::ConsoleLog());
        LinkSocket::Open();
    }
    if (!_options.link.empty())
        ApplicationEvents::OpenLink(_options.link);
    ScreenSleep::SetAllowed(true);
    if (_options.draw) {
        AssetStore::BuiltIn(); // lists thousands of files
        fonts.wait();
    }
    if (begin)
        begin();
    if (_options.draw) {
        Background::RunAllDelivered(LongestWait);
        Window::Open(!_options.headless, {float(_options.width), float(_options.height)});
    }
    if (_options.width > 0)
        Screen::SetResolution(_options.width, _options.height);
    if (_options.drawsOnDemand)
        Screen::SetFrameCompleter([this] { DrawSkippedFrame(); });
    if (!_options.headless)
        SoundDevice::Open();
} catch (...) {
    ShutDown(); // no destructor runs, and worker threads that are left would abort the program
}

Application::~Application() { ShutDown(); }

bool Application::ForwardLink(const Options& options) {
    if (options.link.empty() || HasTemporaryHome(options))
        return false;
    Folders::Open(options.home, false);
    return LinkSocket::Send(options.link);
}

void Application::Run() {
    if (!_options.touches.empty())
        TouchScript::Start(_options.touches);
    Task<> walkthrough = _options.walkthrough.empty() ? Done() : Follow(_options.walkthrough, _options.headless);
    for (int frame = 0; !quitting && (_options.frames == 0 || frame < _options.frames); ++frame)
        RunFrame();
    if (_options.headless && !walkthrough.IsDone())
        Log::Error("the program ended before " + _options.walkthrough.string() + " did");
    if (!_options.screenshot.empty())
        WriteScreenshot(_options.screenshot);
}

void Application::RunFrame() {
    timeForLoads = TimeForLoads();
    if (_options.headless && !RealFrames::AreOn())
        Background::RunAllDelivered(LongestWait);
    else
        RunLoads();
    loadsEnd = Clock();

    double length = NextFrameLength();
    Time::Advance(length);
    SoundDevice::Update(length);
    Input::BeginFrame();
    LinkSocket::Receive();
    Notifications::Update();
    ApplicationEvents::BeginFrame();
    Pointers::Update();

    Scheduler::Run(Phase::EarlyUpdate);
    Component::UpdateAll();
    Scheduler::Run(Phase::Update);
    PublishFrame();
    Tween::UpdateAll();
    AnimationPlayer::UpdateAll();
    Component::LateUpdateAll();
    Canvas::FitAll();
    ScrollView::UpdateAll();
    Layout::Update();
    Scheduler::Run(Phase::AfterLayout);

    if (_options.drawsOnDemand)
        SkipDrawing();
    else if (_options.draw)
        Draw();
    else
        Renderer::Discard();

    Object::FreeDestroyed();
    if (RealFrames::AreOn()) {
        RunLoads();
        RealFrames::WaitForNext();
    }
}

void Application::SkipDrawing() {
    // Render textures keep their content, so even a skipped frame must draw the new ones.
    Camera::RenderNewTargets();
    Renderer::DiscardScreen();
    Renderer::Flush();
    _isFrameSkipped = true;
}

void Application::DrawSkippedFrame() {
    if (!std::exchange(_isFrameSkipped, false))
        return;
    const FrameCost::Aside aside; // a player's game draws its frames one by one
    const Renderer::TargetScope screen(nullptr);
    Paint();
}

void Application::Draw() {
    Paint();
    Renderer::Flush();
    otherWork = Clock() - loadsEnd; // without the wait for the display
    if (!_options.headless)
        RunLoads();
    Window::Present();
    if (Window::IsClosing())
        Quit();
}

void Application::WriteScreenshot(const std::filesystem::path& path) {
    const Bitmap picture = Screen::Target()->Read();
    std::ofstream file(path, std::ios::binary);
    file << picture.EncodePng();
    if (!file.flush())
        throw Error("cannot write " + path.string());
}

void Application::Quit() { quitting = true; }

double Application::NextFrameLength() {
    if (_options.headless)
        return 1.0 / Screen::FrameRate();
    // After a pause in the debugger or a long load, the game continues where it was instead of jumping ahead.
    constexpr double Longest = 0.25;
    double now = Clock();
    double length = _lastFrame == 0 ? 1.0 / 60 : std::min(now - _lastFrame, Longest);
    _lastFrame = now;
    return length;
}

} // namespace engine
