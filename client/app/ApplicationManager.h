#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Lets the game rest while the player does something else. Songs have a pause of their own.
class ApplicationManager : public Component {
  public:
    /// The notice of who owns what, which pictures that are shared carry too.
    static Ptr<Label> Notice();

    void Awake() override;

    FIELDS(_notice)

  private:
    void SetResting(bool isResting);

    Ptr<Label> _notice;
    bool _isResting = false;
    float _timeScale = 1; ///< of before
};

} // namespace Zav
