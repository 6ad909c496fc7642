// The game's extensions of the story's message windows.
#include "client/app/extensions/ComponentExtensions.h"
#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/player/StoryNames.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/messages/ADVViewSpeakerWindow.h"

namespace Zav {

/// Counts the pages that the player has read.
class ADVMessageManagerZav final : public ADVMessageManager {
  public:
    Task<> ShowMessageAsync(std::string message, Callback onCancel, Callback onFinish) override {
        return ADVMessageManager::ShowMessageAsync(std::move(message), std::move(onCancel), [onFinish] {
            if (onFinish)
                onFinish();
            ++*ADVStarterZav::ReadPages;
        });
    }
};

/// A name plate that is the parent of its text, and is hidden for narration.
class ADVViewSpeakerWindowZav final : public ADVViewSpeakerWindow {
  public:
    void UpdateSpeaker(const std::string& speakerName, int /*characterId*/) override {
        SetActiveFromParent(*_nameText, !speakerName.empty());
        _nameText->SetText(speakerName);
    }
    void Clear() override { UpdateSpeaker("", -1); }
};

/// Plays an opening animation when its object first appears.
class ADVMessageWindowAnimation final : public Component {
  public:
    void Start() override {
        transform().SetLocalScale({0, 0, 0});
        ScaleTo(transform(), 1, _animationTime).SetEase(Ease::OutBack);
    }

    FIELDS(_animationTime)

  private:
    float _animationTime = 0.24f;
};

/// Fades its object in and out continuously.
class ADVAutoIndicatorAnimation final : public Component {
  public:
    void Start() override { FadeTo(*_canvasGroup, 0, _fadeDuration).SetEase(_easeType).SetLoops(-1, Loop::Yoyo); }

    FIELDS(_fadeDuration, _easeType, own(_canvasGroup))

  private:
    float _fadeDuration = 0.5f;
    Ease _easeType = Ease::InOutSine;
    Ptr<CanvasGroup> _canvasGroup;
};

} // namespace Zav

COMPONENT(Zav::ADVMessageManagerZav)
COMPONENT(Zav::ADVViewSpeakerWindowZav)
COMPONENT(Zav::ADVMessageWindowAnimation)
COMPONENT(Zav::ADVAutoIndicatorAnimation)
