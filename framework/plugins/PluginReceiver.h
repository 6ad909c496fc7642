#pragma once
#include "framework/extensions/TransformExtensions.h"

namespace Zarodor::Plugins {

/// The one object on which the components live that hear of what happens outside of the program.
class PluginReceiver {
  public:
    /// The component of this class; made, with the object, on first use. It survives the unloading of scenes.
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
