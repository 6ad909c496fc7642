#pragma once
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/animation/Animation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

// What a guest of a DJ room opens: the settings of the light stick, and the stamps.
namespace Zav {

/// Base of the guest's views, which fade in with an animation of their own.
class DJSimulatorGuestView : public Component {
  public:
    const Stream<>& OnBack() const { return _onBack; }

    /// Cancellation skips the animation to its end.
    Task<> ShowAsync(float duration, CancellationToken cancelToken = {});
    Task<> HideAsync(float duration, CancellationToken cancelToken = {});

    FIELDS(own(_canvas), _backButton, own(_showAnimation))

  protected:
    void ListenToBack();
    /// Called before each appearance.
    virtual void Prepare() {}

  private:
    Ptr<CanvasGroup> _canvas;
    Ptr<Button> _backButton;
    Ptr<Animation> _showAnimation;
    Subject<> _onBack;
};

/// The colour and the movement of the player's light stick.
class DJSimulatorLightStickConfigView : public DJSimulatorGuestView {
  public:
    int ColorIndex = 0; ///< 0 for no colour
    int AnimationIndex = 0;

    Task<> InitializeAsync();
    /// Marks the choice, and moves the preview if that has changed.
    void Render(bool forceUpdate);

    const Event<>& OnStampSelect() const { return _stampSelectButton->OnClick(); }
    /// The player has chosen a colour or a movement.
    const Stream<>& OnSelectAsync() const { return _onSelect; }

    MORE_FIELDS(DJSimulatorGuestView, _stampSelectButton, _colorButtons, _colorButtonsSelectedObj, _animationButtons,
                _animationButtonsSelectedObj, _circleBackgrounds, _lightStickImage, _lightSprites, _lightAnimation,
                _lightAnimationClips)

  private:
    void Prepare() override { Render(true); }
    void Listen(const std::vector<Ptr<Button>>& buttons, size_t first, int& choice);
    static void Mark(const std::vector<Ptr<Button>>& buttons, const std::vector<Ptr<GameObject>>& marks, size_t chosen);

    Ptr<Button> _stampSelectButton;
    std::vector<Ptr<Button>> _colorButtons;                ///< by colour; the first, for no colour, may be missing
    std::vector<Ptr<GameObject>> _colorButtonsSelectedObj; ///< by colour
    std::vector<Ptr<Button>> _animationButtons;
    std::vector<Ptr<GameObject>> _animationButtonsSelectedObj;
    std::vector<Ptr<Image>> _circleBackgrounds; ///< the rings behind the preview
    Ptr<Image> _lightStickImage;
    std::vector<std::shared_ptr<Sprite>> _lightSprites; ///< by colour
    Ptr<Animation> _lightAnimation;
    std::vector<std::shared_ptr<Clip>> _lightAnimationClips;

    int _prevAnimationIndex = 0;
    Subject<> _onSelect;
};

class DJSimulatorGuestStampSelectView : public DJSimulatorGuestView {
  public:
    static constexpr int StampPageCellCount = 18;

    Task<> InitializeAsync();
    const Event<>& OnLightConfig() const { return _lightConfigButton->OnClick(); }
    /// Publishes the id of a stamp.
    const Stream<int>& OnSelect() const { return _onSelect; }

    MORE_FIELDS(DJSimulatorGuestView, _background, _lightConfigButton, _stampSelect)

  private:
    Ptr<Image> _background;
    Ptr<Button> _lightConfigButton;
    Ptr<StampSelectView> _stampSelect;
    Subject<int> _onSelect;
};

/// The stamp that the room asks for. A tap sends it.
class DJSimulatorTargetStampView : public Component {
  public:
    Task<> ShowAsync(int stampId, CancellationToken cancelToken);
    Task<> HideAsync(float duration, CancellationToken cancelToken = {});
    Stream<int> OnSelect() const;

    FIELDS(own(_canvasGroup), _stampButton, own(_animation))

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Button> _stampButton; ///< its image shows the stamp
    Ptr<Animation> _animation;
    int _stampId = 0;
};

} // namespace Zav
