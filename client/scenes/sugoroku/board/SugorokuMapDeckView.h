#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/ui/cards/CardIcon.h"
#include "engine/ui/Image.h"

namespace Zav {

/// The four main members, and how far they can still grow. It follows the player's cards.
class SugorokuMapDeckView : public Component {
  public:
    /// With balloons, a tap on a member opens or closes theirs. Call it once.
    void SetDeckData(const SugorokuMapLayoutModel& model, bool isBalloonActive);

    FIELDS(_mainCards, _cardTotalPowerTexts, _textBalloons, _textBalloonTitleBacks, _textBalloonTitles,
           _totalPowerAbsoluteLimitNumberTexts, _totalPowerRateLimitNumberTexts, _limitColor, _usualColor)

  private:
    void UpdateParameterData();
    void BindBalloon(size_t index);

    // All by slot.
    std::vector<Ptr<CardIcon>> _mainCards;
    std::vector<Ptr<Label>> _cardTotalPowerTexts;
    std::vector<Ptr<GameObject>> _textBalloons;
    std::vector<Ptr<Image>> _textBalloonTitleBacks;
    std::vector<Ptr<Label>> _textBalloonTitles;
    std::vector<Ptr<Label>> _totalPowerAbsoluteLimitNumberTexts, _totalPowerRateLimitNumberTexts;

    Color _limitColor, _usualColor; ///< of the titles of those who cannot and who can grow any more

    std::vector<int> _cardIds;
};

} // namespace Zav
