/*
 * Builds the check boxes of one filter kind and translates between them and a selection, the set
 * of positions that are on. `Show` has to run first: it copies the boxes, settles the selection
 * mode and connects an "all" item at position 0. The other public methods work on the list it
 * leaves. With multiple choice and an "all" item, the panel itself keeps a box on; with single
 * choice, the boxes share a toggle group instead.
 */
#include "client/ui/sortfilter/CheckBoxPanel.h"

#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "engine/core/Text.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"

COMPONENT(Zav::CheckBoxPanel)

namespace Zav {
namespace {

enum class Decoration { UnitLogo, Attribute, Rarity, FavoriteDeck, Skill };

// Keyed by the full name, because short names such as Unit occur under several filter types. A
// kind without an entry keeps its plain text, so a new filter needs one here to be decorated.
const std::map<std::string, Decoration> Decorations = {
    {"MusicFilterType.Unit", Decoration::UnitLogo},
    {"MusicRaveFilterType.Unit", Decoration::UnitLogo},
    {"MusicRecordingFilterType.Unit", Decoration::UnitLogo},
    {"CardFilterType.Unit", Decoration::UnitLogo},
    {"RemasterGachaCardFilterType.Unit", Decoration::UnitLogo},
    {"CardFilterType.Attribute", Decoration::Attribute},
    {"RemasterGachaCardFilterType.Attribute", Decoration::Attribute},
    {"CardFilterType.Rarity", Decoration::Rarity},
    {"MusicFilterType.Favorites", Decoration::FavoriteDeck},
    {"MusicRecordingFilterType.Favorites", Decoration::FavoriteDeck},
    {"CardFilterType.Skill", Decoration::Skill},
    {"RemasterGachaCardFilterType.Skill", Decoration::Skill},
};

/// Whether any released card has the skill type of this choice.
bool IsSkillAvailable(int choice) {
    const auto& types = SkillMaster::FilterSkillTypes();
    // Choices beyond the master's skill types count as unavailable, which also protects the index
    // below.
    if (size_t(choice) >= types.size())
        return false;
    // Stops at the first match. A skill type that no current card has costs a pass over the whole
    // list.
    for (const auto& card : CardMaster::GetList())
        if (IsValidTerm(*card))
            if (const auto skill = card->GetSkillParameter(*Player::Data());
                skill && skill->ContainsType(types[size_t(choice)]))
                return true;
    return false;
}

} // namespace

std::optional<std::string> CheckBoxPanel::GetAdditionalText(const FilterKind& type) {
    if (type.FullName == "MusicFilterType.ChartDifficulty")
        return ToText(DefinedGameTextType::ChartFilterSortLevelText);
    return std::nullopt;
}

void CheckBoxPanel::Show(const FilterKind& type, const std::vector<std::string>& names, bool hasAllFilter,
                         bool disableInteractable) {
    _headerText->SetText(type.DisplayName);
    // Only this label may be absent; the other parts are used without a check and have to be
    // assigned.
    if (_alphabetsText)
        _alphabetsText->SetText(ToUpper(type.Name));
    const auto note = GetAdditionalText(type);
    _additionText->gameObject().SetActive(note.has_value());
    _additionText->SetText(note.value_or(""));
    // Has to be settled before the loop, which connects the boxes according to the mode. Kinds
    // that are not listed keep the mode the panel already has.
    if (std::ranges::count(SelectModeOneFilters, type.FullName))
        _selectionMode = CheckBoxSelectionMode::One;

    for (int position = 0; const std::string& name : names) {
        // Boxes are appended and none are removed, so call `Show` once per panel. After a second
        // call, the positions given to the new boxes would start at 0 again and no longer match
        // the list.
        CheckBox& box = *_checkBoxList.emplace_back(Copy(*_checkBoxBase, _checkBoxArea.Get()));
        box.gameObject().SetName(std::to_string(position));
        box.gameObject().SetActive(true);
        box.SetText(name);
        // A toggle group handles single choice, so the "all" handler is connected only for
        // multiple choice.
        if (_selectionMode == CheckBoxSelectionMode::One)
            box.SetAsRadioButton(_toggleGroup);
        else if (hasAllFilter)
            box.OnValueChanged().Subscribe([this, position](bool isOn) { SyncWithAllItem(position, isOn); });
        // The choice is the position without the "all" item. With that item, position 3 is choice
        // 2, while position 0 gives -1 and stays undecorated. This follows `SetText`, because a
        // rarity or deck name replaces the text.
        if (const int choice = position - int(hasAllFilter); choice >= 0)
            Decorate(box, type, name, choice);
        box.SetIsInteractable(!disableInteractable);
        ++position;
    }
}

void CheckBoxPanel::Decorate(CheckBox& box, const FilterKind& type, const std::string& name, int choice) {
    const auto found = Decorations.find(type.FullName);
    if (found == Decorations.end())
        return;
    switch (found->second) {
    case Decoration::UnitLogo:
        return box.ShowUnitLogo(name);
    case Decoration::Attribute:
        return box.ShowAttribute(name);
    case Decoration::Rarity:
        return box.ShowRarity(name);
    case Decoration::FavoriteDeck:
        return ShowFavoriteDeckName(box, choice);
    case Decoration::Skill:
        // The box of an unavailable skill is hidden but stays in the list, so later boxes keep the
        // positions that selections refer to.
        return box.gameObject().SetActive(IsSkillAvailable(choice));
    }
}

void CheckBoxPanel::ShowFavoriteDeckName(CheckBox& box, int deckId) {
    const auto& decks = Player::Data()->MusicFavoriteDecks;
    // A deck without an entry keeps the number that the filter item has as its name.
    if (const auto deck = decks.find(deckId); deck != decks.end())
        box.SetText(deck->second.Name);
    // The handler holds a reference to the box, so the subscription is tied to the box and must
    // not outlive it.
    Player::OnUpdateMusicFavoriteDeckName()
        .Subscribe([&box, deckId](const std::pair<int, std::string>& renamed) {
            if (renamed.first == deckId)
                box.SetText(renamed.second);
        })
        .AddTo(box);
}

// Keeps "all" and the specific boxes exclusive and the selection filled. Switching on box 2 while
// "all" is on turns {0} into {2}; switching on "all" turns {2, 3} into {0}; switching off the last
// box puts it on again. The corrections are silent, so they do not call this method again.
void CheckBoxPanel::SyncWithAllItem(int position, bool isOn) {
    if (isOn && position == 0)
        SetValueWithoutNotify({0});
    else if (isOn)
        _checkBoxList.front()->SetIsOnWithoutNotify(false);
    else if (GetOnValues().empty())
        _checkBoxList[size_t(position)]->SetIsOnWithoutNotify(true);
}

// Collects the streams of the boxes that exist now, so call it after `Show`. With single choice,
// moving from one box to another switches one off and one on. Only the second passes, so
// subscribers hear of a new choice once.
Stream<bool> CheckBoxPanel::OnValueChanged() const {
    std::vector<Stream<bool>> changes;
    for (const auto& box : _checkBoxList)
        changes.push_back(box->OnValueChanged());
    const bool isSingleChoice = _selectionMode == CheckBoxSelectionMode::One;
    return Merge(std::move(changes)).Where([isSingleChoice](bool isOn) { return isOn || !isSingleChoice; });
}

// Lets the boxes notify as they change. Going from {1} to {3}, the first pass switches box 3 on
// and the second switches box 1 off.
void CheckBoxPanel::SetValue(const FilterSelection& selectIndices) {
    // Switches boxes on before off, because the last box that is on cannot be switched off.
    for (bool isOn : {true, false})
        for (int position = 0; const auto& box : _checkBoxList)
            if (selectIndices.contains(position++) == isOn)
                box->SetIsOn(isOn);
}

// Does not trigger `SyncWithAllItem`, which relies on that when it resets the boxes to {0}.
void CheckBoxPanel::SetValueWithoutNotify(const FilterSelection& selectIndices) {
    for (int position = 0; const auto& box : _checkBoxList)
        box->SetIsOnWithoutNotify(selectIndices.contains(position++));
}

void CheckBoxPanel::SetInteractable(bool interactable) {
    for (const auto& box : _checkBoxList)
        box->SetIsInteractable(interactable);
}

// Positions include the "all" item if there is one, so {0} then stands for everything and the
// first real choice is 1.
FilterSelection CheckBoxPanel::GetOnValues() const {
    FilterSelection values;
    for (size_t i = 0; i < _checkBoxList.size(); ++i)
        if (_checkBoxList[i]->IsOn())
            values.insert(int(i));
    return values;
}

} // namespace Zav
