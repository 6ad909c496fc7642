/*
 * Hands each block to a band filter, together with the settings received from the adjustable base
 * just before.
 */
#pragma once
#include "engine/sound/effects/SoundEffect.h"
#include "engine/sound/mixing/BandFilter.h"

namespace engine {

/// A band-pass filter.
class BandPass final : public AdjustableEffect<Band> {
  public:
    void Apply(SoundBlock& block, int64_t) override { _filter.Apply(block, _settings.Receive()); }

  private:
    BandFilter _filter;
};

} // namespace engine
