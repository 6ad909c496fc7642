#include "client/scenes/story/media/AudioDramaPresenter.h"

#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/story/media/AudioDramaListView.h"
#include "client/scenes/story/media/AudioDramaPlaybackPopup.h"
#include "client/ui/controls/Marquee.h"

COMPONENT(Zav::AudioDramaListRowItem)
COMPONENT(Zav::AudioDramaListView)
COMPONENT(Zav::AudioDramaPresenter)

HREF_TARGET(Scene, "AudioDrama",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::AudioDramaPresenter>(); })

namespace Zav {

// ---- the list

void AudioDramaListRowItem::Init(const std::string& title, bool isOwned, std::function<void()> onSelect) {
    PlayMarquee(*_titleLoopText, title, _titleLoopTextCanceller.Token());
    _ownedMark->SetActive(isOwned);
    _lockedMark->SetActive(!isOwned);
    _selectButton->SetInteractable(isOwned);
    _selectButton->OnClick().Clear();
    if (isOwned)
        AddSE(_selectButton->OnClick()).Subscribe([onSelect] { onSelect(); });
}

void AudioDramaListView::Refresh() {
    SetupFilterIfNeeded();
    RefreshList();
}

void AudioDramaListView::SetupFilterIfNeeded() {
    if (std::exchange(_filterInitialized, true))
        return;
    _ownedOnlyLabel->SetText(ToText(DefinedGameTextType::AlreadyGot));
    _ownedOnlyToggle->SetOnSilently(false);
    AddSE(_ownedOnlyToggle->OnChanged()).Subscribe([this](bool isOn) {
        _showOwnedOnly = isOn;
        RefreshList();
    });
}

void AudioDramaListView::RefreshList() {
    for (const auto& row : std::exchange(_rows, {}))
        row->Destroy();

    std::vector<AudioDramaMaster::Row> dramas;
    for (const auto& drama : AudioDramaMaster::GetList())
        if (IsValidTerm(*drama) && (!_showOwnedOnly || Player::IsAudioDramaOwned(drama->Id)))
            dramas.push_back(drama);
    std::ranges::sort(dramas, {}, [](const auto& drama) { return drama->Id; });

    for (const auto& drama : dramas) {
        AudioDramaListRowItem& row = Copy(*_rowItemPrefab, _rowContainer.Get());
        _rows.emplace_back(row.gameObject());
        row.gameObject().SetActive(true);
        row.Init(drama->Name, Player::IsAudioDramaOwned(drama->Id),
                 [drama] { OpenPlaybackPopupAsync(drama).Forget(); });
        row.SetDescription(drama->Description);
    }
    _emptyMessage->SetActive(dramas.empty());
}

Task<> AudioDramaListView::OpenPlaybackPopupAsync(AudioDramaMaster::Row master) {
    if (Player::IsAudioDramaOwned(master->Id))
        co_await ShowPopupAsync<AudioDramaPlaybackPopup>(master);
}

// ---- the screen

Task<> AudioDramaPresenter::InitializeAsync() {
    co_await StandardSceneBase::InitializeAsync();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Menu, DefinedGameTextType::AudioDrama);
    RenderNavigationUI();
    _listView->Initialize();
}

Task<> AudioDramaPresenter::FinishOpenAsync() {
    SetSceneContentActive(true);
    _listView->Refresh();
    Task<> opening = StandardSceneBase::FinishOpenAsync();
    SoundPlayer::BGM().Stop();
    SoundPlayer::CurrentJukeboxPlace = JukeboxPlaceType::None; // a choice in the jukebox is not heard here
    return opening;
}

Task<> AudioDramaPresenter::CloseAsync() {
    SetSceneContentActive(false);
    return StandardSceneBase::CloseAsync();
}

void AudioDramaPresenter::SetSceneContentActive(bool active) {
    _frame->SetActive(active);
    _ownedOnly->SetActive(active);
}

} // namespace Zav
