#pragma once
#include "client/ui/events/poker/PokerShowdown.h"

namespace Zav {

/// The coins of a hand in the results: they grow with each link bonus, and pour into the win.
class PokerBetView : public PokerCoinsView {
  public:
    void Show(int bet, std::optional<int> added = {}) override;
    void Add(int coins, CancellationToken skip) override;
    Task<> ShowWinAsync(int bet, int win, CancellationToken skip) override;
    void HideWin() override;

    FIELDS(_betTotal, _betNow, _getCoin, _getCoinCanvas, _coinAnimation, _getCoinTextFlash)

  private:
    static constexpr float FadeSeconds = 0.3f;

    Ptr<Label> _betTotal; ///< the coins of the hand
    Ptr<Label> _betNow;   ///< those that the live has added
    Ptr<Label> _getCoin;  ///< the win
    Ptr<CanvasGroup> _getCoinCanvas;
    Ptr<TimelineDirector> _coinAnimation;
    Ptr<Animation> _getCoinTextFlash;

    int _totalPoint = 0, _nowPoint = 0;
};

} // namespace Zav
