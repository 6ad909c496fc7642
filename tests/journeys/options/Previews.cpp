#include "client/live/options/AssistOptionPopup.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/options/se/LiveSEPresetListPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(OptionPopup) { co_await (co_await PopupCreator::CreateAsync<OptionPopup>())->ShowAsync(); }
PREVIEW(AssistOptionPopup) { co_await (co_await PopupCreator::CreateAsync<AssistOptionPopup>())->ShowAsync(); }
PREVIEW(LiveSEPresetListPopup) { co_await (co_await PopupCreator::CreateAsync<LiveSEPresetListPopup>())->ShowAsync(); }

} // namespace Zav
