#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class BeginnersMissionCellListView;

/// The progress of the first tutorial on this screen.
enum class TutorialBeginnersMissionProgress { None = 0, NextGacha = 10, NextChangeDeck = 20 };

/// The missions that guide a new player through the game. Available rewards are collected when the screen opens.
class BeginnersMissionPresenter : public StandardSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    static inline PerLogin<TutorialBeginnersMissionProgress> TutorialProgress;
    static void ResetTutorialProgress() { TutorialProgress = TutorialBeginnersMissionProgress::None; }

    MODULES(StandardSceneBase, _characterModule)

    Task<> InitializeAsync() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _cellView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_mission.jpg"; }
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Mission); }

  private:
    Task<> ShowCharacterAsync();
    Task<> ContinueFirstTutorialAsync();
    void PointHome();

    Ptr<CharacterModule> _characterModule;
    Ptr<BeginnersMissionCellListView> _cellView;
    CancellationToken _left; ///< cancelled when the player leaves for the title, even while the screen opens
};

} // namespace Zav
