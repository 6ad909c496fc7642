#pragma once
#include "client/ui/effects/ShinyEffect.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct DeckParameterDetail;
}

namespace Zav {

/// Shows the power of a deck: the total, and in a window its parameters and sources.
class DeckPowerView : public Component {
  public:
    void SetData(const DeckParameterDetail& detail, bool showWithoutEvent = false);
    /// For a live that reduces the power to `totalValue`: all numbers are reduced proportionally.
    void SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue);
    /// For a power that has been reduced already. The flags select the numbers that are marked as reduced.
    void SetRestrictData(const DeckParameterDetail& detail, bool isDownTotal = false, bool isDownParameter = false);

    void HideDetailWindow() { _detailWindow->SetActive(false); }

    void Start() override;

    FIELDS(_totalParamText, many(3, _paramTexts), many(6, _detailTexts), optional(_paramShinyEffects), _detailButton,
           _detailWindow)

  private:
    Ptr<Label> _totalParamText;
    std::vector<Ptr<Label>> _paramTexts;
    std::vector<Ptr<Label>> _detailTexts;             ///< by source; each is shown with its parent
    std::vector<Ptr<ShinyEffect>> _paramShinyEffects; ///< highlight the parameter that earns event points
    Ptr<Button> _detailButton;
    Ptr<GameObject> _detailWindow;
};

/// Scales the power to another total. The parts are rounded down; if the power is 0, they stay 0.
DeckParameterDetail ArrangeTotal(DeckParameterDetail detail, int totalValue);

/// Writes the power from each source to its label. Sources without power are hidden with their parents.
void ShowPowerSources(const std::vector<Ptr<Label>>& texts, const DeckParameterDetail& detail);
/// Highlights the parameter that earns event points.
void ShinePointParameter(const std::vector<Ptr<ShinyEffect>>& effects, const DeckParameterDetail& detail);

} // namespace Zav
