#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <deque>

namespace Zav {

class Audience;
class SoundManager;

/// The audience in front of the stage: all `Audience` objects below it move and shine as the chart defines. Does
/// nothing while hidden.
class AudienceManager : public Component {
  public:
    /// Replaces the crowd's cues; see `ChartCommonData::AudienceData`.
    void SetData(std::deque<std::pair<float, int>> data);

    /// Sets the colours of a random unit for each person.
    void SetRandomColorAll();
    /// Sets the colours of one unit for everybody, by its image index.
    void SetColorAll(int unitId);
    /// Like `SetColorAll`, but only for a few seconds.
    void Cheer(int unitId);

    void Awake() override;
    void Start() override { SetRandomColorAll(); }
    void Update() override;

    FIELDS(link(_soundManager), _weakColors, _strongColors, _subColors, _isSynchro)

  private:
    void TakeCue(int code);
    void SetColor(Audience& figure, size_t unit) const;

    Ptr<SoundManager> _soundManager;
    std::vector<Color> _weakColors, _strongColors, _subColors; ///< by image index of the unit; guests come first
    std::vector<int> _isSynchro;                               ///< by animation: 1 synchronizes it with the measure

    std::vector<Ptr<Audience>> _objects;
    std::optional<std::deque<std::pair<float, int>>> _dataQueue;
    bool _isStrong = false;
    int _currentAnimationType = 3;
    std::optional<double> _cheerEndTime;
};

} // namespace Zav
