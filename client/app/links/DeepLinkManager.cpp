/*
 * Reads two kinds of record from the query of an opened URL: the response to a sign-in under
 * "sns", and a link to follow under "p". A response is kept for SNSDeepLinkData() only if it fits
 * the attempt that BeginSignIn() stored. A link waits in `pending`, where a newer one replaces it,
 * and FollowPending() tries again whenever a link arrives, links are enabled or a suspension ends.
 * Once the player has agreed, the link goes to the opener that RegisterDeepLink() has put in the
 * table for its target.
 */
#include "client/app/links/DeepLinkManager.h"

#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/PopupWaits.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Base64.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/wire/MessagePack.h"
#include "framework/savedata/SaveData.h"
#include "framework/scene/SceneManager.h"

#include <map>

namespace Zav {

/// The sign-in that this device has started. It is stored, because the system may end the program while the browser is
/// open.
struct SignInSaveData : Zarodor::SaveData::SaveData<SignInSaveData> {
    TransferType Target = TransferType::Code;
    bool IsRegister = false;
    DateTime BeginTime;

    FIELDS(Target, IsRegister, BeginTime)
};

} // namespace Zav

using namespace Zav;

TYPE_NAME(SignInSaveData)

namespace Zav {

using Zarodor::Scene::SceneManager;

namespace {

constexpr double LongestSignIn = 60; ///< minutes

PerApplication<bool> isEnabled;
// How many results of Suspend() have not been disposed yet.
PerApplication<int> suspensions;
PerApplication<std::optional<DeepLinkData>> pending;
PerApplication<std::optional<Shared::SNSDeepLinkData>> signInAnswer;

// The map is made at the first call, because registrations run while global variables are
// initialized, in an order across .cpp files that C++ leaves open.
std::map<DeepLinkTarget, detail::DeepLinkOpener>& Targets() {
    static std::map<DeepLinkTarget, detail::DeepLinkOpener> targets;
    return targets;
}

/// Parses a record from a query parameter of the URL. Empty when it is missing or damaged.
template <class T> std::optional<T> ReadQuery(std::string_view url, std::string_view name) {
    const size_t query = url.find('?');
    if (query == url.npos)
        return {};
    // Without a '#' the count becomes huge, and substr stops at the end of the text. For "a?p=x#y"
    // the count is 5 - 1 - 1 = 3, which leaves "p=x".
    for (const std::string& part : Split(url.substr(query + 1, url.find('#') - query - 1), "&")) {
        if (!part.starts_with(std::string(name) + '='))
            continue;
        // Padding is dropped in either spelling: "QQ%3D%3D", "QQ==" and "QQ" all become "QQ". A
        // value of nothing but '=' becomes empty, since npos + 1 is 0.
        std::string text = Replace(part.substr(name.size() + 1), "%3D", "=");
        text.erase(text.find_last_not_of('=') + 1);
        try {
            if (auto bytes = FromBase64Url(text))
                return FromMessagePack<T>(*bytes);
        } catch (const Error&) {
        }
        // Reached when the text can't be decoded and when its record can't be read. The loop goes
        // on, so a later parameter of the same name still counts.
        Log::Warning("a deep link is damaged");
    }
    return {};
}

bool IsAwaited(const Shared::SNSDeepLinkData& answer) {
    if (!SignInSaveData::IsExist())
        return false;
    const auto begun = SignInSaveData::Load();
    // A response with a status code other than 0 is accepted whatever its IsRegister() says, but
    // its target and age must still fit. An age of exactly 60 minutes is too old.
    return answer.Target == begun.Target && (answer.StatusCode != 0 || answer.IsRegister() == begun.IsRegister) &&
           (DateTime::UtcNow() - begun.BeginTime).TotalMinutes() < LongestSignIn;
}

/// An invitation may have brought a new player, who could not return from another screen to the tutorial.
bool MayFollow() { return *pending && DeepLinkManager::IsEnabled() && !TutorialManager::IsTutorialInProgress(); }

Task<> FollowPendingAsync() {
    co_await NextFrame(); // whoever suspended links may be in the middle of its end
    co_await While(SceneManager::IsLoading);
    // Asked again, because during the waits links may have been suspended, or another run may have
    // taken the link.
    if (!MayFollow())
        co_return;
    // Taken out before the next wait, so that two runs can't follow the same link. It is also gone
    // when the player declines.
    const DeepLinkData link = *std::exchange(*pending, std::nullopt);
    const auto target = Targets().find(link.Target);
    if (target == Targets().end()) {
        Log::Error("a deep link has no registered target: " + ToText(link.Target));
        co_return;
    }
    if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::DeepLinkConfirm))
        co_return;
    if (link.Target != DeepLinkTarget::Invite) { // it opens a popup, and the player stays on this screen
        SceneManager::ClearBackSceneStack();
        PopupWaits::Cancel();
    }
    // Must come before the opener, whose own popup would otherwise be destroyed too.
    PopupRoot::DestroyAllPopups();
    co_await target->second(link);
}

