/*
 * Plays the set without a break, always holding a current song and, where possible, a next one.
 * The first song goes through StartFirstAsync; after that Update watches the time and starts
 * BeginMixAsync when a mix is due. Both end in OnFinishMixInternal, which makes the next song the
 * current one, announces it and chooses another, from the set list or by a draw.
 * `_availableMusicChange` is the lock between these steps: it is false while a song is being
 * loaded or mixed in, and picks, section changes and finishing depend on it. Once the set is
 * finishing, no mix begins and the end of the current playback ends it.
 */
#include "client/scenes/djsimulator/DJSimulatorSoundManager.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/SongListGenerator.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/live/notes/LiveChart.h"
#include "client/scenes/djsimulator/DJSimulatorCharacterManager.h"
#include "client/scenes/djsimulator/DJSimulatorDisc.h"
#include "client/ui/controls/Marquee.h"
#include "engine/core/Finally.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/ScreenSleep.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/helpers/EnumHelper.h"
#include "framework/scene/SceneManager.h"
#include "shared/live/LiveConsts.h"
#include "shared/masters/DJSimulatorMasters.h"

COMPONENT(Zav::DJSimulatorSoundManager)

namespace Zav {
namespace {

constexpr float MusicInfoFade = 1;

ChartSectionType GetMixSection() { return DJSimulatorSaveData::Current().MixSection; }

/// A song's easiest chart, which every song has. Only what belongs to the song itself is used.
Task<std::shared_ptr<LiveChart>> GetChartDataAsync(int musicId) {
    // The chart's key is built, not looked up: the song's number times ten plus the difficulty.
    // Song 12 thus gives 120 plus the value of Easy.
    auto chart = std::make_shared<ChartMaster>();
    chart->Id = musicId * 10 + int(ChartDifficulty::Easy);
    chart->Difficulty = ChartDifficulty::Easy;
    chart->MusicPrimaryKey = musicId;
    // The chart has to be on the device before LoadAsync can read it.
    co_await LiveChart::DownloadAsync({chart->Id});
    co_return co_await LiveChart::LoadAsync(std::move(chart));
}

} // namespace

void DJSimulatorSoundManager::Initialize() {
    SoundManagerBase::Initialize();
    _seAcb.emplace("se/DJSimulatorSE");
    // A set plays on without any touch, so the device must not turn its screen off. OnDestroy
    // allows it again.
    ScreenSleep::SetAllowed(false);

    AddSE(_finishMixButton->OnClick()).Subscribe([this] { ConfirmFinishingAsync().Forget(); });
    AddSE(_restartMixButton->OnClick()).Subscribe([this] {
        // While a song is being loaded or mixed in, the click has no effect.
        if (_availableMusicChange)
            SetFinishing(false);
    });
    OnChangingMusic().Subscribe([this](int) { _nextDisc->IsPlaying = true; });
    // Both discs get the same handlers, because they swap roles after every song.
    for (const Ptr<DJSimulatorDisc>& disc : {_currentDisc, _nextDisc}) {
        disc->SetJacket(nullptr);
        disc->OnClick().Subscribe([this] { _onClickDisc.Publish({}); });
        disc->OnScratch().Subscribe([this] {
            PlaySE("Perfect", LiveSECategory::Scratch);
            _characterManager->PlayTap();
        });
    }
    _useMiddleSectionToggle->SetOnSilently(GetMixSection() == ChartSectionType::Middle);
    AddSE(_useMiddleSectionToggle->OnChanged(), OutgameSE::Select).Subscribe([this](bool isOn) {
        SwitchSection(isOn);
    });
}

void DJSimulatorSoundManager::OnDestroy() {
    ScreenSleep::SetAllowed(true);
    if (!_bgmPlayer)
        return;
    // The players are stopped before the chart is disposed of, since they play from its sound
    // data.
    _bgmPlayer->StopAtOnce();
    _mixPlayer->StopAtOnce();
    if (_currentChartData)
        _currentChartData->Dispose();
    _seAcb.reset();
}

void DJSimulatorSoundManager::PlaySE(std::string_view name, LiveSECategory category) {
    if (_sePlayer.SetCue((*_seAcb)[category], name))
        _sePlayer.Start();
}

// ---- every frame

void DJSimulatorSoundManager::Update() {
    if (!_bgmPlayer)
        return;
    // Within a song the time never runs backwards: at 42.1 seconds, a playback that reports 41.9
    // or 0 leaves it at 42.1. That is why OnFinishMixInternal must set it to 0 for a new song.
    SetTime(std::max(Time(), float(_playback.Seconds())), _scroll);
    UpdateMeasurePosition();
    UpdateEffect(EffectData.get(), false);
    // BeginMixAsync clears `_availableMusicChange` before it first waits, so the following frames
    // do not start a second mix.
    if (IsMixDue())
        BeginMixAsync().Forget();
    UpdateTimes();
    // The exchange comes last, so that the flag is set only when the set has really ended, and the
    // event is published once although the condition holds in every later frame.
    if (_isFinishing && _playback.Status() == PlaybackStatus::Removed && !std::exchange(_hasEnded, true))
        _onFinish.Publish(true);
}

void DJSimulatorSoundManager::UpdateTimes() {
    // `_playedTime` is the offset from the current song's position to the length of the whole set.
    // It is adjusted at every change of song.
    const float total = Time() + _playedTime;
    SetTimeText(*_totalTimeText, total);
    if (!_rewardAvailable && total >= LiveConsts::DJSimulatorMinimumSeconds) {
        _rewardAvailable = true;
        _getRewardObject->SetActive(true);
    }
    if (_isFinishing || !_currentMusic)
        return _nextTimeText->SetText("-");
    // Normally counts down to the point where the next song takes over; if that has passed without
    // a mix, to the end of the song. With an end time of 90 and a length of 120, second 80 shows
    // 10 and second 95 shows 25. During a mix the difference may fall below zero, which WriteTime
    // shows as zero.
    const bool isTooLateForMix = _availableMusicChange && Time() > _currentMusic->EndTime;
    SetTimeText(*_nextTimeText, (isTooLateForMix ? _currentChartData->SongLength() : _currentMusic->EndTime) - Time());
}

void DJSimulatorSoundManager::SetTimeText(Label& label, float seconds) {
    WriteTime(_timeText, seconds);
    label.SetText(_timeText);
}

// Overwrites only the digits in a text of at least ten characters; the separators at places 4 and
// 7 stay. For 83.5 seconds there are 8350 hundredths, so `digits` is 2350 + 1 * 10000 = 12350.
// Written from the right, that gives 50, 23 and 01, and places 0 and 1 are blank because nothing
// is left.
void DJSimulatorSoundManager::WriteTime(std::string& text, float seconds) {
    constexpr std::array<size_t, 8> DigitPlaces = {9, 8, 6, 5, 3, 2, 1, 0}; // from the hundredths of a second up
    constexpr int PerMinute = 6000;
    const int hundredths = Truncate(std::max(seconds, 0.f) * 100);
    int digits = hundredths % PerMinute + hundredths / PerMinute * 10000;
    for (size_t place : DigitPlaces) {
        text[place] = place < 2 && digits == 0 ? ' ' : char('0' + digits % 10);
        digits /= 10;
    }
}

// ---- the next song

void DJSimulatorSoundManager::PlaySetlist(const DJSimulatorSetlistMaster& setlist) {
    // The set list decides the songs, so the discs offer no way to pick one.
    _currentDisc->SetShowButton(false);
    _nextDisc->SetShowButton(false);
    // From here on the optional has a value, even when the queue is empty. That is what marks a
    // set list elsewhere in this class.
    _setlistMusics.emplace();
    for (const auto& music : setlist.GetMusics())
        if (const auto mix = MusicMixMaster::GetOrDefault({music->MusicId, music->Section}))
            _setlistMusics->push_back(mix);
        else
            Log::Error(Format("song {0} of set list {1} has no section to mix", music->MusicId, setlist.Id));
    if (_setlistMusics->empty())
        throw Error("no song of the set list can be mixed");
    SetNextMusicFromSetlist();
}

void DJSimulatorSoundManager::SetNextMusicFromSetlist() {
    if (_setlistMusics->empty()) {
        // Must precede the next line, because SetFinishing shows the restart button.
        SetFinishing(true);
        _restartMixButton->gameObject().SetActive(false); // there is nothing to continue with
        return;
    }
    const auto mix = _setlistMusics->front();
    _setlistMusics->pop_front();
    SetNextMusicAsync(mix, false).Forget();
}

void DJSimulatorSoundManager::SwitchSection(bool usesMiddle) {
    DJSimulatorSaveData::Current().MixSection = usesMiddle ? ChartSectionType::Middle : ChartSectionType::DJSimulator;
    // Replaces the next song by the other section of the same song. It is done hidden, so that a
    // drawn song is not revealed and a set that is finishing goes on finishing.
    if (_availableMusicChange && _nextMusic)
        SetNextMusicAsync(_nextMusic->Music(), true).Forget();
}

Task<> DJSimulatorSoundManager::SetNextMusicAsync(MusicMaster::Row music, bool isHide) {
    const auto mix = MusicMixMaster::GetOrDefault({music->Id, GetMixSection()});
    // If the song has no such section, nothing changes and the earlier choice stands.
    return mix ? SetNextMusicAsync(mix, isHide) : Done();
}

Task<> DJSimulatorSoundManager::SetNextMusicAsync(MusicMixMaster::Row mix, bool isHide) {
    // Two cases are told apart here. During a mix the pick is ignored, as the next song is already
    // coming in. While the first song loads, the pick is kept for StartFirstAsync. Its jacket goes
    // on the current disc because the discs swap once that song plays.
    if (!_availableMusicChange) {
        if (_currentMusic)
            co_return;
        _firstTempNextMusic = mix;
        co_return co_await ShowJacketAsync(*mix, _currentDisc); // where the next song will be
    }
    _nextMusic = mix;
    if (!isHide) {
        SetFinishing(false); // whoever picks a song wants to hear it
        ShowJacketAsync(*mix, _nextDisc).Forget();
    }
    if (!_currentMusic)
        co_await StartFirstAsync();
}

void DJSimulatorSoundManager::ChooseNext() {
    // A song from the set list is shown at once. A drawn one stays hidden until its mix begins,
    // and the player can replace it until then.
    if (_setlistMusics)
        SetNextMusicFromSetlist();
    else
        SetNextMusicAsync(DrawNext(), true).Forget();
}

std::vector<MusicMixMaster::Row> DJSimulatorSoundManager::GetCandidates() const {
    const DateTime now = DateTimeHelper::Now();
    const bool needsFairUse = Option::Current().IsShowOnlyFairUseMusic;
    // Keeps the mixes of the chosen section whose song has not been used, belongs to the player
    // and can be shown now. The option for fair use narrows this further.
    return MusicMixMaster::Where([&](const MusicMixMaster::Row& mix) {
               if (mix->Section != GetMixSection() || _usedMusicIds.contains(mix->MusicId))
                   return false;
               const auto music = MusicMaster::GetOrDefault(mix->MusicId);
               return music && Player::IsOwnedMusic(*music) && music->CanShow(*Player::Data(), now) &&
                      (!needsFairUse || music->CanFairUse);
           })
        .ToList();
}

MusicMixMaster::Row DJSimulatorSoundManager::DrawNext() {
    constexpr size_t MostCompared = 20;
    _usedMusicIds.insert(_currentMusic->MusicId);
    auto candidates = GetCandidates();
    if (candidates.empty()) {
        // Every song has had its turn, so a new round begins in which only the current song is
        // barred. With A, B and C owned and C playing, A and B can be drawn again.
        _usedMusicIds = {_currentMusic->MusicId};
        candidates = GetCandidates();
    }
    if (candidates.empty()) // the player owns no other song
        return _currentMusic;
    // Shuffled before the cut, so that each draw compares a different sample of at most 20 songs.
    // The best rated of these follows the current song, which keeps the sequence fitting but not
    // predictable.
    Random::Shared().Shuffle(candidates);
    candidates.resize(std::min(candidates.size(), MostCompared));
    return *std::ranges::max_element(candidates, {}, [this](const MusicMixMaster::Row& mix) {
        return SongListGenerator::CalcRating(*_currentMusic, *mix);
    });
}

// ---- playing and mixing

Task<> DJSimulatorSoundManager::StartFirstAsync() {
    // Keeps a second pick from starting another first song while this one loads.
    _availableMusicChange = false;
    const auto start = [this](Held) -> Task<> {
        const CancellationToken destroyed = DestroyToken();
        const auto chart = co_await LoadNextAsync();
        destroyed.ThrowIfCanceled();
        if (!chart) { // only a set list ends so; it shows no songs to pick from
            co_await While(Zarodor::Scene::SceneManager::IsLoading, destroyed);
            co_await Popup().ShowOkPopupAsync("The songs of this set could not be loaded.");
            destroyed.ThrowIfCanceled();
            co_return _onFinish.Publish(false);
        }
        SetMusicInfo(_nextMusic->Music(), MusicInfoFade, true).Forget();
        _bgmPlayer->SetCue(chart->Acb, 0);
        _nextDisc->IsPlaying = true;
        if (_nextMusic->Section == ChartSectionType::DJSimulator)
            _playback = SoundPlayer::PlayWithTimeStretch(*_bgmPlayer);
        else {
            // Makes the set's length begin at zero although the song does not: with a fade start
            // at 30, the position is 30 and the offset -30. It is set before the fade, because
            // Update shows the total while the fade runs.
            _playedTime = -_nextMusic->FadeStartTime();
            co_await FadeInAsync(_nextMusic);
        }
        OnFinishMixInternal(chart);
    };
    co_await OnError<std::exception>(Hold(start), [this] { // the player can pick another song
        _availableMusicChange = true;
        _nextMusic = nullptr;
    });
    // This has to come last, since OnFinishMixInternal has just chosen a next song of its own.
    // What the player picked during loading takes precedence over it.
    if (const auto picked = std::exchange(_firstTempNextMusic, nullptr))
        _nextMusic = picked;
}

// With an end time of 90, a mix is due from `_mixBeginTime` until second 89. After that it is due
// only once the playback is gone, and BeginMixAsync then starts the next song without a mix.
bool DJSimulatorSoundManager::IsMixDue() const {
    constexpr float Shortest = 1;
    if (!_availableMusicChange || _isFinishing || Time() <= _mixBeginTime)
        return false;
    // Who decides too late to play on hears the song to its end.
    return Time() + Shortest < _currentMusic->EndTime || _playback.Status() == PlaybackStatus::Removed;
}

Task<> DJSimulatorSoundManager::BeginMixAsync() {
    _availableMusicChange = false;
    const CancellationToken destroyed = DestroyToken();
    const auto chart = co_await LoadNextAsync();
    destroyed.ThrowIfCanceled();
    // The set list has run out, and LoadNextAsync has set the finishing state.
    // `_availableMusicChange` stays false, so nothing else can be mixed in and Update ends the set
    // with this song.
    if (!chart)
        co_return;
    ShowJacketAsync(*_nextMusic, _nextDisc).Forget(); // a song that was drawn is revealed now
    SetMusicInfo(_nextMusic->Music(), MusicInfoFade, false).Forget();
    // Asked only now, because loading may have used up the time that was left.
    if (HasTimeToMix()) {
        _mixPlayer->SetCue(chart->Acb, 0);
        co_await MixAsync(DJTransitionBuilder::Create(*_currentMusic, *_nextMusic), destroyed);
        // Keeps the total continuous. If the current song hands over at 90 and the next begins at
        // 30, 60 is added, so position 30 of the new song still counts as 90.
        _playedTime += _currentMusic->EndTime - _nextMusic->StartTime;
    } else
        PlayWithoutMix(*chart);

    // This disc becomes the next one in the swap that follows, so it is emptied first.
    _currentDisc->SetJacket(nullptr);
    _currentDisc->IsPlaying = false;
    OnFinishMixInternal(chart);
}

bool DJSimulatorSoundManager::HasTimeToMix() const {
    constexpr float Preparation = 1;
    return _playback.Status() != PlaybackStatus::Removed && Time() + Preparation < _currentChartData->SongLength();
}

void DJSimulatorSoundManager::PlayWithoutMix(const LiveChart& next) {
    // Uses the position actually reached, as no mix took place, and must be read before the new
    // song starts. Leaving at 120 for a song that begins at 30 adds 90.
    _playedTime += Time() - _nextMusic->StartTime;
    _bgmPlayer->StopAtOnce();
    _bgmPlayer->SetCue(next.Acb, 0);
    // The player takes milliseconds, the master data has seconds.
    _bgmPlayer->SetStartTime(int64_t(_nextMusic->StartTime * 1000));
    _playback = SoundPlayer::PlayWithTimeStretch(*_bgmPlayer);
    _nextDisc->IsPlaying = true;
}

// Tries songs until one loads, and leaves the one that did in `_nextMusic`. The loop ends because
// a failed song is taken off the set list or marked as used, and the last resort is the current
// song, which is already loaded. Null is returned only when a set list runs out.
Task<std::shared_ptr<LiveChart>> DJSimulatorSoundManager::LoadNextAsync() {
    while (true) {
        // The same song goes on with the chart it has, which OnFinishMixInternal then does not
        // dispose of.
        if (_currentMusic && _currentMusic->MusicId == _nextMusic->MusicId)
            co_return _currentChartData;
        std::exception_ptr error;
        try {
            co_return co_await GetChartDataAsync(_nextMusic->MusicId);
        } catch (const OperationCanceled&) {
            // Leaving the screen is not a fault of the song, so it must not lead to trying the
            // next one.
            throw;
        } catch (const Error& failure) {
            error = std::current_exception();
            Log::Warning(Format("song {0} cannot be mixed: {1}", _nextMusic->MusicId, failure.what()));
        }
        if (_setlistMusics) {
            if (_setlistMusics->empty()) {
                if (_currentMusic)
                    SetNextMusicFromSetlist(); // there is none, so the set ends
                co_return nullptr;
            }
            _nextMusic = _setlistMusics->front();
            _setlistMusics->pop_front();
        } else {
            if (!_currentMusic) // the player has picked it, and is told why it does not play
                std::rethrow_exception(error);
            _usedMusicIds.insert(_nextMusic->MusicId);
            const auto others = GetCandidates();
            // Takes the first candidate without comparing ratings. If there is none, the current
            // song is repeated.
            _nextMusic = others.empty() ? _currentMusic : others.front();
        }
    }
}

void DJSimulatorSoundManager::OnFinishMixInternal(std::shared_ptr<LiveChart> chart) {
    // When a song follows itself, both charts share their sound data, which must stay loaded.
    if (_currentChartData && _currentChartData->AcbName != chart->AcbName)
        _currentChartData->Dispose();
    std::swap(_currentDisc, _nextDisc);
    _currentChartData = std::move(chart);
    _currentMusic = _nextMusic;
    MeasureTimeList = _currentChartData->BarLineList;
    MeasureIndex = 0;
    SetTime(0, _scroll); // the next frame takes the song's time

    constexpr float Preparation = 1;
    // The mix is begun a second before its earliest point, to leave time for loading.
    _mixBeginTime = DJTransitionBuilder::GetFastestMixBeginTime(*_currentMusic) - Preparation;
    _availableMusicChange = true;
    // The pointer refers to the common data but shares ownership of the whole chart, so the chart
    // object lives as long as a receiver keeps it.
    _onFinishMix.Publish({_currentMusic->MusicId,
                          std::shared_ptr<const ChartCommonData>(_currentChartData, &_currentChartData->CommonData)});
    // Comes last, as the choice depends on the new current song and SetNextMusicAsync turns a song
    // away while `_availableMusicChange` is false.
    ChooseNext();
}

// ---- the end of the set

Task<> DJSimulatorSoundManager::ConfirmFinishingAsync() {
    if (!_currentMusic || _isFinishing)
        co_return;
    const CancellationToken destroyed = DestroyToken();
    // Looks ahead to the end of the current song, because that is when the set would end. With 100
    // seconds behind it and a song of 120, the set counts as 220. The player is asked only if even
    // that is too short for the reward.
    if (_playedTime + _currentChartData->SongLength() < LiveConsts::DJSimulatorMinimumSeconds) {
        if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::DJSimulatorStopConfirm) ||
            !co_await Popup::ConfirmLiveRetireAsync())
            co_return;
        // A mix may have begun meanwhile. Then the set ends with that song.
        co_await Until([this] { return _availableMusicChange; }, destroyed);
    }
    // If a mix is under way and no question was asked, the click is dropped.
    if (_availableMusicChange)
        SetFinishing(true);
}

