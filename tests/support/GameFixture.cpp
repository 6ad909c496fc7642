/*
 * Sets up a local server and a client in one process and gives tests the means to steer both. The
 * constructor prepares content, server, clock and address, and SetUp then logs in, so a derived
 * constructor can still change rows in between. Calls, downloads and room messages all pass
 * through one ServerFaults object, which the later methods load with failures or answers. Changes
 * to the account are made on the server and then loaded by the client.
 */
#include "tests/support/GameFixture.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/player/Player.h"
#include "engine/core/Text.h"
#include "engine/draw/Bitmap.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "localserver/game/Player.h"
#include "localserver/host/Server.h"
#include "shared/services/IUserService.h"
#include "tests/support/SampleContent.h"
#include "tests/support/ServerFaults.h"

namespace Zav {

using Zarodor::AssetManagement::RevisionManager;

// The faults are created before the server because its hooks use them. They are also declared
// before it, so they are destroyed after it and the hooks never outlive them.
GameFixture::GameFixture(GameSetup setup)
    : ShellTest({.headless = true, .draw = setup.draw}), _setup(setup), _faults(std::make_unique<ServerFaults>()) {
    if (setup.hasDownloads)
        SampleContent::InstallDownloads();
    SampleContent::UseTables();

    LocalServer::Server::Options options{.home = Folders::Home() / "server", .content = SampleContent::Folder()};
    options.veteran = setup.account == GameSetup::Account::Veteran;
    options.skipsTutorial = true;
    options.interceptCall = [this](const RpcRequest& request) { return _faults->Intercept(request); };
    options.fileHooks.answer = [this](const HttpRequest& request) { return _faults->Intercept(request); };
    options.interceptHub = [this](int64_t userId, const std::string& message) {
        return _faults->InterceptHub(userId, message);
    };
    _server = std::make_unique<LocalServer::Server>(options);
    // The client takes over the time that the server has moved to, so that both agree on which
    // event is running.
    DateTimeHelper::SetServerTime(_server->GoToEvent(_setup.event));
    // The address is static and would outlast this server, which is why the destructor clears it.
    LoginSaveData::InitUrl = _server->Url();
}

GameFixture::~GameFixture() { LoginSaveData::InitUrl.clear(); }

void GameFixture::SetUp() {
    // Tests of the title start without a login and can call EnterGame themselves.
    if (_setup.account != GameSetup::Account::None)
        EnterGame();
}

void GameFixture::EnterGame() {
    Player::SetData(nullptr); // or the login would be skipped
    Run(EnterGameAsync());
}

void GameFixture::WriteRows(std::string_view table, std::string_view json, bool replaceAll) {
    SampleContent::WriteRows(table, json, replaceAll);
}

void GameFixture::AddDownload(const std::string& path, std::string_view content) {
    _faults->AddFile(path, content);
    // A revision above 0 means that the client already knows the server's files and has to be told
    // about the new one. Before that there is nothing to refresh.
    if (RevisionManager& downloads = RevisionManager::Instance(); downloads.ServerRevision() > 0) {
        downloads.UpdateFilter(); // so that the list is fetched again
        Run(downloads.UpdateServerRevisionAsync(downloads.ServerRevision()));
    }
}

void GameFixture::AddPicture(const std::string& path) { AddDownload(path, Bitmap(4, 4).EncodePng()); }

void GameFixture::EditPlayer(const std::function<void(LocalServer::Player&)>& edit) {
    // The account is found by the id in the client's data, so a player must be logged in. The
    // reload then replaces that data, and references into the old one should not be kept across
    // this call.
    _server->EditPlayer(Player::Data()->Profile->Id, edit);
    Run(Player::InitializeAsync({}));
}

void GameFixture::SetStock(int stockId, int amount) {
    EditPlayer([&](LocalServer::Player& player) { player.data.Stocks()[stockId] = amount; });
}

void GameFixture::SetVoltage(int amount) {
    // The amount is stored together with the server's present time, so recovery counts from now
    // and not from an earlier entry.
    EditPlayer(
        [&](LocalServer::Player& player) { player.data.Staminas[StaminaCategory::Voltage] = {player.now, amount}; });
}

UserResponse GameFixture::AskServer() { return Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync()); }

void GameFixture::SetTime(DateTime utc) {
    // Both clocks are set, since the client keeps its own idea of the server's time.
    _server->GetClock().Set(utc);
    DateTimeHelper::SetServerTime(utc);
}

void GameFixture::AddCallRule(std::string method, int status, std::string body, int times) {
    RpcResponse answer;
    answer.code = status;
    answer.body = std::move(body);
    _faults->AddCall(std::move(method), std::move(answer), times);
}

void GameFixture::AnswerCall(std::string method, std::string_view packedResult, int times) {
    // Status 0 stands for success. The result is encrypted as a real answer would be, because the
    // client decrypts what it receives.
    AddCallRule(std::move(method), 0, MakeCallCipher().Encrypt(packedResult), times);
}

void GameFixture::FailDownload(std::string part, int times) {
    // Files already on the device would not be requested again, so the failure would never be met.
    // Every path that contains the part is deleted, so a short part can hit more files than
    // intended.
    RevisionManager::Instance().DeleteFiles([&](const std::string& path, int) { return Contains(path, part); });
    _faults->AddDownload(std::move(part), times);
}

void GameFixture::StopFailing() { _faults->Clear(); }

int GameFixture::CountCalls(const std::string& method) const { return _faults->CountCalls(method); }

void GameFixture::DisturbRoom(LocalServer::HubFault fault, int message) { _faults->SetRoomFault(fault, message); }

std::vector<std::string> GameFixture::RoomMessages() const { return _faults->RoomMessages(); }

} // namespace Zav
