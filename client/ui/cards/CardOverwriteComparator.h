#pragma once
#include "client/Namespace.h"
#include "client/data/player/SkillParameter.h"
#include "client/ui/effects/UIGradient.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/player/Card.h"

namespace Zav {

/// The place of an effect's icon in a list of icons: for combo assist, unused, for tension, and for scores of perfect
/// notes. All others share the first.
inline size_t GetSkillIconIndex(SkillType type) {
    return type == SkillType::Recovery ? 2 : type == SkillType::PerfectScoreUp ? 3 : 0;
}

/// One effect of a skill, or one parameter of a card, with its icon and value.
class CardOverwriteParameterView : public Component {
  public:
    /// Without a type it says that there is no skill.
    void SetData(std::optional<SkillType> type, const SkillParameter& skill);
    /// Colours the numbers that are better or worse than those of the other skill. Hidden if neither has a type. With
    /// `isViewAfterParameter` off, the value stays open.
    void SetData(std::optional<SkillType> type, const SkillParameter& skill, std::optional<SkillType> compareType,
                 const SkillParameter& compareSkill, bool isViewAfterParameter);
    void SetData(CardParameter type, int value, std::optional<int> compareValue, bool isShowParamName);
    void SetValueColor(Color color) { _parameterValue->SetColor(color); }

    FIELDS(_baseImageUIGradient, _parameterIcon, _parameterName, _parameterValue, _parameterIcons, _skillIcons,
           _parameterBaseColors, _skillBaseColorGradientLeft, _skillBaseColorGradientRight)

  private:
    void ShowSkill(std::optional<SkillType> type, const SkillParameter& skill);
    /// The colour of a value that is as good as the other one.
    Color PlainColor() const { return _parameterName->Color(); }

    Ptr<UIGradient> _baseImageUIGradient;
    Ptr<Image> _parameterIcon;
    Ptr<Label> _parameterName, _parameterValue;
    std::vector<std::shared_ptr<Sprite>> _parameterIcons; ///< by `CardParameter`
    std::vector<std::shared_ptr<Sprite>> _skillIcons;     ///< see `GetSkillIconIndex`
    std::vector<Color> _parameterBaseColors;              ///< by `CardParameter`
    Color _skillBaseColorGradientLeft = Color::White, _skillBaseColorGradientRight = Color::White;
};

/// What a member has at the left, and what would replace it at the right.
class CardOverwriteComparatorView : public Component {
  public:
    void CompareSkill(std::optional<SkillType> beforeType, const SkillParameter& beforeSkill,
                      std::optional<SkillType> afterType, const SkillParameter& afterSkill, bool isViewAfterParameter);
    void CompareParameter(CardParameter type, int beforeValue, int afterValue);

    FIELDS(_beforeParameterView, _afterParameterView)

  private:
    Ptr<CardOverwriteParameterView> _beforeParameterView, _afterParameterView;
};

/// Compares the skill of a card with one that would replace it, effect by effect.
class CardOverwriteComparator : public Component {
  public:
    static constexpr size_t SkillViewMaxCount = 2;

    /// Replaces what was shown. Shows nothing for a null card. Without `overwriteSkillId` the card's own skill is the
    /// new one, and without `beforeCard` the card's present skill is the old one. With `isViewBeforeParameter` off,
    /// there is no old one.
    void CompareOverwriteSkill(const Card* card, std::optional<int> overwriteSkillId,
                               std::optional<int> overwriteSkillLevel, bool isViewAfterParameter = true,
                               const Card* beforeCard = nullptr, bool isViewBeforeParameter = true);

    FIELDS(copied(_comparatorView))

  private:
    Ptr<CardOverwriteComparatorView> _comparatorView;
    std::vector<Ptr<CardOverwriteComparatorView>> _rows;
};

} // namespace Zav
