#pragma once
#include "client/live/stage/views/DangerEffect.h"
#include "client/ui/controls/NumberTextureView.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// The HP of a live, with what shows that they run out.
class HPView : public Component {
  public:
    /// The gauge's width when it is full. Above that a second one grows over it.
    static constexpr float MaxSize = 310;

    void SetMaxHP(int max);
    void UpdateView(int hp, bool isDanger);
    /// For the end of the live.
    void SetEffectsOff();

    FIELDS(_dangerAnimation, _base, _gauge, _baseSprites, _gaugeSprites, _overflowGauge, _value, _max, _dangerEffect,
           _deadGray)

  private:
    Ptr<Animation> _dangerAnimation;
    Ptr<Image> _base, _gauge;
    std::array<std::shared_ptr<Sprite>, 2> _baseSprites, _gaugeSprites; ///< in danger, and otherwise
    Ptr<RectTransform> _overflowGauge;
    Ptr<NumberTextureView> _value, _max;
    Ptr<DangerEffect> _dangerEffect;
    Ptr<GameObject> _deadGray; ///< over the whole screen once no HP are left
    int _maxValue = 1000;
};

} // namespace Zav
