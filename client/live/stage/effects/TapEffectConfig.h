#pragma once
#include "client/live/stage/effects/TapEffect.h"
#include "shared/live/Enums.h"

namespace Zav {

/// A design for touch effects. The templates are child objects.
class TapEffectConfig : public Component {
  public:
    struct Data {
        std::vector<NoteType> TargetTypes;
        std::vector<Ptr<TapEffect>> TapEffects; ///< by `Evaluation`; entries may be null
        Ptr<TapEffect> HoldEffect;              ///< shown while the note is held

        FIELDS(TargetTypes, TapEffects, HoldEffect)
    };

    std::vector<Data> DataList;
    std::vector<Ptr<TapEffect>> EmptyEffects;             ///< by `Lane::SoundIndex`
    std::vector<Ptr<SlideFlickEffect>> SlideFlickEffects; ///< by the number of lanes that the flick crosses

    FIELDS(optional(DataList), optional(EmptyEffects), optional(SlideFlickEffects))
};

} // namespace Zav
