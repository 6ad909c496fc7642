#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/BoxGachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class BoxGachaInformationView;
class BoxGachaResultView;

/// The screen for drawing rewards from a box with limited contents. The player chooses the featured reward.
class BoxGachaPresenter : public StandardSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// `backgroundImagePath` may be empty. The gacha's own background takes precedence.
    Task<> InitializeAsync(BoxGachaMaster::Row master, std::string backgroundImagePath);
    Task<> OpenAsync() override;

    Task<> UpdateStatusAsync(BoxGachaMaster::Row master);
    Task<> SetJackpotAsync(int boxGachaId, int jackpotId);
    Task<> DrawAsync(int boxGachaId, int drawCount);
    Task<> ShiftNextBoxAsync(int boxGachaId);
    /// Returns the chosen row, or 0.
    Task<int> CreateSelectJackpotPopupAsync(BoxGachaMaster::Row master);

    MORE_FIELDS(StandardSceneBase, _infoView, _resultView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override {
        return _backgroundImagePath.empty() ? BackgroundModule::Mode::Basic : BackgroundModule::Mode::Texture;
    }
    std::string BackgroundTexturePath() const override { return _backgroundImagePath; }

  private:
    /// Runs one step at a time, and ignores other taps meanwhile.
    Task<> RunAsync(std::function<Task<>()> step);
    Task<> ChooseJackpotAsync();
    Task<> ShowResultAsync(BoxGachaResponse response, int drawCount);
    Task<> ReturnToBoxAsync();

    Ptr<CharacterModule> _characterModule;
    Ptr<BoxGachaInformationView> _infoView;
    Ptr<BoxGachaResultView> _resultView;

    BoxGachaMaster::Row _boxGachaMaster;
    BoxGachaStatus _gachaStatus;
    std::string _backgroundImagePath;
    bool _isBusy = false;
};

} // namespace Zav
