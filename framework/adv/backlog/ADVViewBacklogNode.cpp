/*
 * Fills the rows of the backlog from its entries. A message row sets its texts, voice button and
 * icon at once, except that a character's icon arrives later through LoadIconAsync. The row of a
 * branch point copies one option row for each selection, and works out from their IsFocused flags
 * whether a pick was made.
 */
#include "framework/adv/backlog/ADVViewBacklogNode.h"

#include "engine/core/Text.h"
#include "engine/text/RichText.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/objects/NativeSprite.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

namespace {

/// Shows the characters that the label would draw for a rich text, without its styles.
void ShowPlainText(Label& label, std::string_view richText) {
    RichText parsed;
    parsed.Parse(richText, label.Size(), true);
    std::string text;
    // Inline sprites have no character to append, so they are left out of the text.
    for (const RichText::Character& character : parsed.characters)
        if (character.code != RichText::SpriteCode)
            AppendCharacter(text, character.code);
    // The text is already parsed; with tags still on, a literal angle bracket in it could be taken
    // for markup.
    label.SetHasTags(false);
    label.SetText(std::move(text));
}

} // namespace

void ADVViewBacklogNode::Initialize(const BacklogData& data) {
    _name->SetText(data.SpeakerName);
    ShowPlainText(*_message, data.Message);
    gameObject().SetActive(true);
    if (_nameView)
        _nameView->SetActive(!data.SpeakerName.empty());
    _voiceIcon->gameObject().SetActive(data.HasVoice());

    const std::string& separator = ADVPlayParams::Instance().ConfigOrDefault().MultipleSpeakerSeparator;
    // An empty separator is ruled out first, since every name contains the empty string.
    const bool hasManySpeakers = !separator.empty() && Contains(data.SpeakerName, separator);
    // Shows the template's own sprite for a single speaker without a character id. With the
    // separator "&", the name "A" keeps that sprite and "A&B" hides it. With an id the image stays
    // hidden until the right icon is loaded.
    _icon->SetEnabled(!data.HasIcon() && !hasManySpeakers && _icon->Sprite());
    if (data.HasIcon())
        LoadIconAsync(data.CharacterId).Forget();
}

Task<> ADVViewBacklogNode::LoadIconAsync(int characterId) {
    auto sprite = co_await ADVAssetLoader::LoadAsync<Sprite>(ADVFolderPath::GetCharacterIconPath(characterId));
    // The row may be destroyed during the load, for example when the log is closed.
    if (_icon)
        ShowNativeSprite(*_icon, std::move(sprite));
}

void ADVViewBacklogSelectionLog::Initialize(std::shared_ptr<SelectionData> selection, bool isPicked) {
    _data = std::move(selection);
    ShowPlainText(*_message, _data->SelectMessage);
    gameObject().SetActive(true);
    _check->SetActive(isPicked);
    // The cover follows IsFocused and not isPicked, so before a pick no option is checked and none
    // is covered.
    _cover->SetActive(!_data->IsFocused);
}

void ADVViewBacklogSelectionNode::Initialize(const std::vector<std::shared_ptr<SelectionData>>& selections,
                                             bool isAlternativeEnd) {
    gameObject().SetActive(true);
    _altWarningMessage->SetActive(isAlternativeEnd);
    // Two options that are both still focused count 2, so neither is checked. After a pick the
    // count is 1, and the focused one gets the check.
    const bool isOpen = std::ranges::count_if(selections, &SelectionData::IsFocused) > 1; // nothing was picked so far
    for (const auto& selection : selections)
        Copy(isAlternativeEnd ? *_altSelectionLogPrefab : *_selectionLogPrefab, _selectionParent.Get())
            .Initialize(selection, selection->IsFocused && !isOpen);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewBacklogNode)
COMPONENT(Zarodor::ADV::ADVViewBacklogSelectionLog)
COMPONENT(Zarodor::ADV::ADVViewBacklogSelectionNode)
