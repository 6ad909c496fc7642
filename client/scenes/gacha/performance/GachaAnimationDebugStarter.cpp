#include "client/app/ZavDebugStarter.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "engine/core/Random.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

#include <map>

namespace Zav {

/// Opens the draw animation with the configured cards, or with ten random ones that include a special one.
class GachaAnimationDebugStarter : public ZavDebugStarter<GachaAnimationPresenter> {
  public:
    FIELDS(_isAllNew, _gachaDrawMasterId, _useListedIds, _cardIds)

  protected:
    Task<> InitializeAsync(GachaAnimationPresenter& scene) override {
        const auto draw = GachaDrawMaster::GetOrDefault(_gachaDrawMasterId);
        GachaResponse response;
        for (int id : _useListedIds && !_cardIds.empty() ? _cardIds : DrawSpecialSet())
            response.DrawCards.push_back(ToGachaCard(id));
        for (size_t i = 0; i < std::min<size_t>(5, response.DrawCards.size()); ++i) {
            response.Cards.push_back(std::make_shared<Card>());
            response.Cards.back()->Id = response.DrawCards[i].CardId;
        }
        return scene.InitializeAsync(std::make_shared<GachaDrawData>(
            std::move(response), draw ? draw : GachaDrawMaster::FirstOrDefault(), true, 1));
    }

  private:
    static constexpr int Special = GachaAnimationConstValues::CpRarityId,
                         Anniversary = GachaAnimationConstValues::AnniversaryRarityId;

    GachaCard ToGachaCard(int cardId) const {
        return {cardId, _isAllNew ? GachaCardStatus::NewCard
                                  : Zarodor::Extensions::RandomOrDefault(ValuesOf<GachaCardStatus>())};
    }

    static std::vector<int> DrawSpecialSet() {
        std::map<int, std::vector<int>> cards; // by rarity id
        for (const auto& card : CardMaster::GetList())
            if (card->RarityId > 1)
                cards[card->RarityId].push_back(card->Id);
        int highest = 0;
        for (const auto& rarity : RarityMaster::GetList())
            highest = std::max(highest, rarity->Id);

        // The number of attempts is limited, because the tables may contain no special card.
        std::vector<int> drawn;
        bool isSpecial = false;
        for (int attempt = 0; !isSpecial && attempt < 100; ++attempt) {
            drawn.clear();
            for (int i = 0; i < 10; ++i) {
                const int rarity = Random::Shared().Int(2, highest);
                isSpecial |= rarity == Special || rarity == Anniversary;
                if (const int id =
                        Zarodor::Extensions::RandomOrDefault(cards[rarity == Special ? Anniversary : rarity]))
                    drawn.push_back(id);
            }
        }
        return drawn;
    }

    bool _isAllNew = false;
    int _gachaDrawMasterId = 0;
    bool _useListedIds = false;
    std::vector<int> _cardIds;
};

} // namespace Zav

COMPONENT(Zav::GachaAnimationDebugStarter)
