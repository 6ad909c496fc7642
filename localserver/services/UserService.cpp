/*
 * Answers the calls about a player's own account: the data at login, the terms, the tutorial, the
 * profile, music and voltage. Most of them read or change a field directly. Recovering voltage
 * takes more, as diamonds get their price from the number of recoveries today, which
 * `CountRecoveries` keeps for both the payment and the display.
 */
#include "localserver/Refusal.h"
#include "localserver/Services.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/VoltageRecoverMaster.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/IJukeboxService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/ISystemService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

// Records each button once for its category. The list grows within the loop, so an id that occurs
// twice in one request is also added once.
void AddButtons(Player& player, const std::vector<int>& ids, RecordedTutorialButtonCategory category) {
    auto& records = player.data.TutorialButtonRecords;
    for (int id : ids)
        if (std::ranges::none_of(records, [&](auto& old) { return old.Id == id && old.Category == category; }))
            records.push_back({id, category});
}

// Forgets the counts of all categories when a new day has begun, even if it is called just to show
// a number. A category without recoveries is entered with 0.
int CountRecoveries(Player& player, StaminaCategory category) {
    if (player.recoveryDay != player.Today())
        player.recoveries.clear();
    player.recoveryDay = player.Today();
    return player.recoveries[category];
}

/// Diamonds have a price for each time of a day, other stocks say what they restore.
RecoveryStaminaResponse RecoverStamina(Player& player, StaminaCategory category, const OrderedMap<int, int>& stocks) {
    for (auto& [id, count] : stocks) {
        // Spending comes before any check of what the stock is good for; the refusals below rely
        // on the exception to stop the request.
        player.Spend(id, count);
        const auto stock = StockMaster::Get(id);
        if (stock->Category == StockCategory::Diamond) {
            // The offer is that for the next recovery: after two today, the price is that of the
            // third.
            const auto offer = VoltageRecoverMaster::GetByCount(category, CountRecoveries(player, category) + 1);
            // The client must send exactly the price of this offer, so one that still shows an
            // earlier price is refused instead of charged differently.
            if (count != offer->DiamondAmount)
                throw Refusal(ApiStatusCode::ConditionNotSatisfied);
            ++player.recoveries[category];
            player.RestoreStamina(category, offer->VoltageRecoverAmount);
        } else {
            // Other stocks must be among the recovery items of this category, since any stock
            // could be named in the request.
            if (!std::ranges::count(StaminaManager::GetRecoveryItemMasters(category), stock))
                throw Refusal(ApiStatusCode::ConditionNotSatisfied);
            // Multiplied in 64 bits, because the client chooses the count. An item that restores
            // 30, used 4 times, gives 120.
            player.RestoreStamina(category, int64_t(stock->Exp + stock->RecoveryAmount) * count);
        }
    }
    return {player.data.Stocks(), player.data.Staminas};
}

} // namespace

void Services::AddUser() {
    players.On(&IUserService::GetFullUserInfoAsync, [](Player& player) { return player.data; });
    players.On(&IUserService::PingNV4Async, [](Player&) {});

    // The way in
    players.On(&IUserService::GetTermsOfServiceAgreementStatus, [](Player& player) { return player.agreesToTerms; });
    players.On(&IUserService::UpdateTermsOfServiceAgreementStatus,
               [](Player& player, bool isAgreed) { player.agreesToTerms = isAgreed; });
    players.On(&IUserService::ProcessTutorialPhaseAsync, [](Player& player, TutorialPhase phase) {
        // `Update` decides which phase follows from the stored and the reported one; the client
        // gets what was stored, which need not be what it sent.
        return player.data.TutorialPhase = Update(player.data.TutorialPhase, phase);
    });
    players.On(&IUserService::GetTutorialButtonRecordsAsync,
               [](Player& player) { return player.data.TutorialButtonRecords; });
    players.On(&IUserService::RecordUnlockedButtonAsync,
               [](Player& player, int id, auto category) { AddButtons(player, {id}, category); });
    players.On(&IUserService::BulkRecordUnlockedButtonsAsync, AddButtons);

    // Profile
    players.On(&IUserService::EditNicknameAsync, [](Player& player, const std::string& nickname) {
        return player.Write(player.data.Profile->Nickname, nickname, CommonValueType::NicknameMaxLength);
    });
    players.On(&IUserService::EditCommentAsync, [](Player& player, const std::string& comment) {
        return player.Write(player.data.Profile->Comment, comment, CommonValueType::CommentMaxLength);
    });
    players.On(&IJukeboxService::SetAsync, [](Player& player, JukeboxPlaceType place, int jukeboxId) {
        // The music must exist and, if it has to be bought, belong to the player; otherwise the
        // place keeps what it had.
        auto music = JukeboxMaster::GetOrDefault(jukeboxId);
        if (!music || (music->NeedParchase && !player.data.JukeboxMusics().contains(jukeboxId)))
            throw Refusal(ApiStatusCode::ConditionNotSatisfied);
        player.data.JukeboxInfos[place] = jukeboxId;
    });

    // Voltage
    players.On(&IUserService::CanSatisfyVoltageForLiveStartAsync,
               [](Player& player, int voltageUseCount, bool) { return player.CanSpendVoltage(voltageUseCount); });
    // These two are registered directly, so the client sees the same count from which the next
    // price is derived.
    players.On(&IUserService::RecoveryVoltageAsync, RecoverStamina);
    players.On(&IUserService::GetTodayVoltageDiamondCountAsync, CountRecoveries);
    players.On(&IUserService::GetAutoStaminaRecoverySettingsAsync,
               [](Player& player) { return player.recoversVoltageByItself; });
    players.On(&IUserService::ProcessAutoStaminaRecoverySettingsAsync,
               [](Player& player, bool isEnabled) { player.recoversVoltageByItself = isEnabled; });

    // Reports, of which this server makes nothing
    players.On(&IUserService::ProcessStreamingSettingsAsync, [](Player&, bool) {});
    players.On(&IMissionService::ProcessMissionAsync, [](Player&, const std::vector<MissionTarget>&) {});
    players.On(&ISystemService::SendActionLogAsync, [](Player&, ActionLogType, int64_t) {});
}

} // namespace LocalServer
