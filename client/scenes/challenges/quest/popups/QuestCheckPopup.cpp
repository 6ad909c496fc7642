/*
 * Fills a popup with what a block prescribes and shows the club room as a live picture in it.
 * ShowAsync sets up the tabs, song, items, members and options first, then borrows the room module
 * and opens the popup without waiting for the room to be arranged. It stays suspended until the
 * popup is hidden, and a guard then ends the live picture and resets the room. Where the block
 * sets no club, the player's club stands in; without a deck, the member tab is left out.
 */
#include "client/scenes/challenges/quest/popups/QuestCheckPopup.h"

#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/quest/map/QuestMapPanels.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "engine/wire/Json.h"
#include "engine/wire/JsonValue.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/OptionPresetMaster.h"

COMPONENT(Zav::QuestCheckPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

void ShowLine(GameObject& line, std::initializer_list<std::string> texts) {
    line.SetActive(true);
    auto label = line.GetComponentsInChildren<Label>(true);
    // Goes by position and stops at the shorter side, so surplus texts or labels are left alone.
    for (size_t i = 0; i < std::min(texts.size(), label.size()); ++i)
        label[i]->SetText(*(texts.begin() + i));
}

std::string ToLine(const JsonValue& value) {
    // A value that isn't a string, such as a number, becomes an empty text.
    const auto* text = value.If<std::string>();
    return text ? *text : "";
}

} // namespace

Task<> QuestCheckPopup::ShowAsync(QuestBlockData quest) {
    const QuestBlockMaster::Row block = quest.Master;
    SetTitle(block->Map()->Name + " - " + block->BlockName());
    ShowTabs(*block);

    const auto music = ChartMaster::Get(quest.RealChartId())->Music();
    _musicView->SetData(quest);
    _musicInfoButton->SetInteractable(IsValidTerm(*music));
    SetShowPopup<MusicDetailPopup>(AddSE(_musicInfoButton->OnClick()),
                                   [music](MusicDetailPopup& popup) { return popup.ShowAsync(music); });

    std::shared_ptr<const Club> club = block->GetClub();
    if (!club)
        club = std::make_shared<Club>(Player::Data()->GetClub());
    for (const auto& [spotId, item] : club->Items)
        _itemBase->CloneInstanceAsync(spotId, item).Forget();
    _itemEmptyMessage->SetActive(club->Items.empty());

    const Cards cards = block->GetCards();
    ShowUnit(cards);
    const auto preset = block->Option();
    ShowOptions(preset.get());

    std::vector<int> clothIds;
    for (const auto& card : cards)
        clothIds.push_back(card->Master()->GetClothCardId());
    const auto room = co_await ClubBackgroundModule::GetInstanceAsync();
    ShowClubAsync(room, std::move(clothIds), std::move(club), preset ? preset->Data : "").Forget();
    // Runs when this coroutine's scope ends, by closing or by an exception, so the room isn't left
    // in the block's state.
    const Disposing showOwnClub = Disposable([room] {
        if (!room)
            return;
        room->EndCheckLive();
        room->SetAsync({}, nullptr).Forget();
    });
    co_await AddCloseButtonAsync(Text::Close);
    co_await ShowAsync();
    co_await WaitHideAsync();
}

void QuestCheckPopup::ShowTabs(const QuestBlockMaster& block) {
    std::vector<std::string> names{ToText(Text::QuestCheckTabLive), ToText(Text::QuestCheckTabClub),
                                   ToText(Text::QuestCheckTabUnit), ToText(Text::QuestCheckTabOption)};
    auto contents = _tabContents;
    constexpr int Unit = 2;
    // Switched off by hand, because without a deck it leaves the list and the tab no longer
    // controls it.
    contents.at(Unit)->SetActive(false);
    if (block.DeckId == 0) {
        // Both lists lose the same entry, so names and contents still match: the options move from
        // index 3 to 2.
        names.erase(names.begin() + Unit);
        contents.erase(contents.begin() + Unit);
    }
    SetTabContent(_tab->Create(names), true, contents).AddTo(*this);
}

void QuestCheckPopup::ShowUnit(const Cards& cards) {
    // With 3 cards and 5 icons, icons 3 and 4 are hidden; cards beyond the icons are dropped.
    for (size_t i = 0; i < _cardIcons.size(); ++i) {
        _cardIcons[i]->gameObject().SetActive(i < cards.size());
        if (i < cards.size())
            _cardIcons[i]->SetDataAsync(cards[i]).Forget();
    }
}

void QuestCheckPopup::ShowOptions(const OptionPresetMaster* preset) {
    _optionTitle->SetText(preset ? preset->Name : ToText(Text::None));
    _optionDescription->SetText(preset ? preset->Description : "");
    // Without a preset or description, an empty object lets the loop below run zero times.
    const JsonValue settings = preset && !preset->DataDescription.empty() ? JsonValue::Parse(preset->DataDescription)
                                                                          : JsonValue(JsonValue::Object());
    for (const auto& [category, lines] : settings.As<JsonValue::Object>()) {
        GameObject& heading = _optionCategoryBase->Copy(_optionCategoryBase->transform().Parent());
        ShowLine(heading, {category});
        for (const auto& [label, value] : lines.As<JsonValue::Object>())
            ShowLine(_optionItemBase->Copy(heading.transform().Parent()), {label, ToLine(value)});
    }
    // The templates go last, after the copies are made, so this method can run only once for a
    // popup.
    _optionCategoryBase->Destroy();
    _optionItemBase->Destroy();
}

Task<> QuestCheckPopup::ShowClubAsync(Ptr<ClubBackgroundModule> club, std::vector<int> clothIds,
                                      std::shared_ptr<const Club> items, std::string options) {
    // The preset is read over the player's loaded options rather than into a blank set.
    const auto shown = std::make_shared<Option>(Option::Load());
    if (!options.empty())
        ReadJson(options, *shown);
    std::vector<Task<>> steps;
    steps.push_back(club->SetAsync(std::move(clothIds), std::move(items)));
    steps.push_back(club->StartCheckLiveAsync(_clubImage, false, shown));
    co_await WhenAll(std::move(steps));
    _clubImage->SetMaterial(nullptr);
}

} // namespace Zav
