/*
 * Shows a member's parameters with their total, and one row for each effect of the member's skill.
 * Callers go through SetData, and SetEmpty is the same path with zeros and no skill. Rows are
 * reused between calls, so each call also hides those it does not need.
 */
#include "client/ui/cards/EventGrowthMemberParametersView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "engine/core/GameObject.h"

#include <numeric>

COMPONENT(Zav::EventGrowthMemberParametersView)

namespace Zav {

void EventGrowthMemberParametersView::SkillLabel::SetActive(bool isActive) const {
    // The row is the parent object of the value label, so hiding it takes the name and the icon
    // along.
    _skillValues->transform().Parent()->gameObject().SetActive(isActive);
}

void EventGrowthMemberParametersView::SkillLabel::SetData(std::string name, std::string valueText,
                                                          std::shared_ptr<Sprite> icon) const {
    _skillTypes->SetText(std::move(name));
    _skillValues->SetText(std::move(valueText));
    _icon->SetSprite(std::move(icon));
}

void EventGrowthMemberParametersView::SetEmpty() {
    // One zero is needed for each label, because SetData leaves labels beyond the given parameters
    // unchanged.
    const std::vector<int> zeros(_paramTexts.size());
    SetData(zeros, nullptr);
}

void EventGrowthMemberParametersView::SetData(std::span<const int> parameters, const SkillParameter* skill,
                                              std::optional<int> total) {
    // The optional itself is tested, so a given total of 0 is shown and not replaced by the sum.
    SetInt(*_totalValueText, total ? *total : std::accumulate(parameters.begin(), parameters.end(), 0));
    for (size_t i = 0; i < std::min(parameters.size(), _paramTexts.size()); ++i)
        SetInt(*_paramTexts[i], parameters[i]);
    const auto types = skill ? skill->GetSkillTypes() : std::vector<SkillType>();
    // With two effects and three rows, the third row is hidden; effects beyond the last row are
    // not shown. Without a skill the type list is empty, so the null pointer is not dereferenced
    // below.
    for (size_t i = 0; i < _skills.size(); ++i) {
        _skills[i].SetActive(i < types.size());
        if (i < types.size())
            _skills[i].SetData(skill->GetSkillName(types[i]), skill->GetParameterUnitText(types[i]),
                               _skillIcons.at(GetIconIndex(i, types[i])));
    }
}

} // namespace Zav
