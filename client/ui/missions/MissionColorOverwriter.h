#pragma once
#include "client/Namespace.h"
#include "client/ui/effects/UIGradient.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/MissionMasters.h"

// Mission groups may have their own colours. Each part that supports this has one of these components.

namespace Zav {

class MissionUIColorOverwriteBase : public Component {
  public:
    MissionColorChangeType ColorChangeType = MissionColorChangeType::CellText;

    /// Ignores rows of other types.
    virtual void OverwriteColor(const MissionUIColorChangeMaster& master);
    virtual void OverwriteColor(Color color) = 0;

    /// Transparent black for an invalid code.
    static Color GetColorFromMaster(const MissionUIColorChangeMaster& master);

    FIELDS(ColorChangeType)
};

class MissionGaugeColorOverwriter : public MissionUIColorOverwriteBase {
  public:
    using MissionUIColorOverwriteBase::OverwriteColor;
    void OverwriteColor(Color color) override;
    MORE_FIELDS(MissionUIColorOverwriteBase, own(_uiGradient))

  private:
    Ptr<UIGradient> _uiGradient;
};

class MissionImageColorOverwriter : public MissionUIColorOverwriteBase {
  public:
    using MissionUIColorOverwriteBase::OverwriteColor;
    void OverwriteColor(Color color) override;
    MORE_FIELDS(MissionUIColorOverwriteBase, own(_image))

  private:
    Ptr<Image> _image;
};

class MissionTextColorOverwriter : public MissionUIColorOverwriteBase {
  public:
    using MissionUIColorOverwriteBase::OverwriteColor;
    void OverwriteColor(Color color) override;
    MORE_FIELDS(MissionUIColorOverwriteBase, own(_text))

  private:
    Ptr<Label> _text;
};

/// Changes the colours of a view or a cell.
class MissionColorOverwriter : public Component {
  public:
    using Rows = std::vector<MissionUIColorChangeMaster::Row>;

    /// The colour rows of a group, in the order in which they are applied.
    static Rows GetRows(int groupId);

    void OverwriteColors(const Rows& masters);
    void ResetOverwriteColors();

    FIELDS(_originalColor, _objects)

  private:
    std::vector<Color> _originalColor;                      ///< by `MissionColorChangeType`
    std::vector<Ptr<MissionUIColorOverwriteBase>> _objects; ///< may have gaps
};

} // namespace Zav
