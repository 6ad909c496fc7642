#pragma once
#include "client/app/RingBuffer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/DJSimulatorHub.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

class CardIcon;

/// A stamp that a guest has sent, with the guest's card and name.
class DJSimulatorHostStampListCell : public Component {
  public:
    void SetData(const DJSimulatorUser& user, const StampMaster& stamp);

    FIELDS(own(_rect), _cardIcon, _name, _stampImage, own(_canvasGroup))

  private:
    static constexpr float MarginX = 207; ///< the width of everything but the name

    Ptr<RectTransform> _rect;
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _name;
    Ptr<RawImage> _stampImage;
    Ptr<CanvasGroup> _canvasGroup;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The latest stamps; the newest is the last.
class DJSimulatorHostStampListView : public Component {
  public:
    void Add(const DJSimulatorUser& user, const StampMaster& stamp);

    void Awake() override;

    FIELDS(copied(_cellBase))

  private:
    Ptr<DJSimulatorHostStampListCell> _cellBase;
    std::optional<RingBuffer<DJSimulatorHostStampListCell>> _buffer;
};

} // namespace Zav
