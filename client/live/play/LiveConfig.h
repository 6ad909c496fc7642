#pragma once
#include "client/live/play/Lane.h"
#include "engine/core/Type.h"
#include "shared/live/Enums.h"

#include <span>

namespace Zav {

class Note;

/// How lives are tuned: the lanes, how exact a touch must be, what mistakes cost. The values are in
/// assets/settings/LiveConfig.settings.
class LiveConfig : public Asset {
  public:
    static const LiveConfig& Instance();

    /// By their ids.
    std::span<const std::shared_ptr<Lane>> Lanes() const { return _lanes; }

    /// The judgement for a touch that many seconds early (late if negative). A boundary value gets the better one.
    Evaluation GetEvaluation(float gap) const;
    Evaluation GetEvaluation(const Note& note) const;
    /// From here on a touch is bad at best.
    float BadTime() const { return _evaluationTimes[size_t(Evaluation::Good)]; }
    /// A note that is so late is missed.
    float MissTime() const { return _evaluationTimes[size_t(Evaluation::Bad)]; }
    int GetDamage(Evaluation evaluation) const { return _damages[size_t(evaluation)]; }
    /// Whether such notes count toward the player's average timing offset.
    bool IsGapTargetType(NoteType type) const {
        return std::ranges::find(_gapTargetTypes, type) != _gapTargetTypes.end();
    }

    /// A broken slide can be picked up again so many seconds later.
    float SlideRecoveryTime() const { return _slideRecoveryTime; }
    /// The fever gauge must be full so many seconds before the fever begins.
    float FeverMargin() const { return _feverMargin; }
    /// The part of the song that the fever lasts.
    float FeverLengthRate() const { return _feverLengthRate; }
    float PartialFullComboDelayTime() const { return _partialFullComboDelayTime; }

    // Flicks. The lists go by `Option::ScratchParameterIndex`.

    std::vector<float> ScratchThresholds;         ///< from which speed on, squared: inches a second
    std::vector<float> ScratchDistanceThresholds; ///< inches within which it is still the flick before
    std::vector<float> ScratchAngles;             ///< degrees within which the direction is the same
    float ScratchInterval = 0;                    ///< seconds after which a flick is a new one anyway
    float SFlickThreshold = 0;                    ///< lanes a second at which the slider flicks

  private:
    std::vector<std::shared_ptr<Lane>> _lanes;
    std::array<int, 6> _damages{};
    std::array<float, 5> _evaluationTimes{};
    float _slideRecoveryTime = 0;
    std::vector<NoteType> _gapTargetTypes;
    float _feverMargin = 0;
    float _feverLengthRate = 0;
    float _partialFullComboDelayTime = 0;

    FIELDS(_lanes, _damages, _evaluationTimes, _slideRecoveryTime, ScratchThresholds, ScratchDistanceThresholds,
           ScratchAngles, ScratchInterval, SFlickThreshold, _gapTargetTypes, _feverMargin, _feverLengthRate,
           _partialFullComboDelayTime)
};

} // namespace Zav
