#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"

namespace Zav {

/// The display of one speaker in a cut-in. Its animation starts when the object is activated.
class CutinObject : public Component {
  public:
    Ptr<engine::Animation> Animation;
    std::vector<Ptr<Image>> CardRenderers; ///< the card's image and its shadow, which share a parent
    Ptr<Image> NameRenderer;
    std::vector<Ptr<GameObject>> VJs; ///< the decoration for each unit, by image index

    Image& Shadow() const { return *CardRenderers.at(1); }

    FIELDS(own(Animation), many(2, CardRenderers), NameRenderer, optional(VJs))
};

} // namespace Zav
