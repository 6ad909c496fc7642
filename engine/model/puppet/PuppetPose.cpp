/*
 * Keeps the values in the order of the puppet data's parameters, so names are looked up only by
 * Get and Set, while the other methods go by index and do nothing in a pose without data.
 */
#include "engine/model/puppet/PuppetPose.h"

namespace engine {

PuppetPose::PuppetPose(std::shared_ptr<const PuppetData> data)
    : _data(std::move(data)), _values(_data ? _data->parameters.size() : 0) {
    Reset();
}

float PuppetPose::Get(std::string_view parameter) const {
    const auto index = _data ? _data->FindParameter(parameter) : std::nullopt;
    return index ? _values[*index] : 0;
}

void PuppetPose::Set(std::string_view parameter, float value) {
    // The value may leave the parameter's range until Clamp is called.
    if (const auto index = _data ? _data->FindParameter(parameter) : std::nullopt)
        _values[*index] = value;
}

void PuppetPose::Reset() {
    for (size_t i = 0; i < _values.size(); ++i)
        _values[i] = _data->parameters[i].rest;
}

void PuppetPose::Blend(const PuppetPose& target, float weight) {
    // Throws if the target has fewer values, as a default-constructed pose does.
    for (size_t i = 0; i < _values.size(); ++i)
        _values[i] = Lerp(_values[i], target._values.at(i), weight);
}

void PuppetPose::Clamp() {
    for (size_t i = 0; i < _values.size(); ++i)
        _values[i] = std::clamp(_values[i], _data->parameters[i].min, _data->parameters[i].max);
}

} // namespace engine
