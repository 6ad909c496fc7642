#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Shows and hides parts of a slot in a numbered row, depending on its distance from the current slot.
class DiffObjectContainer : public Component {
  public:
    /// `diff` is the slot's index minus the current index. If an object is in several lists, the last one applies.
    void Render(int diff);

    FIELDS(optional(_beforeObjects), optional(_currentObjects), optional(_notCurrentObjects), optional(_nextObjects),
           optional(_afterObjects), optional(_nextOrAfterObjects), optional(_currentOrLaterObjects))

  private:
    std::vector<Ptr<GameObject>> _beforeObjects, _currentObjects, _notCurrentObjects, _nextObjects, _afterObjects,
        _nextOrAfterObjects, _currentOrLaterObjects;
};

} // namespace Zav
