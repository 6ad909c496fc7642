#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Defines which clips of an animation can play at the same time.
class AnimationLayerConfig : public Asset {
  public:
    /// Clips that are not listed are on layer 0.
    void Apply(Animation& animation) const {
        for (const Animation::State& state : animation.States()) {
            const auto found = std::ranges::find(_data, state->GetClip(), &Data::Clip);
            state->SetLayer(found == _data.end() ? 0 : found->Layer);
        }
    }

    FIELDS(_data)

  private:
    struct Data {
        std::shared_ptr<engine::Clip> Clip;
        int Layer = 0;

        FIELDS(Clip, Layer)
    };

    std::vector<Data> _data;
};

} // namespace Zav
