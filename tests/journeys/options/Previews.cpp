/*
 * Opens the option, assist option and live SE preset popups as they are, with no data passed in,
 * so they show the current state.
 */
#include "client/app/popups/ShowPopup.h"
#include "client/live/options/AssistOptionPopup.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/options/se/LiveSEPresetListPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(OptionPopup) { co_await ShowPopupAsync<OptionPopup>(); }
PREVIEW(AssistOptionPopup) { co_await ShowPopupAsync<AssistOptionPopup>(); }
PREVIEW(LiveSEPresetListPopup) { co_await ShowPopupAsync<LiveSEPresetListPopup>(); }

} // namespace Zav
