#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// The icons for the note groups of a chart that were played without a miss.
class PartialFullComboIcon : public Component {
  public:
    /// Shows each object whose index only has bits that are set in the mask; the first is always shown.
    void SetData(int partialFullCombo);

    FIELDS(_partialFullComboObjects)

  private:
    std::vector<Ptr<GameObject>> _partialFullComboObjects; ///< entries may be null
};

} // namespace Zav
