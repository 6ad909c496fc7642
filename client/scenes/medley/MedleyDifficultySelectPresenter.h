#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/draw/Camera.h"

namespace Zav {

class DifficultySelectModel;
class MedleyChartDifficultySelector;
class ProfileView;
struct LiveStartInfo;

/// Shows the club that a medley comes from: the club itself behind the screen, and its owner.
class MedleyDifficultySelectClubInfo : public Component {
  public:
    Task<> SetDataAsync(std::shared_ptr<LiveStartInfo> startInfo);

    FIELDS(_profile, _liveViewButton, _itemListButton, _clubCamera)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Button> _liveViewButton, _itemListButton;
    Ptr<Camera> _clubCamera;
};

/// The screen for choosing the difficulty of each song in a medley.
class MedleyDifficultySelectPresenter : public StandardSceneBase {
  public:
    using Models = std::vector<std::shared_ptr<DifficultySelectModel>>; ///< by song

    /// Opens the screen without waiting for it. `startInfo` describes the kind of medley; null for a normal one.
    static void Load(std::vector<int> musicIds, std::shared_ptr<LiveStartInfo> startInfo);

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, Models models);
    Task<> InitializeForDebugStarterAsync(std::shared_ptr<LiveStartInfo> startInfo, Models models) {
        return InitializeAsync(std::move(startInfo), std::move(models));
    }
    Task<> FinishOpenAsync() override;

    FIELDS(_selector, _decideButton, _clubView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }

  private:
    Ptr<MedleyChartDifficultySelector> _selector;
    Ptr<Button> _decideButton;
    Ptr<MedleyDifficultySelectClubInfo> _clubView;
    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Live;
};

} // namespace Zav
