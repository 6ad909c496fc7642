#pragma once
#include "client/live/stage/effects/TapEffect.h"
#include "shared/live/Enums.h"

namespace Zav {

/// A design of effects. Its templates are the objects below it.
class TapEffectConfig : public Component {
  public:
    struct Data {
        std::vector<NoteType> TargetTypes;
        std::vector<Ptr<TapEffect>> TapEffects; ///< by `Evaluation`; one may be empty
        Ptr<TapEffect> HoldEffect;              ///< while such a note is held

        FIELDS(TargetTypes, TapEffects, HoldEffect)
    };

    std::vector<Data> DataList;
    std::vector<Ptr<TapEffect>> EmptyEffects;             ///< by `Lane::SoundIndex`
    std::vector<Ptr<SlideFlickEffect>> SlideFlickEffects; ///< by the lanes that the flick crosses

    FIELDS(optional(DataList), optional(EmptyEffects), optional(SlideFlickEffects))
};

} // namespace Zav
