#pragma once
#include "engine/app/ScopedState.h"
#include "framework/adv/ADVDebugLog.h"

#include <memory>

namespace Zarodor::ADV {

/// Story-wide settings: a main instance that the host edits, and a temporary copy that a running story may change.
template <class T> class ADVSingletonDataBase {
  public:
    virtual ~ADVSingletonDataBase() = default;

    /// The temporary instance while there is one, else the main one. Do not keep the reference across an await.
    static T& Instance() { return *_temp ? **_temp : *_main; }

    /// Copies the main instance. The copy is `Instance` until it is disposed.
    static std::shared_ptr<T> CreateTemp() {
        if (*_temp) {
            ADVDebugLog::LogError("Tempデータが既に存在します。");
            return *_temp;
        }
        _temp = std::make_shared<T>();
        (*_temp)->CopyFrom(*_main);
        return *_temp;
    }

    /// Discards the temporary instance.
    virtual void Dispose() { _temp = nullptr; }
    virtual void CopyFrom(const T& copyBase) = 0;

  private:
    static inline PerApplication<T> _main;
    static inline PerApplication<std::shared_ptr<T>> _temp;
};

} // namespace Zarodor::ADV
