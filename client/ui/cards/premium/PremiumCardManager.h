#pragma once
#include "client/ui/cards/premium/PremiumCard.h"
#include "shared/player/Card.h"

namespace Zav {

/// Keeps one `PremiumCard` for each visible card, shared by all views of it.
class PremiumCardManager : public Component {
  public:
    /// The distance between cards, which are placed in two columns, so that no camera sees a neighbour. The positions
    /// repeat after `MaxCount`.
    static constexpr float XOffset = 120, YOffset = -60;
    static constexpr int MaxCount = 100;

    /// The instance among the global objects.
    static PremiumCardManager& Instance();

    /// The premium card exists until every `context` that requested it is destroyed.
    Ptr<PremiumCard> GetOrCreate(const Card& card, Component& context);

    void Awake() override;

    FIELDS(copied(_premiumCard))

  private:
    struct PremiumCardInstance {
        Ptr<Zav::PremiumCard> PremiumCard;
        int ReferenceCount = 0;
    };
    void Release(int cardId, const Ptr<PremiumCard>& premium);

    Ptr<PremiumCard> _premiumCard;
    int _count = 0;
    std::map<int, PremiumCardInstance> _premiumCardInstanceCache;
};

} // namespace Zav
