/*
 * Shows the details of the recording selected in the list and hands it on when the player decides.
 * OnSelectMusic stores the recording and refreshes the panel from it, and the decide stream later
 * reads the stored one. The jacket is loaded asynchronously, so it can appear after the texts.
 */
#include "client/scenes/events/rave/music/RaveMusicSelectWindow.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/music/ScoreText.h"

COMPONENT(Zav::RaveMusicSelectWindow)

namespace Zav {

void RaveMusicSelectWindow::OnSelectMusic(RecordingPtr model, const HintSongs& nowMusicHintIds) {
    _currentModel = std::move(model);
    const MusicMaster& music = *_currentModel->Master;
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music.GetTexturePath(DateTimeHelper::Now())), *_jacketImage,
              _jacketCanceller.Token())
        .Forget();
    // One token serves both marquees, so cancelling it ends the song name and the unit name
    // together.
    const CancellationToken token = _loopTextCanceller.Token();
    PlayMarquee(*_musicName, music.Name, token);
    PlayMarquee(*_unitName, music.UnitName(), token);
    _musicCategoryLabel->Show(music.Category);
    _bpm->SetText(Format("{0}", music.MusicBpm));
    _bestScore->SetInt(_currentModel->RecordingLive.Score, ScoreViewType::Score);
    _favoriteButton->SetData(music.Id);

    for (int i = 0; i < std::ssize(_trendRanks); ++i) {
        const int group = i + 1;
        // A rank is lit if the recording counts for the group or the song is a current hint for
        // it. With recorded groups {2} and the song hinted for group 1, ranks 1 and 2 are lit and
        // the others are faded.
        const auto hints = nowMusicHintIds.find(group);
        const bool isInTrend = std::ranges::count(_currentModel->RecordingLive.TrendGroupIds, group) > 0 ||
                               (hints != nowMusicHintIds.end() && std::ranges::count(hints->second, music.Id) > 0);
        _trendRanks[size_t(i)]->SetRank(group);
        _trendRanks[size_t(i)]->SetFadeOut(!isInTrend);
    }
}

Stream<RecordingPtr> RaveMusicSelectWindow::OnDecide() const {
    // Clicks before the first selection are dropped ahead of AddSE. The recording is read at the
    // click, so one subscription follows later selections.
    return AddSE(_decideButton->OnClick().Where([this](Unit) { return _currentModel != nullptr; }))
        .Select([this](Unit) { return _currentModel; });
}

const Stream<>& RaveMusicSelectWindow::OnUpdateFavorite() const { return _favoriteButton->OnUpdate(); }

} // namespace Zav
