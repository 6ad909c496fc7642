/*
 * Covers the DJ's controls while they are locked and shows a card picture over them if there is
 * one. ShowNavigationCardAsync loads the picture and the frame, then runs SetLockMode again with
 * the current state, because visibility depends on both the lock and the textures.
 */
#include "client/scenes/djsimulator/DJSimulatorLockModeView.h"

#include "client/app/textures/CardTextures.h"
#include "client/ui/cards/premium/PremiumCard.h"
#include "client/ui/navigation/NavigationGadgetData.h"

COMPONENT(Zav::DJSimulatorLockModeView)

namespace Zav {

void DJSimulatorLockModeView::SetLockMode(bool isLock) {
    _isLocked = isLock;
    _lockModeCoverAndButton->gameObject().SetActive(isLock);
    _lockModeLabel->SetActive(isLock);
    const bool hasCard = _cardImageFront->Texture() != nullptr;
    _cardImageFront->gameObject().SetActive(isLock && hasCard);
    _birthdayFrameImage->gameObject().SetActive(isLock && _birthdayFrameImage->Texture() &&
                                                BirthdayFrameViewData::Instance().CanDisplay());
    // Remembered on the first call only, before the line below can make the cover transparent;
    // later the original colour could no longer be read.
    if (!_coverColor)
        _coverColor = _lockModeCoverAndButtonImage->Color();
    _lockModeCoverAndButtonImage->SetColor(hasCard ? Color::Clear : *_coverColor);
}

Task<> DJSimulatorLockModeView::ShowNavigationCardAsync(std::shared_ptr<Card> card, Ptr<PremiumCard> premiumCard) {
    std::shared_ptr<Texture> picture, frame;
    if (premiumCard)
        picture = co_await premiumCard->LoadAsync();
    // The frame goes only with a premium picture. If there is none, the ordinary card image is
    // tried, and the frame stays null.
    if (picture)
        frame = BirthdayFrameViewData::Instance().BirthdayFrameTexture();
    else if (card)
        picture = co_await LoadCardImageAsync(*card);
    if (picture)
        CoverScreen(*_cardImageFront, picture);
    else
        _cardImageFront->SetTexture(nullptr);
    _birthdayFrameImage->SetTexture(std::move(frame));
    SetLockMode(_isLocked); // the player may have locked the controls meanwhile
}

} // namespace Zav
