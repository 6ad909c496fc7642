#pragma once
#include "client/ui/events/rave/RaveTrendButtons.h"
#include "client/ui/events/rave/RaveTrendViewBase.h"
#include "shared/events/EventRave.h"

namespace Zav {

/// The member trends of a club.
class RaveTrendMemberView : public RaveTrendViewBase<RaveTrendMemberButton, EventRaveMemberTrendMaster::Row> {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendMemberView";

    void ShowTrend(const std::vector<int>& masterIds);

  protected:
    void SetTrendIcon(RaveTrendMemberButton& view, const EventRaveMemberTrendMaster::Row& data) override;
    std::string GetTapTrendText(const EventRaveMemberTrendMaster::Row& data) const override;
    std::string GetTapHintText(const EventRaveMemberTrendMaster::Row& data) const override;
};

/// The music trends of a club, as jackets. Those that bring more points are larger.
class RaveTrendMusicView : public RaveTrendViewBase<RaveTrendMusicButton, RaveTrendMusicData> {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendMusicView";

    void ShowTrend(const std::vector<EventRaveMusicTrend>& musicHintTrends);

    MORE_FIELDS(RaveTrendViewBase, _iconSizes)

  protected:
    void SetTrendIcon(RaveTrendMusicButton& view, const RaveTrendMusicData& data) override;
    std::string GetTapTrendText(const RaveTrendMusicData& data) const override { return data.GetNameOrLock(); }
    std::string GetTapHintText(const RaveTrendMusicData& data) const override { return data.Music->Name; }

  private:
    std::vector<int> _iconSizes; ///< by trend group, whose ids count from 1
};

/// The balloon that explains a trend. A screen has one, which moves to the tapped button.
class RaveTrendTextHint : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendTextHint";

    /// Opens above the target, or closes if it is open there. It stays a child of `baseParent`.
    void ShowText(const Ptr<RectTransform>& baseParent, const Ptr<RectTransform>& target, const std::string& trendText,
                  const std::string& contentText, float windowWidth);
    void HideText();

    void Start() override;

    FIELDS(_windowTransform, _trendText, _hintText, _button)

  private:
    Ptr<RectTransform> _windowTransform;
    Ptr<LoopText> _trendText, _hintText;
    Ptr<Button> _button;
    Ptr<RectTransform> _nowTarget;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// The turn of a club's trends.
enum class TrendTurnType { Now, Next, Past };

/// The jackets of a shift's hint songs.
class RaveMapClubTrend : public Component {
  public:
    using Tap = std::pair<EventRaveMusicTrend, TrendTurnType>;

    /// Completes when all jackets are shown. Trends without a known song are left out.
    Task<> ShowTrendAsync(std::vector<EventRaveMusicTrend> musicHintTrends, TrendTurnType turnType);
    /// The trend whose jacket was tapped, and the turn.
    const Stream<Tap>& OnClickJacket() const { return _onClickJacket; }

    void Awake() override;

    FIELDS(many(3, _jackets), many(3, _jacketRanks), many(3, _buttons))

  private:
    std::vector<Ptr<RawImage>> _jackets;
    std::vector<Ptr<RaveMapClubTrendRank>> _jacketRanks;
    std::vector<Ptr<Button>> _buttons;
    TrendTurnType _turnType = TrendTurnType::Now;
    std::vector<EventRaveMusicTrend> _trendHints; ///< of the jackets
    Subject<Tap> _onClickJacket;
    Zarodor::AutoCancellationTokenSource _jacketCanceller{*this};
};

} // namespace Zav
