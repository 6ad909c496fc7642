/*
 * Lets the player fill, reorder and preview the songs of a medley. One shared list holds a song or
 * null for each position; taps, deletions, swaps and the automatic order change it and then call
 * UpdateViews, which redraws the cells and decides which buttons can be used. The song last chosen
 * in the song list waits in _lastSelectMusic until a tap places it. Initialize must come first,
 * because UpdateViews reads the list without checking it.
 */
#include "client/scenes/medley/MedleyMusicSelectWindowView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/music/ChartModel.h"
#include "client/data/music/SongListGenerator.h"
#include "client/data/player/Player.h"
#include "client/scenes/medley/MedleyAutoMixConfirmPopup.h"
#include "client/scenes/medley/MixTestSoundManager.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/lists/Swapper.h"
#include "client/ui/music/DifficultyLabel.h"
#include "engine/core/Finally.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::MedleyMusicSelectCell)
COMPONENT(Zav::MedleyMusicSelectWindowView)

namespace Zav {

// ---- one position

void MedleyMusicSelectCell::SetData(MusicMaster::Row music) {
    const bool isFilled = music != nullptr;
    for (const Component* part :
         std::initializer_list<const Component*>{&*_jacketImage, &*_deleteButton, &*_difficulties, &*_musicName})
        part->gameObject().SetActive(isFilled);
    _addIcon->SetActive(!isFilled);
    const CancellationToken running = _musicNameLoopTextCanceller.Token();
    // The parts that would show a song are hidden by now, so their old content can stay.
    if (!isFilled)
        return;
    PlayMarquee(*_musicName, music->Name, running);
    _difficulties->SetData(*music);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_jacketImage)
        .Forget();
}

// The click sounds are added here, which is why the window subscribes to a cell's events without
// AddSE.
void MedleyMusicSelectCell::Awake() {
    for (const auto& button : {_button, _deleteButton})
        AddSE(button->OnClick());
}

const Event<>& MedleyMusicSelectCell::OnClick() const { return _button->OnClick(); }
const Event<>& MedleyMusicSelectCell::OnDelete() const { return _deleteButton->OnClick(); }

// ---- the window

void MedleyMusicSelectWindowView::Initialize(std::shared_ptr<Musics> musics, Ptr<MusicSelectModule> musicSelect) {
    // The list is shared and not copied, so each change made here also reaches the caller's songs.
    _musics = std::move(musics);
    _musicSelect = musicSelect;
    UpdateViews();
    _swapper->Initialize();
    for (size_t i = 0; i < std::min(_cells.size(), _musics->size()); ++i) {
        _cells[i]->OnClick().Subscribe([this, i] { Tap(i); });
        _cells[i]->OnDelete().Subscribe([this, i] {
            _musics->at(i) = nullptr;
            UpdateViews();
        });
    }
    AddSE(_decideButton->OnClick()).Subscribe([this] {
        std::vector<int> ids;
        // An empty position is sent as 0 to keep the others in place. This happens only if the
        // button was made usable for an incomplete medley.
        for (const auto& music : *_musics)
            ids.push_back(music ? music->Id : 0);
        _onDecide.Publish(ids);
    });
    // The candidates are collected at the click, so the filter in force at that moment applies.
    AddSE(_autoSwapButton->OnClick()).Subscribe([this] { InvokeAutoSwapAsync(GetCandidates()).Forget(); });
    ShowMixTestButtons();
}

// Swapping takes precedence: while it is active, a tap only picks a position to exchange.
// Otherwise the song chosen last replaces whatever is in the position if the player owns it, and
// shows its details if not. With no song chosen, nothing happens.
void MedleyMusicSelectWindowView::Tap(size_t place) {
    if (_swapper->IsActive()) {
        const auto swap = [this](int first, int second) {
            std::swap(_musics->at(size_t(first)), _musics->at(size_t(second)));
            UpdateViews();
            return Done();
        };
        _swapper->SelectSwapTargetAsync(int(place), _cells[place]->gameObject().rect(), swap).Forget();
    } else if (_lastSelectMusic && Player::IsOwnedMusic(*_lastSelectMusic)) {
        _musics->at(place) = _lastSelectMusic;
        UpdateViews();
    } else if (_lastSelectMusic)
        _musicSelect->ShowDetailPopupAsync(_lastSelectMusic).Forget();
}

void MedleyMusicSelectWindowView::UpdateViews() {
    const Musics& musics = *_musics;
    Zarodor::Extensions::ZipExecute(
        _cells, musics,
        [](const Ptr<MedleyMusicSelectCell>& cell, const MusicMaster::Row& music) { cell->SetData(music); });
    // Button i previews the change from song i to song i + 1, so both must be there. The size test
    // comes first, because it keeps the last index from reading past the list.
    for (size_t i = 0; i < _mixTestButtons.size(); ++i)
        _mixTestButtons[i]->gameObject().SetActive(i + 1 < musics.size() && musics[i] && musics[i + 1]);
    _decideButton->SetInteractable(_isAlwaysInteractableDecideButton || std::ranges::count(musics, nullptr) == 0);
    // One song is enough, because it can change places with an empty position. While the filter is
    // open, swapping is off.
    _swapper->SetInteractable(!_isFilterOpening && std::ranges::count(musics, nullptr) < std::ssize(musics));
}

