/*
 * Drives three linked lists in a sample scene: choosing a group loads its progress and lists its
 * steps, and choosing a step lists its missions. Start connects the handlers and makes the first
 * choice, which sets off the rest. The handlers share _context, which ShowGroupAsync fills and
 * ShowStep reads.
 */
#include "client/api/ApiClient.h"
#include "client/scenes/missions/MissionSelectors.h"
#include "client/ui/missions/MissionCell.h"
#include "shared/services/IMissionService.h"

namespace Zav {
namespace {

/// Fills `Selectors.scene`: the chosen group decides which steps are shown, and the chosen step which missions.
class SampleMissionSelectors : public Component {
  public:
    // The handlers are subscribed before any data is set, so that the first selection goes the
    // same way as a player's choice. Index 2 stands for the third id in the list below, group 7.
    void Start() override {
        _groups->OnSelectChanged().Subscribe(
            [this](int index) { ShowGroupAsync(_groups->Data()[size_t(index)].first).Forget(); });
        _steps->OnSelectChanged().Subscribe([this](int index) { ShowStep(_steps->Data()[size_t(index)]->Id); });
        std::vector<MissionBanner> banners;
        for (int id : {1, 5, 7, 8, 10, 11})
            banners.emplace_back(MissionGroupMaster::Get(id), 0);
        _groups->SetData(std::move(banners));
        _groups->Select(2);
    }

    // Lists the three views the scene connects. The context is left out because it is filled at
    // run time.
    FIELDS(_groups, _steps, _missions)

  private:
    // Asks for the progress of the group's whole category, then lists only the panels of this
    // group. The context has to be set before the first step is selected, since ShowStep works out
    // its values from it.
    Task<> ShowGroupAsync(MissionGroupMaster::Row group) {
        const auto progress = co_await ApiClient::Create<IMissionService>().GetMissionDetailsAsync(group->Category);
        _context.MissionGroupStateDataList = std::make_shared<OrderedMap<int, MissionGroupState>>(progress.Groups);
        _missions->Initialize(_context);
        std::vector<MissionPanelMaster::Row> panels;
        for (const auto& panel : MissionPanelMaster::GetList())
            if (panel->GroupId == group->Id)
                panels.push_back(panel);
        _steps->SetData(std::move(panels));
        _steps->Select(0);
    }
    void ShowStep(int id) {
        std::vector<MissionCellModel> rows;
        // A row needs its value when it is made, but the model is what computes it. So a temporary
        // model with 0 is asked for the value first, and the row that is kept is built with the
        // answer.
        for (const auto& mission : MissionDetailMaster::GetList())
            if (mission->PanelId == id)
                rows.emplace_back(mission, MissionCellModel(mission, 0).GetMissionConditionValue(_context));
        _missions->SetList(std::move(rows));
    }

    Ptr<MissionBannerSelector> _groups;
    Ptr<MissionStepSelector> _steps;
    Ptr<MissionCellListView> _missions;
    MissionCellContext _context;
};

} // namespace
} // namespace Zav

COMPONENT(Zav::SampleMissionSelectors)
