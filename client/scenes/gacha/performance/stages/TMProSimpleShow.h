#pragma once
#include "client/scenes/gacha/performance/typography/CurrentPlay.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Types its texts, all at the same time. A new reveal, or disabling the component, cancels the one under way.
class TMProSimpleShow : public Component {
  public:
    NESTED_ENUM(AnimationType,
                TotalTime,        ///< the whole text takes `_totalTime`
                CharIntervalTime) ///< each character takes `_charIntervalTime`

    bool HasText() const { return !_texts.empty(); }

    Task<> PlayAsync();
    /// Once, even if it loops.
    Task<> PlayOnceAsync();

    void OnEnable() override;
    void OnDisable() override { _source.Cancel(); }

    FIELDS(_texts, _type, _totalTime, _charIntervalTime, _playOnEnable, _loop, _loopIntervalTime)

  private:
    std::vector<Ptr<Label>> _texts;
    AnimationType _type = AnimationType::TotalTime;
    // Seconds.
    float _totalTime = 1;
    float _charIntervalTime = 0.2f;
    bool _playOnEnable = true;
    bool _loop = false;
    float _loopIntervalTime = 0.2f;

    CurrentPlay _source;
};

} // namespace Zav
