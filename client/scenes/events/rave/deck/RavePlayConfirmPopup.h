#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class RaveBattlerView;

/// What the battle is expected to bring.
struct RavePlayConfirmPredictData {
    std::shared_ptr<Sprite> PredictSprite;
    Card::SDPose PlayerSdPose{};
    Card::SDPose TargetSdPose{};
};

/// The last question before a battle. The player may also skip its show, which takes one win.
class RavePlayConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the battle begins.
    Task<bool> ShowAsync(std::shared_ptr<const RaveOpponentModel> model, RavePlayConfirmPredictData predictData,
                         EventRaveData eventRaveData);

    MORE_FIELDS(ZavPopupContentBase, _player, _target, _predictImage, _skip, _skipText, _messageText)

  private:
    void BindSkip();

    Ptr<RaveBattlerView> _player, _target;
    Ptr<Image> _predictImage;
    Ptr<Toggle> _skip;
    Ptr<Label> _skipText, _messageText;
};

} // namespace Zav
