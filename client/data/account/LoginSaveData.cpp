#include "client/data/account/LoginSaveData.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/data/account/PerLogin.h"
#include "client/data/reports/EventTracker.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/PreferencesLoss.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/savedata/SaveDataOwner.h"
#include "shared/DefinedGameTextType.h"
#include "shared/services/ILoginService.h"

TYPE_NAME(Zav::LoginSaveData)

namespace Zav {

using Zarodor::SaveData::SaveDataOwner;

namespace {

namespace fs = std::filesystem;

/// A record that cannot be read counts as lost data, so that the title opens and the login asks.
LoginSaveData LoadOrMarkAsLost() {
    try {
        return LoginSaveData::Load();
    } catch (const Error& error) {
        Log::Warning(std::string("the login record cannot be read: ") + error.what());
        Preferences::SetText(PreferencesLostKey, "1");
        return {};
    }
}

Task<bool> AskToStartOverAsync() {
    return ApiView::Current().ConfirmAfterErrorAsync(ToText(DefinedGameTextType::RecreateAccountConfirm));
}

fs::path StashFolder(const std::string& name) { return Folders::PersistentData() / Folders::ReservedName / name; }

const std::string& ServerId() { return ApiClient::InitializeResponse().ServerId; }

/// Returns whose records may contain the account at a server. A copy of a server also knows the original's accounts,
/// and an account from before servers had an id may be at any. The login finds out.
std::string FindOwner(const std::string& server) {
    if (SaveDataOwner::IsKnown(server))
        return server;
    const size_t original = server.rfind('-');
    return original == server.npos ? "" : FindOwner(server.substr(0, original));
}

/// The pictures of the club's layouts. They have the same names for every account, so others' are put aside.
fs::path Thumbnails() { return Folders::PersistentData() / "deck_thumbnails"; }
fs::path ThumbnailsOf(const std::string& owner) {
    const fs::path folder = StashFolder("deck_thumbnails:" + owner);
    create_directories(folder.parent_path());
    return folder;
}

void TakeUpRecords(const std::string& owner) {
    const std::string former = SaveDataOwner::Current();
    if (owner == former)
        return;
    LoginScope.End(); // otherwise cached records would be saved for the other account
    SaveDataOwner::Change(owner);
    std::error_code ignored; // there may be none
    fs::rename(Thumbnails(), ThumbnailsOf(former), ignored);
    fs::rename(ThumbnailsOf(owner), Thumbnails(), ignored);
    fs::rename(Thumbnails() += ':' + owner, Thumbnails(), ignored); // where earlier versions kept them
    LoginSaveData::Instance() = LoadOrMarkAsLost();
    Preferences::Save(); // a killed game must not return to the former owner, whose pictures are gone
}

/// Gives the records in use to the server that has accepted their account. If it is a copy, the original keeps its own.
void ClaimRecords() {
    const std::string former = SaveDataOwner::Current();
    if (former == ServerId())
        return;
    if (!Contains(ServerId(), "-"))
        return SaveDataOwner::Rename(ServerId());
    SaveDataOwner::Copy(ServerId());
    std::error_code ignored; // there may be none
    fs::copy(Thumbnails(), ThumbnailsOf(former), fs::copy_options::recursive, ignored);
}

void MoveEntries(const fs::path& from, const fs::path& to) {
    const std::vector<fs::path> entries(fs::directory_iterator(from), fs::directory_iterator{});
    for (const fs::path& entry : entries)
        if (entry.filename() != Folders::ReservedName)
            fs::rename(entry, to / entry.filename());
}

} // namespace

std::vector<ServerInfo> ServerInfo::Deserialize(std::string_view data) {
    return FromMessagePack<std::vector<ServerInfo>>(data);
}

LoginSaveData& LoginSaveData::Instance() {
    static PerApplication<LoginSaveData> current{&LoadOrMarkAsLost};
    return *current;
}

void LoginSaveData::ForgetAccount() {
    UpdateToken("");
    UpdatePlayerId("");
    SaveDataOwner::DeleteRecords();
    Save();
}

void LoginSaveData::ReplaceAccount(std::string token) {
    TakeUpRecords(ServerId());
    Instance().UpdateToken(std::move(token));
    Instance().UpdatePlayerId(""); // that of the previous account, until the next login
    Instance().Save();
}

std::vector<std::string> LoginSaveData::GetDisplayNames() const {
    std::vector<std::string> names(_tokens.size());
    names[Production] = GetServerInfo().DisplayName;
    return names;
}

void LoginSaveData::SaveResources() const {
    const fs::path stash = StashFolder(std::to_string(Index));
    fs::remove_all(stash);
    fs::create_directories(stash);
    MoveEntries(Folders::PersistentData(), stash);
}

void LoginSaveData::RestoreResources() const {
    constexpr std::array OldNames{"NextEvent", "Localhost", "Development", "Staging", "Production"};
    fs::path stash = StashFolder(std::to_string(Index));
    if (!exists(stash))
        stash = StashFolder(size_t(Index) < OldNames.size() ? OldNames[size_t(Index)] : "Undefined");
    if (!exists(stash))
        return;
    MoveEntries(stash, Folders::PersistentData());
    fs::remove_all(stash);
}

Task<> LoginSaveData::ConnectAsync() {
    return ApiClient::InitializeAsync(Instance().GetServerInfo().InitUrl, [] {
        TakeUpRecords(FindOwner(ServerId()));
        if (Instance().Token().empty())
            SaveDataOwner::Rename(ServerId());
    });
}

Task<> LoginSaveData::LoginAsync() {
    auto service = ApiClient::Create<ILoginService>();
    if (std::string token = Instance().Token(); !token.empty()) {
        try {
            Instance().Apply(co_await service.LoginAsync(ApiClient::DeviceRequest(), token, EventTracker::PushToken));
            co_return;
        } catch (const RpcException& refusal) {
            if (!refusal.Is(ApiStatusCode::LoginTokenNotFound))
                throw;
        }
        if (SaveDataOwner::Current() != ServerId())
            TakeUpRecords(ServerId()); // the account is kept for its own server
        else if (!co_await AskToStartOverAsync())
            throw RpcException(int(ApiStatusCode::LoginTokenNotFound));
    } else if (Preferences::Has(PreferencesLostKey)) {
        if (!co_await AskToStartOverAsync())
            throw OperationCanceled(); // the player can still restore the account with its transfer code
    }
    Instance().Apply(co_await service.CreateUserAndLoginAsync(ApiClient::DeviceRequest(), EventTracker::PushToken));
}

Task<> LoginSaveData::DeleteUserAccountAsync() {
    if (std::string token = Instance().Token(); !token.empty()) {
        co_await ApiClient::Create<ILoginService>().DeleteUserAsync(token);
        ClaimRecords();
    }
}

void LoginSaveData::Apply(const LoginResponse& response) {
    static PerLogin<std::string> owner; // the account that owns the per-login state; empty before the first login
    if (!owner->empty() && *owner != response.PlayerId)
        LoginScope.End();
    owner = response.PlayerId;

    UpdatePlayerId(response.PlayerId);
    if (!response.UserToken.empty())
        UpdateToken(response.UserToken);
    Preferences::Delete(PreferencesLostKey);
    ClaimRecords();
    Save();
    Preferences::Save(); // throws if the disk is full: an account that could not be saved would be lost at the end
    Zarodor::AssetManagement::RevisionManager::Instance().UpdateFilter(
        [prefixes = Split(response.DownloadFileFilter, ",")](const std::string& path) {
            return std::ranges::any_of(prefixes, [&](const std::string& prefix) { return path.starts_with(prefix); });
        });
}

} // namespace Zav
