/*
 * Stops time and music when the window loses focus and restores them when it returns. `Awake`
 * stores the instance for the static `Notice` and listens for focus changes; both directions end
 * in `SetBackgroundPause`, which ignores repeats and publishes real changes.
 */
#include "client/app/ApplicationManager.h"

#include "client/app/sound/MusicPause.h"
#include "client/app/sound/SoundPlayer.h"
#include "engine/core/Scene.h"
#include "engine/device/ApplicationEvents.h"
#include "framework/scene/SceneManager.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::ApplicationManager)

namespace Zav {
namespace {

using Zarodor::Scene::SceneManager;

Ptr<ApplicationManager> manager;

PerApplication<Subject<bool>> onResting;

} // namespace

void ApplicationManager::Awake() {
    manager = this;
    ApplicationEvents::Focused()
        .Subscribe([this](bool hasFocus) {
            if (hasFocus)
                return SetBackgroundPause(false);
            const auto rest = [this](Held) -> Task<> {
                co_await While(SceneManager::IsLoading, DestroyToken()); // a screen that is opening would stay black
                // Focus is asked again because the player may have returned during the wait.
                SetBackgroundPause(!ApplicationEvents::HasFocus());
            };
            Hold(rest).Forget();
        })
        .AddTo(*this);
}

Ptr<Label> ApplicationManager::Notice() {
    if (!manager)
        return nullptr;
    manager->_notice->SetText(ToText(DefinedGameTextType::Copyright));
    return manager->_notice;
}

const Stream<bool>& ApplicationManager::OnBackgroundPause() { return *onResting; }

void ApplicationManager::SetBackgroundPause(bool isResting) {
    const bool isAwaited =
        std::ranges::any_of(Scenes::FindAll<RunsInBackground>(), [](auto& it) { return it->MustRun(); });
    // Only pausing can be refused. Resuming must go through even if something has to run by then,
    // or time would stay stopped.
    if (isResting == _isResting || (isResting && isAwaited))
        return;
    _isResting = isResting;
    // Saved only on entering the pause: a scale of 2 is kept, set to 0 and later restored to 2.
    if (isResting)
        _timeScale = Time::Scale();
    Time::SetScale(isResting ? 0 : _timeScale);
    // Music that is also paused through `MusicPause` stays silent after the return.
    SoundPlayer::BGM().TogglePause(isResting || MusicPause::IsActive());
    onResting->Publish(isResting);
}

} // namespace Zav
