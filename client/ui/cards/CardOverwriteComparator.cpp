/*
 * Shows an old and a new value side by side, either for the effects of a skill or for a card
 * parameter. For skills, `CompareOverwriteSkill` works out both states and makes a copy of the row
 * template for each effect. Each row gives the old state to its left side, and both states to its
 * right side, because only the right one is coloured by the comparison. Values that are zero or
 * held back appear as `Nothing`.
 */
#include "client/ui/cards/CardOverwriteComparator.h"

#include "client/ui/cards/CardParameterView.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::CardOverwriteParameterView)
COMPONENT(Zav::CardOverwriteComparatorView)
COMPONENT(Zav::CardOverwriteComparator)

namespace Zav {
namespace {

constexpr const char* Nothing = "---";

/// The difference of the number in brackets: that of the seconds, or of the bonus when all members match.
float GetSecondDifference(SkillType type, const SkillParameter& skill, const SkillParameter& compareSkill) {
    switch (type) {
    case SkillType::ScoreUp:
    case SkillType::PerfectScoreUp:
        return skill.Seconds - compareSkill.Seconds;
    case SkillType::UnitMatchScoreUp:
    case SkillType::AttributeMatchScoreUp:
        return float(skill.GetMatchSecondValue(type) - compareSkill.GetMatchSecondValue(type));
    default:
        // All other types count as equal here, so a number in brackets keeps the plain colour.
        return 0;
    }
}

Color GetDifferenceColor(float difference, Color same) {
    // Only the sign is passed on, because `GetComparisonColor` takes integers. A difference of 0.5
    // would become 0 and look equal; here it becomes 1.
    return GetComparisonColor(difference > 0 ? 1 : difference < 0 ? -1 : 0, 0, same);
}

/// Colours only the number at the beginning of the text.
std::string ColorNumber(std::string_view text, Color color) {
    // From "2.5s)" only "2.5" is coloured. If the text has nothing but digits and points, the
    // search finds no end and the whole length is used.
    const size_t end = std::min(text.find_first_not_of("0123456789."), text.size());
    return Zarodor::Extensions::SetColor(text.substr(0, end), color) + std::string(text.substr(end));
}

} // namespace

// ---- one side

void CardOverwriteParameterView::ShowSkill(std::optional<SkillType> type, const SkillParameter& skill) {
    // The parameter form of `SetData` can hide this part, so it is switched on again.
    _baseImageUIGradient->gameObject().SetActive(true);
    _baseImageUIGradient->SetColor(_skillBaseColorGradientLeft, _skillBaseColorGradientRight);
    _parameterIcon->gameObject().SetActive(type.has_value());
    if (type)
        _parameterIcon->SetSprite(_skillIcons.at(GetSkillIconIndex(*type)));
    _parameterName->SetText(type ? skill.GetSkillName(*type) : ToText(DefinedGameTextType::NotHaveSkillName));
    _parameterValue->SetText(type ? skill.GetParameterUnitText(*type) : Nothing);
    // Removes the colour that an earlier comparison may have left on the label.
    SetValueColor(PlainColor());
}

void CardOverwriteParameterView::SetData(std::optional<SkillType> type, const SkillParameter& skill) {
    // The left side stays visible without a type, and then shows the text for a missing skill.
    gameObject().SetActive(true);
    ShowSkill(type, skill);
}

void CardOverwriteParameterView::SetData(std::optional<SkillType> type, const SkillParameter& skill,
                                         std::optional<SkillType> compareType, const SkillParameter& compareSkill,
                                         bool isViewAfterParameter) {
    gameObject().SetActive(type || compareType);
    ShowSkill(type, skill);
    // Values of different effects cannot be compared, so the text from `ShowSkill` stays in the
    // plain colour.
    if (!type || type != compareType)
        return;
    const int value = skill.GetParameterBySkillType(*type);
    if (value == 0 || !isViewAfterParameter)
        return _parameterValue->SetText(Nothing);

    const Color color = GetComparisonColor(value, compareSkill.GetParameterBySkillType(*type), PlainColor());
    // Takes back the text that `ShowSkill` has just set, because the value and the number in
    // brackets are coloured separately.
    const std::string text = _parameterValue->Text();
    const size_t bracket = text.find('(');
    if (bracket == std::string::npos)
        return SetValueColor(color);
    const Color second = GetDifferenceColor(GetSecondDifference(*type, skill, compareSkill), PlainColor());
    // For a text like "20(5)", "20" gets the colour of the main value and "5" that of the second.
    // The bracket belongs to neither part, so it is added again between them. The label itself
    // keeps the plain colour for the rest.
    _parameterValue->SetText(ColorNumber(std::string_view(text).substr(0, bracket), color) + '(' +
                             ColorNumber(std::string_view(text).substr(bracket + 1), second));
}

void CardOverwriteParameterView::SetData(CardParameter type, int value, std::optional<int> compareValue,
                                         bool isShowParamName) {
    const auto index = size_t(type);
    _baseImageUIGradient->SetColor(_parameterBaseColors.at(index), _parameterBaseColors.at(index));
    // The right side is called with `isShowParamName` off, since the left side already shows the
    // icon, the name and their background.
    for (const Ptr<GameObject>& part :
         {Ptr<GameObject>(_baseImageUIGradient->gameObject()), Ptr<GameObject>(_parameterIcon->gameObject()),
          Ptr<GameObject>(_parameterName->gameObject())})
        part->SetActive(isShowParamName);
    _parameterIcon->SetSprite(_parameterIcons.at(index));
    _parameterName->SetText(ToText(type));
    // Short numbers are filled up to four digits: 85 becomes "0085".
    _parameterValue->SetText(value == 0 ? Nothing : Format("{0:0000}", value));
    // Without a value to compare, the number is compared with itself and stays plain. A zero is
    // also plain, even if the other value was higher.
    SetValueColor(value == 0 ? PlainColor() : GetComparisonColor(value, compareValue.value_or(value), PlainColor()));
}

// ---- both sides

void CardOverwriteComparatorView::CompareSkill(std::optional<SkillType> beforeType, const SkillParameter& beforeSkill,
                                               std::optional<SkillType> afterType, const SkillParameter& afterSkill,
                                               bool isViewAfterParameter) {
    gameObject().SetActive(beforeType || afterType);
    _beforeParameterView->SetData(beforeType, beforeSkill);
    _afterParameterView->SetData(afterType, afterSkill, beforeType, beforeSkill, isViewAfterParameter);
}

void CardOverwriteComparatorView::CompareParameter(CardParameter type, int beforeValue, int afterValue) {
    // For 900 before and 1000 after, the left side stays plain and the right side gets the colour
    // for an increase.
    _beforeParameterView->SetData(type, beforeValue, {}, true);
    _afterParameterView->SetData(type, afterValue, beforeValue, false);
}

void CardOverwriteComparator::CompareOverwriteSkill(const Card* card, std::optional<int> overwriteSkillId,
                                                    std::optional<int> overwriteSkillLevel, bool isViewAfterParameter,
                                                    const Card* beforeCard, bool isViewBeforeParameter) {
    // `_rows` is emptied before the objects are destroyed, so it keeps no pointers to them. This
    // comes before the null check, so a null card clears the display.
    for (const auto& row : std::exchange(_rows, {}))
        row->gameObject().Destroy();
    if (!card)
        return;
    const SkillParameter before(beforeCard ? *beforeCard : *card);
    // The level is changed in a copy, because the card passed in must keep its own.
    Card changed = *card;
    if (overwriteSkillLevel)
        changed.SkillLevel.Value = *overwriteSkillLevel;
    const SkillParameter after(changed, {}, overwriteSkillId);

    // An empty list leaves the left side of every row without a type, so nothing on the right is
    // coloured as better or worse.
    const auto beforeTypes = isViewBeforeParameter ? before.GetSkillTypes() : std::vector<SkillType>();
    const auto afterTypes = after.GetSkillTypes();
    const auto at = [](const std::vector<SkillType>& types, size_t i) {
        return i < types.size() ? std::optional(types[i]) : std::nullopt;
    };
    // The number of rows is fixed, and a row without an effect on either side hides itself. With
    // one effect before and two after, the second row has no skill at the left and a plain value
    // at the right. Effects beyond the maximum are not shown.
    for (size_t i = 0; i < SkillViewMaxCount; ++i) {
        auto& row = _rows.emplace_back(Copy(*_comparatorView, &transform()));
        row->CompareSkill(at(beforeTypes, i), before, at(afterTypes, i), after, isViewAfterParameter);
    }
}

} // namespace Zav
