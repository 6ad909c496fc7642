#pragma once
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "framework/Namespace.h"

namespace Zarodor::Plugins {

/// Hears of links that open the program.
class URLScheme : public Component {
  public:
    /// Each link that comes while somebody listens.
    static const Stream<std::string>& OnOpen();

    void Awake() override;

  private:
    /// Raises an error when that is no absolute address.
    void URLSchemeReceiver(const std::string& data);
};

} // namespace Zarodor::Plugins
