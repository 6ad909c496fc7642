#include "client/scenes/gacha/details/GachaDetailPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/scenes/gacha/details/GachaDescriptionPanel.h"
#include "client/scenes/gacha/rates/GachaRatePanel.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GachaDrawMaster.h"

COMPONENT(Zav::GachaDetailPopup)

namespace Zav {

std::vector<int> GachaDetailPopup::GetPickedCards(const GachaMaster& gacha, const GachaStatus& status) {
    const auto picked = Zarodor::Extensions::GetOrDefault(status.RemasterGachaStatus, gacha.Id);
    const auto pickup = RemasterGachaPickupMaster::GetOrDefault(gacha.Id);
    return gacha.IsRemasterGacha() && pickup && pickup->IsMaxSelected(picked) ? picked : std::vector<int>();
}

Task<> GachaDetailPopup::ShowAsync(GachaMaster::Row gachaMaster, std::vector<GachaRateTab> rateTabs,
                                   std::shared_ptr<const GachaStatus> status) {
    const auto pickedCards = GetPickedCards(*gachaMaster, *status);
    if (pickedCards.empty())
        _descriptionPanel->Initialize(*gachaMaster);
    else
        _descriptionPanel->Initialize(*gachaMaster, pickedCards,
                                      RemasterGachaPickupMaster::Get(gachaMaster->Id)->ConfirmedExplanationWordId,
                                      gachaMaster->NoteId);
    AddPage(ToText(DefinedGameTextType::GachaDescription), _descriptionPanel->gameObject());
    for (const GachaRateTab& rates : rateTabs)
        AddRates(rates, gachaMaster, pickedCards);
    const bool hasRouletteEffects = std::ranges::any_of(rateTabs, &GachaRateTab::IsAppliedRouletteEffects);
    return OpenAsync(hasRouletteEffects ? int(rateTabs.size()) : 0);
}

void GachaDetailPopup::AddPage(std::string tabName, GameObject& page) {
    _tabNames.push_back(std::move(tabName));
    _pages.emplace_back(page);
}

void GachaDetailPopup::AddRates(const GachaRateTab& rates, GachaMaster::Row gacha,
                                const std::vector<int>& pickedCards) {
    GachaRatePanel& page = Copy(*_ratePanel, _content.Get());
    page.gameObject().SetActive(true); // its list measures its own height
    page.SetUserPickedCards(pickedCards);
    page.GeneratePanel(rates, std::move(gacha));
    AddPage(rates.TabName, page.gameObject());
}

Task<> GachaDetailPopup::OpenAsync(int firstPage) {
    SetTitle(DefinedGameTextType::GachaDetail);
    const Toggles tabs = _tab->Create(_tabNames);
    if (firstPage > 0)
        ResetToggles(tabs, firstPage);
    co_await AddCloseButtonAsync();
    ZavPopupContentBase::ShowAsync().Forget();
    co_await NextFrame();

    SetTabContent(tabs, false, _pages).AddTo(*this);
    ScrollToggleExtensions::Bind(tabs, _content, _scrollRect, true).AddTo(*this);
    OnSelectChanged(tabs)
        .Subscribe([this](int index) { _scrollRect->SetVertical(index == 0); }) // pages with odds scroll by themselves
        .AddTo(*this);
}

} // namespace Zav
