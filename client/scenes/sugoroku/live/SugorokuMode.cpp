#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/intro/GrowthStartCutinModule.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/Deck.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

/// A live of the board game, with the cards of the run: four main ones and their support.
class SugorokuMode : public DeckMode {
  public:
    std::string GetName(const LiveStartInfo&) const override { return ToText(DefinedGameTextType::Sugoroku); }
    LiveRules GetRules(const LiveStartInfo& live) const override {
        return {.Cutins = live.SugorokuInfo->IsVSLive ? LiveCutins::Versus : LiveCutins::Usual,
                .AllowsLaneShuffle = false,
                .RetireQuestion = DefinedGameTextType::LiveSugorokuRetireConfirm,
                .CountsForFanActivity = false};
    }
    Cards GetCards(const LiveStartInfo& live) const override { return live.SugorokuInfo->MainCards(); }

    std::optional<Task<>> IntroduceAsync(const LiveStartInfo& live,
                                         const Ptr<Zarodor::Scene::IModule>& caller) const override {
        const auto enemy = GetEnemy(live);
        if (!enemy)
            return std::nullopt;
        LiveStartCutinModuleBase::Cards cards;
        for (const auto& card : GetCards(live))
            cards.push_back(card->Master());
        return GrowthStartCutinModule::ShowAsync(std::move(cards), enemy, live.SugorokuInfo->MapMaster, caller);
    }
    Task<int64_t> StartAsync(Live live) const override {
        return ApiClient::Create<ISugorokuService>().StartLiveAsync(live->SugorokuInfo->ToRequest(live->ChartIds()));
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

    /// Without an opponent only the end of the song is played.
    ChartSectionType GetSection(const LiveStartInfo& live) const override {
        return live.SugorokuInfo->IsVSLive ? ChartSectionType::Full : ChartSectionType::End;
    }
    bool WantsMovie(const LiveStartInfo& live, bool isChosen) const override {
        return isChosen && live.SugorokuInfo->IsVSLive;
    }
    void Prepare(const LiveStartInfo& live, const std::shared_ptr<LiveModel>& model) const override {
        if (live.SugorokuInfo->IsVSLive)
            model->SetSugorokuEnemy(live.SugorokuInfo->GetEnemyMaster().get(), live.SugorokuInfo->LiveData);
    }
    Task<> ShowOpponentAsync(const LiveStartInfo& live, LiveCharacterManager& characters, const std::vector<int>&,
                             LiveStageState state) const override {
        const auto enemy = GetEnemy(live);
        return enemy && state != LiveStageState::Picture
                   ? characters.BeginRaidAsync(*enemy, state == LiveStageState::BecomesPicture)
                   : Done();
    }
    std::vector<int> GetOpponentCardIds(const LiveStartInfo& live) const override {
        const auto enemy = GetEnemy(live);
        return enemy ? enemy->CardIds : std::vector<int>();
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

    bool HasExit(LiveResultExit exit, const LiveResultData&) const override { return exit == LiveResultExit::Map; }
    /// The board shows what the live has brought. Nothing that came before lies below it, except the list of maps.
    Task<bool> LeaveAsync(Result result) const override {
        co_await SceneManager::LoadSceneAsync<SugorokuMapViewPresenter>(
            [=](SugorokuMapViewPresenter& board) { return board.InitializeWithDataAsync(result); });
        SceneManager::ClearBackSceneStack();
        SceneManager::PushSceneLoadStack<SugorokuMapSelectPresenter>();
        SceneManager::PushSceneLoadStack<SugorokuMapViewPresenter>(
            [mapId = result->LiveStartInfo->SugorokuInfo->MapMaster->Id](SugorokuMapViewPresenter& board) {
                return board.InitializeAsync(mapId, false);
            });
        co_return true;
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.SugorokuInfo.get(); }

  private:
    static SugorokuEnemyMaster::Row GetEnemy(const LiveStartInfo& live) {
        return live.SugorokuInfo->IsVSLive ? live.SugorokuInfo->GetEnemyMaster() : nullptr;
    }
};

} // namespace Zav

LIVE_MODE(Zav::SugorokuMode)
