#pragma once
#include "client/live/score/IEvaluated.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zav {

class MultiConnectionHolderModule;
class PassiveSkillData;
class SoundManager;

ENUM(FeverStatus,
     Disabled, ///< there is no fever, or it has ended or was missed
     None,     ///< before the gauge can be filled
     Prepare,  ///< the gauge can be filled
     Ready,    ///< the gauge is full, and the fever will begin at its time
     Active)

/// The fever of a multiplayer live: a period with a higher score, if every player fills a gauge before it.
class FeverManager : public Component, public IEvaluated {
  public:
    /// Sets the times of all notes, of the gauge's start, and of the fever's beginning and end.
    void SetData(std::vector<float> noteTimes, float prepareTime, float beginTime, float endTime,
                 std::shared_ptr<const PassiveSkillData> passiveData);

    /// Enables the fever for a live in this room.
    void SetHolder(Ptr<MultiConnectionHolderModule> holder);

    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void Update() override;

    FeverStatus Status() const { return _status; }
    /// The score multiplier, above 1 during the fever.
    float Multiplier() const { return _multiplier; }
    /// The fill level of the player's own gauge, from 0 to 1.
    float Progress() const;
    /// Whether a fever animation is shown now, or will be within that many seconds.
    bool WillDisplayAnimation(float seconds) const;

    const Stream<FeverStatus>& OnStatusChanged() const { return _onStatusChanged; }
    /// Fires when the player's own gauge is full.
    const Stream<>& OnFilled() const { return _onFilled; }
    /// Publishes the index of each player whose gauge is full, as reported by the room.
    const Stream<int>& OnUserFilled() const { return _onUserFilled; }

    FIELDS(link(_soundManager))

  private:
    void SetStatus(FeverStatus status);

    Ptr<SoundManager> _soundManager;
    Ptr<MultiConnectionHolderModule> _holder;
    FeverStatus _status = FeverStatus::Disabled;
    float _prepareTime = 0, _finishPrepareTime = 0, _beginTime = 0, _endTime = 0;
    int _currentCount = 0, _needCount = 0; ///< perfect notes that fill the gauge
    bool _hasFeverSupport = false;
    float _multiplier = 1;
    Subject<FeverStatus> _onStatusChanged;
    Subject<> _onFilled;
    Subject<int> _onUserFilled;
};

} // namespace Zav
