/*
 * Lets `Apply` save the assist panel, which is initialized before the buttons are added.
 */
#include "client/live/options/AssistOptionPopup.h"

#include "client/data/options/AssistOption.h"
#include "client/live/options/OptionPreviewPanels.h"

COMPONENT(Zav::AssistOptionPopup)

namespace Zav {

Task<> AssistOptionPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::ModeSetting);
    co_await _panel->InitializeAsync();
    co_await AddCancelButtonAsync();
    (co_await AddCloseButtonAsync(DefinedGameTextType::Apply, true))->Button().OnClick().Subscribe([this] {
        _panel->Save();
    });
    co_await ZavPopupContentBase::ShowAsync();
}

// This also runs after `Apply`, so `Save` must have stored the edits by then, or they would be
// lost.
void AssistOptionPopup::OnDestroy() { AssistOption::Discard(); }

} // namespace Zav
