#pragma once
#include "client/live/play/Lane.h"
#include "engine/core/Type.h"
#include "shared/live/Enums.h"

#include <span>

namespace Zav {

class Note;

/// The tuning of lives: the lanes, the judgement times, and the cost of mistakes. The values are in
/// assets/settings/LiveConfig.settings.
class LiveConfig : public Asset {
  public:
    static const LiveConfig& Instance();

    /// By lane id.
    std::span<const std::shared_ptr<Lane>> Lanes() const { return _lanes; }

    /// The judgement for a touch that is `gap` seconds early (late if negative). A boundary value gets the better one.
    Evaluation GetEvaluation(float gap) const;
    Evaluation GetEvaluation(const Note& note) const;
    /// The offset in seconds from which a touch is `Bad` at best.
    float BadTime() const { return _evaluationTimes[size_t(Evaluation::Good)]; }
    /// The offset in seconds after which a note is missed.
    float MissTime() const { return _evaluationTimes[size_t(Evaluation::Bad)]; }
    int GetDamage(Evaluation evaluation) const { return _damages[size_t(evaluation)]; }
    /// Whether such notes count toward the player's average timing offset.
    bool IsGapTargetType(NoteType type) const {
        return std::ranges::find(_gapTargetTypes, type) != _gapTargetTypes.end();
    }

    /// The seconds after which a broken slide can be picked up again.
    float SlideRecoveryTime() const { return _slideRecoveryTime; }
    /// The fever gauge must be full this many seconds before the fever begins.
    float FeverMargin() const { return _feverMargin; }
    /// The duration of the fever as a fraction of the song.
    float FeverLengthRate() const { return _feverLengthRate; }
    float PartialFullComboDelayTime() const { return _partialFullComboDelayTime; }

    // Flick detection. The lists are indexed by `Option::ScratchParameterIndex`.

    std::vector<float> ScratchThresholds; ///< the minimum speed of a flick, squared: inches per second
    /// A movement within this distance in inches continues the previous flick.
    std::vector<float> ScratchDistanceThresholds;
    std::vector<float> ScratchAngles; ///< the maximum deviation in degrees for the same direction
    float ScratchInterval = 0;        ///< seconds after which any flick counts as a new one
    float SFlickThreshold = 0;        ///< the slider speed that counts as a flick, in lanes per second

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
