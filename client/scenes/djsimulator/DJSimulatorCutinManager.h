#pragma once
#include "client/live/stage/cutin/LiveNormalCutinManagerBase.h"
#include "engine/ui/controls/Button.h"

namespace Zarodor::Addons::Live2D {
class Live2DCharacterController;
class Live2DCharacterManager;
} // namespace Zarodor::Addons::Live2D

namespace Zav {

/// The cut-ins that the player calls with a button: members of the deck speak, one after another.
class DJSimulatorCutinManager : public LiveNormalCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;

    FIELDS(_playButton, _characterManager, many(3, _animations), many(3, _charaContainers), _hideAnimation,
           _backContainer, _frontContainer)

  protected:
    void PlayAnimation(size_t i) override;
    void PlayHideAnimation() override;
    void OnDestroyCore() override { _waits.Cancel(); }

  private:
    using Model = Zarodor::Addons::Live2D::Live2DCharacterController;

    void Begin(int cardId);
    Task<> SpeakAsync(size_t i);
    Task<> HideAsync();

    Ptr<Button> _playButton;
    Ptr<Zarodor::Addons::Live2D::Live2DCharacterManager> _characterManager;
    std::vector<Ptr<Animation>> _animations;      ///< by turn: the frame around the speaker, animated when activated
    std::vector<Ptr<Transform>> _charaContainers; ///< by turn: the parent of the speaker's model
    Ptr<Animation> _hideAnimation;
    Ptr<Transform> _backContainer, _frontContainer; ///< behind and in front of the DJ's controls

    std::vector<Ptr<Model>> _characters; ///< by member; null if a model is missing
    CancellationSource _waits;
};

} // namespace Zav
