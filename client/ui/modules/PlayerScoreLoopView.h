#pragma once
#include "client/ui/controls/LoopText.h"
#include "engine/ui/controls/Button.h"
#include "shared/outgame/Campaigns.h"

namespace Zav {

/// A scrolling line about another player's high score. A tap on it sends a like.
class PlayerScoreLoopView : public Component {
  public:
    static constexpr int LoopCount = 2;
    static constexpr int MaxUserNameLength = 10;
    static constexpr const char* ReviewedColorCode = "#FFC800";
    static constexpr const char* NotReviewedColorCode = "#FFFFFF";
    /// The minimum display time, because a short line does not scroll and would end at once.
    static constexpr double MinimumSeconds = 8;

    static std::string GetUserScoreInfoText(const std::string& userName, const ScoreAchivement& achievement,
                                            bool isReviewed);

    Task<> PlayAsync(std::string userName, ScoreAchivement achievement, bool isReviewed, CancellationToken token);
    /// Shows the default text until cancelled, when there are no new high scores.
    Task<> PlayFixedTextAsync(CancellationToken token);
    void Stop() { _loopText->Stop(); }
    /// Marks the current line as liked, without restarting it.
    void SetTextAfterReview(const std::string& userName, const ScoreAchivement& achievement);
    void SetActiveTapEffect(bool isActive) { _tapAnimation->SetActive(isActive); }
    void CloseView();

    const Event<>& OnClick() const { return _button->OnClick(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }

    FIELDS(_loopText, _text, own(_button), _tapAnimation)

  private:
    Ptr<LoopText> _loopText;
    Ptr<Label> _text;
    Ptr<Button> _button;
    Ptr<GameObject> _tapAnimation;
    bool _isScrolling = false;
};

} // namespace Zav
