/*
 * Presents new songs either singly, with a tap between them, or in a list that they enter at one
 * per second. Both ways start with the same introduction and show a song through
 * NewReleaseJacketCell, whose texts are set first and begin to scroll later. In the list, timing
 * and progress live in the models, which the animation view creates and the cells read and update,
 * because a cell may be given another song while it waits.
 */
#include "client/scenes/shops/announcements/NewReleaseViews.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MusicSelectParts.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::NewReleaseJacketCell)
COMPONENT(Zav::OneEachReleaseAnimationView)
COMPONENT(Zav::MultiReleaseCell)
COMPONENT(Zav::MultiReleaseListView)
COMPONENT(Zav::MultiReleaseAnimationView)

namespace Zav {
namespace {

Task<> PlayIntroAsync(Ptr<Animation> intro) {
    SoundPlayer::SE().Play(OutgameSE::NewReleaseNotice);
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*intro);
    intro->gameObject().SetActive(false);
}

} // namespace

// ---- song information in both views

void NewReleaseJacketCell::SetData(const MusicMaster& music, std::shared_ptr<Texture> texture) {
    // Ends the scrolling of the previous song's texts before they are replaced. The new ones stand
    // still until PlayLoopText takes a token for them.
    _loopTextCanceller.Cancel();
    _jacket->SetTexture(std::move(texture));
    _title->SetText(Format(DefinedGameTextType::MusicNameWithBracket, music.Name));
    _authors->SetText(music.GetAuthors(ToText(DefinedGameTextType::SpaceSymbol)));
    _categoryLabel->Show(music.Category);
}

void NewReleaseJacketCell::PlayLoopText() {
    const CancellationToken token = _loopTextCanceller.Token();
    for (const auto& text : {_title, _authors})
        PlayMarquee(*text, token);
}

// ---- one by one

Task<> OneEachReleaseAnimationView::PlayAnimationAsync(NewReleaseSongs songs) {
    _nextButton->SetInteractable(true);
    AndroidBackKey::RegisterClickCallback(_nextButton);
    AddSE(_nextButton->OnClick());
    co_await PlayIntroAsync(_introAnimation);
    for (const auto& [music, texture] : songs) {
        co_await PlayAsync(music, texture);
        // The wait begins after PlayAsync has finished, so a tap during a song's entrance does not
        // skip it.
        co_await _nextButton->OnClick().First();
    }
}

Task<> OneEachReleaseAnimationView::PlayAsync(MusicMaster::Row music, std::shared_ptr<Texture> texture) {
    constexpr double JacketSeconds = 1.4;
    // One Animation serves all the songs, so it has to be put back to its start before it can play
    // for the next one.
    _musicJacketAnimation->Rewind();
    _musicJacketAnimation->Stop();
    _musicJacketAnimation->Play();
    _musicInfoCell->SetData(*music, texture);
    _jacketBackground->SetTexture(texture);
    const auto unit = music->Unit();
    // A song without a unit, or with one that is not a normal unit, hides the logo, which may
    // still be visible from the song before.
    const bool isNormal = unit && unit->IsNormalUnit();
    _unitLogo->gameObject().SetActive(isNormal);
    if (isNormal)
        _unitLogo->Show(*unit);
    co_await PlayPreviewAsync(music);
    co_await Delay(JacketSeconds);
    _musicInfoCell->PlayLoopText();
}

// ---- the list

int MultiReleaseModel::DelayMillSecondAnimation() const {
    // Created at 10 s with a duration of 3, a model has 1500 ms left at 11.5 s. The result is
    // negative once the time has passed, so the caller clamps it.
    return Truncate((_duration - (float(Time::Now()) - _startTime)) * 1000);
}

void MultiReleaseCell::UpdateData(const std::shared_ptr<MultiReleaseModel>& model) {
    // Compares the previous model with the new one while replacing it, to tell a refresh of the
    // same song from a reuse of the cell.
    const bool isSame = std::exchange(_model, model) == model;
    _jacket->SetData(*model->Music, model->Tex);
    const bool waits = model->IsUpdateFirst || model->IsWaitAnimation;
    _jacket->gameObject().SetActive(!waits);
    if (!waits)
        return _jacket->PlayLoopText();
    if (isSame && model->IsWaitAnimation)
        return; // this cell is waiting already
    // Clears IsUpdateFirst and marks the song as waiting, so that a refresh of this cell does not
    // start a second slide-in.
    model->SetFlagWaitAnimation();
    SlideInAsync(model).Forget();
}

Task<> MultiReleaseCell::SlideInAsync(std::shared_ptr<MultiReleaseModel> model) {
    // The end is fixed here, so a later SetSkip reaches this wait through IsSkip. A cell that
    // starts waiting after the skip finds a duration of 0 and does not wait.
    const double end = Time::Now() + std::max(0, model->DelayMillSecondAnimation()) / 1000.0;
    co_await Until([&] { return model->IsSkip || Time::Now() >= end; });
    // Must come before the check below: even if this cell has moved on, the song's time has come,
    // and the next cell to show it should do so at once.
    model->SetFlagStartAnimation();
    if (!IsAlive() || _model != model) // the cell has been reused for another song
        co_return;
    SoundPlayer::SE().Stop();
    SoundPlayer::SE().Play(OutgameSE::NewReleaseSlideIn);
    _jacket->gameObject().SetActive(true);
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*_animation);
    // Checked again, because the cell can be destroyed or reused while the animation plays.
    if (IsAlive() && _model == model)
        _jacket->PlayLoopText();
}

Task<> MultiReleaseAnimationView::PlayAnimationAsync(NewReleaseSongs songs) {
    _nextButton->gameObject().SetActive(false);
    _skipButton->SetInteractable(false);
    AndroidBackKey::RegisterClickCallback({_nextButton, _skipButton});
    co_await PlayIntroAsync(_introAnimation);
    _listView->Initialize();
    const int count = int(songs.size());
    std::vector<std::shared_ptr<MultiReleaseModel>> models;
    // The size is read before the model is added, so the delays are 0, 1, 2 and so on, in seconds.
    for (const auto& [music, texture] : songs)
        models.push_back(std::make_shared<MultiReleaseModel>(music, texture, float(Time::Now()), float(models.size())));
    _listView->SetList(models);
    // With 10 songs and 6 visible rows, last is 4: the list waits 3 seconds, then moves to index 4
    // in 4 seconds, one row per second like the songs. If everything fits, last is 0.
    const int rows = _listView->GetVisibleRowCount(), last = std::max(0, count - rows);
    _listView->UpdateSelection(last,
                               {.SnapDuration = float(last), .DelayTime = float(rows) / 2, .EaseType = Ease::Linear});
    // Needs at least one song. The module calls this view with five or more.
    co_await PlayPreviewAsync(songs.front().first);

    // The last song is due count - 1 seconds after its model was made, so it has started by this
    // time even without a skip.
    const double end = Time::Now() + count;
    // Shared, because the click handler can outlive this coroutine and its local variables.
    const auto isSkipped = std::make_shared<bool>(false);
    _skipButton->OnClick().Replace([=, list = _listView] {
        *isSkipped = true;
        // Marked before the list jumps to its end, so that cells which come into view through the
        // jump find no delay left.
        for (const auto& model : models)
            model->SetSkip();
        list->UpdateSelection(int(models.size()) - 1, {});
    });
    _skipButton->SetInteractable(true);
    co_await Until([&] { return *isSkipped || Time::Now() >= end; });
    _skipButton->SetInteractable(false);
    _nextButton->gameObject().SetActive(true);
    co_await AddSE(_nextButton->OnClick()).First();
}

} // namespace Zav
