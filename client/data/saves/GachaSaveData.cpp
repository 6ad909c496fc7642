/*
 * Decides which gachas are open and visible, and which of them the player has not seen. Callers
 * work on the public sets: OnBeforeSerialize copies them to the stored lists, and
 * OnAfterDeserialize rebuilds them, keeping gacha ids only while the gacha is valid. The validity
 * check reads end dates through GetEndDate, so individual dates count only once UpdateEndDate has
 * run.
 */
#include "client/data/saves/GachaSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/tutorial/TutorialManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GachaDrawMaster.h"

TYPE_NAME(Zav::GachaSaveData)

namespace Zav {
namespace {

// Not part of the record, so UpdateEndDate has to supply the dates again after a restart.
PerLogin<OrderedMap<int, DateTime>> overrideEndDates;

bool IsVisible(const GachaMaster& gacha) {
    // One matching draw is enough. Free diamonds count even at a balance of zero, so such a gacha
    // does not vanish for a player who has none.
    return std::ranges::any_of(gacha.GetDraws(), [](auto& draw) {
        return draw->StockId == StockMaster::FreeDiamondId || Player::GetStockNum(draw->StockId, true) > 0;
    });
}

} // namespace

void GachaSaveData::UpdateEndDate(OrderedMap<int, DateTime> overrideEndDate) {
    overrideEndDates = std::move(overrideEndDate);
}

DateTime GachaSaveData::GetEndDate(const GachaMaster& master) {
    return Zarodor::Extensions::GetOrDefault(*overrideEndDates, master.Id, master.EndDate);
}

std::string GachaSaveData::GetEndDateString(const GachaMaster& master) {
    const DateTime end = GetEndDate(master);
    return DateTimeHelper::NeedsRemainString(end)
               ? Format(DefinedGameTextType::EndAt, DateTimeHelper::ToStringJP(end, "yyyy/MM/dd HH:mm"))
               : ToText(DefinedGameTextType::NoTimeLimit);
}

std::vector<GachaMaster::Row> GachaSaveData::GetValidGachaMasters() {
    const DateTime now = DateTimeHelper::Now();
    const UserResponse& player = *Player::Data();
    const auto isValid = [&](const GachaMaster::Row& gacha) {
        // Both ends are inclusive, and the end is the player's own date where there is one.
        return gacha->StartDate <= now && now <= GetEndDate(*gacha) &&
               gacha->IsValidAboutTutorial(player.TutorialPhase) &&
               (!TutorialManager::IsTutorialV2() ||
                gacha->IsTutorialUnit(player.UnitSurveyResultId, player.TutorialPhase));
    };
    return GachaMaster::Where(isValid).ToList();
}

std::vector<GachaMaster::Row> GachaSaveData::GetValidAndVisibleGachaMasters() {
    auto gachas = GetValidGachaMasters();
    std::erase_if(gachas, [](auto& gacha) { return !IsVisible(*gacha); });
    return gachas;
}

// Works on a const record, which is why the stored lists and _savedAt are mutable.
void GachaSaveData::OnBeforeSerialize() const {
    _checkedGachaIDs.assign(CheckedGachaIDs.begin(), CheckedGachaIDs.end());
    _checkedLoginGachaIDs.assign(CheckedLoginGachaIDs.begin(), CheckedLoginGachaIDs.end());
    _checkedGachaTypes.assign(CheckedGachaTypes.begin(), CheckedGachaTypes.end());
    _savedAt = DateTimeHelper::Now();
}

void GachaSaveData::OnAfterDeserialize() {
    CheckedGachaIDs.clear();
    CheckedLoginGachaIDs.clear();
    // Types have no term of their own, so they are kept without a check.
    CheckedGachaTypes = {_checkedGachaTypes.begin(), _checkedGachaTypes.end()};
    for (const auto& gacha : GetValidGachaMasters()) {
        // A gacha that began after the save cannot have been seen in this round. Saved on day 10,
        // an id that starts again on day 12 is new although it is stored. Older records have the
        // maximum date here, so nothing is skipped for them.
        if (gacha->StartDate > _savedAt)
            continue;
        if (std::ranges::count(_checkedGachaIDs, gacha->Id) > 0)
            CheckedGachaIDs.insert(gacha->Id);
        if (std::ranges::count(_checkedLoginGachaIDs, gacha->Id) > 0)
            CheckedLoginGachaIDs.insert(gacha->Id);
    }
}

bool GachaSaveData::HasNewGacha() const {
    return std::ranges::any_of(GetValidAndVisibleGachaMasters(),
                               [this](auto& gacha) { return !CheckedGachaIDs.contains(gacha->Id); });
}

// Starts from the open gachas, so it can include some that HasNewGacha passes over as not visible.
std::vector<GachaMaster::Row> GachaSaveData::GetNeedLoginPerformanceGachaList() const {
    auto gachas = GetValidGachaMasters();
    std::erase_if(
        gachas, [this](auto& gacha) { return !gacha->ShowHomeAnimation || CheckedLoginGachaIDs.contains(gacha->Id); });
    // Stable, so gachas with an equal AscendingSortId keep their order from the list.
    std::ranges::stable_sort(gachas, {}, &GachaMaster::AscendingSortId);
    return gachas;
}

} // namespace Zav
