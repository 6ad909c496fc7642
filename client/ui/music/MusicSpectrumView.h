#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

#include <span>

namespace Zav {

/// Bars that show the spectrum of everything that is audible.
class MusicSpectrumView : public Component {
  public:
    /// Averages equally wide bands into fewer ones of equal width on a logarithmic scale.
    static void SplitBandsOnLogScale(std::span<const float> input, std::span<float> output);

    void Awake() override;
    void Update() override;

    FIELDS(_lines)

  private:
    std::vector<Ptr<RectTransform>> _lines;
    std::vector<float> _logSpectrumLevels;
    float _maxSize = 0;
    float _maxValue = 0; ///< the loudest level so far, which gets the full height
};

} // namespace Zav
