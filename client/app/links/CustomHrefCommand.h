#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "engine/core/Task.h"

namespace Zav {

ENUM(CustomHrefType, Internal, Scene, External, Popup, Information, Adv)

/// The command of a link in a text or on a button: a type, a colon and a value, such as "scene:QuestMap,12". An
/// external URL may contain [PlayerId].
///
/// Screens and popups register themselves as link targets, at global scope of their .cpp file. They receive the value
/// split at its commas:
///
///     HREF_TARGET(Scene, "QuestMap", [](const HrefValue& value) {
///         return SceneManager::LoadSceneAsync<QuestMapPresenter>(...);
///     })
class CustomHrefCommand {
  public:
    /// Any other text yields an `Internal` command, which does nothing.
    static CustomHrefCommand Create(std::string_view text);

    CustomHrefType HrefType() const { return _type; }
    const std::string& Value() const { return _value; }

    /// Opens the target without waiting for it.
    void Execute() const;
    static void Execute(std::string_view text) { Create(text).Execute(); }

  private:
    CustomHrefType _type = CustomHrefType::Internal;
    std::string _value;
};

class HrefValue {
  public:
    explicit HrefValue(std::string_view text);

    const std::string& Name() const { return _parts.front(); }
    /// The comma-separated part at that index; empty when there is none.
    std::string Text(size_t index) const { return index < _parts.size() ? _parts[index] : ""; }
    std::optional<int> Number(size_t index) const;

  private:
    std::vector<std::string> _parts; ///< at least one
};

namespace detail {
using HrefOpener = Task<> (*)(const HrefValue&);
bool RegisterHref(CustomHrefType type, std::string_view name, HrefOpener open);
} // namespace detail

} // namespace Zav

/// An empty name registers the target for every value of the type.
#define HREF_TARGET(Type, Name, ...)                                                                                   \
    [[maybe_unused]] static const bool ENGINE_JOIN(hrefRegistered, __COUNTER__) =                                      \
        ::Zav::detail::RegisterHref(::Zav::CustomHrefType::Type, Name, __VA_ARGS__);
