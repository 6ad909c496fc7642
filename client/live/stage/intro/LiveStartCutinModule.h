#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/sound/CuePlayer.h"
#include "engine/ui/RawImage.h"
#include "framework/scene/IModule.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// Covers a screen that starts a live until the live has loaded. The next screen load removes it together with the
/// screen below.
class LiveStartCutinModuleBase : public Zarodor::Scene::ModuleBase {
  public:
    using Cards = std::vector<CardMaster::Row>;

    /// Plays a deck character's voice. Completes when the cut-in is fully visible. Caller and character may be null.
    Task<> ShowAsync(Ptr<IModule> caller, CharacterMaster::Row character, Cards playMainCards);
    Task<> CloseAsync() override;

    /// Some cards have a special voice for a live's start during certain periods. If one of them plays, this sets its
    /// character and cue.
    static void TryResolveConditionVoice(const Cards& playMainCards, CharacterMaster::Row& character, int& cueId);

    /// Cancels the start: shows the screen below again, and resumes its music.
    static Task<> CancelAsync();

    FIELDS(own(_animation), _hideAnimationClip)

  protected:
    /// Shows the cut-in with the voice of one of the cards once its pictures have loaded. A failure cancels the start.
    Task<> IntroduceAsync(Task<> loading, Ptr<IModule> caller, Cards cards);

    Playback _sePlayback; ///< the sound of the entrance

  private:
    Ptr<Animation> _animation; ///< its default clip shows the cut-in
    std::shared_ptr<Clip> _hideAnimationClip;
    std::unique_ptr<CuePlayer> _voicePlayer;
    Playback _voicePlayback;
    Ptr<IModule> _caller;
    bool _isShown = false;
    bool _isCanceled = false;
    bool _hasStoppedMusic = false;
};

/// The usual cut-in, which shows the main cards of the deck.
class LiveStartCutinModule : public LiveStartCutinModuleBase {
  public:
    static Task<> ShowAsync(Cards cards, Ptr<IModule> caller);

    using LiveStartCutinModuleBase::InitializeAsync;
    /// Loads the images and plays the sound of the entrance.
    Task<> InitializeAsync(Cards cards);

    MORE_FIELDS(LiveStartCutinModuleBase, many(4, _charaImages), many(4, _nameImages))

  private:
    std::vector<Ptr<RawImage>> _charaImages, _nameImages; ///< by card; each portrait has its own parent
};

} // namespace Zav
