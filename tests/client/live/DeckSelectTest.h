#pragma once
#include "client/api/ApiClient.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/flow/SingleLivePresenter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/prelive/voltage/VoltageSaveData.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/game/Player.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/VoltageRecoverMaster.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IUserService.h"
#include "tests/support/LiveFixture.h"

namespace Zav {

/// The screen before a live. The player has a full first deck, an empty second one, no coins, two drinks that restore
/// 15 voltage each, 100 free and 40 paid diamonds, and 35 passes of an event.
class DeckSelectTest : public LiveFixture {
  protected:
    static constexpr int Diamond = 1, PaidDiamond = 2, Drink = 88001, Pass = 88002, LessonChart = 11;
    static constexpr int Setlist = 70, Boss = 80; ///< of events that take 10 passes for a live

    DeckSelectTest() {
        OverrideRows<CommonValueMaster>(R"(
            {"Type": "AutoLoopLiveRecoveryItemIds", "IntValues": [88001]},
            {"Type": "AutoLoopLiveMaxCountNormal", "Value": 6}, {"Type": "AutoLoopLiveMaxCountPass", "Value": 20},
            {"Type": "AutoLoopLiveLimitExtensionPrice", "Value": 40},
            {"Type": "AutoLoopLiveLimitExtensionDurationDays", "Value": 30})");
        OverrideRows<StockMaster>(Format(R"({{"Id": 88002, "Name": "Pass"}},
            {{"Id": 88001, "Name": "Drink", "Category": "VoltageRecovery", "RecoveryAmount": 15, {0}}})",
                                         Always));
        AddPicture("ondemand/stock_icon/stock_icon_88001.png");
        AddPicture("ondemand/stock_icon_frameless/stock_icon_88002_frameless.png");
        ReplaceTable<VoltageRecoverMaster>(R"(
            {"Id": 1, "Category": 1, "MinRecoveredCount": 1, "DiamondAmount": 0, "VoltageRecoverAmount": 1},
            {"Id": 2, "Category": 1, "MinRecoveredCount": 2, "DiamondAmount": 30, "VoltageRecoverAmount": 5})");
    }
    void SetUp() override {
        LiveFixture::SetUp();
        EditPlayer([](LocalServer::Player& player) {
            player.data.Stocks() = {{Diamond, 100}, {PaidDiamond, 40}, {Drink, 2}, {Pass, 35}};
            player.GetDeck(2).CardIds = {0, 0, 0, 0};
        });
        AssistOption::Discard();
        startInfo->IsRehearsal = false;
        startInfo->WayBack.BackSceneType = &ClassOf<LiveDeckSelectPresenter>();
    }

    /// Sets the voltage that the player has, and how much of it a live shall spend.
    void Prepare(int voltage, int multiplier) {
        SetVoltage(voltage);
        VoltageMultiplierSaveData::Load().SaveMultiplier(false, multiplier);
    }
    void OpenScreen() {
        Open<LiveDeckSelectPresenter>([this](auto& screen) { return screen.InitializeAsync(startInfo); });
    }
    /// The panel's start button, then that of the options sheet.
    void TapStart(Location at = Location::current()) { Do({"tap StartButton", "tap PreLiveOptionView/OkButton"}, at); }

    static PreLiveModule& Panel() { return *Scenes::Find<PreLiveModule>(); }
    static bool CanStart() { return Panel().StartButton().CanReact(); }
    int GetServerVoltage() { return AskServer().Staminas.at(StaminaCategory::Voltage).LastModifiedValue; }
};

} // namespace Zav
