#pragma once
#include "engine/ui/Graphic.h"
#include "framework/Namespace.h"

namespace Zarodor::Input {

/// Makes blocks felt: while input is blocked, its graphic catches all touches that would reach what lies below it.
class DefaultInputBlocker : public Component {
  public:
    void Awake() override;

    FIELDS(_image)

  private:
    Ptr<Graphic> _image;
};

} // namespace Zarodor::Input
