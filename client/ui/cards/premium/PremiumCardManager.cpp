/*
 * Hands out one shared premium card per card id and counts its users. Each GetOrCreate ties a
 * release to the caller's context, and the last release destroys the object. Awake must have run
 * before Instance is used.
 */
#include "client/ui/cards/premium/PremiumCardManager.h"

#include "engine/core/Disposable.h"

COMPONENT(Zav::PremiumCardManager)

namespace Zav {
namespace {

Ptr<PremiumCardManager> manager;

} // namespace

PremiumCardManager& PremiumCardManager::Instance() { return *manager; }

void PremiumCardManager::Awake() {
    // A second manager destroys its own object, so the first one and its cache stay in use.
    if (manager)
        gameObject().Destroy();
    else
        manager = this;
}

Ptr<PremiumCard> PremiumCardManager::GetOrCreate(const Card& card, Component& context) {
    PremiumCardInstance& instance = _premiumCardInstanceCache[card.Id];
    if (!instance.PremiumCard) {
        instance = {Copy(*_premiumCard, &transform())};
        instance.PremiumCard->Initialize(card.Id);
        ++_count;
        // The counter is raised before this, so the first card is at (120, -60), the second at (0,
        // -120) and the hundredth at (0, 0).
        instance.PremiumCard->transform().SetLocalPosition(
            {float(_count % 2) * XOffset, float(_count % MaxCount) * YOffset, 0});
        instance.PremiumCard->gameObject().SetActive(true);
    }
    ++instance.ReferenceCount;
    // Manager or card may be gone before the context is, so both pointers are checked before the
    // release.
    Disposable([self = Ptr<PremiumCardManager>(this), id = card.Id, premium = instance.PremiumCard] {
        if (self && premium)
            self->Release(id, premium);
    }).AddTo(context);
    return instance.PremiumCard;
}

void PremiumCardManager::Release(int cardId, const Ptr<PremiumCard>& premium) {
    if (--_premiumCardInstanceCache.at(cardId).ReferenceCount > 0)
        return;
    // The entry is removed together with the object, so the next request creates a new one.
    _premiumCardInstanceCache.erase(cardId);
    premium->gameObject().Destroy();
}

} // namespace Zav
