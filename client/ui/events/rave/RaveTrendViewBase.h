#pragma once
#include "client/Namespace.h"
#include "client/app/RingBuffer.h"
#include "client/app/sound/SoundExtensions.h"

namespace Zav {

/// The place and the texts of the balloon that explains a tapped trend.
struct RaveTrendTap {
    Ptr<RectTransform> HintTarget;
    std::string TrendText;
    std::string HintText;
};

/// A short row of buttons, one for each trend. `T` is a `RaveTrendButton`, `U` what it shows.
template <class T, class U> class RaveTrendViewBase : public Component {
  public:
    const Stream<RaveTrendTap>& OnTapIcon() const { return _onTapIcon; }

    /// Shows the first trends, as many as there are buttons.
    void ShowTrendView(const std::vector<U>& trendData) {
        if (!_buffer) {
            _trendButtonBase->gameObject().SetActive(false);
            _buffer.emplace(_trendButtonBase, _bufferSize, &transform());
        }
        for (size_t i = 0; i < size_t(_bufferSize); ++i) {
            T& view = _buffer->Get();
            view.RemoveAllListeners();
            if (i >= trendData.size())
                continue;
            view.gameObject().SetActive(true);
            SetTrendIcon(view, trendData[i]);
            AddSE(view.OnClick())
                .Subscribe([this, tap = RaveTrendTap{view.HintTarget(), GetTapTrendText(trendData[i]),
                                                     GetTapHintText(trendData[i])}] { _onTapIcon.Publish(tap); });
        }
    }

    FIELDS(copied(_trendButtonBase), _bufferSize)

  protected:
    virtual void SetTrendIcon(T& /*view*/, const U& /*data*/) {}
    virtual std::string GetTapTrendText(const U& /*data*/) const { return {}; }
    virtual std::string GetTapHintText(const U& /*data*/) const { return {}; }

  private:
    Ptr<T> _trendButtonBase;
    int _bufferSize = 3;
    std::optional<RingBuffer<T>> _buffer;
    Subject<RaveTrendTap> _onTapIcon;
};

} // namespace Zav
