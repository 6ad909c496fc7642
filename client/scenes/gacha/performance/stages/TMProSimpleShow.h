#pragma once
#include "client/scenes/gacha/performance/typography/CurrentPlay.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Types all its texts at the same time. A new reveal, or disabling the component, cancels the running one.
class TMProSimpleShow : public Component {
  public:
    NESTED_ENUM(AnimationType,
                TotalTime,        ///< the whole text takes `_totalTime`
                CharIntervalTime) ///< each character takes `_charIntervalTime`

    bool HasText() const { return !_texts.empty(); }

    Task<> PlayAsync();
    /// Plays once, even if looping is enabled.
    Task<> PlayOnceAsync();

    void OnEnable() override;
    void OnDisable() override { _source.Cancel(); }

    FIELDS(_texts, _type, _totalTime, _charIntervalTime, _playOnEnable, _loop, _loopIntervalTime)

  private:
    std::vector<Ptr<Label>> _texts;
    AnimationType _type = AnimationType::TotalTime;
    // In seconds.
    float _totalTime = 1;
    float _charIntervalTime = 0.2f;
    bool _playOnEnable = true;
    bool _loop = false;
    float _loopIntervalTime = 0.2f;

    CurrentPlay _source;
};

} // namespace Zav
