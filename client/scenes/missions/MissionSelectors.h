#pragma once
#include "client/ui/controls/MultiPageSelector.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

/// A group with its banner number.
using MissionBanner = std::pair<MissionGroupMaster::Row, int>;

/// A group with its remaining time, if it is limited.
class MissionBannerButton : public MultiPageSelectorCell<MissionBanner> {
  public:
    void UpdateContent(const MissionBanner& data, bool isSelected) override;
    const Event<>& OnClick() const override { return _button->OnClick(); }

    FIELDS(own(_button), _banner, _openPeriod, _activeFrame, _inactiveFrame, _inactiveCover)

  private:
    Ptr<Button> _button;
    Ptr<RawImage> _banner;
    Ptr<Label> _openPeriod;
    Ptr<GameObject> _activeFrame, _inactiveFrame, _inactiveCover;
    Zarodor::AutoCancellationTokenSource _bannerCanceller{*this};
};

/// Overlapping banners, with the selected one on top.
class MissionBannerSelector : public MultiPageSelector<MissionBannerButton, MissionBanner> {
  public:
    void UpdateCells() override;
};

/// A step of a group.
class MissionStepButton : public MultiPageSelectorCell<MissionPanelMaster::Row> {
  public:
    void UpdateContent(const MissionPanelMaster::Row& master, bool isSelected) override;
    const Event<>& OnClick() const override { return _button->OnClick(); }

    FIELDS(own(_button), _names, _activeObject)

  private:
    Ptr<Button> _button;
    std::vector<Ptr<Label>> _names;
    Ptr<GameObject> _activeObject;
};

class MissionStepSelector : public MultiPageSelector<MissionStepButton, MissionPanelMaster::Row> {};

} // namespace Zav
