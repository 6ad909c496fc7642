#include "client/scenes/gacha/details/GachaDescriptionPanel.h"

#include "client/data/saves/GachaSaveData.h"
#include "engine/core/Text.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaDescriptionPanel)

namespace Zav {
namespace {

template <class Row> std::string TextOf(const Row& row) { return row ? row->Text : ""; }

std::string ListCards(const std::vector<int>& cardIds, int indent) {
    std::string list;
    for (const auto& card : GetRows<CardMaster>(cardIds))
        list += Format(DefinedGameTextType::GachaPickupLine, card->Rarity()->RarityName, card->CardName, indent,
                       card->Character()->FullName);
    return list;
}

} // namespace

void GachaDescriptionPanel::Initialize(const GachaMaster& data) {
    _description->SetText(data.ConvertGachaWording(TextOf(data.Detail())));
    _period->SetText(GachaSaveData::GetEndDateString(data));
    _note->SetText(data.ConvertGachaWording(TextOf(data.Note())));
}

void GachaDescriptionPanel::Initialize(const GachaMaster& master, const std::vector<int>& pickedCards,
                                       int gachaExplanationWordId, int gachaNotesWordId) {
    std::string description = TextOf(GachaExplanationWordMaster::GetOrDefault(gachaExplanationWordId));
    for (int indent : GachaMaster::IndentSize)
        description = Replace(description, Format("{{Pickups{0}}}", indent), ListCards(pickedCards, indent));
    _description->SetText(master.ConvertGachaWording(description));
    _period->SetText(GachaSaveData::GetEndDateString(master));
    _note->SetText(master.ConvertGachaWording(TextOf(GachaNotesWordMaster::GetOrDefault(gachaNotesWordId))));
}

} // namespace Zav
