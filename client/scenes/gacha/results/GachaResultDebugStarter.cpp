/*
 * Generates a draw response and opens the result screen with it, without asking the server. The
 * card ids come from the listed ones or from the player's newest cards, and each gets a random
 * status that suits its rarity. The same draw also fills the audition results, so the response
 * serves both kinds of footer.
 */
#include "client/app/ZavDebugStarter.h"
#include "client/data/player/OwnedCards.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// Opens the result screen directly, with a generated draw.
class GachaResultDebugStarter : public ZavDebugStarter<GachaResultPresenter> {
  public:
    FIELDS(_gachaDrawMasterId, _useListedIds, _cardIds)

  protected:
    Task<> InitializeAsync(GachaResultPresenter& screen) override {
        // An id without a row falls back to the first draw master below.
        const auto draw = GachaDrawMaster::GetOrDefault(_gachaDrawMasterId);
        return screen.InitializeAsync(
            std::make_shared<GachaDrawData>(MakeResponse(), draw ? draw : GachaDrawMaster::FirstOrDefault(), true, 1));
    }

  private:
    static constexpr size_t CardCount = 10;

    std::vector<int> GetNewestCards() const {
        std::vector<std::shared_ptr<Card>> cards = GetOwnedCards();
        std::ranges::stable_sort(cards, std::greater(), &Card::AcquisitionDate);
        // The minimum keeps resize from growing the vector with null cards when the player owns
        // fewer than ten.
        cards.resize(std::min(cards.size(), CardCount));
        std::vector<int> ids;
        for (const auto& card : cards)
            ids.push_back(card->Id);
        return ids;
    }

    // Picks at random and ignores what the player owns, so a card may be shown as new although it
    // is owned.
    static GachaCardStatus DrawStatus(int cardId) {
        using enum GachaCardStatus;
        return Zarodor::Extensions::RandomOrDefault(CardMaster::Get(cardId)->RarityId < 3
                                                        ? std::vector{NewCard, DuplicateNone}
                                                        : std::vector{NewCard, AddDuplicate, RoyalStock});
    }

    GachaResponse MakeResponse() const {
        const std::vector<int> ids = _useListedIds ? _cardIds : GetNewestCards();
        GachaResponse response;
        for (int id : ids)
            response.DrawCards.push_back({id, DrawStatus(id)});
        // Half of the draw, at most 5, is also returned as card objects: 10 ids give 5, 7 give 3,
        // and 15 still give 5.
        for (size_t i = 0; i < std::min(CardCount, ids.size()) / 2; ++i) {
            response.Cards.push_back(std::make_shared<Card>());
            response.Cards.back()->Id = ids[i];
        }
        response.Stocks[StockMaster::SoundShellId] = 9999;
        // Ten identical results, each with all the drawn cards.
        response.AuditionCards.assign(10, response.DrawCards);
        return response;
    }

    int _gachaDrawMasterId = 0;
    bool _useListedIds = false;
    std::vector<int> _cardIds;
};

} // namespace Zav

COMPONENT(Zav::GachaResultDebugStarter)
