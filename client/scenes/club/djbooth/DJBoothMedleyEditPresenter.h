#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class MedleyMusicSelectWindowView;
class MusicSelectModule;
class TutorialNavigator;

/// The screen for choosing the songs of a set list in the player's club.
class DJBoothMedleyEditPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int setlistId);
    Task<> FinishOpenAsync() override;

    FIELDS(_musicSelectWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    /// `musicIds` contains 0 for each empty position.
    Task<> DecideAsync(int setlistId, std::vector<int> musicIds);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MedleyMusicSelectWindowView> _musicSelectWindow;
    Ptr<TutorialNavigator> _tutorialNavigator;
};

} // namespace Zav
