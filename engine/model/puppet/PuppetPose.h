#pragma once
#include "engine/model/puppet/PuppetData.h"

namespace engine {

/// A value for each parameter of a puppet. Names that the puppet lacks are ignored, and read as 0.
class PuppetPose {
  public:
    PuppetPose() = default;
    /// At rest.
    explicit PuppetPose(std::shared_ptr<const PuppetData> data);

    float Get(std::string_view parameter) const;
    void Set(std::string_view parameter, float value);
    void Add(std::string_view parameter, float offset) { Set(parameter, Get(parameter) + offset); }

    /// Returns every parameter to rest.
    void Reset();
    /// Moves each value towards that of another pose of the same puppet; a weight of 1 arrives there.
    void Blend(const PuppetPose& target, float weight);
    /// Limits each value to its parameter's range.
    void Clamp();

    std::span<const float> Values() const { return _values; }

  private:
    std::shared_ptr<const PuppetData> _data;
    std::vector<float> _values;
};

} // namespace engine
