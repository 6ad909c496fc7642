#pragma once
#include "engine/core/GameObject.h"

#include <optional>

namespace engine {

class Selectable;

/// The target of a walkthrough step. A query without a result throws an `Error` that gives the reason.
///
///     Footer/Music    an object, after as many of the objects above it as are needed
///     "OK"            a readable text; a label with exactly this text wins over one that contains it
///     Popup/"OK"      the same below an object
///     Cell#3          the third match on the screen, in reading order
class WalkthroughTarget {
  public:
    explicit WalkthroughTarget(std::string description);

    /// The active objects that match; never empty.
    std::vector<GameObject*> FindAll() const;
    GameObject& Find() const { return *FindAll().front(); }
    /// Whether a player sees any of it.
    bool IsVisible() const;
    /// The control that it is or belongs to.
    Selectable& Control() const;
    /// A point where a touch reaches it.
    Vector2 Reach() const;

  private:
    std::vector<GameObject*> FindObjects() const;
    std::vector<GameObject*> FindLabels() const;
    Vector2 Reach(const GameObject& object) const;

    std::vector<std::string> _path;
    std::optional<std::string> _text;
    size_t _ordinal = 0; ///< from 1; 0 for any match
};

} // namespace engine
