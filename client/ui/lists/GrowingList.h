#pragma once
#include "client/Namespace.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

/// For a list in the middle of its page, whose template has the height for 16:9. On a taller page it grows with its
/// rows, until it fills the page.
class GrowingList : public Component {
  public:
    void Awake() override;

  private:
    void Fit(const ScrollView& scrollView);

    float _usualHeight = 0;
};

} // namespace Zav
