#pragma once
#include "engine/core/GameObject.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Makes its object survive the unloading of scenes, then goes.
class DontDestroySetter : public Component {
  public:
    void Awake() override {
        gameObject().Survive();
        Destroy();
    }
};

/// Base of components of which the program needs exactly one, made on first use. One that a scene file holds is not
/// found.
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
