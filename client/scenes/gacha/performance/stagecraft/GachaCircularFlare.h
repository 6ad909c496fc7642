#pragma once
#include "client/Namespace.h"
#include "engine/animation/Curve.h"
#include "engine/core/Task.h"
#include "engine/ui/LensFlare.h"

namespace Zav {

/// A ring of lens flares, one for each drawn card, which light up one after another.
class GachaCircularFlare : public Component {
  public:
    static constexpr std::string_view PositionObjectName = "Position", CenterObjectName = "Center";

    /// Creates a flare for each card, by its rarity id. Call once.
    void Initialize(std::vector<int> rarities);
    /// Completes one interval after the last flare has started to grow.
    Task<> PlayAsync(CancellationToken token = {});

    FIELDS(_radius, _interval, _duration, _scaleAnimationCurve, copied(_controllerBase), optional(_flareGlow),
           optional(_flareStreak), optional(_flareShimmer), optional(_flareAnimationDirector), _colors, _intensities,
           _scales)

  private:
    float _radius = 300;
    float _interval = 0.1f, _duration = 0.4f; ///< seconds
    Curve _scaleAnimationCurve;
    Ptr<LensFlareController> _controllerBase;
    // Parts of the prototype, which are coloured before it is copied:
    Ptr<LensFlareImage> _flareGlow, _flareStreak, _flareShimmer;
    Ptr<GameObject> _flareAnimationDirector; ///< only for the rarest cards
    // By rarity id.
    std::vector<Color> _colors;
    std::vector<int> _intensities;
    std::vector<float> _scales;

    std::vector<Ptr<LensFlareController>> _flares; ///< in card order
    std::vector<int> _rarities;
};

} // namespace Zav
