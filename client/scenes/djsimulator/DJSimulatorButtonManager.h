#pragma once
#include "client/scenes/djsimulator/DJButton.h"
#include "engine/input/KeyFingers.h"

namespace Zav {

class DJSimulatorDisc;
class Swapper;

/// The pad. Players can rearrange its buttons, and exchange them for spare ones.
class DJSimulatorButtonManager : public Component {
  public:
    bool IsSwapMode() const;

    void Start() override;
    void OnDestroy() override { KeyFingers::SetOn(false); }

    FIELDS(many(8, _buttons), _buttonConfigs, _swapper, _unusedContainers, _emptyMessages, optional(_discs))

  private:
    void CompleteArrangement() const;
    void ShowArrangement();
    Task<> SwapAsync(int first, int second);
    /// The upper row of the pad is played with the keys for taps, the lower row with those for slides, and the discs
    /// with those for flicks.
    std::optional<Vector2> GetPlaceOf(const KeyFinger& key) const;

    std::vector<Ptr<DJButton>> _buttons; ///< in rows, from the top left
    std::vector<DJButtonConfig> _buttonConfigs;
    Ptr<Swapper> _swapper;
    // By `DJButtonType`: where buttons are that have no place on the pad, and what is shown when there are none.
    std::vector<Ptr<RectTransform>> _unusedContainers;
    std::vector<Ptr<GameObject>> _emptyMessages;
    std::vector<Ptr<DJSimulatorDisc>> _discs; ///< from left to right

    std::vector<std::shared_ptr<DJButtonConfig>> _configs; ///< the sources of the buttons' data
    std::vector<Ptr<DJButton>> _allButtons;                ///< those of the pad, then the spare ones
};

} // namespace Zav
