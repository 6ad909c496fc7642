#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A song of a medley: its jacket with a frame in the colour of the difficulty.
class MedleyChartView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/MedleyChartView";

    const Event<>& OnClick() const { return _button->OnClick(); }
    /// Completes when the jacket is shown.
    Task<> SetDataAsync(const ChartMaster& chart, bool isSelected, bool isForceShow, bool isSecret);

    FIELDS(own(_button), optional(_selectedFrame), _jacket, _jacketFrame, _jacketColors, optional(_difficultyLabel),
           _difficultySprites, optional(_levelText))

  private:
    Ptr<Button> _button;
    Ptr<GameObject> _selectedFrame;
    Ptr<RawImage> _jacket;
    Ptr<Image> _jacketFrame, _difficultyLabel;
    Ptr<Label> _levelText;
    // By difficulty.
    std::vector<Color> _jacketColors;
    std::vector<std::shared_ptr<Sprite>> _difficultySprites;
};

} // namespace Zav
