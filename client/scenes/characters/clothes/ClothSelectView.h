#pragma once
#include "client/scenes/characters/clothes/CharacterClothSelectList.h"
#include "engine/animation/Animation.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// The costumes and buttons of the screen, once for each orientation.
class ClothSelectView : public Component {
  public:
    /// Without it, the button shows a lock.
    void SetHideUIButtonActive(bool isActive);
    void UpdateDefaultClothButtonView(int initClothId, int currentClothId);
    /// The small figure. Cloth 0 is the default costume, which is that of the card.
    void LoadSDCharacterByClothID(int clothId, const CardMaster& defaultCardMaster);
    void SetClothName(const std::string& clothName) { _clothName->SetText(clothName); }
    void SetActiveAnimationObject(bool isActive) { _curtainCanvasObject->SetActive(isActive); }
    Task<> PlayCurtainAnimationAsync(bool isOpen);

    CharacterClothSelectListManager& ListManager() const { return *_listManager; }

    // Every call adds the click sound once more.
    const Event<>& OnRotationScreen() const;
    const Event<>& OnHideUIButton() const;
    const Event<>& OnClothConfirm() const;
    const Event<>& OnDefaultClothButton() const;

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
    Ptr<Animation> _curtainBalanceAnimation; ///< closes with its first clip, and opens with its second
    Ptr<GameObject> _hideUIButtonLockIcon;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
