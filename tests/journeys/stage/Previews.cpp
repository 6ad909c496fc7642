/*
 * Shows parts of the live stage: raid bosses, start and cut-in animations, score views, tower
 * bonuses and card comparisons. The two boss previews look up the LiveCharacterManager of a song
 * and so need one to be running. The others bring their own parts, mostly fed with cards that
 * TakeCards picks from the player's account and placed by PlaceAsync, which loads a template and
 * puts an instance on the preview stage.
 */
#include "client/data/player/Player.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "client/live/stage/intro/GrowthStartCutinModule.h"
#include "client/live/stage/intro/TowerStartCutinModule.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/live/stage/views/MultiPlayerScoreView.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "client/ui/decks/bonus/TowerBonusView.h"
#include "engine/core/Scene.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/TowerMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

constexpr int Boss = 41;

// Takes cards in the order of the account's map, not by strength or date. An account with fewer
// cards than count gives a shorter list, so a caller that uses a fixed index relies on the account
// being large enough.
std::vector<std::shared_ptr<Card>> TakeCards(size_t count) {
    std::vector<std::shared_ptr<Card>> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        if (cards.size() < count)
            cards.push_back(card);
    return cards;
}

// The path is taken by value, so that the coroutine keeps its own copy while the template loads.
// Both anchors sit at the middle of the stage, which makes the position an offset from there: {0,
// 0} is the centre, and {-400, 0} and {400, 0} put two views side by side.
template <class T> Task<Ptr<T>> PlaceAsync(std::string path, Vector2 position, Vector2 size) {
    const auto part = co_await Template::LoadAsync<T>(path);
    T& made = part->template Instantiate<T>(&Preview::Stage());
    RectTransform& rect = made.gameObject().rect();
    rect.SetAnchorMin({0.5f, 0.5f});
    rect.SetAnchorMax({0.5f, 0.5f});
    rect.SetSize(size);
    rect.SetAnchoredPosition(position);
    co_return Ptr<T>(made);
}

} // namespace

// These two bring an opponent into the song that is running.

PREVIEW(BossInSong) {
    return Scenes::Find<LiveCharacterManager>()->BeginRaidAsync(*RaidBossMaster::Get(Boss), {}, false);
}

PREVIEW(CheeredBossInSong) {
    const auto manager = Scenes::Find<LiveCharacterManager>();
    // Ends the raid that may be running, because the boss is then fetched from under the manager
    // and shown directly, without BeginRaidAsync.
    manager->EndRaid();
    const auto boss = manager->transform().Find("RaidBossSupport")->GetComponent<RaidBossCharacter>();
    co_await boss->ShowAsync(*RaidBossMaster::Get(Boss), {}, true);
    boss->OnScoreRankChanged(ScoreRank::SS);
    // Forty attacks with a pause of 0.3 after each, 12 in all by the measure of Delay.
    for (int i = 0; i < 40; ++i) {
        boss->Attack();
        co_await Delay(0.3f);
    }
}

PREVIEW(BattleStart) {
    // This cut-in wants the masters of the cards, not the account's cards, so they are collected
    // first.
    LiveStartCutinModuleBase::Cards cards;
    for (const auto& card : TakeCards(4))
        cards.push_back(card->Master());
    return GrowthStartCutinModule::ShowAsync(cards, "ondemand/event/growth_enemy/growth_enemy_normal_random_3_0.png",
                                             "ondemand/event/slot/Slot_BG_0.jpg", nullptr);
}

PREVIEW(AllStarStart) { return TowerStartCutinModule::ShowAsync(TakeCards(16), nullptr); }

PREVIEW(TowerCutin) {
    const auto part = co_await Template::LoadAsync<TowerCutinManager>("live/cutin/CardCutin");
    auto& cutins = part->Instantiate<TowerCutinManager>(&Preview::Stage());
    // Awaited before Play, since this call hands over the cards and Play is then told NoCard.
    co_await cutins.InitializeAsync(TakeCards(3), {}, {});
    cutins.Play(LiveCutinManagerBase::NoCard, false);
}

PREVIEW(RoomScores) {
    const std::array names = {"Player", "<b>Somebody with a long name", "Mo", "夜の港"};
    std::vector<Ptr<MultiPlayerScoreView>> views;
    // Scores rise while ranks fall: the views get 0, 412345, 824690 and 1237035 points with the
    // ranks 3, 2, 1 and 0, so the highest score has rank 0.
    for (size_t i = 0; i < names.size(); ++i) {
        // This reference holds only until the next emplace_back, which may move the elements of
        // the vector, so it is not used beyond its own round.
        const auto& view =
            views.emplace_back(co_await PlaceAsync<MultiPlayerScoreView>("live/PlayerScore", {}, {320, 96}));
        view->SetUser(names[i], MultiLiveConsts::PlayerTextColor[i], true);
        view->SetScore(int(i) * 412345);
        view->SetRank(int(names.size() - 1 - i));
    }
    views[1]->PlayFeverAvailable();
}

PREVIEW(TowerBonuses) {
    // A tower put together by hand, so that cards, characters and attributes all have a bonus at
    // once. The second view below gets an untouched TowerMaster for comparison.
    TowerMaster tower;
    for (const auto& card : TakeCards(3))
        tower.BonusCardIds.push_back(card->Id);
    tower.SpecificBonusCharacterIds = {1, 2, 3};
    tower.BonusAttributeIds = {1, 3};
    tower.CharacterMatchParameterBonusId = tower.AttributeMatchParameterBonusId = 1;
    tower.CardMatchParameterBonusIds = {2};
    (co_await PlaceAsync<TowerBonusView>("ui/decks/TowerBonusView", {-400, 0}, {720, 800}))->SetData(tower);
    (co_await PlaceAsync<TowerBonusView>("ui/decks/TowerBonusView", {400, 0}, {720, 800}))->SetData(TowerMaster());
}

PREVIEW(SkillComparison) {
    // At least six cards are needed, since the skill to compare with is taken from cards[5].
    const auto cards = TakeCards(8);
    const Card& card = *cards[0];
    const auto comparator =
        co_await PlaceAsync<CardOverwriteComparator>("ui/cards/CardOverwriteComparator", {-300, 300}, {800, 216});
    comparator->CompareOverwriteSkill(&card, cards[5]->Master()->SkillId, 10);
    const auto grown =
        co_await PlaceAsync<CardOverwriteComparator>("ui/cards/CardOverwriteComparator", {-300, 50}, {800, 216});
    grown->CompareOverwriteSkill(&card, {}, 10);
    // Rows are 112 apart and 104 high, which leaves a gap of 8. A type with the value 0 lies at
    // -150 and compares 900 with 700, the value 1 lies at -262 and compares 900 with 900, and the
    // value 2 compares 900 with 1100: one row each for less, equal and more.
    for (CardParameter type : ValuesOf<CardParameter>()) {
        const auto row = co_await PlaceAsync<CardOverwriteComparatorView>("ui/cards/CardOverwriteComparison",
                                                                          {-300, -150 - 112 * float(type)}, {800, 104});
        row->CompareParameter(type, 900, 700 + 200 * int(type));
    }
    const auto parameters = co_await PlaceAsync<EventGrowthMemberParametersView>("ui/cards/EventGrowthMemberParameters",
                                                                                 {500, 0}, {480, 400});
    const SkillParameter skill(card);
    parameters->SetData(card.GetParameters(std::array{1, 1, 1}), &skill);
}

} // namespace Zav