void FollowPending() {
    if (MayFollow())
        FollowPendingAsync().Forget();
}

} // namespace

// The result only lets DEEP_LINK_TARGET make this call by initializing a constant. A second opener
// for a target replaces the first.
bool detail::RegisterDeepLink(DeepLinkTarget target, DeepLinkOpener open) {
    Targets()[target] = open;
    return true;
}

void DeepLinkManager::Initialize() {
    ApplicationEvents::LinkOpened().Subscribe([](const std::string& url) { ParseURL(url); });
}

void DeepLinkManager::ParseURL(std::string_view url) {
    if (auto answer = ReadQuery<Shared::SNSDeepLinkData>(url, "sns")) {
        if (IsAwaited(*answer)) {
            // The attempt is used up here, so the same response is ignored when its URL is opened
            // again. A response that doesn't fit leaves the record for the right one.
            SignInSaveData::Delete();
            signInAnswer = std::move(answer);
        } else
            Log::Warning("ignored the response to a sign-in that this device did not start");
    }
    if (auto link = ReadQuery<DeepLinkData>(url, "p")) {
        pending = std::move(link);
        FollowPending();
    }
}

bool DeepLinkManager::IsEnabled() { return *isEnabled && *suspensions == 0; }

void DeepLinkManager::SetEnabled(bool value) {
    isEnabled = value;
    FollowPending();
}

// Suspensions are counted, so they may overlap: with two holders the first disposal leaves 1 and
// links still wait, and the second leaves 0 and the pending link is followed.
Disposable DeepLinkManager::Suspend() {
    ++*suspensions;
    return Disposable([] {
        --*suspensions;
        FollowPending();
    });
}

std::string DeepLinkManager::CreateQueryString(DeepLinkTarget target, std::string roomKey, std::string invitationCode) {
    const auto& profile = Player::Data()->Profile;
    return "p=" + ToBase64Url(ToMessagePack(DeepLinkData{.Target = target,
                                                         .Id = profile->Id,
                                                         .OptionalText = profile->Nickname,
                                                         .RoomKey = std::move(roomKey),
                                                         .InvitationCode = std::move(invitationCode)}));
}

void DeepLinkManager::BeginSignIn(TransferType target, bool isRegister) {
    SignInSaveData record;
    record.Target = target;
    record.IsRegister = isRegister;
    // In UTC, like the comparison in IsAwaited(), so that a change of time zone doesn't alter the
    // age.
    record.BeginTime = DateTime::UtcNow();
    record.Save();
}

void DeepLinkManager::CancelSignIn() { SignInSaveData::Delete(); }

std::optional<Shared::SNSDeepLinkData> DeepLinkManager::SNSDeepLinkData() {
    return std::exchange(*signInAnswer, std::nullopt);
}

} // namespace Zav
