#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "client/scenes/gacha/performance/typography/CurrentPlay.h"
#include "engine/animation/TimelineDirector.h"

namespace Zav {

/// Base of the intros in which a drawn card speaks while its message is shown.
///
/// The timeline starts the voice with a signal, and the voice routine ends the stage. A stage whose timeline stops
/// without that signal ends as well, so a missing signal cannot block a draw.
class SpeakingStage : public Component {
  public:
    void OnDisable() override;

  protected:
    static constexpr int NoVoiceSeconds = 4; ///< reading time for a card without a voice

    /// Created on first use.
    CuePlayer& VoicePlayer();

    /// Starts a new run, which cancels the previous voice routine.
    void BeginSpeaking() { _isFinished = false, _voiceRun = _voice.Begin(); }
    /// Cancels the voice routine and stops the voice.
    void Silence();
    /// The token of the voice routine.
    const CancellationToken& VoiceToken() const { return _voiceRun.token; }

    /// Shows the text and plays the voice. Returns false if a skip or a new run has ended it.
    Task<bool> SpeakAsync(Ptr<IGachaCommonAnimation> text);

    /// Counts a voice routine as running during its lifetime.
    class Speaking {
      public:
        explicit Speaking(SpeakingStage& stage) : _stage(stage) { ++stage._routines; }
        Speaking(const Speaking&) = delete;
        Speaking& operator=(const Speaking&) = delete;
        ~Speaking() {
            if (_stage)
                --_stage->_routines;
        }

      private:
        Ptr<SpeakingStage> _stage;
    };

    void Finish() { _isFinished = true; }
    /// Completes without an exception when the token is cancelled.
    Task<> WaitUntilFinished(Ptr<TimelineDirector> timeline, CancellationToken token);

    std::shared_ptr<const CueSheet> _voiceAcb; ///< null for a card without a voice

  private:
    std::unique_ptr<CuePlayer> _playerCache;
    CurrentPlay _voice;
    CurrentPlay::Run _voiceRun;
    int _routines = 0;
    bool _isFinished = false;
};

} // namespace Zav
