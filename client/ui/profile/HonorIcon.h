#pragma once
#include "client/ui/controls/HoldButton.h"
#include "client/ui/effects/ShinyEffect.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

/// The plate of an honor with its effect. A long press opens the honor's details.
class HonorIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/profile/HonorIcon";

    /// Shows an empty slot for null or an unknown id.
    void Setup(HonorMaster::Row honor);
    void Setup(int honorId) { Setup(HonorMaster::GetOrDefault(honorId)); }
    Task<> SetupHonorEffectAsync(HonorMaster::Row honor, CancellationToken token);

    void Awake() override;

    FIELDS(_honorIconImage, _honorEffectHolder, _honorNotSet, own(_button), _shinyEffect)

  private:
    Ptr<Image> _honorIconImage;
    Ptr<Transform> _honorEffectHolder;
    Ptr<GameObject> _honorNotSet;
    Ptr<HoldButton> _button;
    Ptr<ShinyEffect> _shinyEffect;
    HonorMaster::Row _honor;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
