#pragma once
#include "client/Namespace.h"
#include "engine/sound/CuePlayer.h"
#include "shared/live/Enums.h"

namespace Zav {

class Note;

/// The cue sheets of the player's chosen note sounds, loaded for this object's lifetime.
class LiveAcbContainer {
  public:
    /// `nonePath` names a sheet for `LiveSECategory::None`.
    explicit LiveAcbContainer(const std::string& nonePath = {});
    LiveAcbContainer(const LiveAcbContainer&) = delete;
    LiveAcbContainer& operator=(const LiveAcbContainer&) = delete;
    ~LiveAcbContainer();

    const std::shared_ptr<const CueSheet>& operator[](LiveSECategory category) const { return _acbs[size_t(category)]; }

  private:
    std::array<std::shared_ptr<const CueSheet>, 8> _acbs;
    std::set<std::string> _acbNames;
};

/// Plays the sounds of notes and touches, panned to their lane.
class LiveSEPlayer {
  public:
    explicit LiveSEPlayer(bool isStereo);

    /// `pos` goes from 0 on the left to 6 on the right.
    void Play(int pos, LiveSECategory category, Evaluation evaluation);
    void Play(const Note& note, Evaluation evaluation);

    /// The sound of held notes. All held notes share it, and it ends with the last one.
    void PlayLoop();
    void StopLoop();
    void SetLoopPaused(bool isPaused) { _loopSePlayer.SetPaused(isPaused); }
    /// Stops the sound, because no note is held any more.
    void Reset();

    void SetStereo(bool isStereo) { _isStereo = isStereo; }

  private:
    static constexpr int PanCount = 7;

    LiveSECategory CategoryOf(const Note& note) const;

    LiveAcbContainer _seAcb;
    std::array<CuePlayer, PanCount> _sePlayers; ///< from left to right
    CuePlayer _loopSePlayer;
    Playback _loopSe;
    int _loopSeCount = 0;
    bool _hasLongEnd = false; ///< whether the sheet has a sound for the end of a hold
    bool _isStereo;
};

} // namespace Zav
