#pragma once
#include "client/app/sound/IEffectData.h"
#include "shared/live/NoteData.h"

namespace Zav {

/// Drives the music's effects as the chart's slides would, for players who do not play slides.
class AutoEffectManager final : public IEffectData {
  public:
    /// Adds chains of slides; their times are on the live's clock.
    void AddNoteData(std::span<const std::shared_ptr<NoteData>> records);

    /// Call once per frame.
    void Update(float time);

    /// Whether the last update passed a note.
    bool IsChanged() const { return _isChanged; }
    int EffectType() const override { return _effectType; }
    float EffectParameter() const override { return _effectParameter; }

  private:
    struct Point {
        float time;
        int effectType; ///< 0 keeps the previous note's effect
        float effectParameter;
        bool isLast; ///< of its chain
    };

    std::vector<Point> _points; ///< sorted by time
    size_t _next = 0;
    bool _isChanged = false;
    int _effectType = 0;
    float _effectParameter = 0;
};

} // namespace Zav
