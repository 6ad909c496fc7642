#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "client/ui/lists/HorizontalSlidingView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class LiveResultExpGaugeView;
class UnitLogo;

/// A unit's id with its gained experience.
using UnitExpDiff = std::pair<int, ExpDiffModel>;

class MapExpGaugeCell : public HorizontalSlidingCell<UnitExpDiff> {
  public:
    void Initialize(const UnitExpDiff& data) override;

    MORE_FIELDS(HorizontalSlidingCellBase, _expGauge, _expText, _unitLogo, _unitName)

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken cancellationToken) override;

  private:
    Ptr<LiveResultExpGaugeView> _expGauge;
    Ptr<Label> _expText, _unitName;
    Ptr<UnitLogo> _unitLogo;
    std::optional<ExpDiffModel> _model;
    Color _unitColor;
};

/// The gauges that slide in after a conversation.
class MapExpGaugeView : public HorizontalSlidingView<MapExpGaugeCell, UnitExpDiff> {};

/// Covers the screen with a copy of its last frame while a map is rebuilt.
class MapLoadingView : public Component {
  public:
    Task<> ShowAsync();
    Task<> HideAsync();

    FIELDS(own(_image))

  private:
    Ptr<RawImage> _image;
};

/// Shortcuts from the town to other stories and to the characters.
class MapButtonsView : public Component {
  public:
    void Start() override;

    FIELDS(_unitStoryButton, _unitStoryNewBadge, _eventStoryButton, _eventStoryNewBadge, _characterStoryButton,
           _characterStoryNewBadge, _characterSelectButton)

  private:
    Ptr<Button> _unitStoryButton, _eventStoryButton, _characterStoryButton, _characterSelectButton;
    Ptr<GameObject> _unitStoryNewBadge, _eventStoryNewBadge, _characterStoryNewBadge;
};

} // namespace Zav
