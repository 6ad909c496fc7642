#pragma once
#include "client/scenes/characters/clothes/CharacterClothSelectList.h"
#include "engine/animation/Animation.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// The costume list and buttons; the screen has one view for each orientation.
class ClothSelectView : public Component {
  public:
    /// If inactive, the button shows a lock.
    void SetHideUIButtonActive(bool isActive);
    void UpdateDefaultClothButtonView(int initClothId, int currentClothId);
    /// Loads the small figure. With `clothId` 0 it wears the costume of the default card.
    void LoadSDCharacterByClothID(int clothId, const CardMaster& defaultCardMaster);
    void SetClothName(const std::string& clothName) { _clothName->SetText(clothName); }
    void SetActiveAnimationObject(bool isActive) { _curtainCanvasObject->SetActive(isActive); }
    Task<> PlayCurtainAnimationAsync(bool isOpen);

    CharacterClothSelectListManager& ListManager() const { return *_listManager; }

    const Event<>& OnRotationScreen() const;
    const Event<>& OnHideUIButton() const;
    const Event<>& OnClothConfirm() const;
    const Event<>& OnDefaultClothButton() const;

    void Awake() override;

    FIELDS(_rotateScreenButton, _hideUIButton, _clothConfirmButton, _clothName, _currentSDCharacter,
           _defaultClothButton, _defaultClothButtonWearing, _defaultClothButtonTryOnCloth, _listManager,
           _curtainCanvasObject, _curtainBalanceAnimation, _hideUIButtonLockIcon)

  private:
    Ptr<Button> _rotateScreenButton, _hideUIButton, _clothConfirmButton;
    Ptr<Label> _clothName;
    Ptr<Image> _currentSDCharacter;
    Ptr<Button> _defaultClothButton;
    Ptr<GameObject> _defaultClothButtonWearing, _defaultClothButtonTryOnCloth;
    Ptr<CharacterClothSelectListManager> _listManager;
    Ptr<GameObject> _curtainCanvasObject;
    Ptr<Animation> _curtainBalanceAnimation; ///< the first clip closes the curtain, the second opens it
    Ptr<GameObject> _hideUIButtonLockIcon;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
