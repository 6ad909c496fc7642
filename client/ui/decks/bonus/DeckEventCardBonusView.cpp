/*
 * Connects an info button to a popup about one set list; after another call to SetData, the button
 * opens the popup for the newest set list only.
 */
#include "client/ui/decks/bonus/DeckEventCardBonusView.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"
#include "shared/masters/EventMedleySetlistMaster.h"

COMPONENT(Zav::DeckEventCardBonusView)

namespace Zav {

void DeckEventCardBonusView::SetData(std::shared_ptr<const EventMedleySetlistMaster> setlistMaster) {
    _infoButton->OnClick().Clear();
    // The lambda shares ownership of the set list, so it still exists whenever the button is
    // tapped.
    SetShowPopup<SpecificBonusCardPopup>(AddSE(_infoButton->OnClick()), [setlistMaster](SpecificBonusCardPopup& popup) {
        popup.SetTitle(setlistMaster->Name);
        return popup.ShowAsync(setlistMaster);
    });
}

} // namespace Zav
