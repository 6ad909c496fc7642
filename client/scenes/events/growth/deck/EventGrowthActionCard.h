#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/effects/ShinyEffect.h"
#include "engine/core/Stream.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/GrowthMap.h"

namespace Zav {

/// An action card of the growth event, or the place for one: how far it leads, its level, and what it trains.
class EventGrowthActionCard : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/growth/ActionCard";

    /// Completes when the picture is loaded.
    virtual Task<> SetDataAsync(GrowthActionCard model, CancellationToken cancellationToken = {});
    /// Shows the numbers of `Model` again.
    void UpdateParameters();
    /// Highlights a card that the event favours, or that suits one of the members.
    void PlayShinyEffect(std::span<const GrowthMember> members, const GrowthSpecificBonusMaster* bonusMaster);
    void SetInteractable(bool isActive) { _button->SetInteractable(isActive); }

    const GrowthActionCard& Model() const { return _model; }
    Stream<GrowthActionCard> OnClick() const;

    FIELDS(own(_button), _emptyIcon, _icon, _shinyEffect, many(3, _paramLabels), _baseFrame, _moveCountFrame,
           _moveCount, _level)

  protected:
    Ptr<HoldButton> _button;
    Ptr<Image> _emptyIcon;
    Ptr<RawImage> _icon;
    Ptr<ShinyEffect> _shinyEffect;
    std::vector<Ptr<GameObject>> _paramLabels; ///< by `CardParameter`
    Ptr<Image> _baseFrame, _moveCountFrame;
    Ptr<Label> _moveCount, _level;

  private:
    Task<> ShineWithPictureAsync(bool shines);

    GrowthActionCard _model;
    Zarodor::AutoCancellationTokenSource _shineCanceller{*this};
};

} // namespace Zav
