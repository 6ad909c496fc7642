#pragma once
#include "client/scenes/gacha/roulette/RouletteBase.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

/// The effect won by a step of a gacha.
class GachaRouletteItemView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/RouletteItem";

    /// Creates the item for a step as a sibling, without an effect.
    GachaRouletteItemView& Clone(int stepCount) const;
    void Render(GachaRouletteMaster::Row master, int totalSteps);
    Vector3 ImagePosition() const { return _icon->transform().Position(); }

    FIELDS(_activeObject, _stepTexts, _icon)

  private:
    Ptr<GameObject> _activeObject;
    std::vector<Ptr<Label>> _stepTexts;
    Ptr<StockIcon> _icon;
};

/// Contains one item for each step except the last, to which all effects apply.
class GachaRouletteItemListView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/RouletteItems";

    void Render(int totalSteps, const std::vector<GachaRouletteMaster::Row>& masters);
    /// The item of the step that wins the next effect; null when all have one.
    const Ptr<GachaRouletteItemView>& NextItem() const { return _nextItem; }

    FIELDS(copied(_base))

  private:
    Ptr<GachaRouletteItemView> _base, _nextItem;
};

/// The wheel of a step-up gacha. Every draw wins an effect that applies to the last step.
class GachaRoulettePanel : public RouletteBase {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/StepRoulette";

    /// Opens the panel with the wheel of a step and the effects won so far.
    void Show(GachaDrawMaster::Row nextStep, int totalSteps, std::vector<GachaRouletteMaster::Row> roulettes);
    /// Spins the wheel that `Show` has opened. Completes when the player has closed the panel.
    Task<> SpinAsync(GachaDrawMaster::Row step, int totalSteps, GachaRouletteMaster::Row hitRoulette);

    MORE_FIELDS(RouletteBase, copied(_diskItemBase), copied(_diskLineBase), _hitImage, _itemList)

  private:
    Ptr<GameObject> _diskItemBase, _diskLineBase;
    Ptr<RawImage> _hitImage;
    Ptr<GachaRouletteItemListView> _itemList;
};

} // namespace Zav
