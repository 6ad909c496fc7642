#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"

namespace Zav {

/// Shows that something is loading: first nothing, to avoid flickering for short waits, then dashes that light up in
/// turn. Activate its object for the duration of the wait.
class LoadingMark : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/lists/Loading";

    void OnEnable() override;
    void Update() override;

    FIELDS(_dashes, _delay, _period)

  private:
    std::vector<Ptr<Graphic>> _dashes;
    float _delay = 0.4f, _period = 1.6f;
    double _enabledAt = 0;
};

} // namespace Zav
