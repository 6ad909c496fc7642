#pragma once
#include "client/Namespace.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// A row in a popup that contains other elements.
class HorizontalLayoutElement : public Zarodor::Popup::BaseElement {
  public:
    HorizontalLayoutGroup& LayoutGroup() const { return *_layoutGroup; }

    FIELDS(own(_layoutGroup))

  private:
    Ptr<HorizontalLayoutGroup> _layoutGroup;
};

} // namespace Zav
