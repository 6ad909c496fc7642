#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A label that shows a named game text: `@LocalizedTextLabel textKey=Confirm`. For an unknown key it keeps its own
/// text.
class LocalizedTextLabel : public Label {
  public:
    void ApplyTextType();
    void Awake() override { ApplyTextType(); }

    MORE_FIELDS(Label, _textKey)

  private:
    std::string _textKey;
};

} // namespace Zav
