#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Where one speaker of a cut-in is seen. It comes in when its object is switched on.
class CutinObject : public Component {
  public:
    Ptr<engine::Animation> Animation;
    std::vector<Ptr<Image>> CardRenderers; ///< the picture, then its shadow; they have a parent of their own
    Ptr<Image> NameRenderer;
    std::vector<Ptr<GameObject>> VJs; ///< what marks a unit, by its image index

    Image& Shadow() const { return *CardRenderers.at(1); }

    FIELDS(own(Animation), many(2, CardRenderers), NameRenderer, optional(VJs))
};

} // namespace Zav
