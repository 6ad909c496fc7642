/*
 * Fills and animates the window of a skill, in the style of the player or of an opponent. Prepare
 * does the layout work ahead with the real texts, ShowWindow sets the same contents again and
 * opens the window, and UpdateGauge then shrinks the gauge.
 */
#include "client/live/stage/views/SkillWindowView.h"

#include "client/live/score/LiveSkillModel.h"
#include "engine/ui/layout/Layout.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::SkillWindowView)

namespace Zav {

void SkillWindowView::Prepare(const LiveSkillModel& model) {
    SetTexts(model);
    ShowGaugeOf(model);
    _gaugeImage->Prepare();
    // The layout is rebuilt with the new texts in place, before the labels are prepared.
    Layout::Rebuild(transform());
    for (const Ptr<Label>& text : {_invokeText, _name, _description})
        text->Prepare();
}

void SkillWindowView::SetTexts(const LiveSkillModel& model) {
    _invokeText->SetHasTags(false); // the text may contain the name of another player
    _invokeText->SetText(model.InvokeText);
    _name->SetText(model.NameAndLevel);
    _description->SetText(model.Description);
}

void SkillWindowView::ShowGaugeOf(const LiveSkillModel& model) {
    _gaugeImage->SetSprite(model.IsEnemy ? _enemyGaugeSprite : _defaultGaugeSprite);
}

void SkillWindowView::ShowWindow(const LiveSkillModel& model) {
    // A skill without a duration has no time to count down, so its gauge is hidden and the other
    // blink object is used.
    const bool isInstant = model.Parameter.Seconds <= 0;
    if (_enemyBlinkObject)
        _enemyBlinkObject->SetActive(model.IsEnemy && !isInstant);
    if (_enemyBlinkObjectWithoutGauge)
        _enemyBlinkObjectWithoutGauge->SetActive(model.IsEnemy && isInstant);
    _gauge->gameObject().SetActive(!isInstant);
    ShowGaugeOf(model);
    SetTexts(model);
    UpdateGauge(1);
    _animation->Play("Skill_Window");
}

// The rate is not clamped here; 0.5 gives a width of 234.
void SkillWindowView::UpdateGauge(float rate) { Zarodor::Extensions::SetSizeDeltaX(*_gauge, rate * GaugeMaxWidth); }

} // namespace Zav
