#include "benchmarks/SampleGame.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardListPresenter.h"
#include "client/scenes/cards/decks/DeckRecommender.h"
#include "client/ui/cards/CardListView.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "shared/masters/CardMaster.h"

#include <random>

namespace Zav {
namespace {

/// The game with the sample content, and 2,000 copies of its cards at different stages of growth.
class ManyCards : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        std::mt19937 random(7);
        const auto table = CardMaster::GetList();
        const std::vector<CardMaster::Row> rows(table.begin(), table.end());
        cards.clear();
        while (cards.size() < 2000) {
            const auto card = Card::CreatePerfectCard(rows[random() % rows.size()]->Id, CardIllustType::Normal);
            card->Level.Value = 1 + int(random() % unsigned(card->MaxLevel()));
            cards.push_back(card);
        }
    }

    std::vector<CardPtr> cards;
};

/// The budget is 2 ms. The filters keep nearly every card, so that nearly all are sorted too.
BENCHMARK_DEFINE_F(ManyCards, SortAndFilter)(benchmark::State& state) {
    CardListModel model(cards);
    FilterSelections filters = model.CurrentSetting().FilterValues();
    filters[size_t(CardFilterType::Rarity)] = {2, 3, 4};
    filters[size_t(CardFilterType::Unit)] = {1, 2};
    filters[size_t(CardFilterType::Attribute)] = {1, 2, 3};
    model.UpdateSetting({int(state.range()), SortDirection::Descending, filters});
    for (auto _ : state)
        benchmark::DoNotOptimize(model.CurrentFilteredData());
    state.SetLabel(ToText(CardParameterType(state.range())));
}
BENCHMARK_REGISTER_F(ManyCards, SortAndFilter)
    ->Arg(int(CardParameterType::CardLevel))
    ->Arg(int(CardParameterType::TotalValue))
    ->Arg(int(CardParameterType::SkillName))
    ->Unit(benchmark::kMillisecond);

/// The budget is 1 ms. Every frame brings a new row into view, as the fastest flick does.
BENCHMARK_DEFINE_F(ManyCards, ScrollingFrame)(benchmark::State& state) {
    constexpr float RowHeight = 264, Rows = 200;
    auto& canvas = GameObject::CreateRect("Canvas").AddComponent<Canvas>();
    auto& list = AssetStore::BuiltIn()
                     ->Load<Template>(std::string(CardListView::TemplatePath))
                     ->Instantiate<CardListView>(&canvas.transform());
    application->RunFrame();
    list.Initialize(cards);
    float row = 0;
    const auto scroll = [&] {
        row = std::fmod(row + 1, 2 * Rows);
        list.ScrollTo((Rows - std::abs(row - Rows)) * RowHeight, {});
        RunPaintedFrame();
    };
    while (row < Rows) // loads the pictures
        scroll();
    for (auto _ : state)
        scroll();
}
BENCHMARK_REGISTER_F(ManyCards, ScrollingFrame)->Unit(benchmark::kMillisecond);

/// The budget is 20 ms.
BENCHMARK_DEFINE_F(ManyCards, RecommendDeck)(benchmark::State& state) {
    auto& owned = Player::Edit().Cards();
    for (int key = 0; const CardPtr& card : cards)
        owned[--key] = card;
    for (auto _ : state)
        benchmark::DoNotOptimize(DeckRecommender().Recommend({.Priority = DeckRecommender::SortOrder(state.range()),
                                                              .UnitId = 1,
                                                              .AttributeId = 1,
                                                              .Parameter = CardParameterType::Param0},
                                                             Player::GetMaxDeckCardNum()));
}
BENCHMARK_REGISTER_F(ManyCards, RecommendDeck)
    ->Arg(int(DeckRecommender::SortOrder::Unit))
    ->Arg(int(DeckRecommender::SortOrder::Parameter))
    ->Unit(benchmark::kMillisecond);

/// The budget is 20 ms: 16 cards for a tower, and their power.
BENCHMARK_DEFINE_F(ManyCards, RecommendAllStarDeck)(benchmark::State& state) {
    auto& owned = Player::Edit().Cards();
    for (int key = 0; const CardPtr& card : cards)
        owned[--key] = card;
    const auto tower = std::make_shared<LiveStartTowerInfo>(TowerStageListData{TowerStageMaster::First()});
    for (auto _ : state)
        tower->OnCardChanged(tower->GetRecommendCardIds());
}
BENCHMARK_REGISTER_F(ManyCards, RecommendAllStarDeck)->Unit(benchmark::kMillisecond);

/// The budget is 100 ms: the whole work of opening the screen, from the tap until it has faded in.
BENCHMARK_DEFINE_F(ManyCards, OpenScreen)(benchmark::State& state) {
    const auto open = [&] {
        Run(SceneManager::LoadSceneAsync<CardListPresenter>([&](CardListPresenter& screen) {
            return screen.InitializeAsync([](const CardPtr&) {}, cards, DefinedGameTextType::MemberList,
                                          std::make_shared<CardListContext>());
        }));
    };
    open(); // loads the shared modules and pictures
    for (auto _ : state)
        open();
}
BENCHMARK_REGISTER_F(ManyCards, OpenScreen)->Unit(benchmark::kMillisecond);

} // namespace

} // namespace Zav
