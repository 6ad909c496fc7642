#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class GradeSelectInfoView;
class GradeSelectListView;
class ReachedHighestGradeView;

/// The grades of the season, displayed as the floors of a tower. The screen also grants the rewards of grades that were
/// just passed.
class GradeSelectPresenter : public StandardSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    using PanelStates = OrderedMap<int, MissionPanelState>;
    using Missions = std::vector<MissionDetailMaster::Row>;

    MODULES(StandardSceneBase, _characterModule)

    /// Opens the deck selection for a grade, or this screen if the player cannot attempt it.
    static Task<> OpenGradeAsync(int gradeId);

    Task<> InitializeAsync() override;
    Task<> FinishOpenAsync() override;

    Task<> GetRewardAsync();
    Task<> PlayReceiveRewardEffect(PanelStates gradePanelStates, Missions receiveGradeDetails);
    void SelectNextGrade() { _onRewardEffectCompleted.Publish({}); }
    /// Returns the rows from the lowest grade to the highest.
    static std::vector<GradeRow> CreateListCellModels(const Missions& details);
    void SetGradeList(std::vector<GradeRow> models, std::shared_ptr<GradeSelectListCellContext> context);
    void MoveToSelectCell(const GradeRow& model);
    void SetGradeInfo(const GradeRow& model, const GradeSelectListCellContext& context);
    /// How far the city in the background is scrolled below the window.
    Vector2 GetBuildingPosition() const;

    MORE_FIELDS(StandardSceneBase, _gradeSelectListView, _gradeSelectInfoView, _reachedHighestGradeView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::GradeSelect; }

  private:
    static Task<PanelStates> LoadPanelStatesAsync();
    GradeRow FindFirstSelected(const std::vector<GradeRow>& rows, int maxGradeStep) const;
    void Listen(const std::vector<GradeRow>& rows);
    void AlignBackground(float position);
    void Select(const GradeRow& model);

    Ptr<CharacterModule> _characterModule;
    Ptr<GradeSelectListView> _gradeSelectListView;
    Ptr<GradeSelectInfoView> _gradeSelectInfoView;
    Ptr<ReachedHighestGradeView> _reachedHighestGradeView;

    std::vector<MissionPanelState> _receiveRewardGrades; ///< grades that were passed but not rewarded yet
    std::shared_ptr<GradeSelectListCellContext> _context;
    GradeRow _selectedModel;
    Subject<> _onRewardEffectCompleted;
};

} // namespace Zav
