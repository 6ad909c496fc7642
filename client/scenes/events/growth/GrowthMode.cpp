#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/intro/GrowthStartCutinModule.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ILiveService.h"

namespace Zav {

/// A battle of a growth event, with the members that were trained on its map.
class GrowthMode : public DeckMode {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override {
        return {.Goal = LiveGoal::Target,
                .AllowsLaneShuffle = false,
                .RetireQuestion = DefinedGameTextType::LiveGrowthRetireConfirm,
                .ShowsEventBoost = false,
                .HasBattleResult = true};
    }
    std::shared_ptr<Card> GetLeader(const LiveStartInfo& live) const override {
        const Cards cards = GetCards(live);
        return cards.empty() ? nullptr : cards.front();
    }
    int GetEventAggregationId(const LiveStartInfo& live) const override {
        const auto enemy = live.GrowthInfo->BattleEnemyMaster();
        return enemy ? enemy->AggregationId : 0;
    }

    /// The last opponent has an introduction of its own.
    std::optional<Task<>> IntroduceAsync(const LiveStartInfo& live,
                                         const Ptr<Zarodor::Scene::IModule>& caller) const override {
        const auto enemy = live.GrowthInfo->BattleEnemyMaster();
        if (!enemy || enemy->EnemyType == GrowthEnemyType::Normal)
            return std::nullopt;
        LiveStartCutinModuleBase::Cards cards;
        for (const auto& card : GetCards(live))
            cards.push_back(card->Master());
        return GrowthStartCutinModule::ShowAsync(std::move(cards), enemy, caller);
    }

    void Prepare(const LiveStartInfo& live, const std::shared_ptr<LiveModel>& model) const override {
        if (const auto enemy = live.GrowthInfo->BattleEnemyMaster())
            model->SetGrowthEnemy(*enemy, live.GrowthInfo->Parameters.Parameters);
    }
    Task<> ShowOpponentAsync(const LiveStartInfo& live, LiveCharacterManager& characters, const std::vector<int>&,
                             LiveStageState state) const override {
        return state == LiveStageState::BecomesPicture ? Done() : characters.BeginGrowthVSAsync(*live.GrowthInfo);
    }

    LiveFinishType GetFinishType(const LiveStartInfo&, const ScoreData&) const override {
        return LiveFinishType::LiveFinish;
    }
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto result = co_await ApiClient::Create<ILiveService>().FinishAsync(request);
        if (result.Cards.empty())
            result.Cards = GetOwnCopies(GetCards(*live));
        co_return result;
    }

    bool HasExit(LiveResultExit exit, const LiveResultData& result) const override {
        if (exit == LiveResultExit::Back)
            return result.LiveStartInfo->GrowthInfo->IsCleared(result.LiveModel->Score()) &&
                   std::ranges::any_of(result.LiveResult.EventData, [](const EventResponse& event) {
                       const auto* growth = std::get_if<EventGrowthData>(&event.EventData);
                       return growth && growth->IsStarted;
                   });
        return exit != LiveResultExit::Recommendations && exit != LiveResultExit::Story &&
               DeckMode::HasExit(exit, result);
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.GrowthInfo.get(); }

  private:
    /// The results store their cards, so members of a run must not take the place of the player's own cards.
    static Cards GetOwnCopies(Cards members) {
        for (auto& card : members)
            card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), card->Id, card);
        return members;
    }
};

} // namespace Zav

LIVE_MODE(Zav::GrowthMode)
