#pragma once
#include "framework/extensions/TransformExtensions.h"

namespace Zarodor::Plugins {

/// The object that holds the components which receive messages from native plugins.
class PluginReceiver {
  public:
    /// Returns the component of this class, creating it and the object on first use. It survives scene unloading.
    template <class T> static T& AddReceiver() {
        if (!obj) {
            obj = GameObject::Create("PluginReceiver");
            obj->Survive();
        }
        return Extensions::GetOrAddComponent<T>(*obj);
    }

  private:
    static inline Ptr<GameObject> obj;
};

} // namespace Zarodor::Plugins
