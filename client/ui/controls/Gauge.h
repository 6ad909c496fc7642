#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Shared {
struct RaidBossInfo;
}

namespace Zav {

/// A horizontal bar, filled by moving its right anchor.
class Gauge : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/Gauge";

    /// 0 is empty and 1 is full. Not clamped.
    float FillAmount() const { return _gaugeMain->AnchorMax().x; }
    void SetFillAmount(float value) { _gaugeMain->SetAnchorMax({value, 1}); }

    FIELDS(_gaugeMain)

  private:
    Ptr<RectTransform> _gaugeMain;
};

/// A gauge with marks along its bar. Every `Initialize` replaces the marks.
class GaugeMilestone : public Gauge {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/GaugeMilestone";

    struct LocalPoints {
        int BossId = 0;
        int Points = 0;
    };

    /// No mark is added for 0 and 1.
    void Initialize(const std::vector<float>& milestoneAmountRates);
    /// Marks the HP at which a raid boss gives bonuses.
    void Initialize(const RaidBossInfo& bossInfo);
    /// Adds marks for the local points at which a raid boss grants rewards, relative to the highest.
    void Initialize(LocalPoints data);

    MORE_FIELDS(Gauge, own(_gaugeBase), copied(_milestoneBase))

  private:
    Ptr<RectTransform> _gaugeBase, _milestoneBase;
    std::vector<Ptr<GameObject>> _marks;
};

/// A balloon that result screens place above a gauge.
class GaugeSubBalloon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/GaugeSubBalloon";

    Ptr<Label> Text;
    Ptr<engine::RectTransform> RectTransform;
    Ptr<GameObject> Balloon;

    FIELDS(Text, own(RectTransform), Balloon)
};

} // namespace Zav
