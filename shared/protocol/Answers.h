#pragma once
#include "shared/protocol/Method.h"

#include <functional>

namespace Shared {

/// The handlers of interface methods. Each takes the call's context first, then the arguments:
///
///     Answers<Player&> answers;
///     answers.On(&IMusicService::SetMusicWishlistAsync, [](Player& player, int musicId, bool status) { ... });
template <class... Context> class Answers {
  public:
    /// Maps packed arguments to the packed result. Throws a `WireError` when the arguments do not match.
    using Answer = std::function<std::string(Context..., std::string_view arguments)>;

    struct Entry {
        MethodInfo method;
        Answer answer;
        std::string (*example)(); ///< packs default values for all arguments
    };

    template <class I, class R, class... Args, class F> void On(const Method<R(Args...)> I::* method, F answer) {
        _entries.push_back({.method = (I().*method).Info,
                            .answer =
                                [answer](Context... context, std::string_view arguments) {
                                    auto call = [&](Args&... argument) -> R {
                                        return answer(static_cast<Context&&>(context)..., std::move(argument)...);
                                    };
                                    auto unpacked = UnpackArguments<std::tuple<Args...>>(arguments);
                                    if constexpr (std::is_void_v<R>) {
                                        std::apply(call, unpacked);
                                        return PackArguments();
                                    } else
                                        return PackArguments<R>(std::apply(call, unpacked));
                                },
                            .example = [] { return PackArguments<Args...>(Args()...); }});
    }

    /// Finds a handler by a service method's path or a hub method's id; null when there is none.
    const Entry* Find(std::string_view path) const {
        return FindWhere([&](const MethodInfo& method) { return method.Path() == path; });
    }
    const Entry* Find(int32_t id) const {
        return FindWhere([&](const MethodInfo& method) { return method.Id() == id; });
    }

    const std::vector<Entry>& Entries() const { return _entries; }

  private:
    template <class F> const Entry* FindWhere(F matches) const {
        for (const Entry& entry : _entries)
            if (matches(entry.method))
                return &entry;
        return nullptr;
    }

    std::vector<Entry> _entries;
};

} // namespace Shared
