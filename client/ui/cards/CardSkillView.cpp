/*
 * Fills whichever skill labels a template has from one card, and builds the passive skill's text
 * from master data. The presence of the skill description label also decides the name label: with
 * it the name is that of the skill, without it that of the passive skill. A null card turns each
 * existing label into dashes.
 */
#include "client/ui/cards/CardSkillView.h"

#include "client/data/player/SkillParameter.h"
#include "client/ui/controls/Marquee.h"
#include "engine/core/Tween.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardSkillView)

namespace Zav {
namespace {

constexpr const char* Nothing = "---";

} // namespace

std::string GetPassiveSkillDescription(const Card& card, Color valueColor) {
    const auto skill = card.Master()->PassiveSkill();
    const auto text = skill ? PassiveSkillDescriptionMaster::GetOrDefault(skill->Type) : nullptr;
    if (!text)
        return Nothing;
    // Tap healing is an absolute amount, rounded down, so 12.7 is shown as 12. Other types hold a
    // fraction and are shown as a percentage, so 0.5 becomes 50.
    const float value = card.GetPassiveSkillValue();
    std::string valueText =
        Format("{0}", skill->Type == PassiveSkillType::TapHealing ? std::floor(value) : value * 100);
    // The default colour has zero alpha, which leaves the value without colour markup.
    if (valueColor.a > 0)
        valueText = Zarodor::Extensions::SetColor(valueText, valueColor);
    // A skill need not have a bonus character; the name argument is then empty, but it is still
    // passed so that the later argument keeps its place.
    const auto character = CharacterMaster::GetOrDefault(skill->BonusCharacterId);
    return Format(text->Description, valueText, skill->SubValue * 100, character ? character->FirstName : "",
                  skill->SubValue2);
}

void CardSkillView::SetData(const Card* card, std::optional<int> overwriteSkillId) {
    if (_skillNameText) {
        const CancellationToken token = _skillNameLoopTextCanceller.Token();
        if (!card)
            _skillNameText->SetText(Nothing);
        else if (_skillDescriptionText)
            _skillNameText->SetText(card->Master()->SkillName);
        else
            _skillNameText->SetText(GetPassiveSkillName(card->Master()->PassiveSkillType()));
        PlayMarquee(*_skillNameText, token);
    }
    if (_skillDescriptionText)
        _skillDescriptionText->SetText(card ? SkillParameter(*card, {}, overwriteSkillId).Description() : Nothing);
    if (_passiveSkillDescriptionText)
        _passiveSkillDescriptionText->SetText(card ? GetPassiveSkillDescription(*card, _parameterColor) : Nothing);
}

Task<> CardSkillView::SlideInToUpgradeEffectAsync(CancellationToken token) {
    constexpr Vector2 Destination{1630, -310};
    constexpr float Seconds = 0.2f;
    RectTransform& rect = gameObject().rect();
    // The height is set at once and only x is animated, so the view slides in horizontally from
    // wherever its x is now.
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, Destination.y});
    return AnchoredMoveToX(rect, Destination.x, Seconds).Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

} // namespace Zav
