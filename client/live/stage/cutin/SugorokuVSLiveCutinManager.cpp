/*
 * Adds an opponent's side to the cut-ins: its cards are created from ids and loaded after the
 * player's, and the objects in _cutinObis are active only for its turns. Combo cut-ins pass
 * through only while skill cut-ins are enabled.
 */
#include "client/live/stage/cutin/SugorokuVSLiveCutinManager.h"

#include "client/data/options/Option.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::SugorokuVSLiveCutinManager)

namespace Zav {

Task<> SugorokuVSLiveCutinManager::InitializeAsync(Cards cards, std::vector<int> live2dIds,
                                                   std::vector<int> enemyCardIds, std::vector<int> playMainCardIds) {
    Cards enemyCards;
    // Unknown ids are dropped, so the opponent's member positions count only the cards that exist.
    for (const int id : enemyCardIds)
        if (CardMaster::GetOrDefault(id))
            enemyCards.push_back(Card::CreatePerfectCard(id));
    co_await LiveNormalCutinManager::InitializeAsync(std::move(cards), std::move(live2dIds),
                                                     std::move(playMainCardIds));
    co_await LoadEnemyAsync(std::move(enemyCards));
}

/// Skills have priority here: without their cut-ins there are none for combos either.
void SugorokuVSLiveCutinManager::OnEvaluated(Note& note, Evaluation evaluation) {
    if (Option::Current().ShowSkillCutin)
        LiveNormalCutinManager::OnEvaluated(note, evaluation);
}

void SugorokuVSLiveCutinManager::PlayAnimation(size_t i) {
    // Set again on each turn, because cut-ins of both sides share these objects.
    for (const Ptr<GameObject>& mark : _cutinObis)
        mark->SetActive(IsEnemyTurn());
    LiveNormalCutinManager::PlayAnimation(i);
}

} // namespace Zav
