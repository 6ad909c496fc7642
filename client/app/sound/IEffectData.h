#pragma once
#include "client/Namespace.h"

namespace Zav {

/// Selects the music's effect and its strength.
class IEffectData {
  public:
    virtual ~IEffectData() = default;

    virtual int EffectType() const = 0;        ///< 0 for none
    virtual float EffectParameter() const = 0; ///< from 0 to 1
};

} // namespace Zav
