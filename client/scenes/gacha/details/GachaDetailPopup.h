#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class GachaDescriptionPanel;
class GachaRatePanel;
class Tab;

/// Shows the overview of a gacha, and its odds on further tabs.
class GachaDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the tabs are ready.
    Task<> ShowAsync(GachaMaster::Row gachaMaster, std::vector<GachaRateTab> rateTabs,
                     std::shared_ptr<const GachaStatus> status);

    MORE_FIELDS(ZavPopupContentBase, _tab, _content, _descriptionPanel, copied(_ratePanel), _scrollRect)

  protected:
    void AddPage(std::string tabName, GameObject& page);
    void AddRates(const GachaRateTab& rates, GachaMaster::Row gacha, const std::vector<int>& pickedCards);
    /// Opens the popup with a tab for each page. Completes when the tabs are ready.
    Task<> OpenAsync(int firstPage = 0);

    Ptr<RectTransform> _content; ///< contains the pages
    Ptr<GachaDescriptionPanel> _descriptionPanel;

  private:
    /// The cards that the player has chosen for a remaster gacha; empty until the choice is complete.
    static std::vector<int> GetPickedCards(const GachaMaster& gacha, const GachaStatus& status);

    Ptr<Tab> _tab;
    Ptr<GachaRatePanel> _ratePanel;
    Ptr<ScrollView> _scrollRect;
    std::vector<std::string> _tabNames;
    std::vector<Ptr<GameObject>> _pages;
};

} // namespace Zav
