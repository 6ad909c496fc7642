#include "client/data/live/ModeInfos.h"

#include "shared/player/Club.h"
#include "shared/player/Deck.h"

namespace Zav {

ModeDeck::Cards LiveStartSugorokuInfo::MainCards() const {
    return {AllCards.begin(),
            AllCards.begin() + ptrdiff_t(std::min<size_t>(AllCards.size(), Deck::MainCardInDeckCount))};
}

bool LiveStartSugorokuInfo::HasHandicap(SugorokuHandicapType type) const {
    return IsVSLive && std::ranges::any_of(LiveData.Handicaps, [&](const VersusHandicap& handicap) {
               return handicap.HandicapType == type && handicap.IsSelected;
           });
}

int LiveStartSugorokuInfo::GetTotalDeckPower() const {
    return HasHandicap(SugorokuHandicapType::ArrangeTotal) ? std::min(Parameters.Total, LiveData.EnemyTotalValue)
                                                           : Parameters.Total;
}

SugorokuEnemyMaster::Row LiveStartSugorokuInfo::GetEnemyMaster() const {
    return BattleEnemyId ? SugorokuEnemyMaster::GetOrDefault(*BattleEnemyId) : nullptr;
}

std::shared_ptr<Club> LiveStartSugorokuInfo::GetForceDisplayClub() const {
    const auto enemy = GetEnemyMaster();
    if (!enemy || enemy->ClubDeckId == 0)
        return nullptr;
    auto club = std::make_shared<Club>();
    club->FormationId = Club::MaxFormationCount;
    for (const auto& row : SugorokuClubDeckMaster::GetList())
        if (row->Id == enemy->ClubDeckId)
            club->Items[row->SpotId] = ClubItem::CreatePerfectClubItem(row->ItemId, row->EffectIndex);
    return club;
}

} // namespace Zav
