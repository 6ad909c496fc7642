#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/events/EventPoker.h"

namespace Zav {

/// A name and how often it came up.
class PokerCountResultView : public Component {
  public:
    void SetData(const std::string& targetText, const std::string& countText);

    FIELDS(_targetText, _countText)

  private:
    Ptr<Label> _targetText, _countText;
};

/// The hands and link bonuses of a series of lives.
class AutoLoopPokerResultPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(OrderedMap<PokerHandCategory, int> pokerHandCountDic,
                     std::optional<PokerEventLinkBonusData> linkBonusData);

    MORE_FIELDS(ZavPopupContentBase, _pokerHandsRect, _linkBonusesRect, _getCoinsText, _countResultView)

  private:
    void AddRow(const Ptr<RectTransform>& rows, const std::string& name, const std::string& count);

    Ptr<RectTransform> _pokerHandsRect, _linkBonusesRect;
    Ptr<Label> _getCoinsText;
    Ptr<PokerCountResultView> _countResultView; ///< is copied for each row
};

} // namespace Zav
