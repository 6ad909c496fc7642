#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "engine/ui/controls/Button.h"

// Components used in the background of a hall, which comes from the asset bundles.

namespace Zav {

/// The buttons of a hall, on the root of its background.
class MapBirthdayHallObjectHolder : public Component {
  public:
    struct FlowerData {
        int Id = 0;
        Ptr<engine::Button> Button; ///< its parent is the whole flower stand

        FIELDS(Id, Button)
    };

    const FlowerData& PublicFlower() const { return _publicFlowerButton; }
    const std::vector<FlowerData>& PrivateFlowers() const { return _privateFlowerButtons; }
    /// Null in a hall without a tower board.
    const Event<>* Tower() const { return _towerInfoButton ? &_towerInfoButton->OnClick() : nullptr; }

    /// Keeps an object "MoniterObject" at its size when a "SafeAreaCanvas" is scaled.
    void Start() override;

    FIELDS(_publicFlowerButton, _privateFlowerButtons, optional(_towerInfoButton))

  private:
    FlowerData _publicFlowerButton;
    std::vector<FlowerData> _privateFlowerButtons;
    Ptr<Button> _towerInfoButton;
};

/// An analogue clock that shows the server's time.
class BirthdayHallClockHandler : public Component {
  public:
    void Update() override;

    FIELDS(_secondHand, _minuteHand, _longHand)

  private:
    Ptr<Transform> _secondHand, _minuteHand;
    Ptr<Transform> _longHand; ///< shows the hours
    double _nextTick = 0;
};

} // namespace Zav
