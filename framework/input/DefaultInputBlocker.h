#pragma once
#include "engine/ui/Graphic.h"
#include "framework/Namespace.h"

namespace Zarodor::Input {

/// Enforces input blocks: while one is held, its graphic catches all touches.
class DefaultInputBlocker : public Component {
  public:
    void Awake() override;

    FIELDS(_image)

  private:
    Ptr<Graphic> _image;
};

} // namespace Zarodor::Input
