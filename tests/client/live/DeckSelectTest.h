#pragma once
#include "client/app/popups/PopupRoot.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/prelive/voltage/VoltageSaveData.h"
#include "engine/app/Walkthrough.h"
#include "engine/core/Log.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/services/ILiveService.h"
#include "tests/client/live/LiveFlowTest.h"

namespace Zav {

/// Somebody prepares a live with real fingers, against the real server. The player has a full first deck, 10 voltage,
/// two drinks that restore 15 each, 100 free and 40 paid diamonds, and 35 passes of an event.
class DeckSelectTest : public LiveFlowTest {
  protected:
    static constexpr int PaidDiamond = 2, Pass = 801, LessonChart = 14;
    static constexpr int Setlist = 70, Boss = 80; ///< of events that take 10 passes for a live
    static constexpr const char* Always = R"("StartDate": 0, "EndDate": 3155378975999999999)";

    DeckSelectTest() {
        WriteFileSafely(content / "server/Economy.json", R"({
            "NewPlayer": [{"Category": "Stock", "Id": 1, "Num": 100}, {"Category": "Stock", "Id": 2, "Num": 40},
                          {"Category": "Stock", "Id": 501, "Num": 2}, {"Category": "Stock", "Id": 601},
                          {"Category": "Stock", "Id": 801, "Num": 35},
                          {"Category": "Card", "Id": 11}, {"Category": "Card", "Id": 12},
                          {"Category": "Card", "Id": 13}, {"Category": "Card", "Id": 14}],
            "Live": [{"Category": "Stock", "Id": 1, "Num": 10}], "UserExp": 1,
            "RepeatedWithoutVoltage": [{"Category": "Stock", "Id": 1, "Num": 1}]})");
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}, {"Type": "UnlockVanticDefaultStockId", "Value": 601},
            {"Type": "GameLogicHours", "Value": 8}, {"Type": "AvailableLatestNormalUnitId", "Value": 4},
            {"Type": "AutoLoopLiveRecoveryItemIds", "IntValues": [501]},
            {"Type": "AutoLoopLiveMaxCountNormal", "Value": 6}, {"Type": "AutoLoopLiveMaxCountPass", "Value": 20},
            {"Type": "AutoLoopLiveLimitExtensionPrice", "Value": 40},
            {"Type": "AutoLoopLiveLimitExtensionDurationDays", "Value": 30}])");
        Fill<StaminaMaster>(R"([{"Category": 1, "Name": "Voltage", "MaxCount": 10, "RecoverySeconds": 864000,
                                 "MaxAllowCount": 30}])");
        Fill<StockMaster>(Format(R"([{{"Id": 1, "Name": "Diamond", "Category": "Diamond"}}, {{"Id": 601}},
            {{"Id": 2, "Name": "Paid Diamond", "Category": "Diamond"}}, {{"Id": 801, "Name": "Pass"}},
            {{"Id": 501, "Name": "Drink", "Category": "VoltageRecovery", "RecoveryAmount": 15, {0}}}])",
                                 Always));
        Fill<AttributeMaster>(R"([{"Id": 1}])");
        std::string cards;
        for (int id = 11; id <= 14; ++id)
            cards += Format(R"(, {{"Id": {0}, "CharacterId": 7, "RarityId": 1, "AttributeId": 1,
                                   "MaxParameters": [900, 900, 900]}})",
                            id);
        Fill<CardMaster>("[" + cards.substr(2) + "]");
        Fill<MusicMaster>(
            Format(R"([{{"Id": 110001, "Name": "Song", "MusicBpm": 120, {0}}}, {{"Id": 1, {0}}}])", Always));
        Fill<ChartMaster>(R"([{"Id": 1100014, "MusicPrimaryKey": 110001, "Difficulty": "Expert", "Level": 10},
                              {"Id": 1100015, "MusicPrimaryKey": 110001, "Difficulty": "Vantic", "Level": 15},
                              {"Id": 14, "MusicPrimaryKey": 1, "Difficulty": "Expert", "Level": 1}])");
    }
    void SetUp() override {
        LiveFlowTest::SetUp();
        AssistOption::Discard();
        startInfo->IsRehearsal = false;
        startInfo->BackSceneType = &ClassOf<LiveDeckSelectPresenter>();
    }
    /// Loads that are cut off would hold up those of the next test.
    void TearDown() override {
        for (int quietFrames = 0, i = 0; quietFrames < 20 && i < 1000; ++i) {
            application.RunFrame();
            quietFrames = IsIdle() ? quietFrames + 1 : 0;
        }
    }

    /// Before the screen opens: what the player has, and wants a live to spend.
    void Prepare(int voltage, int multiplier) {
        Player::UpdateStamina(Run(ApiClient::Create<ILiveService>().StartSoloLiveAsync(
            {.ChartIds = {Chart}, .VoltageUseCount = GetVoltage() - voltage, .DeckId = 1})));
        VoltageMultiplierSaveData::Load().SaveMultiplier(false, multiplier);
    }
    void Choose(int chartId) { startInfo->Charts = {ChartModel::Create(ChartMaster::Get(chartId))}; }
    void OpenScreen() {
        Open<LiveDeckSelectPresenter>();
        WaitFor<LiveDeckSelectPresenter>();
    }
    template <class T> void WaitFor() {
        RunUntil([] { return dynamic_cast<T*>(SceneManager::CurrentScene().Get()) && IsIdle(); });
    }

    /// Steps of a `Walkthrough`.
    void Do(std::initializer_list<std::string> steps) {
        std::string text;
        for (const std::string& step : steps)
            text += step + "\n";
        WriteFileSafely(Folders::TemporaryCache() / "steps.txt", text);
        Run(Walkthrough::Play(Folders::TemporaryCache() / "steps.txt"));
    }
    /// The start button, and that of the options behind it.
    void TapStart() { Do({"tap StartButton", "tap PreLiveOptionView/OkButton"}); }
    /// Waits for a popup that says something, and presses the button of that name at its foot.
    void Answer(const std::string& question, const std::string& button) {
        Do({"expect " + question});
        RunUntil(IsIdle);
        Ptr<Button> found; // in the uppermost popup
        for (auto& element : Scenes::FindAll<Zarodor::Popup::ButtonElement>())
            if (element->GetComponentInChildren<Label>()->Text() == button)
                found = element->Button();
        ASSERT_TRUE(found && found->CanReact()) << button;
        found->Click();
        RunUntil(IsIdle);
    }

    static bool IsIdle() { return !Zarodor::Input::InputBlockController::IsBlocking(); }
    static PreLiveModule& Panel() { return *Scenes::Find<PreLiveModule>(); }
    static bool CanStart() { return Panel().StartButton().CanReact(); }
    /// Whether an object of the panel or of the screen is shown.
    static bool Shows(const std::string& name) {
        return std::ranges::any_of(Scenes::FindAll<RectTransform>(), [&](auto& rect) { return rect->Name() == name; });
    }

    UserResponse AskServer() { return Run(ApiClient::Create<IUserService>().GetFullUserInfoAsync()); }
    int GetServerVoltage() { return AskServer().Staminas.at(StaminaCategory::Voltage).LastModifiedValue; }
};

} // namespace Zav
