#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Base of the panels with a wheel that stops on a known prize. The animation has one clip for each stage: opening,
/// spin, reveal, and closing after the player's tap.
class RouletteBase : public Component {
  public:
    /// Loads the background.
    Task<> InitializeAsync();

    /// Waits until the player starts the wheel, spins it by three full turns plus `targetRate` of a turn, reveals the
    /// prize and waits for a tap. Ends early when the player closes the panel.
    Task<> SpinAsync(float targetRate, bool isBigHit);

    void Start() override;
    void OnEnable() override;

    FIELDS(_background, _disk, _diskAttention, _closeButton, _spinButton, own(_animation), _popupIcon, _popupItemName,
           _popupItemDescription)

  protected:
    NESTED_ENUM(Stage, Opening, Spin, Reveal, End)

    /// Completes when the clip has ended or the panel is hidden.
    Task<> PlayStageAsync(Stage stage);
    Task<> WaitUntilClosedAsync();
    bool IsOpen() const { return gameObject().IsActiveInScene(); }

    Ptr<Image> _background;
    Ptr<Transform> _disk; ///< rotates about its centre
    Ptr<Label> _diskAttention;
    Ptr<Button> _closeButton, _spinButton;
    Ptr<AnimationSequencer> _animation;
    Ptr<StockIcon> _popupIcon;
    Ptr<Label> _popupItemName, _popupItemDescription;
};

} // namespace Zav
