/*
 * Lists the songs available now for one place, plays them on tap and saves the chosen one. The
 * popup, the list and its rows share one JukeboxSelectContext with the place and the id of the
 * playing song. A tap on a row goes through OnPreview to the context's Play, while a selection
 * goes to Choose, which also updates the player's data. Rows read both sources when drawn, so
 * UpdateViews must follow a change. The music from before is remembered on opening and restored by
 * the close button.
 */
#include "client/ui/menu/JukeboxMusicSelectPopup.h"

#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::JukeboxSelectListItem)
COMPONENT(Zav::JukeboxSelectListManager)
COMPONENT(Zav::JukeboxMusicSelectPopup)

namespace Zav {

// A place without a choice, an unknown id and an ended term all lead to the default song. Callers
// dereference the result untested, so each place they ask for needs a default.
JukeboxMaster::Row GetJukeboxChoice(JukeboxPlaceType place) {
    const auto chosen =
        JukeboxMaster::GetOrDefault(Zarodor::Extensions::GetOrDefault(Player::Data()->JukeboxInfos, place));
    // The screens do not play a song whose term has ended either.
    return chosen && IsValidTerm(*chosen) ? chosen : JukeboxMaster::GetDefaultMaster(place);
}

void JukeboxSelectContext::Play(const JukeboxMaster::Row& song) {
    // The id -1 stands for silence, so that no row is drawn as playing.
    PlayingMusicId = song ? song->Id : -1;
    if (song)
        SoundPlayer::BGM().Play(song->MusicFilePath(), 0, 0, 0);
    else
        SoundPlayer::BGM().Stop();
}

void JukeboxSelectListItem::Awake() {
    // Done once per row here, because UpdateData runs repeatedly and would add the sound again
    // each time.
    for (const auto& button : {_button, _frameButton})
        AddSE(button->OnClick());
}

void JukeboxSelectListItem::UpdateData(const JukeboxMaster::Row& data) {
    PlayMarquee(*_musicName, data->MusicName, _musicNameLoopTextCanceller.Token());
    _termText->gameObject().SetActive(!data->IsEndless());
    if (!data->IsEndless())
        _termText->SetText(
            Format(DefinedGameTextType::JukeboxBgmTermText, Format("{0:yyyy/MM/dd HH:mm}", data->EndDate)));

    // The chosen song shows a marker in place of its button. Both are set in either case, since
    // the same row is updated again after another choice.
    const bool isChosen = data->Id == GetJukeboxChoice(Context()->Place)->Id;
    _selectingButton->SetActive(isChosen);
    _button->gameObject().SetActive(!isChosen);
    // A song that needs a purchase can be selected once the player owns it, but the row's frame
    // still plays it.
    _button->SetInteractable(!data->NeedParchase || Player::Data()->JukeboxMusics().contains(data->Id));

    const bool isPlaying = data->Id == Context()->PlayingMusicId;
    _musicNameText->SetColor(isPlaying ? _musicPlayingColor : _normalColor);
    _bgmIconGameObject->SetActive(!isPlaying);
    _playingAnimationGameObject->SetActive(isPlaying);
    _stopPlayButton->SetActive(isPlaying);
}

void JukeboxSelectListManager::Initialize(std::shared_ptr<JukeboxSelectContext> context) {
    _selectContext = context;
    ListManager::Initialize(std::move(context));
}

void JukeboxSelectListManager::DisplayList(std::vector<JukeboxMaster::Row> datas) {
    // Kept in the order of the list, because a cell's ID and the scroll position are indexes into
    // it.
    _datas = datas;
    SetList(std::move(datas));
    ScrollToSelecting();
}

void JukeboxSelectListManager::ListenTo(JukeboxSelectListItem& cell) {
    SelectableVerticalGridListManager::ListenTo(cell);
    cell.OnClickFrame().Subscribe([this, &cell] {
        // The song is looked up at the time of the tap, by the ID the cell has then.
        const auto& song = _datas[size_t(cell.ID())];
        _previewSubject.Publish(song->Id == _selectContext->PlayingMusicId ? nullptr : song);
    });
}

void JukeboxSelectListManager::Choose(const JukeboxMaster::Row& song) {
    // The choice is stored before the views are updated, as the rows ask GetJukeboxChoice which
    // song to mark.
    Player::UpdateJukebox(_selectContext->Place, song->Id);
    _selectContext->Play(song);
    UpdateViews();
}

void JukeboxSelectListManager::SetDefault() {
    const auto song = JukeboxMaster::GetDefaultMaster(_selectContext->Place);
    // The default may be missing from the list, for instance when its term has ended; then the
    // choice stays as it is.
    if (std::ranges::find(_datas, song) == _datas.end())
        return;
    Choose(song);
    ScrollToSelecting();
}

void JukeboxSelectListManager::ScrollToSelecting() {
    // A choice that is not listed scrolls to the top, and an empty list does not scroll.
    if (const auto found = std::ranges::find(_datas, GetJukeboxChoice(_selectContext->Place)); !_datas.empty())
        ScrollTo(found == _datas.end() ? 0 : int(found - _datas.begin()),
                 {.Mode = Zarodor::List::ScrollSnapMode::Center, .DelayTime = 0.01f});
}

Task<> JukeboxMusicSelectPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::JukeboxBgmSelect);
    // Must come before BuildList, which starts the place's song and so replaces the current music.
    RememberMusic();
    AddSE(_defaultButton->OnClick()).Subscribe([this] { _listView->SetDefault(); });
    const auto close = co_await AddCloseButtonAsync();
    close->Button().OnClick().Subscribe([this] { RestoreMusic(); });
    // Started but not awaited yet, so that the list is filled while the popup opens and not after
    // it.
    auto opening = ZavPopupContentBase::ShowAsync();
    co_await AfterLayout(); // so that the list knows the size of its window
    BuildList();
    co_await opening;
}

