/*
 * Counts plays in the save data and, when the count is due, asks a question whose acceptance opens
 * the assist options.
 */
#include "client/live/results/score/ManualModeRecommendPopup.h"

#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/live/options/AssistOptionPopup.h"

TYPE_NAME(Zav::ManualModeRecommendSaveData)

namespace Zav {

Task<> ManualModeRecommendPopup::OpenAsync() {
    using enum DefinedGameTextType;
    constexpr int AskingPlayCount = 2;
    auto saved = ManualModeRecommendSaveData::Load();
    ++saved.NormalPlayCount;
    saved.Save();
    // The count is already saved, and only equality matches, so neither answer brings the question
    // back.
    if (saved.NormalPlayCount == AskingPlayCount &&
        co_await Zav::Popup().ShowOkCancelPopupAsync(ManualModeRecommendText, No, Yes)) {
        co_await ShowPopupAndWaitAsync<AssistOptionPopup>();
    }
}

} // namespace Zav
