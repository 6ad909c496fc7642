#include "client/scenes/challenges/tower/TowerDeckCardSelectPresenter.h"

#include "client/data/live/LiveStartTowerInfo.h"

COMPONENT(Zav::TowerDeckCardSelectPresenter)

namespace Zav {

Task<> TowerDeckCardSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartTowerInfo> towerInfo, int index) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Tower, DefinedGameTextType::MemberChangeSelect);
    return AllStarUnitDeckCardSelectBase::InitializeAsync(std::move(towerInfo), index);
}

} // namespace Zav
