#pragma once
#include "client/live/stage/views/DangerEffect.h"
#include "client/ui/controls/NumberTextureView.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// The HP of a live, with the warnings for low HP.
class HPView : public Component {
  public:
    /// The width of a full gauge. HP above the maximum is shown by a second gauge on top.
    static constexpr float MaxSize = 310;

    void SetMaxHP(int max);
    /// Whether a song that ends without HP is failed. Only then do words say so.
    void SetDecidesClear(bool value);
    void UpdateView(int hp, bool isDanger);
    /// Removes the warnings at the end of the live.
    void SetEffectsOff();

    FIELDS(_dangerAnimation, _base, _gauge, _baseSprites, _gaugeSprites, _overflowGauge, _value, _max, _dangerEffect,
           _deadGray, _deadNotice)

  private:
    Ptr<Animation> _dangerAnimation;
    Ptr<Image> _base, _gauge;
    std::array<std::shared_ptr<Sprite>, 2> _baseSprites, _gaugeSprites; ///< for low HP, and for normal HP
    Ptr<RectTransform> _overflowGauge;
    Ptr<NumberTextureView> _value, _max;
    Ptr<DangerEffect> _dangerEffect;
    Ptr<GameObject> _deadGray;   ///< covers the screen when no HP is left
    Ptr<GameObject> _deadNotice; ///< part of it
    int _maxValue = 1000;
};

} // namespace Zav
