#pragma once
#include "client/app/screens/BGMAttribute.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

using Zarodor::Scene::SceneManager;

/// Base of the game's screens, and of modules shown with them.
class ZavModuleBase : public Zarodor::Scene::ModuleBase {
  public:
    /// An override must await this at its end.
    Task<> InitializeAsync() override;
    /// Plays the screen's music, shows its tips when it is opened for the first time, and unlocks its tutorial buttons.
    Task<> FinishOpenAsync() override;
    /// Like `FinishOpenAsync`, but completes when the tips are closed.
    Task<> FinishOpenAndAwaitTipsAsync();

    /// "MusicSelect" for the class MusicSelectPresenter: the name used in tables.
    std::string SceneName() const;
    /// The path of the images that explain the screen, with a placeholder for their number.
    std::string TipsPathFormat() const { return "ondemand/tips/" + SceneName() + "_{0:00}.jpg"; }

  protected:
    /// Empty for a screen that keeps the previous screen's music.
    virtual std::optional<BGMAttribute> Music() const { return {}; }

    /// Does nothing during the tutorial.
    Task<> ShowTipsOnce();
    /// Locks the screen's buttons that the tutorial has not reached.
    static Task<> SetAllTutorialButtonsLockAsync();
    static Task<> RenderAllTutorialButtonsAsync();

    /// A cue sheet that is played in place of `Music`.
    std::string _overrideBGMFilePath;

  private:
    void PlayMusic() const;
};

} // namespace Zav
