#pragma once
#include "client/live/results/exp/LiveResultExpGaugeView.h"
#include "engine/animation/Animation.h"
#include "engine/ui/scroll/ScrollView.h"

// The panels of the experience screen. Cancelling an animation jumps to its final state.
namespace Zav {

/// A panel whose content slides in from the right.
class LiveResultExpSlideInPanelBase : public Component {
  public:
    static constexpr float SlideInSeconds = 0.3f;

    void Awake() override;
    Task<> SlideInAsync(CancellationToken token);
    /// Scrolls the surrounding list to the lower edge of the panel.
    Task<> ScrollToAsync(CancellationToken token);

    FIELDS(_body, optional(_scrollRect), _awakePositionX)

  protected:
    Ptr<RectTransform> _body;
    Ptr<ScrollView> _scrollRect;

  private:
    int _awakePositionX = 1500;
};

/// Gained experience, and the gauges that it increases.
class LiveResultExpGroupView : public LiveResultExpSlideInPanelBase {
  public:
    static constexpr float GaugeAnimateSeconds = 0.5f, GaugeAnimateLatterSeconds = 0.3f;

    void Awake() override;
    /// For gauges that are created at run time.
    void SetGauges(std::vector<Ptr<LiveResultExpGaugeView>> gauges) { _gauges = std::move(gauges); }

    Task<> ShowExpAsync(int exp, CancellationToken token);
    /// Counts from the value without the boost up to `getExp`.
    Task<> BoostAnimateAsync(int boostMultiplier, int getExp, CancellationToken token);
    /// Slides in and animates all gauges. `dataList` is matched to the gauges by index.
    Task<> GaugeAnimateAsync(CancellationToken token, std::vector<ExpDiffModel> dataList);

    MORE_FIELDS(LiveResultExpSlideInPanelBase, _getExpText, optional(_gauges))

  protected:
    void Draw(const std::vector<ExpDiffModel>& models, float rate, bool isPartial = false);
    Task<> FillAsync(std::vector<ExpDiffModel> models, bool isPartial, CancellationToken token);

    std::vector<Ptr<LiveResultExpGaugeView>> _gauges;

  private:
    Ptr<Label> _getExpText;
};

/// The player's rank. Its gauge pauses for the rank-up.
class LiveResultUserExpGroupView : public LiveResultExpGroupView {
  public:
    static constexpr int DelayAfterRankUpMillisecond = 300;

    Task<> GaugeUserAnimateAsync(CancellationToken token, ExpDiffModel modelData);

    MORE_FIELDS(LiveResultExpGroupView, _rankUpAnimation)

  private:
    Ptr<Animation> _rankUpAnimation;
};

} // namespace Zav
