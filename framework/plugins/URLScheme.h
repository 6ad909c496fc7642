#pragma once
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "framework/Namespace.h"

namespace Zarodor::Plugins {

/// Receives the links that open the program.
class URLScheme : public Component {
  public:
    /// Each link that arrives while there is a subscriber.
    static const Stream<std::string>& OnOpen();

    void Awake() override;

  private:
    /// Throws when the data is not an absolute URL.
    void URLSchemeReceiver(const std::string& data);
};

} // namespace Zarodor::Plugins
