#pragma once
#include "client/app/sound/IEffectData.h"
#include "shared/live/NoteData.h"

namespace Zav {

/// Slides through the effects of the music as the chart means it, for players who leave the slides out.
class AutoEffectManager final : public IEffectData {
  public:
    /// Chains of slides; times are those of the live.
    void AddNoteData(std::span<const std::shared_ptr<NoteData>> records);

    /// Once a frame.
    void Update(float time);

    /// Whether the last update passed a note.
    bool IsChanged() const { return _isChanged; }
    int EffectType() const override { return _effectType; }
    float EffectParameter() const override { return _effectParameter; }

  private:
    struct Point {
        float time;
        int effectType; ///< 0 for that of the note before
        float effectParameter;
        bool isLast; ///< of its chain
    };

    std::vector<Point> _points; ///< by their time
    size_t _next = 0;
    bool _isChanged = false;
    int _effectType = 0;
    float _effectParameter = 0;
};

} // namespace Zav
