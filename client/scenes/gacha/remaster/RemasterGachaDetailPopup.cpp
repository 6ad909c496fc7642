/*
 * Fills the popup with a description page and one page per tab, then opens it. Whether the player
 * has picked the full number of cards decides both the description and the kind of tab page:
 * rates, or the cards that can be selected.
 */
#include "client/scenes/gacha/remaster/RemasterGachaDetailPopup.h"

#include "client/scenes/gacha/details/GachaDescriptionPanel.h"
#include "client/scenes/gacha/remaster/RemasterGachaSelectableMemberPanel.h"
#include "shared/masters/GachaDrawMaster.h"

COMPONENT(Zav::RemasterGachaDetailPopup)

namespace Zav {

Task<> RemasterGachaDetailPopup::ShowAsync(GachaMaster::Row gachaMaster, std::vector<GachaRateTab> tabs,
                                           std::vector<int> pickedCards) {
    // The gacha needs a pickup row, which also supplies the explanation shown once the choice is
    // complete.
    const auto pickup = RemasterGachaPickupMaster::Get(gachaMaster->Id);
    const bool isMaxSelected = pickup->IsMaxSelected(pickedCards);
    if (isMaxSelected)
        _descriptionPanel->Initialize(*gachaMaster, pickedCards, pickup->ConfirmedExplanationWordId,
                                      gachaMaster->NoteId);
    else
        _descriptionPanel->Initialize(*gachaMaster);
    AddPage(ToText(DefinedGameTextType::GachaDescription), _descriptionPanel->gameObject());
    for (const GachaRateTab& tab : tabs) {
        if (isMaxSelected) {
            AddRates(tab, gachaMaster, pickedCards);
            continue;
        }
        // Each tab gets its own copy under the content, since one panel can hold only one tab's
        // sections.
        auto& page = Copy(*_remasterGachaSelectableMemberPanel, _content.Get());
        page.gameObject().SetActive(true); // its list measures its own height
        page.Initialize(tab.LotteryCardSections);
        AddPage(tab.TabName, page.gameObject());
    }
    // This is not a coroutine, so the pages above are added during the call, before the caller
    // awaits the result.
    return OpenAsync();
}

} // namespace Zav
