/*
 * Covers missions with an explanation and, if wanted, a button; both ways of showing it start from
 * the dismissed state, so nothing of an earlier use remains.
 */
#include "client/scenes/missions/MissionGroupBlockerView.h"

#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::MissionGroupBlockerView)

namespace Zav {

void MissionGroupBlockerView::Show(const std::string& description, const std::string& buttonLabel,
                                   std::function<void()> onButtonClick) {
    Show(description);
    _buttonLabel->SetText(buttonLabel);
    // The call above has removed the earlier click handlers and hidden the button. This must
    // therefore come after it, and leaves exactly one handler.
    AddSE(_actionButton->OnClick()).Subscribe(std::move(onButtonClick));
    _actionButton->gameObject().SetActive(true);
}

void MissionGroupBlockerView::Show(const std::string& description) {
    Dismiss();
    _description->SetText(description);
    _description->gameObject().SetActive(true);
    _blocker->SetActive(true);
}

void MissionGroupBlockerView::Dismiss() {
    _actionButton->OnClick().Clear();
    _actionButton->gameObject().SetActive(false);
    _description->gameObject().SetActive(false);
    _blocker->SetActive(false);
}

} // namespace Zav
