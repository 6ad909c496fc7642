#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/Enums.h"
#include "shared/player/Card.h"

namespace Zav {

class SDCharacter;
class VoltageGauge;

/// The emblem of a tier.
class RaveTierIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TierIcon";

    /// Hidden for a tier without a picture.
    void SetData(int index);
    void SetData(RAVEClubTierType tier) { SetData(int(tier)); }
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(own(_button), own(_icon), _sprites)

  private:
    Ptr<Button> _button;
    Ptr<Image> _icon;
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by tier; the first is not used
};

/// A card's small figure in the lounge, with a name if one is given.
class RaveLoungeSD : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/LoungeSD";

    /// Hidden without a card, and until the figure is loaded. With `useUserCloth` it wears what the player has chosen.
    void SetCharacterIconData(std::shared_ptr<Card> card, const std::string& name, Card::SDPose pose,
                              bool useUserCloth);
    /// Does nothing before the figure is loaded.
    void ChangePose(Card::SDPose pose);
    /// Jumps, turns round and lands in the pose. Cancelling jumps to the end.
    void PlaySpin(Card::SDPose pose, CancellationToken cancellation);

    void Awake() override;

    FIELDS(_sdCharacter, _sdCharacterRect, _nameText)

  private:
    Task<> LoadAsync(int clothId, Card::SDPose pose);

    Ptr<SDCharacter> _sdCharacter;
    Ptr<RectTransform> _sdCharacterRect;
    Ptr<Label> _nameText; ///< shown with its parent
    bool _isCharacterSet = false;
    Vector3 _targetPosition;
    std::optional<Sequence> _sequence; ///< the spin
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

/// The player's rave points and the time until they are full, with a button to restore them.
class RavePointModule : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/PointModule";

    void Start() override;

    FIELDS(_pointText, _pointMaxText, _pointTimeText, _pointGauge, many(10, _gaugeBits), _pointPurchaseButton)

  private:
    void Refresh();

    Ptr<Label> _pointText, _pointMaxText, _pointTimeText;
    Ptr<VoltageGauge> _pointGauge;
    std::vector<Ptr<GameObject>> _gaugeBits; ///< one for each point that fits
    Ptr<Button> _pointPurchaseButton;
};

} // namespace Zav
