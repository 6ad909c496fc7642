/*
 * Decides whether the button for the beginners' missions is visible, puts the number of
 * uncollected rewards on it, and connects it to the mission screen. It can be called again
 * whenever the home data changes.
 */
#include "client/scenes/missions/BeginnersButton.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"

COMPONENT(Zav::BeginnersButton)

namespace Zav {

void BeginnersButton::TryShowBeginner() {
    const bool isOffered = HomePresenter::IsShowBeginnersButton() || TutorialManager::IsTutorialInProgress();
    _beginnersMissionButton->gameObject().SetActive(isOffered);
    if (!isOffered)
        return;
    if (const int waiting = HomePresenter::UnrewardedBeginnerMissionCount(); waiting > 0) {
        _newBadge->SetActive(false);
        _unrewardedBadge->SetUp(waiting);
    }
    // Without this, each further call would add another handler to the same button.
    _beginnersMissionButton->OnClick().Clear();
    SetLoadScene<BeginnersMissionPresenter>(AddSE(_beginnersMissionButton->OnClick()));
}

} // namespace Zav
