#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// The indicator shown while waiting for the server.
class ConnectingIndicator : public Component {
  public:
    static void SetVisible(bool isVisible);

    void Awake() override;

    FIELDS(_sign)

  private:
    Ptr<GameObject> _sign;
};

} // namespace Zav
