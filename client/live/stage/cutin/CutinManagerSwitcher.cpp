#include "client/live/stage/cutin/CutinManagerSwitcher.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/live/stage/cutin/LiveNormalCutinManager.h"
#include "client/live/stage/cutin/SugorokuVSLiveCutinManager.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "engine/core/GameObject.h"

COMPONENT(Zav::CutinManagerSwitcher)
COMPONENT(Zav::SugorokuVSLiveCutinManager)

namespace Zav {

void CutinManagerSwitcher::Prepare(std::shared_ptr<const LiveStartInfo> startInfo) {
    _startInfo = std::move(startInfo);
    if (_startInfo->IsTower() || _startInfo->IsRaidAllStar())
        _current = _tower;
    else if (_startInfo->IsSugoroku() && _startInfo->SugorokuInfo->IsVSLive)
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
