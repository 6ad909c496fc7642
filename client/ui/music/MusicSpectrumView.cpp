#include "client/ui/music/MusicSpectrumView.h"

#include "engine/sound/Mixer.h"
#include "framework/extensions/TransformExtensions.h"

#include <cmath>
#include <numeric>

COMPONENT(Zav::MusicSpectrumView)

namespace Zav {

void MusicSpectrumView::SplitBandsOnLogScale(std::span<const float> input, std::span<float> output) {
    if (input.empty())
        return;
    const auto edge = [&](size_t band) {
        return std::min(size_t(std::pow(float(input.size()), float(band) / float(output.size()))), input.size()) - 1;
    };
    for (size_t i = 0; i < output.size(); ++i) {
        const auto part = input.subspan(edge(i), edge(i + 1) - edge(i) + 1);
        output[i] = std::accumulate(part.begin(), part.end(), 0.0f) / float(part.size());
    }
}

void MusicSpectrumView::Awake() {
    _logSpectrumLevels.resize(_lines.size());
    _maxSize = _lines.empty() ? 0 : _lines.front()->Size().y;
}

void MusicSpectrumView::Update() {
    std::array<float, SoundMeter::Bands> data;
    Mixer::Main().Spectrum(Mixer::Output, data);
    SplitBandsOnLogScale(data, _logSpectrumLevels);
    for (size_t i = 0; i < _lines.size(); ++i) {
        const float level = std::log10(std::max(_logSpectrumLevels[i], 1.0f));
        _maxValue = std::max(_maxValue, level);
        Zarodor::Extensions::SetSizeDeltaY(*_lines[i], level > 0 ? level * _maxSize / _maxValue : 0);
    }
}

} // namespace Zav
