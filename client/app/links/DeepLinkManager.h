#pragma once
#include "client/Namespace.h"
#include "engine/core/ComponentClass.h"
#include "engine/core/Disposable.h"
#include "engine/core/Enum.h"
#include "engine/core/Task.h"
#include "shared/player/Transfer.h"

namespace Zav {

ENUM(DeepLinkTarget, Profile, Club, PrivateRoom, Comic, Invite)

/// The target of a deep link, which players send to one another.
struct DeepLinkData {
    DeepLinkTarget Target = DeepLinkTarget::Profile;
    int64_t Id = 0;           ///< of the player who shared the link
    std::string OptionalText; ///< the name of that player
    std::string RoomKey;
    std::string InvitationCode;

    FIELDS(Target, Id, OptionalText, RoomKey, InvitationCode)
};

/// Opens deep links. A feature registers its targets at global scope of a .cpp file:
///
///     DEEP_LINK_TARGET(Club, [](const DeepLinkData& link) { return SceneManager::LoadSceneAsync<ClubPresenter>(...);
///     })
class DeepLinkManager {
  public:
    /// Starts to listen for links.
    static void Initialize();
    /// Handles a link that was tapped in a web page within the game.
    static void ParseURL(std::string_view url);

    /// Following a link requires a login: the title disables links, and home enables them.
    static void SetEnabled(bool value);
    /// Lets links wait until the result is disposed, because they would lead away from what the player must see to its
    /// end. A flow holds it in a `Disposing`; a screen adds it to itself.
    [[nodiscard]] static Disposable Suspend();
    static bool IsEnabled();

    /// The query part of a shareable link.
    static std::string CreateQueryString(DeepLinkTarget target, std::string roomKey = {},
                                         std::string invitationCode = {});

    /// Call before the player signs in with a provider. Only the response to this attempt is accepted, because a
    /// foreign one could hand over the account.
    static void BeginSignIn(TransferType target, bool isRegister);
    /// Call when the player abandons the sign-in: its response is no longer accepted.
    static void CancelSignIn();
    /// Returns the sign-in response and clears it.
    static std::optional<Shared::SNSDeepLinkData> SNSDeepLinkData();
};

namespace detail {
using DeepLinkOpener = Task<> (*)(const DeepLinkData&);
bool RegisterDeepLink(DeepLinkTarget target, DeepLinkOpener open);
} // namespace detail

} // namespace Zav

#define DEEP_LINK_TARGET(Target, ...)                                                                                  \
    [[maybe_unused]] static const bool ENGINE_JOIN(deepLinkRegistered, __COUNTER__) =                                  \
        ::Zav::detail::RegisterDeepLink(::Zav::DeepLinkTarget::Target, __VA_ARGS__);
