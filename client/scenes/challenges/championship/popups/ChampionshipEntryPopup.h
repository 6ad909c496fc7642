#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

/// The token with which the player enters for the finals, and the way to the entry form.
class ChampionshipEntryPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(ChampionshipMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _entryDescriptionText, _toEntryConfirmText, _entryTermText, _entryIdText,
                _tokenCopyButton)

  private:
    Ptr<Label> _entryDescriptionText, _toEntryConfirmText, _entryTermText, _entryIdText;
    Ptr<Button> _tokenCopyButton;
};

} // namespace Zav
