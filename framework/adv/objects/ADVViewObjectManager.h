#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

/// The view objects of a story by name. An operation on a name without an object does nothing.
class ADVViewObjectManager : public Retained {
  public:
    /// Seconds, before the view speed.
    static constexpr float FadeDuration = 0.3f;

    /// Registers the active `ADVViewObjectPlain` objects of the story.
    void Initialize(const Component& provider);

    /// An earlier object of that name stays on the stage, without a name.
    void Add(const std::string& objectName, Ptr<ADVViewObjectBase> objectBase) {
        _viewObjectDictionary[objectName] = objectBase;
    }
    void Remove(const std::string& objectName) { _viewObjectDictionary.erase(objectName); }
    Ptr<ADVViewObjectBase> Get(const std::string& objectName) const;
    /// Null also when the object is of another type.
    template <class T> Ptr<T> Get(const std::string& objectName) const {
        return dynamic_cast<T*>(Get(objectName).Get());
    }

    template <class T> std::vector<Ptr<T>> GetAll() const {
        std::vector<Ptr<T>> objects;
        for (const std::string& name : GetNameAll<T>())
            objects.push_back(Get<T>(name));
        return objects;
    }
    template <class T> std::vector<std::string> GetNameAll() const {
        std::vector<std::string> names;
        for (const auto& [name, object] : _viewObjectDictionary)
            if (Get<T>(name))
                names.push_back(name);
        return names;
    }

    /// A number, or the x of a name in the position table; else 0.
    static float GetPositionXToTable(const std::string& position);

    /// A position that the table lacks leaves the object where it is.
    Task<> ShowAsync(std::string objectName, std::string positionName, bool fadeIn);
    Task<> MoveAsync(std::string objectName, float from, float to, Ease easeType, float duration);
    Task<> MoveAsync(std::string objectName, std::string positionName, Ease easeType, float duration);
    Task<> FadeAsync(std::string objectName, FadeType fadeType, float duration);
    Task<> JumpAsync(std::string objectName, float power, int count, float duration);
    Task<> ChangeScaleToBodyAsync(std::string objectName, float scale, float duration, bool isFix);
    Task<> ShakeAsync(std::string objectName, float power, float duration, bool loop);
    /// Hides the object for good, and forgets its name.
    Task<> HideAsync(std::string objectName, bool fadeOut);
    Task<> HideAsync(std::string objectName, float fadeDuration);

  private:
    OrderedMap<std::string, Ptr<ADVViewObjectBase>> _viewObjectDictionary;
};

} // namespace Zarodor::ADV
