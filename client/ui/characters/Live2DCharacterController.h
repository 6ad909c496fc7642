#pragma once
#include "client/ui/characters/Live2DCharacterCrossFader.h"
#include "client/ui/characters/Live2DCharacterLipSyncInput.h"
#include "engine/core/OrderedMap.h"
#include "engine/model/puppet/PuppetMotionPlayer.h"

#include <deque>

namespace Zarodor::Addons::Live2D {

/// One animated character: its motions, face and voice, and the position of its display on the canvas.
class Live2DCharacterController final : public Component, public Sound::IVoiceController {
  public:
    Ptr<Live2DCharacterCrossFader> CrossFader;

    /// Replaces the motions of the template. Call it before `Initialize`.
    void SetMotions(std::vector<std::shared_ptr<PuppetMotion>> clips) { _motions = std::move(clips); }
    /// Called once, by the manager.
    void Initialize(const std::string& voiceCueSheet);

    Task<> ShowAsync(float fadeTime);
    /// The model stays active if this is cancelled, or if a later fade takes over.
    Task<> HideAsync(float fadeTime, bool destroyAfterHiding, CancellationToken cancellationToken = {});
    /// Speeds are in units per second; at 0 the change applies at once.
    Task<> MoveToAsync(float targetX, float speed, Ease ease);
    Task<> ScaleToAsync(float targetScale, float speed, Ease ease);

    float PositionX() const { return Display().AnchoredPosition().x; }
    float PositionY() const { return Display().AnchoredPosition().y; }
    void SetPositionX(float x) { Display().SetAnchoredPosition({x, PositionY()}); }
    void SetPositionY(float y) { Display().SetAnchoredPosition({PositionX(), y}); }

    /// Plays a comma-separated list of motions in sequence: "bow,nod_E@E_smile". A motion that ends in "_E" uses the
    /// expression after the "@"; any other resets the face. With `returnToDefault`, the idle loop follows.
    void PlayAnimation(const std::string& animationName, bool returnToDefault);
    void PlayExpression(const std::string& expressName);
    /// The motions that end by themselves and need no expression.
    std::vector<std::string> GetAllMotions() const;
    std::vector<std::string> Expressions() const;

    void PlayVoice(const std::string& cueName, bool isLipSync) override { StartVoice(cueName, isLipSync); }
    /// Like `PlayVoice`, for callers that wait for the end of the voice.
    Playback StartVoice(const std::string& cueName, bool isLipSync);
    void StopVoice() override;
    void TogglePause(bool isPause) override;
    void SetVolume(float value) override;
    /// Moves the mouth without a voice.
    void SetAutoLipSync(bool on);
    /// Makes the mouth follow another volume source than the character's own voice.
    void SetRmsGetter(std::function<float()> getter) { _lipSyncInput->RmsGetter = std::move(getter); }

    void SetLive2DCameraActive(bool isActive) { CrossFader->SetCameraActive(isActive); }
    template <class T> Ptr<T> GetComponentInDisplay() const { return Display().GetComponentInChildren<T>(true); }

    void OnDestroy() override { StopVoice(); }

    FIELDS(_motions, own(_puppet), own(_motionController), own(_expressionController), own(_eyeBlinkController),
           own(_mouthController), own(_lipSyncInput), own(CrossFader))

  private:
    RectTransform& Display() const { return CrossFader->CharaDisplay->rect(); }
    void PlayAnimationCore(const std::string& name);
    void OnMotionEnded();

    std::vector<std::shared_ptr<PuppetMotion>> _motions;
    Ptr<Puppet> _puppet;
    Ptr<PuppetMotionPlayer> _motionController;
    Ptr<PuppetExpressions> _expressionController;
    Ptr<PuppetEyeBlink> _eyeBlinkController;
    Ptr<PuppetMouth> _mouthController;
    Ptr<Live2DCharacterLipSyncInput> _lipSyncInput;

    OrderedMap<std::string, std::shared_ptr<PuppetMotion>> _motionDic;
    OrderedMap<std::string, int> _expressionDic;
    std::deque<std::string> _animationQueue;
    std::shared_ptr<Sound::VoicePlayer> _voicePlayer;
};

} // namespace Zarodor::Addons::Live2D
