#pragma once
#include "engine/model/puppet/Puppet.h"

#include <map>

// The drivers that keep a puppet alive under any motion, and between motions.

namespace engine {

/// Adds sine waves to parameters: breathing and a slow sway.
class PuppetWaves final : public PuppetDriver {
  public:
    struct Wave {
        std::string parameter;
        float amplitude = 1;
        float period = 4; ///< seconds

        FIELDS(parameter, amplitude, period)
    };

    /// Starts at a random phase, so that characters side by side do not breathe in step.
    void Awake() override;
    Stage GetStage() const override { return Stage::Overlay; }
    void Drive(PuppetPose& pose, float seconds) override;

    FIELDS(_waves)

  private:
    std::vector<Wave> _waves;
    double _time = 0;
};

/// A mass on a damped spring that is dragged along by some parameters. How far it lags behind goes into another
/// parameter, which makes hair swing after the head.
class PuppetSpring final : public PuppetDriver {
  public:
    void OnEnable() override { _position.reset(); }
    Stage GetStage() const override { return Stage::Physics; }
    void Drive(PuppetPose& pose, float seconds) override;

    FIELDS(_inputs, _output, _frequency, _damping)

  private:
    std::map<std::string, float> _inputs; ///< the anchor is at the sum of these parameters, each times its factor
    std::string _output;
    float _frequency = 1.5f; ///< swings a second
    float _damping = 0.3f;   ///< 1 is critical damping

    std::optional<float> _position;
    float _velocity = 0;
};

} // namespace engine
