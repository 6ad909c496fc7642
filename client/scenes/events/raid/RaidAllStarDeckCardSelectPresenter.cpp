#include "client/scenes/events/raid/RaidAllStarDeckCardSelectPresenter.h"

#include "client/data/live/LiveStartRaidAllStarInfo.h"

COMPONENT(Zav::RaidAllStarDeckCardSelectPresenter)

namespace Zav {

Task<> RaidAllStarDeckCardSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartRaidAllStarInfo> raidInfo,
                                                           int index) {
    _titleHeaderModule->UpdateData(raidInfo->Master->Name, DefinedGameTextType::MemberChangeSelect);
    return AllStarUnitDeckCardSelectBase::InitializeAsync(std::move(raidInfo), index);
}

} // namespace Zav
