#pragma once
#include "client/data/player/SkillParameter.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The parameters of an event's member, their sum, and the effects of the member's skill.
class EventGrowthMemberParametersView : public Component {
  public:
    /// The row of one effect.
    struct SkillLabel {
        /// Shows or hides the whole row.
        void SetActive(bool isActive) const;
        void SetData(std::string name, std::string valueText, std::shared_ptr<Sprite> icon) const;

        FIELDS(_skillTypes, _skillValues, _icon)

      private:
        Ptr<Label> _skillTypes, _skillValues;
        Ptr<Image> _icon;
    };

    /// Shows zeros and no skill.
    void SetEmpty();
    /// The skill may be null. The total is the sum of the parameters unless it is given.
    void SetData(std::span<const int> parameters, const SkillParameter* skill, std::optional<int> total = {});

    FIELDS(_totalValueText, many(3, _paramTexts), _skills, _skillIcons)

  protected:
    virtual size_t GetIconIndex(size_t row, SkillType /*type*/) const { return row; }

  private:
    Ptr<Label> _totalValueText;
    std::vector<Ptr<Label>> _paramTexts; ///< by `CardParameter`
    std::vector<SkillLabel> _skills;
    std::vector<std::shared_ptr<Sprite>> _skillIcons; ///< see `GetIconIndex`
};

} // namespace Zav
