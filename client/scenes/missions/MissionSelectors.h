#pragma once
#include "client/ui/controls/MultiPageSelector.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MissionMasters.h"

// Selectors for mission groups and their steps. They are not used by a screen yet.

namespace Zav {

/// The player's progress in a mission group.
struct MissionGroupData {
    MissionGroupMaster::Row Master;
    int Step = 0;
    int ClearedStep = 0;
    int ClearNum = 0;
    int TotalNum = 0;
    int RewardCount = 0;
};

/// A group with its banner number.
using MissionBanner = std::pair<MissionGroupMaster::Row, int>;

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
