#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

class LiveSkillModel;

/// Shows the active skill and its remaining time.
class SkillWindowView : public Component {
  public:
    /// Lays out the texts of a skill that will be shown.
    void Prepare(const LiveSkillModel& model);
    void ShowWindow(const LiveSkillModel& model);
    void CloseWindow() { _animation->Play("Skill_Close"); }
    /// `rate` falls from 1 to 0.
    void UpdateGauge(float rate);

    FIELDS(_animation, _invokeText, _name, _description, _gauge, _gaugeImage, _defaultGaugeSprite, _enemyGaugeSprite,
           optional(_enemyBlinkObject), optional(_enemyBlinkObjectWithoutGauge))

  private:
    static constexpr float GaugeMaxWidth = 468;

    void SetTexts(const LiveSkillModel& model);
    void ShowGaugeOf(const LiveSkillModel& model);

    Ptr<Animation> _animation;
    Ptr<Label> _invokeText, _name, _description;
    Ptr<RectTransform> _gauge;
    Ptr<Image> _gaugeImage;
    std::shared_ptr<Sprite> _defaultGaugeSprite, _enemyGaugeSprite;
    // For skills of an opponent:
    Ptr<GameObject> _enemyBlinkObject, _enemyBlinkObjectWithoutGauge;
};

} // namespace Zav
