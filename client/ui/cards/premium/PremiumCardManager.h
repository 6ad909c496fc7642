#pragma once
#include "client/ui/cards/premium/PremiumCard.h"
#include "shared/player/Card.h"

namespace Zav {

/// Keeps one `PremiumCard` for each card that is on screen, shared by everything that shows it.
class PremiumCardManager : public Component {
  public:
    /// Cards stand this far apart in two columns, so that no camera sees a neighbour. The places repeat after
    /// `MaxCount`.
    static constexpr float XOffset = 120, YOffset = -60;
    static constexpr int MaxCount = 100;

    /// The one among the global objects.
    static PremiumCardManager& Instance();

    /// The premium card lives until every `context` that asked for it is destroyed.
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
