#include "client/api/ApiClient.h"
#include "client/data/live/LiveMode.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/player/Club.h"
#include "shared/player/Deck.h"
#include "shared/services/IQuestService.h"

namespace Zav {

/// A live of a tour. Its block may determine the deck.
class QuestMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsQuest(); }
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }

    Cards GetCards(const LiveStartInfo& live) const override {
        if (!live.HasQuestDeck())
            return LiveMode::GetCards(live);
        Cards cards = live.QuestBlockMaster->GetCards();
        cards.resize(std::min<size_t>(cards.size(), Deck::MainCardInDeckCount));
        return cards;
    }
    int GetDeckPower(LiveStartInfo& live) const override {
        return live.HasQuestDeck() ? live.QuestBlockMaster->DeckPower : LiveMode::GetDeckPower(live);
    }
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.QuestBlockMaster->GetClub();
    }

    /// Only values that the player could choose are sent.
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        const auto block = live->QuestBlockMaster;
        const int chartId = block->Map()->HasFixedChart() && block->ChartId > 0 ? 0 : FirstChartId(*live);
        const int deckId = live->HasQuestDeck() ? 0 : live->DeckId;
        auto result = co_await ApiClient::Create<IQuestService>().FinishAsync(request, chartId, deckId);
        result.Cards = GetCards(*live);
        co_return result;
    }
};

} // namespace Zav

LIVE_MODE(Zav::QuestMode)
