#include "shared/player/Reward.h"

#include "engine/core/Text.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/LiveSEPackMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"

namespace Shared {

std::string Reward::Name() const {
    switch (Category) {
    case RewardCategory::Stock:
        return NeedsPrefixFreeDiamond && Id == StockMaster::FreeDiamondId ? ToText(DefinedGameTextType::FreeDiamond)
                                                                          : StockMaster::Get(Id)->Name;
    case RewardCategory::Card:
        return CardMaster::Get(Id)->GetCardAndCharacterName();
    case RewardCategory::ClubItem: {
        auto item = ClubItemMaster::Get(Id);
        return Format(DefinedGameTextType::PrefixedName, item->Spot()->Name, item->Name);
    }
    case RewardCategory::Music:
    case RewardCategory::Movie:
        return MusicMaster::Get(Id)->Name;
    case RewardCategory::Stamp:
        return StampMaster::Get(Id)->Name;
    case RewardCategory::Honor:
        return Format(DefinedGameTextType::HonorIs, HonorMaster::Get(Id)->Name);
    case RewardCategory::Episode:
        return EpisodeMaster::Get({EpisodeCategory, Id})->Title;
    case RewardCategory::DuplicateCard:
        return CardMaster::Get(Id)->GetCardStackItemName();
    case RewardCategory::EventPoint:
        return ToText(DefinedGameTextType::EventPoint);
    case RewardCategory::LiveSEPack:
        return LiveSEPackMaster::Get(Id)->Name;
    case RewardCategory::Cloth:
        return ClothMaster::Get(Id)->GetClothAndCharacterName();
    case RewardCategory::BirthdayFlower:
        return MapBirthdayFlowerMaster::Get(Id)->GetName();
    case RewardCategory::DigRankLevel:
        return Format(DefinedGameTextType::CharacterDigRank,
                      CharacterMaster::Get(CharacterMissionMaster::Get(Id)->CharacterId)->FirstName);
    case RewardCategory::Bgm:
        return JukeboxMaster::Get(Id)->MusicName;
    case RewardCategory::AudioDrama:
        return AudioDramaMaster::Get(Id)->Name;
    default:
        return ToText(DefinedGameTextType::MysteriousReward);
    }
}

std::string Reward::NameAndNum() const {
    return Num < 2 ? Name() : Format(DefinedGameTextType::NameAndNum, Name(), Num);
}

std::string BreakBehindPrefix(std::string_view name) { return Replace(Replace(name, "] ", "]"), "]", "]\n"); }

} // namespace Shared