void DJSimulatorSoundManager::SetFinishing(bool isFinishing) {
    // Without a change nothing is touched, so callers may repeat a state freely.
    if (std::exchange(_isFinishing, isFinishing) == isFinishing)
        return;
    _nextDisc->ToggleFinishing(isFinishing);
    _finishMixButton->gameObject().SetActive(!isFinishing);
    _restartMixButton->gameObject().SetActive(isFinishing); // in the same place
}

// ---- what the player sees

Task<> DJSimulatorSoundManager::ShowJacketAsync(const MusicMixMaster& mix, Ptr<DJSimulatorDisc> disc) {
    return disc->LoadJacketAsync(mix.Music()->GetTexturePath(DateTimeHelper::Now()));
}

Task<> DJSimulatorSoundManager::SetMusicInfo(MusicMaster::Row music, float fadeDuration, bool isFirstTime) {
    if (isFirstTime)
        _isUsingPrimaryMusicInfo = false;
    std::pair in{_primaryMusicInfoLoopText, _primaryMusicInfoText},
        out{_secondaryMusicInfoLoopText, _secondaryMusicInfoText};
    // The two labels take turns. The first call finds false and brings in the primary one; the
    // next finds true, swaps the pairs and brings in the secondary one while the primary fades
    // out.
    if (std::exchange(_isUsingPrimaryMusicInfo, !_isUsingPrimaryMusicInfo))
        std::swap(in, out);

    const std::string unit = music->SpecialUnitName.empty() ? music->UnitName() : music->SpecialUnitName;
    const std::string category = Zarodor::Helpers::EnumHelper::GetName(music->Category);
    const CancellationToken token = _musicInfoLoopTextCanceller.Token();
    PlayMarquee(*in.first, Format(DefinedGameTextType::TopScoreMusicInfoTextFormat, category, music->Name, unit),
                token);
    co_await FadeTo(*out.second, 0, fadeDuration).Wait(token, WhenCanceled::CompleteQuietly);
    co_await FadeTo(*in.second, 1, fadeDuration).Wait(token, WhenCanceled::CompleteQuietly);
    // A canceled wait returns as if it had finished. Without this check an overtaken call could
    // stop the marquee that a newer call has started on the same label.
    if (!token.IsCanceled())
        out.first->Stop();
}

} // namespace Zav
