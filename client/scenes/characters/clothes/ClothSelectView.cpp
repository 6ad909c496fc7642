/*
 * Wraps the controls of one layout of the costume screen. It exposes button clicks as events for
 * the presenter to subscribe to, and takes back the state to draw, so the choice of costume stays
 * with the presenter.
 */
#include "client/scenes/characters/clothes/ClothSelectView.h"

#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::ClothSelectView)

namespace Zav {

void ClothSelectView::Awake() {
    for (const auto& button : {_rotateScreenButton, _hideUIButton, _clothConfirmButton, _defaultClothButton})
        AddSE(button->OnClick());
}

const Event<>& ClothSelectView::OnRotationScreen() const { return _rotateScreenButton->OnClick(); }
const Event<>& ClothSelectView::OnHideUIButton() const { return _hideUIButton->OnClick(); }
const Event<>& ClothSelectView::OnClothConfirm() const { return _clothConfirmButton->OnClick(); }
const Event<>& ClothSelectView::OnDefaultClothButton() const { return _defaultClothButton->OnClick(); }

void ClothSelectView::SetHideUIButtonActive(bool isActive) {
    _hideUIButton->SetInteractable(isActive);
    _hideUIButtonLockIcon->SetActive(!isActive);
}

void ClothSelectView::UpdateDefaultClothButtonView(int initClothId, int currentClothId) {
    // With 12 worn and 0 shown, only the try-on mark is active; with 0 worn, only the wearing
    // mark, even while another costume is tried on.
    _defaultClothButtonWearing->SetActive(initClothId == 0);
    _defaultClothButtonTryOnCloth->SetActive(initClothId != 0 && currentClothId == 0);
}

void ClothSelectView::LoadSDCharacterByClothID(int clothId, const CardMaster& defaultCardMaster) {
    // The default has no id of its own, so the default card supplies one.
    const int id = clothId == 0 ? defaultCardMaster.GetClothCardId() : clothId;
    BindClothImageAsync(_currentSDCharacter, id, _canceller.Token()).Forget();
}

Task<> ClothSelectView::PlayCurtainAnimationAsync(bool isOpen) {
    // State 0 closes the curtain and state 1 opens it.
    _curtainBalanceAnimation->Play(_curtainBalanceAnimation->States().at(isOpen ? 1 : 0));
    return _curtainBalanceAnimation->WaitUntilStopped();
}

} // namespace Zav
