#include "client/app/ApplicationManager.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/live/score/IEvaluated.h"
#include "engine/core/Scene.h"
#include "engine/device/ApplicationEvents.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::ApplicationManager)

namespace Zav {
namespace {

Ptr<ApplicationManager> manager;

PerApplication<Subject<bool>> onResting;

} // namespace

void ApplicationManager::Awake() {
    manager = this;
    ApplicationEvents::Focused().Subscribe([this](bool hasFocus) { SetBackgroundPause(!hasFocus); }).AddTo(*this);
}

Ptr<Label> ApplicationManager::Notice() {
    if (!manager)
        return nullptr;
    manager->_notice->SetText(ToText(DefinedGameTextType::Copyright));
    return manager->_notice;
}

const Stream<bool>& ApplicationManager::OnBackgroundPause() { return *onResting; }

void ApplicationManager::SetBackgroundPause(bool isResting) {
    // Only a live contains an `IEvaluated`.
    const bool mustRun = Scenes::Find<IEvaluated>() || Scenes::Find<RunsInBackground>();
    if (isResting == _isResting || (isResting && mustRun))
        return;
    _isResting = isResting;
    if (isResting)
        _timeScale = Time::Scale();
    Time::SetScale(isResting ? 0 : _timeScale);
    SoundPlayer::BGM().TogglePause(isResting);
    onResting->Publish(isResting);
}

} // namespace Zav
