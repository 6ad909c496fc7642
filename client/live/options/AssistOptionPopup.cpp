#include "client/live/options/AssistOptionPopup.h"

#include "client/data/options/AssistOption.h"
#include "client/live/options/OptionPreviewPanels.h"

COMPONENT(Zav::AssistOptionPopup)

namespace Zav {

Task<> AssistOptionPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::ModeSetting);
    co_await _panel->InitializeAsync();
    (co_await AddCancelButtonAsync())->Button().OnClick().Subscribe([this] {
        _panel->EndEditing();
        AssistOption::Discard();
    });
    (co_await AddCloseButtonAsync(DefinedGameTextType::Apply, true))->Button().OnClick().Subscribe([this] {
        _panel->Save();
    });
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
