#pragma once
#include "client/Namespace.h"

namespace Zav {

/// What says which effect the music gets, and how strong it is.
class IEffectData {
  public:
    virtual ~IEffectData() = default;

    virtual int EffectType() const = 0;        ///< 0 for none
    virtual float EffectParameter() const = 0; ///< from 0 to 1
};

} // namespace Zav
