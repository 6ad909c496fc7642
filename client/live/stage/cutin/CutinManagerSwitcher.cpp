#include "client/live/stage/cutin/CutinManagerSwitcher.h"

#include "client/data/live/LiveMode.h"
#include "client/live/stage/cutin/LiveNormalCutinManager.h"
#include "client/live/stage/cutin/SugorokuVSLiveCutinManager.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "engine/core/GameObject.h"

COMPONENT(Zav::CutinManagerSwitcher)

namespace Zav {

void CutinManagerSwitcher::Prepare(std::shared_ptr<const LiveStartInfo> startInfo) {
    _startInfo = std::move(startInfo);
    const LiveCutins cutins = _startInfo->Mode().GetRules(*_startInfo).Cutins;
    if (cutins == LiveCutins::AllStar)
        _current = _tower;
    else if (cutins == LiveCutins::Versus)
        _current = _sugoroku;
    else
        _current = _normal;
    for (const auto& manager : std::array<Ptr<LiveCutinManagerBase>, 3>{_normal, _tower, _sugoroku})
        if (manager != _current)
            manager->gameObject().Destroy();
}

Task<> CutinManagerSwitcher::InitializeAsync(LiveCutinManagerBase::Cards cards, std::vector<int> live2dIds,
                                             std::vector<int> enemyCards) {
    std::vector<int> mainCardIds = _startInfo->GetPlayMainCardIds();
    if (_sugoroku)
        return _sugoroku->InitializeAsync(std::move(cards), std::move(live2dIds), std::move(enemyCards),
                                          std::move(mainCardIds));
    return _current->InitializeAsync(std::move(cards), std::move(live2dIds), std::move(mainCardIds));
}

} // namespace Zav
