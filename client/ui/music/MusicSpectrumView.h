#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

#include <span>

namespace Zav {

/// Shows the frequency spectrum of all audio output.
class MusicSpectrumView : public Component {
  public:
    /// Averages linear frequency bands into fewer bands of equal width on a logarithmic scale.
    static void SplitBandsOnLogScale(std::span<const float> input, std::span<float> output);

    void Awake() override;
    void Update() override;

    FIELDS(_lines)

  private:
    std::vector<Ptr<RectTransform>> _lines;
    std::vector<float> _logSpectrumLevels;
    float _maxSize = 0;
    float _maxValue = 0; ///< the highest level so far, which corresponds to the full height
};

} // namespace Zav