void MedleyMusicSelectWindowView::SetFilterOpening(bool isOpening) {
    _isFilterOpening = isOpening;
    UpdateViews();
}

void MedleyMusicSelectWindowView::SetAlwaysInteractableDecideButton(bool value) {
    _isAlwaysInteractableDecideButton = value;
    UpdateViews();
}

void MedleyMusicSelectWindowView::OnSelectChart(std::shared_ptr<ChartModel> model) {
    // A null model clears the choice, so later taps on a position place nothing.
    _lastSelectMusic = model ? model->Master->Music() : nullptr;
}

// Copied each frame, so _isSwapping follows the swapper however its mode was started or ended.
void MedleyMusicSelectWindowView::Update() { _isSwapping.SetValue(_swapper->IsActive()); }

// ---- preview of a transition

void MedleyMusicSelectWindowView::ShowMixTestButtons() {
    if (!_mixTestButtons.empty())
        SetActiveFromParent(*_mixTestButtons.front(), true);
    for (size_t i = 0; i < _mixTestButtons.size(); ++i)
        AddSE(_mixTestButtons[i]->OnClick()).Subscribe([this, i] { TestMixAsync(i).Forget(); });
}

Task<> MedleyMusicSelectWindowView::TestMixAsync(size_t place) {
    using enum ChartSectionType;
    // Both songs must be present, which UpdateViews ensures by hiding the button otherwise.
    const auto part = [this](size_t song, ChartSectionType section) {
        return MusicMixMaster::GetOrDefault({_musics->at(song)->Id, section});
    };
    const CancellationSource close;
    const Disposing done(Disposable([close] { close.Cancel(); })); // also if the popup cannot be shown
    // The first song plays its beginning, the last its end, and those between their middle. With
    // two buttons, button 0 goes from Begin to Middle and button 1 from Middle to End.
    Task<> mix =
        _soundManager->PlayAsync(part(place, place == 0 ? Begin : Middle),
                                 part(place + 1, place + 1 == _mixTestButtons.size() ? End : Middle), close.Token());
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::MixTest);
    co_await popup->AddTextAsync(DefinedGameTextType::MixTestDescription);
    const auto button = co_await popup->AddBottomButtonAsync();
    button->SetText("Close");
    AddSE(button->Button().OnClick(), OutgameSE::Cancel).Subscribe([close] { close.Cancel(); });
    co_await popup->ShowAsync();
    // The Close button only cancels the mix; the popup is hidden once the mix is over, whether it
    // was canceled or ran to its end. By then the popup may already be gone, hence the check.
    co_await Finally(std::move(mix), [popup] { return popup ? popup->HideAsync() : Done(); });
}

// ---- automatic order

MedleyMusicSelectWindowView::Musics MedleyMusicSelectWindowView::GetCandidates() const {
    Musics candidates;
    // A song can have several charts in the list, so it is added only once, at the place of its
    // first chart.
    for (const auto& chart : _musicSelect->FilteredCharts())
        if (const auto music = chart->Master->Music();
            Player::IsOwnedMusic(*music) && std::ranges::count(candidates, music) == 0)
            candidates.push_back(music);
    return candidates;
}

Task<> MedleyMusicSelectWindowView::InvokeAutoSwapAsync(Musics candidateMusics) {
    Musics chosen = *_musics;
    std::erase(chosen, nullptr);
    // Candidates matter only if positions are empty. A full medley can be reordered even when the
    // filter leaves no songs.
    if (chosen.size() < _cells.size()) {
        if (candidateMusics.empty())
            co_return co_await Popup(DefinedGameTextType::Error)
                .ShowOkPopupAsync(DefinedGameTextType::CannotAutoMixDueToFilterSettings);
        chosen = SongListGenerator::FillSongList(chosen, candidateMusics, int(_cells.size()));
    }
    Musics order = SongListGenerator::Generate(chosen);
    // Keeps one entry for each position: a shorter result is padded with null. The comparison
    // below also needs equal lengths to recognise an unchanged order.
    order.resize(_musics->size());
    if (order == *_musics)
        co_return co_await Popup(DefinedGameTextType::AutoMix)
            .ShowOkPopupAsync(DefinedGameTextType::MusicOrderNotChangedByAutoMix);
    // The shared list is changed only after the player accepts, so refusing leaves the medley as
    // it was.
    if (!co_await ShowPopupAsync<MedleyAutoMixConfirmPopup>(order))
        co_return;
    *_musics = order;
    UpdateViews();
}

} // namespace Zav
