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
    SetTitle(DefinedGameTextType::GachaDetail);
    std::vector<std::string> names{ToText(DefinedGameTextType::GachaDescription)};
    std::vector<Ptr<GameObject>> pages{_descriptionPanel->gameObject()};
    const auto pickedCards = GetPickedCards(*gachaMaster, *status);
    if (pickedCards.empty())
        _descriptionPanel->Initialize(*gachaMaster);
    else
        _descriptionPanel->Initialize(*gachaMaster, pickedCards,
                                      RemasterGachaPickupMaster::Get(gachaMaster->Id)->ConfirmedExplanationWordId,
                                      gachaMaster->NoteId);
    for (const GachaRateTab& rates : rateTabs) {
        GachaRatePanel& page = Copy(*_ratePanel, _content.Get());
        page.gameObject().SetActive(true); // its list measures itself
        page.SetUserPickedCards(pickedCards);
        page.GeneratePanel(rates, gachaMaster);
        names.push_back(rates.TabName);
        pages.emplace_back(page.gameObject());
    }
    const Toggles tabs = _tab->Create(names);
    if (std::ranges::any_of(rateTabs, &GachaRateTab::IsAppliedRouletteEffects))
        ResetToggles(tabs, int(tabs.size()) - 1);
    co_await AddCloseButtonAsync();
    ZavPopupContentBase::ShowAsync().Forget();
    co_await NextFrame();

    SetTabContent(tabs, false, pages).AddTo(*this);
    ScrollToggleExtensions::Bind(tabs, _content, _scrollRect, true).AddTo(*this);
    OnSelectChanged(tabs)
        .Subscribe([this](int index) { _scrollRect->SetVertical(index == 0); }) // the odds have lists of their own
        .AddTo(*this);
}

} // namespace Zav
