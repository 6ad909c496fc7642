#pragma once
#include "client/Namespace.h"
#include "engine/core/ComponentClass.h"
#include "engine/core/Enum.h"
#include "engine/core/Task.h"
#include "shared/player/Transfer.h"

namespace Zav {

ENUM(DeepLinkTarget, Profile, Club, PrivateRoom, Comic, Invite)

/// What a link from outside of the game leads to. Players send them to one another.
struct DeepLinkData {
    DeepLinkTarget Target = DeepLinkTarget::Profile;
    int64_t Id = 0;           ///< of the player who sent it
    std::string OptionalText; ///< that player's name
    std::string RoomKey;
    std::string InvitationCode;

    FIELDS(Target, Id, OptionalText, RoomKey, InvitationCode)
};

/// Opens links from outside of the game. A feature says what one of its links opens, at global scope of a .cpp file:
///
///     DEEP_LINK_TARGET(Club, [](const DeepLinkData& link) { return SceneManager::LoadSceneAsync<ClubPresenter>(...);
///     })
class DeepLinkManager {
  public:
    /// Listens to links from now on.
    static void Initialize();
    /// The link of a page that the game showed itself.
    static void ParseURL(std::string_view url);

    /// A link waits until links are enabled. They are off at first: only who is logged in can follow one.
    static void SetEnabled(bool value);
    static bool IsEnabled();

    /// What follows the address of the game in a link that others can open.
    static std::string CreateQueryString(DeepLinkTarget target, std::string roomKey = {},
                                         std::string invitationCode = {});

    /// Before the player signs in at another service. Only the answer to this is accepted, from another sign-in page
    /// than this device's own it could hand over the account.
    static void BeginSignIn(TransferType target, bool isRegister);
    /// The answer, once.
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
