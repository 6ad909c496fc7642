/*
 * Shows how many results of an audition the player can still accept, and offers the button to the
 * results. `Render` keeps the current row, and a click on the button emits it. The explanation of
 * auditions is separate from the view and is shown once, as recorded in the save data.
 */
#include "client/scenes/gacha/top/GachaTopAuditionView.h"

#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/Term.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/gacha/top/DrawButtons.h"

COMPONENT(Zav::GachaTopAuditionView)

namespace Zav {

void GachaTopAuditionView::Awake() { AddSE(_gachaResultButton->OnClick()); }

void GachaTopAuditionView::Render(GachaDrawMaster::Row master, const GachaAuditionCount& count) {
    _master = master;
    // `master` may be null, which hides the view like a gacha of another type.
    const auto gacha = master ? master->Gacha() : nullptr;
    const bool isShown = gacha && gacha->IsAuditionGacha();
    gameObject().SetActive(isShown);
    if (!isShown)
        return;
    // 0 means that results can be accepted without limit. The label is then hidden, so its
    // negative number is not seen.
    const int most = gacha->StepLoopCount;
    _textLeftLimit->SetText(Format(DefinedGameTextType::AuditionGachaLimitCount, most - count.LimitCount));
    _objLeftLimit->SetActive(most > 0);
    _gachaResultButton->SetInteractable(most == 0 || count.LimitCount < most);
    // Appears when the tries are used up: after the third for a `DrawLimit` of 3, after the first
    // for 0.
    _gachaResultButton->gameObject().SetActive(count.AuditionCount >= GetAuditionLimit(*master));
}

Stream<GachaDrawMaster::Row> GachaTopAuditionView::OnClickResult() const {
    // Reads `_master` at the time of the click, so one subscription stays correct over later calls
    // of `Render`.
    return _gachaResultButton->OnClick().Select([this](Unit) { return _master; });
}

Task<> GachaTopAuditionView::ShowDescriptionPopupAsync(GachaMaster::Row gachaMaster) {
    if (!gachaMaster || !IsValidTerm(*gachaMaster) ||
        GachaSaveData::Load().CheckedGachaTypes.contains(int(GachaType::Audition)))
        co_return;
    // The type is recorded only after `ShowAsync` has completed, so a popup that fails to load is
    // tried again next time.
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::AuditinGachaDescriptionPopUpHeader);
    co_await popup->AddScrollImageAsync("ondemand/gacha/audition/description.jpg");
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
    // Loads the record again, because another screen may have changed it.
    GachaSaveData::Load().CheckGachaType(GachaType::Audition);
}

void GachaTopAuditionView::ShowTutorialNavigator() {
    // Without a visible button there is nothing to point at, and `_navigator` stays as it is.
    if (_gachaResultButton->gameObject().IsActiveInScene())
        _navigator = TutorialNavigator::Show(_gachaResultButton, "", 10, false, "");
}

void GachaTopAuditionView::OnDestroy() {
    // The navigator must not outlive the button that it points at.
    if (_navigator)
        _navigator->gameObject().Destroy();
}

} // namespace Zav
