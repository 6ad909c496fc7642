/*
 * Fills a popup from the master row of a block type and shows it. Texts, picture, sign and close
 * button are all set before the base class opens the popup.
 */
#include "client/scenes/sugoroku/board/SugorokuBlockDetailPopup.h"

COMPONENT(Zav::SugorokuBlockDetailPopup)

namespace Zav {

Task<> SugorokuBlockDetailPopup::ShowAsync(SugorokuBlockType blockType) {
    const auto info = SugorokuBlockInfoMaster::Get(blockType);
    SetTitle(info->BlockName);
    _description->SetText(info->BlockDescription);
    _block->SetBlockImage(blockType);
    _signBoard->SetActive(blockType == SugorokuBlockType::Goal || blockType == SugorokuBlockType::StrongVersus);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
