#include "engine/sound/SoundDevice.h"

#include "engine/core/FrameCost.h"
#include "engine/core/Log.h"
#include "engine/sound/DeviceFeed.h"

#include <SDL.h>

namespace engine {
namespace {

SDL_AudioDeviceID device;
std::optional<DeviceFeed> feed; // of the open device
std::atomic<bool> devicesChanged;
bool hadDevice;              // and may get it back; a machine without any would log an error at each attempt
double secondsWithoutDevice; // since the last attempt to open one

double waitingFrames; // frames that the frame loop still has to pull

void Pull(void*, Uint8* bytes, int size) { feed->Pull(reinterpret_cast<float*>(bytes), size / int(2 * sizeof(float))); }

int NoticeDevices(void*, SDL_Event* event) {
    if ((event->type == SDL_AUDIODEVICEADDED || event->type == SDL_AUDIODEVICEREMOVED) && !event->adevice.iscapture)
        devicesChanged = true;
    return 0;
}

void OpenDevice() {
    constexpr int Piece = 512; // 11 ms; with half of that, a sound server underruns several times a second
    SDL_AudioSpec wanted{.freq = SampleRate, .format = AUDIO_F32SYS, .channels = 2, .samples = Piece, .callback = Pull};
    SDL_AudioSpec given;
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, &given,
                                 SDL_AUDIO_ALLOW_SAMPLES_CHANGE | SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
    if (!device)
        return;
    hadDevice = true;
    // The device requests the next buffer while one is still playing.
    feed.emplace(Mixer::Main(), given.freq, given.samples);
    SDL_PauseAudioDevice(device, 0);
}

void CloseDevice() {
    if (!device)
        return;
    SDL_CloseAudioDevice(device);
    device = 0;
    Mixer::Main().SetClock(nullptr);
    feed.reset();
}

SoundOutput FindOutput() {
    SoundOutput output{.isConnected = device != 0};
    char* name = nullptr;
    SDL_AudioSpec spec;
    if (device && SDL_GetDefaultAudioInfo(&name, &spec, 0) == 0 && name)
        output.name = name;
    SDL_free(name);
    std::string lower = output.name;
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    for (const char* word : {"bluetooth", "bluez", "wireless", "airpods", "buds"})
        output.isWireless |= lower.find(word) != std::string::npos;
    return output;
}

/// Called when a device was plugged in or out, or another one was selected. The system moves the sound by itself if it
/// can. After a loss it is called every few seconds, because a sound server that has restarted announces nothing.
void FollowDevices() {
    secondsWithoutDevice = 0;
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED)
        CloseDevice();
    if (!device)
        OpenDevice();
    Scheduler::Call([] { SoundDevice::Output().SetValue(FindOutput()); });
}

void PullFrame(double seconds) {
    const FrameCost::Aside aside;
    waitingFrames += seconds * SampleRate;
    std::array<float, 800 * 2> unheard;
    while (waitingFrames > 0.5) {
        int frames = int(std::min(std::round(waitingFrames), 800.));
        Mixer::Main().Render(unheard.data(), frames);
        waitingFrames -= frames;
    }
}

} // namespace

void SoundDevice::Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        Log::Warning("no sound: " + std::string(SDL_GetError()));
        return;
    }
    SDL_AddEventWatch(NoticeDevices, nullptr);
    // SDL's dummy driver is an unreliable clock, so the frame loop replaces it.
    const std::string driver = SDL_GetCurrentAudioDriver();
    if (driver != "dummy")
        OpenDevice();
    if (!device)
        Log::Warning("no sound: " + (driver == "dummy" ? "the silent audio driver \"dummy\" is selected"
                                                       : driver + " opens no device: " + SDL_GetError()));
    Output().SetValue(FindOutput());
}

void SoundDevice::Close() {
    hadDevice = false;
    CloseDevice();
    if (SDL_WasInit(SDL_INIT_AUDIO)) {
        SDL_DelEventWatch(NoticeDevices, nullptr);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Mixer::Main().Clear();
    waitingFrames = 0;
}

void SoundDevice::Update(double seconds) {
    constexpr double RetrySeconds = 3;
    if (!device && hadDevice)
        secondsWithoutDevice += seconds;
    if (devicesChanged.exchange(false) || secondsWithoutDevice >= RetrySeconds)
        FollowDevices();
    if (!device)
        PullFrame(seconds);
    else if (feed->WasInterrupted()) {
        SDL_LockAudioDevice(device);
        feed->StartClock();
        SDL_UnlockAudioDevice(device);
    }
    Mixer::Main().FreeVoices();
}

ReactiveProperty<SoundOutput>& SoundDevice::Output() {
    static ReactiveProperty<SoundOutput> output;
    return output;
}

} // namespace engine
