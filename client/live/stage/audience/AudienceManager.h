#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <deque>

namespace Zav {

class Audience;
class SoundManager;

/// The crowd before the stage: all figures below it move and shine as the chart says. Hidden, it does nothing.
class AudienceManager : public Component {
  public:
    /// Replaces the crowd's cues; see `ChartCommonData::AudienceData`.
    void SetDataQueue(std::deque<std::pair<float, int>> data);

    /// Everybody chooses a unit.
    void SetRandomColorAll();
    /// All show the colours of a unit, by its image index.
    void SetColorAll(int unitId);
    /// The same for a few seconds.
    void Cheer(int unitId);

    void Awake() override;
    void Start() override { SetRandomColorAll(); }
    void Update() override;

    FIELDS(link(_soundManager), _weakColors, _strongColors, _subColors, _isSynchro)

  private:
    void TakeCue(int code);
    void SetColor(Audience& figure, size_t unit) const;

    Ptr<SoundManager> _soundManager;
    std::vector<Color> _weakColors, _strongColors, _subColors; ///< by the image index of a unit; guests come first
    std::vector<int> _isSynchro;                               ///< by animation: 1 keeps it in step with the measure

    std::vector<Ptr<Audience>> _objects;
    std::optional<std::deque<std::pair<float, int>>> _dataQueue;
    bool _isStrong = false;
    int _currentAnimationType = 3;
    std::optional<double> _cheerEndTime;
};

} // namespace Zav
