/*
 * Fills a results panel with a song and its members, then plays the live's score, the bonus rate
 * and the recording's score. InitializeAsync has to come first, because it stores the members
 * whose card ids AnimateAsync turns into the rate and the recording's score. The animation watches
 * two tokens: the one passed in shortens the waits, and the component's own stops the method once
 * the view is gone.
 */
#include "client/live/results/events/LiveResultRecordingMusicView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/live/results/events/LiveResultEventPointBaseView.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/decks/EventRaveRecordingBonusCheckPopup.h"

COMPONENT(Zav::LiveResultRecordingMusicView)

namespace Zav {

Task<> LiveResultRecordingMusicView::InitializeAsync(MusicMaster::Row music,
                                                     std::vector<std::shared_ptr<Card>> members) {
    constexpr size_t MainMembers = 4;
    _members = std::move(members);
    // A longer list is cut and a shorter one stays: 6 members become 4, and 3 stay 3. Icons and
    // bonus both use this list, so they agree.
    _members.resize(std::min(_members.size(), MainMembers));
    _musicName->SetText(music->Name);
    AddSE(_memberButton->OnClick()).Subscribe([] {
        ShowPopupAsync<EventRaveRecordingBonusCheckPopup>(EventRaveRecordingBonusCardMaster::GetList().ToList())
            .Forget();
    });
    std::vector<Task<>> pictures;
    for (size_t i = 0; i < _cardIcons.size(); ++i) {
        _cardIcons[i]->gameObject().SetActive(i < _members.size());
        if (i < _members.size())
            pictures.push_back(_cardIcons[i]->SetDataAsync(_members[i], CardIcon::Settings::NoDetail));
    }
    pictures.push_back(BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())),
                                 *_jacketImage));
    return WhenAll(std::move(pictures));
}

Task<> LiveResultRecordingMusicView::AnimateAsync(int liveScore, bool isNewRecord, float duration,
                                                  CancellationToken token) {
    const CancellationToken destroyed = DestroyToken();
    const bool isAnimated = duration > 0;
    co_await ShowAsync(isAnimated, token);
    PlayMarquee(*_musicName, destroyed);

    std::vector<int> cardIds;
    for (const auto& card : _members)
        cardIds.push_back(card->Id);
    using Bonus = EventRaveRecordingBonusCardMaster;
    _memberBonusRate->SetText(Format("+{0:F1}%", Bonus::GetTotalEffectValue(cardIds, true)));
    // Nobody waits for this count, so the recording's score can start while the live's score is
    // still running.
    _liveScoreView->AnimatePointAsync(liveScore, 0, "", "", duration, token).Forget();
    if (isAnimated)
        co_await DelayOrSkipAsync(500, token);
    // A wait may end after the view has been destroyed, so this check comes before the labels are
    // used again.
    destroyed.ThrowIfCanceled();
    co_await _recordingScoreView->AnimatePointAsync(Bonus::GetRecordingBonusTotalEffectValue(liveScore, cardIds), 0, "",
                                                    "", duration, token);
    if (isAnimated)
        co_await DelayOrSkipAsync(100, token);
    destroyed.ThrowIfCanceled();
    if (isNewRecord)
        co_await PlayOrSkipAsync(_recordingScoreNewRecordAnim, token);
}

} // namespace Zav
