#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class LoopText;

/// A trend that can be tapped for an explanation.
class RaveTrendButton : public Component {
  public:
    const Event<>& OnClick() const { return _button->OnClick(); }
    void RemoveAllListeners() { _button->OnClick().Clear(); }
    /// Where the balloon opens.
    const Ptr<RectTransform>& HintTarget() const { return _hintTarget; }

    FIELDS(own(_button), _hintTarget)

  private:
    Ptr<Button> _button;
    Ptr<RectTransform> _hintTarget;
};

/// A member trend: its icon and, where there is room, its category and its text.
class RaveTrendMember : public RaveTrendButton {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendMember";

    /// Completes when the icon is shown. The newest request wins. A trend that is not `enable`d is faint.
    Task<> SetIconAsync(EventRaveMemberTrendMaster::Row master, bool enable);
    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    static std::string GetCategoryName(const EventRaveMemberTrendMaster& master);

    MORE_FIELDS(RaveTrendButton, _trendIcon, _background, own(_canvasGroup), optional(_trendCategoryText),
                optional(_trendName))

  private:
    Ptr<Image> _trendIcon, _background; ///< the background is shown while the icon loads
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<LoopText> _trendCategoryText, _trendName;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class RaveTrendMemberButton : public RaveTrendMember {};

/// The group of a music trend.
class RaveMapClubTrendRank : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendRank";

    /// Shows nothing for a group without a picture.
    void SetRank(int setId);
    void SetFadeOut(bool isFadeOut);

    FIELDS(_trendRankImages)

  private:
    std::vector<Ptr<Image>> _trendRankImages; ///< those of the groups 1, 2, ...
};

struct RaveTrendMusicData {
    int Rank = 0; ///< the trend group
    MusicMaster::Row Music;
    std::string TrendName; ///< empty until the player has found the trend
    int TrendNum = 0;

    std::string GetNameOrLock() const;
};

/// A music trend: the jacket of its hint song and, where there is room, the names of trend and song.
class RaveTrendMusic : public RaveTrendButton {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendMusic";

    void ShowTrend(const RaveTrendMusicData& data, int size);

    MORE_FIELDS(RaveTrendButton, _jacketImage, _jacketRank, own(_rectTransform), optional(_trendName),
                optional(_musicName))

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<RaveMapClubTrendRank> _jacketRank;
    Ptr<RectTransform> _rectTransform;
    Ptr<LoopText> _trendName, _musicName;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

class RaveTrendMusicButton : public RaveTrendMusic {};

} // namespace Zav
