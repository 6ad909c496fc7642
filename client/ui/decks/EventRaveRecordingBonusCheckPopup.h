#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIcon;

class EventRaveRecordingBonusCheckPopupPanelCellView : public Component {
  public:
    Task<> SetDataAsync(std::shared_ptr<Card> card);

    FIELDS(_iconBase)

  private:
    Ptr<CardIcon> _iconBase;
};

/// The cards with one bonus.
class EventRaveRecordingBonusCheckPopupPanelView : public Component {
  public:
    /// The bonus is in hundredths of a percent.
    void SetData(int score, const std::vector<std::shared_ptr<Card>>& cards);

    FIELDS(copied(_iconBase), _scoreText)

  private:
    Ptr<EventRaveRecordingBonusCheckPopupPanelCellView> _iconBase;
    Ptr<Label> _scoreText;
};

/// Lists the cards that increase the score of a recording, the largest bonus first.
class EventRaveRecordingBonusCheckPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(std::vector<EventRaveRecordingBonusCardMaster::Row> masters);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, copied(_panelBase))

  private:
    Ptr<EventRaveRecordingBonusCheckPopupPanelView> _panelBase;
};

} // namespace Zav
