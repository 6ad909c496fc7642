#pragma once
#include "client/ui/effects/ShinyEffect.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct DeckParameterDetail;
}

namespace Zav {

/// The power of a deck in numbers: the total, and in a window its parameters and sources.
class DeckPowerView : public Component {
  public:
    void SetData(const DeckParameterDetail& detail, bool showWithoutEvent = false);
    /// Where a live lowers the power to `totalValue`: every number shrinks with it.
    void SetArrangeTotalData(const DeckParameterDetail& detail, int totalValue);
    /// Of a power that was lowered already; says which numbers are marked for it.
    void SetRestrictData(const DeckParameterDetail& detail, bool isDownTotal = false, bool isDownParameter = false);

    void HideDetailWindow() { _detailWindow->SetActive(false); }

    void Start() override;

    FIELDS(_totalParamText, many(3, _paramTexts), many(6, _detailTexts), optional(_paramShinyEffects), _detailButton,
           _detailWindow)

  private:
    Ptr<Label> _totalParamText;
    std::vector<Ptr<Label>> _paramTexts;
    std::vector<Ptr<Label>> _detailTexts;             ///< by source, each shown with its parent
    std::vector<Ptr<ShinyEffect>> _paramShinyEffects; ///< on the parameter that brings points in the event
    Ptr<Button> _detailButton;
    Ptr<GameObject> _detailWindow;
};

/// The same power brought to another total. Its parts lose their fractions; those of no power at all stay 0.
DeckParameterDetail ArrangeTotal(DeckParameterDetail detail, int totalValue);

/// Writes where a power comes from, one text for each source. Sources that give nothing are hidden with their parents.
void ShowPowerSources(const std::vector<Ptr<Label>>& texts, const DeckParameterDetail& detail);
/// Lets the parameter shine that brings points in the event.
void ShinePointParameter(const std::vector<Ptr<ShinyEffect>>& effects, const DeckParameterDetail& detail);

} // namespace Zav
