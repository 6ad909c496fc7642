#pragma once
#include "engine/core/GameObject.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Base of singleton components, created on first use. An instance in a scene file is not picked up.
template <class T> class SingletonMonoBehaviour : public Component {
  public:
    static T& Instance() {
        static Ptr<T> instance;
        if (!instance)
            instance = GameObject::Create(std::string(TypeName<T>())).template AddComponent<T>();
        return *instance;
    }
};

} // namespace Zarodor
