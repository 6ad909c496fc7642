#pragma once
#include "client/live/score/IEvaluated.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zav {

class MultiConnectionHolderModule;
class PassiveSkillData;
class SoundManager;

ENUM(FeverStatus,
     Disabled, ///< there is none, or it is over or missed
     None,     ///< it is still to come
     Prepare,  ///< the gauge fills
     Ready,    ///< it will begin at its time
     Active)

/// The fever of a live: a time in which everything counts more, if every player fills a gauge before it. Only rooms of
/// several players have one.
class FeverManager : public Component, public IEvaluated {
  public:
    /// The times of all notes, and from when on the gauge fills, when the fever begins and when it ends.
    void SetData(std::vector<float> noteTimes, float prepareTime, float beginTime, float endTime,
                 std::shared_ptr<const PassiveSkillData> passiveData);

    /// The live is played in a room, so there is a fever.
    void SetHolder(Ptr<MultiConnectionHolderModule> holder);

    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void Update() override;

    FeverStatus Status() const { return _status; }
    /// For the score while the fever is active.
    float Multiplier() const { return _multiplier; }
    /// How full the player's own gauge is, from 0 to 1.
    float Progress() const;
    /// Whether something of it is shown now, or will be so many seconds later.
    bool WillDisplayAnimation(float seconds) const;

    const Stream<FeverStatus>& OnStatusChanged() const { return _onStatusChanged; }
    /// The player's own gauge is full.
    const Stream<>& OnFilled() const { return _onFilled; }
    /// Fires when the room reports a full gauge for the player at this index.
    const Stream<int>& OnUserFilled() const { return _onUserFilled; }

    FIELDS(link(_soundManager))

  private:
    void SetStatus(FeverStatus status);

    Ptr<SoundManager> _soundManager;
    Ptr<MultiConnectionHolderModule> _holder;
    FeverStatus _status = FeverStatus::Disabled;
    float _prepareTime = 0, _finishPrepareTime = 0, _beginTime = 0, _endTime = 0;
    int _currentCount = 0, _needCount = 0; ///< perfect notes for the gauge
    bool _hasFeverSupport = false;
    float _multiplier = 1;
    Subject<FeverStatus> _onStatusChanged;
    Subject<> _onFilled;
    Subject<int> _onUserFilled;
};

} // namespace Zav
