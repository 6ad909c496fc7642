/*
 * Fills one sliding notice after a tap on a trend. A notice either reports a filter change, with a
 * status icon and possibly a trend group picture, or explains something and may show an unrecorded
 * song. `Initialize` first resets what the former notice left behind, then sets the parts that the
 * new one needs. The jacket arrives later, and a cancelled token keeps it from appearing on a
 * different notice.
 */
#include "client/ui/events/rave/RaveMusicFilterCompletedView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::RaveMusicFilterCompletedCell)
COMPONENT(Zav::RaveMusicFilterCompletedView)

namespace Zav {
namespace {

Task<> ShowJacketAsync(std::string path, Ptr<RawImage> image, CancellationToken token) {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image, token);
    if (!token.IsCanceled()) // otherwise the cell already shows another notice
        image->gameObject().SetActive(true);
}

} // namespace

void RaveMusicFilterCompletedCell::Initialize(const RaveMusicFilterDetail& detail) {
    // A notice without a song never reaches `ShowSong`, so a jacket load or moving name from the
    // former notice has to be ended here.
    _loadJacketCanceller.Cancel();
    _notRecordingMusicNameLoopTextCanceller.Cancel();
    _notRecordingJacketImage->gameObject().SetActive(false);
    _notRecordingMusicName->SetText("");
    _notRecordingText->SetText("");
    _text->SetText(detail.Text);

    const bool isFilter = detail.FilterStatus != RaveMusicFilterStatus::None;
    const bool hasGroup = EventRaveMusicTrendGroupMaster::GetOrDefault(detail.TrendGroupId) != nullptr;
    // The icons begin at `On`, whose value is 1, hence the shift by one: `On` lights icon 0 and
    // `Off` icon 1. With `None`, all are hidden.
    for (int i = 0; i < std::ssize(_filterIcons); ++i)
        _filterIcons[size_t(i)]->SetActive(isFilter && i + 1 == int(detail.FilterStatus));
    for (int i = 0; i < std::ssize(_trendGroupImages); ++i)
        _trendGroupImages[size_t(i)]->SetActive(isFilter && hasGroup && i + 1 == detail.TrendGroupId);
    _trendText->SetText(detail.FilterStatus == RaveMusicFilterStatus::On
                            ? Format(DefinedGameTextType::RaveMusicFilterTrend, detail.TrendName)
                            : "");
    // Filter notices leave the song area empty even if they carry a hint song.
    if (!isFilter && detail.HintMusicId > 0)
        ShowSong(detail.HintMusicId);
}

void RaveMusicFilterCompletedCell::ShowSong(int musicId) {
    const auto music = MusicMaster::GetOrDefault(musicId);
    if (!music)
        return;
    // Runs on its own, so the text is readable before the jacket is there. The image stays
    // inactive until `ShowJacketAsync` has bound the texture.
    ShowJacketAsync(music->GetTexturePath(DateTimeHelper::Now()), _notRecordingJacketImage,
                    _loadJacketCanceller.Token())
        .Forget();
    PlayMarquee(*_notRecordingMusicName, music->Name, _notRecordingMusicNameLoopTextCanceller.Token());
    _notRecordingText->SetText(ToText(DefinedGameTextType::RaveMusicSelectNotRecording));
}

Task<> RaveMusicFilterCompletedCell::WaitStandbyAnimationAsync(CancellationToken cancellationToken) {
    constexpr double StandbySeconds = 1;
    co_await Delay(StandbySeconds, cancellationToken);
}

} // namespace Zav
