/*
 * Drives one character's motions, expressions, voice and display. `Initialize` must run first: it
 * creates the voice player, connects the lip sync and indexes motions and expressions by name.
 * `PlayAnimation` starts the first motion of a list and queues the others, and the end of each
 * motion starts the next. Blinking is off while a list plays and returns when the queue is empty.
 * Showing and hiding go through the cross fader, which also owns the display that is moved and
 * scaled here.
 */
#include "client/ui/characters/Live2DCharacterController.h"

#include "engine/core/Text.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zarodor::Addons::Live2D::Live2DCharacterController)

namespace Zarodor::Addons::Live2D {
namespace {

constexpr const char* Default = "default";

bool TakesExpression(std::string_view motion) { return motion.ends_with("_E"); }

} // namespace

void Live2DCharacterController::Initialize(const std::string& voiceCueSheet) {
    _voicePlayer = std::make_shared<Sound::VoicePlayer>(voiceCueSheet, 0);
    _lipSyncInput->Initialize(_voicePlayer);
    _motionController->OnEnded().Subscribe([this] { OnMotionEnded(); }).AddTo(*this);

    for (const auto& motion : _motions) {
        if (!motion)
            continue;
        // The idle motion is stored under both names, so that "default" finds it too.
        if (motion->name == "idle_01")
            _motionDic[Default] = motion;
        _motionDic[motion->name] = motion;
    }
    const auto& expressions = _expressionController->List();
    for (size_t i = 0; i < expressions.size(); ++i) {
        if (!expressions[i])
            continue;
        // "E_smile.exp3" becomes "E_smile". Without the suffix, `find` returns `npos` and the
        // whole name is kept.
        const std::string name = expressions[i]->name.substr(0, expressions[i]->name.find(".exp3"));
        if (name == "E_normal")
            _expressionDic[Default] = int(i);
        _expressionDic[name] = int(i);
    }
}

// ---- display

Task<> Live2DCharacterController::ShowAsync(float fadeTime) {
    if (!gameObject().IsActive())
        _puppet->StoredPose().Reset(); // otherwise it would appear in the pose in which it was hidden
    gameObject().SetActive(true);
    // Every fade-in starts from invisible, even when the model was already on display.
    CrossFader->SetOpacity(0);
    return CrossFader->FadeInAsync(std::max(fadeTime, 0.f));
}

Task<> Live2DCharacterController::HideAsync(float fadeTime, bool destroyAfterHiding,
                                            CancellationToken cancellationToken) {
    if (fadeTime > 0) {
        // Taken before the wait, because the component may be destroyed during the fade and its
        // members must not be touched afterwards. For the same reason the check below tests this
        // token before it uses `CrossFader`.
        const CancellationToken destroyed = DestroyToken();
        co_await CrossFader->FadeOutAsync(fadeTime);
        // An opacity above 0 means that the fade-out was interrupted. The direction is checked as
        // well, because a new `ShowAsync` sets the opacity to 0 before it fades in.
        if (cancellationToken.IsCanceled() || destroyed.IsCanceled() || CrossFader->Opacity() > 0 ||
            CrossFader->LatestFade() == Live2DCharacterCrossFader::FadeDirection::In)
            co_return;
    }
    _expressionController->ClearPlaying();
    _motionController->FinishFades();
    gameObject().SetActive(false);
    if (destroyAfterHiding)
        gameObject().Destroy();
}

Task<> Live2DCharacterController::MoveToAsync(float targetX, float speed, Ease ease) {
    // The duration is distance over speed: from 100 to 400 at speed 150 takes 2 seconds.
    if (speed > 0)
        return AnchoredMoveToX(Display(), targetX, std::abs(PositionX() - targetX) / speed).SetEase(ease).Wait();
    SetPositionX(targetX);
    return Done();
}

Task<> Live2DCharacterController::ScaleToAsync(float targetScale, float speed, Ease ease) {
    // The distance is measured on x alone, while the target applies to all axes.
    if (speed > 0)
        return ScaleTo(Display(), targetScale, std::abs(Display().LocalScale().x - targetScale) / speed)
            .SetEase(ease)
            .Wait();
    Display().SetLocalScale({targetScale, targetScale, targetScale});
    return Done();
}

// ---- motions and faces

void Live2DCharacterController::PlayAnimation(const std::string& animationName, bool returnToDefault) {
    if (animationName.empty())
        return;
    _eyeBlinkController->SetEnabled(false);
    const std::vector<std::string> parts = Split(animationName, ",");
    // Replaces whatever was left of an earlier list.
    _animationQueue.assign(parts.begin() + 1, parts.end());
    if (returnToDefault)
        _animationQueue.emplace_back("default@default");
    PlayAnimationCore(parts.front());
}

void Live2DCharacterController::PlayAnimationCore(const std::string& name) {
    std::vector<std::string> parts = Split(name, "@");
    // Guarantees a second part, which is empty when the name has no "@". "nod_E@E_smile" plays
    // "nod_E" with the face "E_smile", while "bow" plays with the default face.
    parts.resize(2);
    const auto motion = _motionDic.find(parts[0]);
    // No motion starts for an unknown name, so blinking is switched back on here.
    if (motion == _motionDic.end())
        return _eyeBlinkController->SetEnabled(true);
    _motionController->Play(motion->second, MotionPriority::Force);
    PlayExpression(TakesExpression(parts[0]) ? parts[1] : Default);
}

void Live2DCharacterController::OnMotionEnded() {
    if (_animationQueue.empty())
        return _eyeBlinkController->SetEnabled(true);
    // Moved out first, because `pop_front` destroys the element.
    const std::string next = std::move(_animationQueue.front());
    _animationQueue.pop_front();
    PlayAnimationCore(next);
}

void Live2DCharacterController::PlayExpression(const std::string& expressName) {
    if (const auto found = _expressionDic.find(expressName); found != _expressionDic.end())
        _expressionController->SetCurrentIndex(found->second);
}

std::vector<std::string> Live2DCharacterController::GetAllMotions() const {
    std::vector<std::string> names;
    // Skipping the "default" alias leaves the idle motion to be judged by its own name.
    for (const auto& [name, motion] : _motionDic)
        if (name != Default && !motion->isLooping && !TakesExpression(name))
            names.push_back(name);
    return names;
}

std::vector<std::string> Live2DCharacterController::Expressions() const {
    std::vector<std::string> names;
    for (const auto& [name, index] : _expressionDic)
        if (name != Default)
            names.push_back(name);
    return names;
}

// ---- voice

Playback Live2DCharacterController::StartVoice(const std::string& cueName, bool isLipSync) {
    _lipSyncInput->SetEnabled(isLipSync);
    // Nothing drives the mouth without lip sync, so it is closed rather than left half open.
    if (!isLipSync)
        _mouthController->SetOpening(0);
    return _voicePlayer->Play(cueName);
}

void Live2DCharacterController::StopVoice() {
    // `OnDestroy` also calls this, possibly before `Initialize` has created the player.
    if (_voicePlayer)
        _voicePlayer->Stop();
}

void Live2DCharacterController::TogglePause(bool isPause) { _voicePlayer->TogglePause(isPause); }

void Live2DCharacterController::SetVolume(float value) { _voicePlayer->SetVolume(value); }

void Live2DCharacterController::SetAutoLipSync(bool on) {
    constexpr float TimeScale = 8;
    auto& autoMouth = Extensions::GetOrAddComponent<PuppetAutoMouth>(gameObject());
    autoMouth.SetTimeScale(TimeScale);
    autoMouth.SetEnabled(on);
    // Exactly one of the two mouth drivers is enabled, so they do not compete for the opening.
    _lipSyncInput->SetEnabled(!on);
    if (!on)
        _mouthController->SetOpening(0);
}

} // namespace Zarodor::Addons::Live2D
