#pragma once
#include "client/app/RingBuffer.h"
#include "client/live/stage/effects/TapEffectConfig.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Plays touch effects of one design from small pools, so that no object is created during a song.
class TapEffectManagerBase : public Component {
  public:
    /// Without `tapEffectType`, loads the design from the options. Loads nothing if effects are disabled. With
    /// `isPreloadMaterial` the pools are filled and drawn once, so that nothing has to be created or uploaded during a
    /// song. A new call cancels the previous one.
    Task<> InitializeAsync(std::optional<int> tapEffectType, bool isPreloadMaterial);

    /// Returns the next instance of a template, inactive.
    TapEffect& GetEffect(const Ptr<TapEffect>& baseEffect);
    TapEffect& PlayEffect(const Ptr<TapEffect>& baseEffect, Vector3 position);
    void PlayPerfect(NoteType type, Vector3 position);

    /// Ends all effects.
    void Clear();
    /// The effect may be null.
    static void DestroyEffect(const Ptr<TapEffect>& effect);

  protected:
    /// Null when the design has no effects for this note type.
    const TapEffectConfig::Data* FindData(NoteType type) const;
    /// Null when there is no effect with this index.
    template <class T> static Ptr<T> Find(const std::vector<Ptr<T>>& effects, int index) {
        return index >= 0 && size_t(index) < effects.size() ? effects[size_t(index)] : nullptr;
    }

    Ptr<TapEffectConfig> _config;

  private:
    Task<> PreloadAsync();

    Zarodor::AutoCancellationTokenSource _load{*this};
    std::map<NoteType, const TapEffectConfig::Data*> _dataDic;
    std::map<TapEffect*, RingBuffer<TapEffect>> _buffers; ///< by template
};

} // namespace Zav
