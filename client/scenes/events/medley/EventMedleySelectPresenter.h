#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

class EventMedleySelectListView;

/// Lists the set lists of a medley event, and begins the chosen one.
class EventMedleySelectPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_listView, _eventPoint, _ticketIcon, _ticketNum)

  private:
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<EventMedleySelectListView> _listView;
    Ptr<Label> _eventPoint;
    Ptr<RawImage> _ticketIcon;
    Ptr<Label> _ticketNum;
};

} // namespace Zav
