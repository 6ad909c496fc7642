#include "client/scenes/gacha/top/GachaTopModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/gacha/top/DrawButtons.h"
#include "engine/core/Random.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// After its display period, a gacha that only takes tickets stays visible for players who still own one.
bool IsDisplayed(const GachaMaster& gacha) {
    if (gacha.DisplayEndDate == DateTime() || gacha.DisplayEndDate >= DateTimeHelper::Now())
        return true;
    return std::ranges::any_of(gacha.GetDraws(), [](auto& draw) {
        return draw->Stock()->Category == StockCategory::Diamond || Player::GetStockNum(draw->StockId, true) > 0;
    });
}

bool IsAvailable(const GachaStatus& status, const GachaDrawMaster& draw) {
    return draw.IsResetLimitEveryday || draw.IsResetLimitEveryMonth || IsWithinLimit(status, draw);
}

bool IsFree(const GachaDrawMaster& draw) { return draw.StockId == StockMaster::FreeDiamondId && draw.StockAmount == 0; }

bool CanProceedWithAudition(const GachaStatus& status, const GachaDrawMaster& draw) {
    const int tries = GetOrDefault(status.AuditionCounts, draw.GachaId).AuditionCount;
    return CanDraw(status, draw) && (tries < GetAuditionLimit(draw) || IsFree(draw));
}

} // namespace

GachaTopModel::GachaTopModel(std::shared_ptr<GachaStatus> status, bool forceSelectLastCheckedGachaIndex)
    : _status(std::move(status)), _gachaMasters(GachaSaveData::GetValidGachaMasters()) {
    std::erase_if(_gachaMasters, [this](auto& gacha) {
        return !IsDisplayed(*gacha) ||
               std::ranges::none_of(gacha->GetDraws(), [this](auto& draw) { return IsAvailable(*_status, *draw); });
    });
    std::ranges::stable_sort(_gachaMasters, {}, &GachaMaster::AscendingSortId);

    SelectedGachaMaster.Subscribe([this] {
        IsLive2DMode.SetValue(false);
        const Cards cards = PickupCards();
        ShowCard.SetValue(cards.empty() ? nullptr : Card::CreatePerfectCard(cards[0]->Id));
    });
    if (!_gachaMasters.empty())
        SelectedGachaMaster.SetValue(FindFirstGacha(forceSelectLastCheckedGachaIndex));
}

GachaMaster::Row GachaTopModel::FindFirstGacha(bool forceSelectLastCheckedGachaIndex) const {
    const GachaSaveData seen = GachaSaveData::Load();
    const auto find = [this](auto condition) {
        const auto found = std::ranges::find_if(_gachaMasters, condition);
        return found == _gachaMasters.end() ? nullptr : *found;
    };
    const auto hasDraw = [this](const GachaMaster& gacha, auto condition) {
        return std::ranges::any_of(gacha.GetDraws(), [&](auto& draw) { return condition(*_status, *draw); });
    };
    GachaMaster::Row first;
    if (!forceSelectLastCheckedGachaIndex) {
        first = find([&](auto& gacha) {
            return !gacha->IsNotInstantDecideGacha() && hasDraw(*gacha, [](auto& status, auto& draw) {
                return IsFree(draw) && IsWithinLimit(status, draw);
            });
        });
        if (!first)
            first =
                find([&](auto& gacha) { return gacha->IsAuditionGacha() && hasDraw(*gacha, CanProceedWithAudition); });
        if (!first)
            first = find([&](auto& gacha) { return !seen.CheckedGachaIDs.contains(gacha->Id); });
    }
    if (!first)
        first = find([&](auto& gacha) { return gacha->Id == seen.LastCheckGachaId; });
    return first ? first : _gachaMasters[0];
}

int GachaTopModel::SelectedGachaIndex() const {
    const auto& selected = SelectedGachaMaster.Value();
    return Zarodor::Extensions::FirstIndexOf(_gachaMasters,
                                             [&](auto& gacha) { return selected && gacha->Id == selected->Id; });
}

bool GachaTopModel::HasSpecificBG() const {
    const auto& gacha = SelectedGachaMaster.Value();
    return gacha && gacha->HasSpecificBg;
}

GachaTopModel::Cards GachaTopModel::PickupCards() const {
    const auto& gacha = SelectedGachaMaster.Value();
    if (!gacha)
        return {};
    Cards cards = gacha->IsRemasterGacha() ? GetRemasterShowCards(gacha.get()) : gacha->PickUpCards();
    return cards.empty() ? GetRandomOtherCardsFromConstant(gacha.get()) : cards;
}

GachaTopModel::Cards GachaTopModel::GetRemasterShowCards(const GachaMaster* gachaMaster) const {
    if (!gachaMaster || HasSpecificBG())
        return {};
    if (const auto known = _customizedDisplayCardsDict.find(gachaMaster->Id);
        known != _customizedDisplayCardsDict.end())
        return known->second;

    const auto picked = GetOrDefault(_status->RemasterGachaStatus, gachaMaster->Id);
    const auto pickup = RemasterGachaPickupMaster::GetOrDefault(gachaMaster->Id);
    Cards cards;
    if (pickup && pickup->IsMaxSelected(picked)) {
        cards = GetRows<CardMaster>(picked);
        std::ranges::sort(cards, {}, [](auto& card) { return std::pair(card->DebutOrder, card->Id); });
    } else {
        for (const auto& member : RemasterGachaMemberMaster::GetList())
            if (member->GachaId == gachaMaster->Id && member->Selectable)
                cards.push_back(member->Card());
        Random::Shared().Shuffle(cards);
        const int count = GetValue(CommonValueType::GachaTopRemasterGachaRandomPickupMemberMaxCount);
        cards.resize(std::min(cards.size(), size_t(std::max(count, 0))));
    }
    if (!cards.empty())
        _customizedDisplayCardsDict[gachaMaster->Id] = cards;
    return cards;
}

GachaTopModel::Cards GachaTopModel::GetRandomOtherCardsFromConstant(const GachaMaster* gachaMaster) const {
    if (!gachaMaster || HasSpecificBG())
        return {};
    auto [known, isNew] = _customizedDisplayCardsDict.try_emplace(gachaMaster->Id);
    if (isNew)
        known->second = gachaMaster->GetRandomMaxRarityOtherCards();
    return known->second;
}

std::shared_ptr<Card> GachaTopModel::GetPickupNextIllustOrCard(bool forceNextCard) {
    const Cards cards = PickupCards();
    const auto& current = ShowCard.Value();
    if (cards.empty() || !current)
        return nullptr;
    current->IllustType = current->GetNextIllustType();
    if (!forceNextCard && current->IllustType != CardIllustType::LimitBreak)
        return current;
    const auto shown = std::ranges::find_if(cards, [&](auto& card) { return card->Id == current->Id; });
    const size_t next = shown == cards.end() ? 0 : size_t(shown - cards.begin() + 1) % cards.size();
    return Card::CreatePerfectCard(cards[next]->Id);
}

} // namespace Zav
