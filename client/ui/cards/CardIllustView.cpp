/*
 * Shows a card's large illustration with its marks, and chooses between the premium scene and the
 * still image.
 */
#include "client/ui/cards/CardIllustView.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/cards/premium/PremiumCardManager.h"

COMPONENT(Zav::CardIllustView)

namespace Zav {
namespace {

// Takes the card by value, because the coroutine still needs it after waiting for the premium
// scene. A null texture leads to the still image.
Task<std::shared_ptr<Texture>> LoadPremiumOrStillAsync(Ptr<PremiumCard> premium, Card card) {
    if (auto texture = co_await premium->LoadAsync())
        co_return texture;
    co_return co_await LoadCardImageAsync(card);
}

} // namespace

Task<> CardIllustView::SetDataAsync(std::shared_ptr<Card> card) {
    _attributeIcon->Show(*card);
    _rarityIcon->Show(*card);
    _rarityFrame->Show(*card);
    _stackCountIcon->Render(*card);

    // The premium card is released instead of hidden, because other views may show the same one.
    const Ptr<GameObject> previousHold = std::exchange(_premiumHold, nullptr);
    Ptr<PremiumCard> premium;
    if (card->IllustType == CardIllustType::MaxLimitBreak) {
        _premiumHold = GameObject::Create("PremiumHold", &transform());
        premium = PremiumCardManager::Instance().GetOrCreate(*card, _premiumHold->transform());
    }
    // The old hold goes only after the new one exists, so a premium card used by both is held
    // throughout.
    if (previousHold)
        previousHold->Destroy();
    return BindAsync(premium ? LoadPremiumOrStillAsync(premium, *card) : LoadCardImageAsync(*card), *_cardIllust);
}

} // namespace Zav