void JukeboxMusicSelectPopup::BuildList() {
    std::vector<JukeboxMaster::Row> songs =
        JukeboxMaster::Where([](const auto& song) { return IsValidTerm(*song); }).ToList();
    std::ranges::stable_sort(songs, {}, &JukeboxMaster::ViewPriority);

    const auto context = std::make_shared<JukeboxSelectContext>();
    context->Place = CurrentPlace;
    // Played before the list is filled, so that the first drawing already marks this song as
    // playing.
    context->Play(GetJukeboxChoice(CurrentPlace));
    _listView->Initialize(context);
    _listView->DisplayList(std::move(songs));
    _listView->OnPreview().Subscribe([this, context](const JukeboxMaster::Row& song) {
        context->Play(song);
        _listView->UpdateViews();
    });
    _listView->OnSelected().Subscribe([this](const JukeboxMaster::Row& song) { _listView->Choose(song); });
    Player::OnChange().Subscribe([this] { _listView->UpdateViews(); }).AddTo(*this); // a choice may be refused
}

void JukeboxMusicSelectPopup::RememberMusic() {
    _originBgmName = SoundPlayer::BGM().CurrentCue();
    _wasBgmPlaying = !SoundPlayer::BGM().IsStopped();
    // Comes first so that a preview that is over is not remembered and started again on closing.
    ForgetEndedPreview();
    _playingPreviewMusicMaster = *SoundPlayer::CurrentPreviewMusicMaster;
}

// A remembered preview has priority. Without one, a screen outside the jukebox places gets back
// its earlier music, along with whether it was playing.
void JukeboxMusicSelectPopup::RestoreMusic() const {
    if (_playingPreviewMusicMaster)
        PlayPreviewAsync(_playingPreviewMusicMaster).Forget();
    else if (*SoundPlayer::CurrentJukeboxPlace == JukeboxPlaceType::None)
        EndSample(_originBgmName, _wasBgmPlaying);
    // Otherwise the popup with the list of places plays the screen's song, which may have changed.
}

} // namespace Zav
