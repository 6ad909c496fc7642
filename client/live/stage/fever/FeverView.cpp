/*
 * Translates the states of a fever into animations and voices. While the fever is prepared, the
 * gauge follows the progress and members appear as their players fill up; a full gauge hands over
 * to the full-charge animation. The view remembers the last status, since the way a fever ends
 * depends on the one before it.
 */
#include "client/live/stage/fever/FeverView.h"

#include "client/data/options/Option.h"
#include "client/live/stage/cutin/LiveNormalCutinManager.h"

COMPONENT(Zav::FeverView)

namespace Zav {

void FeverView::Awake() {
    _feverManager->OnStatusChanged().Subscribe([this](FeverStatus status) { OnStatusChanged(status); }).AddTo(*this);
    _feverManager->OnUserFilled().Subscribe([this](int place) { ShowMember(size_t(place)); }).AddTo(*this);
    _feverManager->OnFilled()
        .Subscribe([this] {
            _gauge->Finish();
            if (Option::Current().ShowFeverEffect)
                _fullCharge->Show();
        })
        .AddTo(*this);
}

void FeverView::Update() {
    // Outside of this phase the gauge keeps its last target.
    if (_status == FeverStatus::Prepare)
        _gauge->SetProgress(_feverManager->Progress());
}

void FeverView::OnStatusChanged(FeverStatus status) {
    const FeverStatus before = std::exchange(_status, status);
    if (status == FeverStatus::Prepare) {
        _gauge->Show();
    } else if (status == FeverStatus::Active) {
        HideMembers(&FeverAnimationBase::Finish);
        _fullCharge->Begin();
        // Every member speaks at the start; place 0 gets the full value 1, the others 0.5. With
        // effects turned off the loop ends at once.
        for (size_t place = 0; Option::Current().ShowFeverEffect && place < _cutinManager->MemberCount(); ++place)
            _cutinManager->PlayGeneralVoice(LiveVoiceType::FeverStart, _cutinManager->GetCharacterId(place),
                                            place == 0 ? 1 : 0.5f);
    } else if (status == FeverStatus::Disabled && before == FeverStatus::Active) {
        // Disabled after Active is the regular end. Disabled from another status means that the
        // fever never began, so everything fails.
        _fullCharge->Finish();
    } else if (status == FeverStatus::Disabled) {
        // These calls need no checks: End ignores animations that are hidden or have already
        // ended, such as a gauge that was filled.
        _gauge->Fail();
        HideMembers(&FeverAnimationBase::Fail);
        _fullCharge->Fail();
    }
}

void FeverView::ShowMember(size_t place) {
    if (!Option::Current().ShowFeverEffect)
        return;
    const auto speech =
        _cutinManager->PlayGeneralVoice(LiveVoiceType::FeverAvailable, _cutinManager->GetCharacterId(place), 1);
    // Live2D members are shown by the cut-in manager, so the pictures in _characters stay unused.
    // The task is not awaited here; it gets the token of this view.
    if (_cutinManager->DisplayMode() == CharacterDisplayMode::Live2D)
        return _cutinManager->PlayGeneralVoiceForLive2dAsync(place, speech, DestroyToken()).Forget();
    _characters.at(place)->SetSprite(_cutinManager->Sprites().at(place));
    _characters.at(place)->Show();
}

void FeverView::HideMembers(void (FeverAnimationBase::*end)()) {
    if (_cutinManager->DisplayMode() == CharacterDisplayMode::Live2D)
        return _cutinManager->FinishFeverForLive2dAsync(DestroyToken()).Forget();
    // Runs over members who were never shown too; End skips them because their objects are
    // inactive.
    for (const auto& character : _characters)
        (*character.*end)();
}

} // namespace Zav
