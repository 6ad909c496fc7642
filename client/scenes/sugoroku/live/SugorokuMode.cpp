#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "client/data/player/Player.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/Deck.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

/// A live of the board game, with the cards of the run: four main ones and their support.
class SugorokuMode : public DeckMode {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }
    Cards GetCards(const LiveStartInfo& live) const override { return live.SugorokuInfo->MainCards(); }

    std::vector<int> GetClothIds(const LiveStartInfo& live) const override {
        std::vector<int> ids;
        for (const auto& card : GetCards(live))
            ids.push_back(card->Master()->GetClothCardId(Player::Data()->CharacterClothes));
        return ids;
    }

    int GetDeckPower(LiveStartInfo& live) const override { return live.SugorokuInfo->GetTotalDeckPower(); }

    /// Those of the player's own copies of the cards.
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo& live, int /*deckId*/) const override {
        PassiveSkillCards active;
        if (live.SugorokuInfo->HasHandicap(SugorokuHandicapType::RestrictPassive))
            return active;
        const auto cards = live.SugorokuInfo->ValidCards();
        for (size_t slot = 0; slot < cards.size(); ++slot)
            if (auto own = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), cards[slot]->Id))
                active.emplace_back(std::move(own), slot >= Deck::MainCardInDeckCount);
        return active;
    }

    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.SugorokuInfo->GetForceDisplayClub();
    }

    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel> model,
                                 LiveFinishRequest request) const override {
        const auto& enemy = model->EnemyLiveModel();
        const SugorokuLiveFinishRequest whole{std::move(request), live->SugorokuInfo->MapMaster->Id,
                                              live->SugorokuInfo->BattleEnemyId, enemy ? enemy->Score() : 0};
        auto answer = co_await ApiClient::Create<ISugorokuService>().FinishLiveAsync(whole);
        live->SugorokuInfo->Result = std::move(answer.SugorokuLiveResult);
        co_return std::move(answer);
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.SugorokuInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::SugorokuMode)
