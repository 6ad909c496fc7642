/*
 * Lets the player choose a theme or a character for a vote, confirm it and see the outcome. Both
 * selection popups pass their ids to the shared SelectAsync, which returns the chosen id or
 * nothing. The confirm and result popups share Show, so the same numbers appear before and after
 * the vote.
 */
#include "client/scenes/fanactivity/VadozaderVotePopups.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/ui/lists/FittedList.h"

COMPONENT(Zav::VadozaderVoteThemeSelectionGridListItem)
COMPONENT(Zav::VadozaderVoteCharacterSelectionGridListItem)
COMPONENT(Zav::VadozaderVoteThemeSelectionGridList)
COMPONENT(Zav::VadozaderVoteCharacterSelectionGridList)
COMPONENT(Zav::VadozaderVoteThemeSelectionPopup)
COMPONENT(Zav::VadozaderVoteCharacterSelectionPopup)
COMPONENT(Zav::VadozaderVoteConfirmPopup)
COMPONENT(Zav::VadozaderVoteResultPopup)

namespace Zav {

// No theme id means a vote for the character alone; the null theme then steers what Show displays.
VadozaderVoteData::VadozaderVoteData(int voteNum, int characterId, std::optional<int> themeId)
    : VoteNum(voteNum), VoteCharacterMaster(CharacterMaster::Get(characterId)),
      VoteThemeMaster(themeId ? VadozaderThemeMaster::Get(*themeId) : nullptr) {}

void VadozaderVoteThemeSelectionGridListItem::UpdateData(const int& themeId) {
    // SupporterRankingThemeId has no theme banner of its own, so it must be caught before the
    // ordinary path is built.
    const std::string path = themeId == VadozaderUtility::SupporterRankingThemeId
                                 ? VadozaderResourcePath::GetSupporterRankingVoteBannerFilePath()
                                 : VadozaderResourcePath::GetThemeVoteBannerFilePath(themeId);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_themeBanner).Forget();
}

void VadozaderVoteCharacterSelectionGridListItem::UpdateData(const int& characterId) {
    _characterIcon
        ->RenderAsync(CharacterMaster::Get(characterId), VadozaderResourcePath::GetCharacterIconFilePath(characterId))
        .Forget();
}

template <class TList>
Task<std::optional<int>> VadozaderVoteSelectionPopup<TList>::SelectAsync(GameText title, std::vector<int> ids) {
    SetTitle(std::move(title));
    // The count has to be read before the ids are moved into the list on the next line.
    GetComponentInChildren<FittedList>()->Fit(int(ids.size()));
    _selectionGridList->Initialize(std::move(ids));
    co_await AddCancelButtonAsync();
    const auto next = co_await AddCloseButtonAsync(DefinedGameTextType::Next, true);
    // Next stays disabled until something is selected, so the initial 0 in `chosen` cannot be
    // returned as an id.
    next->Button().SetInteractable(false);
    // Shared, so the handler holds a valid target independently of this coroutine's frame. Each
    // new selection overwrites the last.
    const auto chosen = std::make_shared<int>();
    AddSE(_selectionGridList->OnSelected()).Subscribe([next, chosen](int id) {
        *chosen = id;
        next->Button().SetInteractable(true);
    });
    co_return co_await AskAsync({next->Button()}) ? std::optional(*chosen) : std::nullopt;
}

Task<std::optional<int>> VadozaderVoteThemeSelectionPopup::ShowAsync(std::vector<int> themeIds) {
    // Added behind the real themes, so the choice is offered even if the given list is empty.
    // Callers must be ready to get this id back.
    themeIds.push_back(VadozaderUtility::SupporterRankingThemeId);
    return SelectAsync(DefinedGameTextType::VadozaderThemeSelect, std::move(themeIds));
}

Task<std::optional<int>> VadozaderVoteCharacterSelectionPopup::ShowAsync(std::vector<int> characterIds) {
    return SelectAsync(DefinedGameTextType::CharacterSelect, std::move(characterIds));
}

void VadozaderVotePopupBase::Show(const VadozaderVoteData& data, DefinedGameTextType count) {
    const std::string name = data.VoteCharacterMaster->FullName;
    // A theme may give several points per ticket, while the character's own count rises by one
    // each. Three tickets at 10 points show 30 for the theme and 3 for the character.
    const int pointsPerTicket = data.VoteThemeMaster ? data.VoteThemeMaster->GetPointsPerTicket() : 1;
    _themeVoteResultRoot->SetActive(data.VoteThemeMaster != nullptr);
    // The theme texts are filled even without a theme, as their root is hidden then; the title is
    // left empty because there is no row to read.
    _themeTitleText->SetText(data.VoteThemeMaster ? data.VoteThemeMaster->Title : "");
    _themeVoteCharacterNameText->SetText(name);
    _themeVoteNumText->SetText(Format(count, data.VoteNum * pointsPerTicket));
    _characterVoteCharacterNameText->SetText(name);
    _characterVoteNumText->SetText(Format(count, data.VoteNum));
}

Task<bool> VadozaderVoteConfirmPopup::ShowAsync(VadozaderVoteData data) {
    SetTitle(DefinedGameTextType::VadozaderVoteConfirm);
    Show(data, DefinedGameTextType::VadozaderVoteAddConfirmMessage);
    co_await AddCancelButtonAsync();
    const auto agree = co_await AddOKButtonAsync(true);
    // True only if the OK button gave the answer; cancelling yields no value.
    co_return (co_await AskAsync({agree->Button()})).has_value();
}

Task<> VadozaderVoteResultPopup::ShowAsync(VadozaderVoteData data) {
    SetTitle(DefinedGameTextType::VadozaderVoteComplete);
    Show(data, DefinedGameTextType::VadozaderVoteAddedMessage);
    co_await AddOKButtonAsync();
    // No button is listed as an answer, as there is nothing to decide; the await just lasts until
    // the popup is done.
    co_await AskAsync({});
}

} // namespace Zav
