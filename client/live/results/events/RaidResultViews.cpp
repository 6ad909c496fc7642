/*
 * Shows what a live did to a raid boss: the HP gauge moves from its old to its new value, and
 * popups follow for the HP marks passed on the way. The base view does this, and the derived views
 * add a count, a stock gauge or a point gauge. Their InitializeAsync hands its arguments to the
 * base, which stores them for all later steps. AnimateAsync then plays the base's part before the
 * derived one, and ShowOutcome sets the end values directly. CountAsync is the shared effect in
 * which a number shrinks while a gauge follows.
 */
#include "client/live/results/events/RaidResultViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/sound/CountingSound.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/events/raid/RaidSpecialGauge.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::RaidResultViewBase)
COMPONENT(Zav::RaidResultNormalView)
COMPONENT(Zav::RaidResultSpecialView)
COMPONENT(Zav::RaidResultLocalPointView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr Color Counted{1, 0, 1, 1};

// A cancelled token completes the tween instead of throwing, so the code after the wait still runs
// and can set the end values.
Task<> PlayAsync(const Tween& tween, const CancellationToken& token) {
    return tween.Wait(token, WhenCanceled::CompleteQuietly);
}

} // namespace

// ---- the boss

Task<> RaidResultViewBase::InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                                           std::shared_ptr<LiveResultData> resultData) {
    _master = std::move(master);
    _raidData = std::move(eventData);
    _resultData = std::move(resultData);
    // The event data must hold a target boss, because value() throws without one.
    _bossInfo = _raidData->TargetBossInfo.value();
    _bossMaster = RaidBossMaster::Get(_bossInfo.BossId);
    _hpGauge->Initialize(_bossInfo);
    // GetBossHPName is virtual and an override reads _bossMaster, so the boss row has to be loaded
    // before this call.
    _hpNameText->SetText(GetBossHPName());
    _bossNoText->SetText(Format(Text::RaidBossNoWithFormat, _bossInfo.Number));
    _endHp = _bossInfo.CurrentHp();
    _startHp = _bossInfo.StartHp();
    // The gauge starts with the HP from before the live; _endHp is kept for AnimateAsync and
    // ShowOutcome.
    SetData(_startHp);
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_bossMaster->GetNameTexturePath()), *_bossNameImage);
    _bossNameImage->SetNativeSize();
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_bossMaster->GetResultTexturePath()), *_bossImage);
}

std::string RaidResultViewBase::GetBossHPName() const { return ToText(Text::RaidNormalBossHpName); }

// Two derived views have their own SetData for points. This one is not virtual, so the calls in
// the base always reach the HP gauge.
void RaidResultViewBase::SetData(int64_t hp) {
    _hpGauge->SetFillAmount(_bossMaster->GetHpRate(hp));
    _hpText->SetText(Format("{0:#,0} / {1:#,0}", hp, _bossMaster->Hp));
    _hpRateText->SetText(Format(Text::RaidBossHpRemaining, _bossMaster->GetHpPercentageString(hp)));
}

Task<> RaidResultViewBase::AnimateAsync(CancellationToken token) {
    co_await (_bossMaster->IsIncreaseHpMode() ? AnimateSupportAsync(token) : AnimateDamageAsync(token));
    // The popups come after the gauge has settled and take no token, so skipping the animation
    // does not skip them.
    co_await ShowHpBonusesAsync();
}

Task<> RaidResultViewBase::ShowHpBonusesAsync() {
    const CancellationToken destroyed = DestroyToken();
    // A boss that is beaten has taken less than the whole damage.
    const int64_t before = std::min(_bossInfo.Hp + _raidData->Damage, _bossInfo.BeforeHp);
    for (const auto& bonus : RaidBossHpBonusMaster::GetList()) {
        // The HP after the live counts as reached, the HP before it does not. With 300 HP left and
        // 800 before, marks at 300 and 500 open a popup, while one at 800 belongs to an earlier
        // attack.
        if (bonus->AggregationId != _bossInfo.BossId || bonus->Hp < _bossInfo.Hp || bonus->Hp >= before)
            continue;
        std::vector<Reward> rewards;
        for (const auto& row : RaidBossHpBonusDetailMaster::GetList())
            if (row->BonusId == bonus->Id)
                rewards.push_back(ToReward(*row));
        // Waiting here puts the popups one after another when a single attack passes several
        // marks.
        co_await RewardListPopup::ShowAsync(_bossInfo.Name(), Format(Text::RaidBossBonusMessage, bonus->Name),
                                            std::move(rewards));
        destroyed.ThrowIfCanceled();
    }
}

Task<> RaidResultViewBase::AnimateDamageAsync(CancellationToken token) {
    Transform& text = _damageText->transform();
    _damageText->SetText(std::to_string(_raidData->Damage));
    SoundPlayer::SE().Play(OutgameSE::RaidResultPoint);
    // Colour and size change together over the same half second, so waiting for one of them is
    // enough.
    PlayAsync(ColorTo(*_damageText, Counted, 0.5f), token).Forget();
    co_await PlayAsync(ScaleTo(text, 2, 0.5f), token);
    co_await PlayAsync(MoveTo(text, _bossImage->transform().Position(), 0.2f), token);
    // The gauge drops in one step, at the moment when the number hits the boss.
    SetData(_endHp);
    if (!token.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::RaidResultAttack);
    PlayAsync(ScaleTo(text, 4, 0.2f), token).Forget();
    PlayAsync(FadeTo(*_damageText, 0, 0.2f), token).Forget();
    // The shake lasts 0.3 seconds and the two tweens above 0.2, so they are over when this wait
    // ends normally.
    co_await PlayAsync(Shake(_bossImage->transform(), 0.3f, {50, 50, 0}, 100), token);
}

Task<> RaidResultViewBase::AnimateSupportAsync(CancellationToken token) {
    // The gauge follows the share of the way that is done: from 1000 to 1600 HP, a progress of
    // 0.25 gives 1150.
    const auto drive = [this](double progress) { SetData(At(_startHp, _endHp, progress)); };
    co_await CountAsync({_damageText, _damageTextBack, _particle, _bossImage->transform(), _raidData->Damage, drive},
                        token);
    // Sets the exact end, whatever progress was reported last.
    SetData(_endHp);
}

void RaidResultViewBase::ShakeScale(Transform& transform) {
    Tween::Progress(0.3f, [target = Ptr<Transform>(transform)](float progress) {
        // A sine that dies away: the scale starts at 1, swings by less than 0.3 either way, and is
        // back at exactly 1 when the progress reaches 1.
        const float scale = 1 + 0.3f * (1 - progress) * std::sin(progress * 20);
        target->SetLocalScale({scale, scale, 1});
    }).TieTo(transform);
}

// Runs all tweens of the flying number side by side, then fades the number out and shakes the
// target. The labels are left moved and transparent, so whoever wants to count again with them has
// to restore them first, as AnimateGaugeAsync does.
Task<> RaidResultViewBase::CountAsync(Count count, CancellationToken token) {
    constexpr float Above = 50;
    const CancellationToken destroyed = DestroyToken();
    const auto& [text, glow, sparks, target, amount, drive] = count;
    const auto show = [text = text, glow = glow](int value) {
        for (const auto& label : {text, glow})
            label->SetText(std::to_string(value));
    };
    show(amount);
    sparks->gameObject().SetActive(true);
    sparks->Play();
    // The sound is tied to this scope, so it also ends when one of the checks below throws.
    const Disposing sound(PlayCountingSound());

    std::vector<Task<>> moves;
    const auto play = [&](const Tween& tween) { moves.push_back(PlayAsync(tween, token)); };
    // The loops are chosen to fill GaugeAnimateSeconds: 10 times 0.1 seconds here, and 5 times 0.2
    // for the text below. A change of that constant needs new loop counts.
    play(ScaleTo(glow->transform(), 1.8f, 0.1f).SetEase(Ease::InCubic).SetLoops(10));
    play(FadeTo(*glow, 0, 0.1f).SetEase(Ease::InCubic).SetLoops(10));
    play(ScaleTo(text->transform(), 1.2f, 0.2f).SetEase(Ease::InOutCubic).SetLoops(5, Loop::Yoyo));
    play(ColorTo(*text, Counted, GaugeAnimateSeconds));
    for (const auto& label : {text, glow}) {
        Vector3 place = label->transform().Position();
        // Only the height changes: the labels rise or fall to 50 above the target and keep their
        // own x and z.
        place.y = target->Position().y + Above;
        play(MoveTo(label->transform(), place, GaugeAnimateSeconds));
    }
    play(Tween::Progress(GaugeAnimateSeconds,
                         [show, drive = drive, amount = amount](float progress) {
                             // The number runs against the gauge. With an amount of 200 and a
                             // progress of 0.25 it shows 150, as if the other 50 had already gone
                             // into the gauge.
                             show(int(double(amount) * (1 - double(progress))));
                             drive(double(progress));
                         })
             .SetEase(Ease::Linear)
             .TieTo(*this));
    co_await WhenAll(std::move(moves));
    destroyed.ThrowIfCanceled();
    co_await PlayAsync(FadeTo(*text, 0, 0.1f), token);
    destroyed.ThrowIfCanceled();
    sparks->gameObject().SetActive(false);
    // A skipped count still hides its sparks above, but ends without the final shake and sound.
    if (token.IsCanceled())
        co_return;
    ShakeScale(*target);
    SoundPlayer::SE().Play(OutgameSE::RaidResultPoint);
}

// ---- the count of beaten bosses

Task<> RaidResultNormalView::InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                                             std::shared_ptr<LiveResultData> resultData) {
    // The count is read before the base call, because eventData is moved away there.
    _totalDefeatLabel->SetText(ToText(Text::RaidBossTotalDefeatCount));
    _totalDefeatCount->SetText(std::to_string(eventData->TotalDefeatCount));
    return RaidResultViewBase::InitializeAsync(std::move(master), std::move(eventData), std::move(resultData));
}

// ---- the gauge of the special boss

Task<> RaidResultSpecialView::InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                                              std::shared_ptr<LiveResultData> resultData) {
    using Zarodor::Extensions::GetOrDefault;
    _specialRaidGaugePointText->SetText(ToText(Text::CurrentSpecialRaidGaugePoint));
    _specialRaidAvailableText->SetText(ToText(Text::ChallengeAvailable));
    // The base has to finish first: everything below reads the fields that it fills, and the
    // arguments are empty after the move.
    co_await RaidResultViewBase::InitializeAsync(std::move(master), std::move(eventData), std::move(resultData));
    _stock = StockMaster::Get(_master->StockId);
    if (_bossMaster->IsSpecial())
        _gaugeMainImage->SetSprite(_specialGaugeImage);
    _beforeStockNum = GetOrDefault(_resultData->PrevStocks, _stock->Id);
    // The stock after the live comes from the player's current data, so that data must already
    // include the live's gain when this runs.
    _afterStockNum = GetOrDefault(Player::Data()->Stocks(), _stock->Id);

    const int price = _master->StockAmountPerUse;
    if (_master->IsUnlimitedStock())
        _raidSpecialGauge->Initialize(price > 0 ? _beforeStockNum % price : price < 0 ? 0 : _beforeStockNum, price);
    else
        _raidSpecialGauge->Initialize(_beforeStockNum, _stock->MaxAmount);
    _currentPointText->SetText(RaidSpecialGauge::FormatPoints(*_master, _beforeStockNum));

    const auto special = RaidSpecialBossMaster::OfEvent(_master->Id);
    _isOpenSpecialRaid = special && special->IsOpenSpecialRaid(DateTimeHelper::Now());
    // The notice is up from the start only if the stock covers the price both before and after.
    // With a price of 100, going from 80 to 130 leaves it hidden, and SetData brings it up during
    // the count.
    _isAnimated = _isOpenSpecialRaid && std::min(_beforeStockNum, _afterStockNum) >= price;
    _canChallengeNoticeObject->SetActive(_isAnimated);
}

std::string RaidResultSpecialView::GetBossHPName() const {
    return _bossMaster->IsSpecial() ? ToText(Text::RaidSpecialBossHpName) : RaidResultViewBase::GetBossHPName();
}

Task<> RaidResultSpecialView::AnimateAsync(CancellationToken token) {
    const CancellationToken destroyed = DestroyToken();
    co_await RaidResultViewBase::AnimateAsync(token);
    const int gain = _afterStockNum - _beforeStockNum;
    // The stock can also be unchanged or lower, and then there is nothing to count.
    if (gain < 1)
        co_return;
    co_await DelayOrSkipAsync(500, token);
    destroyed.ThrowIfCanceled();
    const auto drive = [this](double progress) { SetData(int(At(_beforeStockNum, _afterStockNum, progress))); };
    co_await CountAsync({_pointText, _pointTextBack, _pointParticle, _raidSpecialGauge->transform(), gain, drive},
                        token);
    SetData(_afterStockNum);
}

void RaidResultSpecialView::ShowOutcome() {
    RaidResultViewBase::ShowOutcome();
    SetData(_afterStockNum);
}

void RaidResultSpecialView::SetData(int points) {
    if (_master->IsUnlimitedStock())
        _raidSpecialGauge->Initialize(*_master);
    else
        _raidSpecialGauge->Initialize(points, _stock->MaxAmount);
    _currentPointText->SetText(RaidSpecialGauge::FormatPoints(*_master, points));
    // The exchange stands last, so the flag is set only once the points suffice. SetData runs
    // again and again during a count, yet the notice pops up a single time.
    if (!_isOpenSpecialRaid || points < _master->StockAmountPerUse || std::exchange(_isAnimated, true))
        return;
    _canChallengeNoticeObject->SetActive(true);
    ShakeScale(_canChallengeNoticeObject->transform());
}

// ---- the points for one boss

RaidResultLocalPointView::Bonus RaidResultLocalPointView::FindNext(int points) const {
    // Takes the first match in list order, so the list must rise by points to give the nearest
    // reward. With rewards at 100, 300 and 600, 100 points lead to 300, and 600 points to null.
    const auto next = std::ranges::find_if(_bonuses, [=](auto& row) { return row->Bonus()->LocalPoint > points; });
    return next == _bonuses.end() ? nullptr : *next;
}

RaidResultLocalPointView::Bonus RaidResultLocalPointView::FindNextTarget() const {
    // The comparison is strict: with the shown reward at 300, exactly 300 points give null and the
    // gauge stays full, while 350 points move on to the next reward.
    return _afterLocalPointValue > _nextRewardLocalPoint ? FindNext(_afterLocalPointValue) : nullptr;
}

void RaidResultLocalPointView::ShowReward(const RaidBossLocalPointBonusDetailMaster& reward) {
    _rewardNameText->SetText(reward.Bonus()->Name);
    _rewardIcon->SetIconAsync(ToReward(reward), false, _iconLoadCanceller.Token()).Forget();
}

Task<> RaidResultLocalPointView::InitializeAsync(EventMaster::Row master, std::shared_ptr<EventRaidData> eventData,
                                                 std::shared_ptr<LiveResultData> resultData) {
    co_await RaidResultViewBase::InitializeAsync(std::move(master), std::move(eventData), std::move(resultData));
    const RaidBossLocalPoint& points = _raidData->LocalPointInfo.value();
    _beforeLocalPointValue = points.BeforePoint;
    _afterLocalPointValue = points.AfterPoint;
    _bonuses = RaidBossLocalPointGroupMaster::GetSingleBossBonusDetailMasters(_bossInfo.BossId);
    _localPointGauge->Initialize(std::vector<float>()); // it ends at the next reward, so there is nothing to mark
    const Bonus next = FindNext(_beforeLocalPointValue);
    _receivedObject->SetActive(!next);
    // When everything is won, the last reward stays on display. With an empty list nothing is
    // shown and _nextRewardLocalPoint remains 0.
    if (const Bonus shown = next ? next : _bonuses.empty() ? nullptr : _bonuses.back()) {
        ShowReward(*shown);
        _nextRewardLocalPoint = shown->Bonus()->LocalPoint;
    }
    if (!next) { // nothing more can be won
        // Both values end up at the last reward, so later steps see no gain. With the last reward
        // at 600, a rise from 700 to 750 becomes 600 and 600, and the gauge reads 600 / 600.
        _afterLocalPointValue = _nextRewardLocalPoint;
        _beforeLocalPointValue = std::min(_beforeLocalPointValue, _nextRewardLocalPoint);
    }
    SetData(_beforeLocalPointValue, _nextRewardLocalPoint);
    // Has to follow SetData, which has just written a 0 into this label.
    if (!next)
        _remainingPointsNextRewardText->SetText("-");
}

void RaidResultLocalPointView::SetData(int points, int maximum) {
    // A maximum of 0, as with an empty reward list, shows a full gauge and avoids the division.
    _localPointGauge->SetFillAmount(maximum > 0 ? float(points) / float(maximum) : 1);
    _currentPointText->SetText(Format("{0} / {1}", points, maximum));
    _remainingPointsNextRewardText->SetText(std::to_string(maximum - points));
}

Task<> RaidResultLocalPointView::AnimateAsync(CancellationToken token) {
    const CancellationToken destroyed = DestroyToken();
    co_await RaidResultViewBase::AnimateAsync(token);
    if (_afterLocalPointValue <= _beforeLocalPointValue)
        co_return;
    co_await DelayOrSkipAsync(500, token);
    destroyed.ThrowIfCanceled();
    // The first run stops at the shown reward. With rewards at 300 and 600, a rise from 250 to 350
    // fills 250 to 300, opens the popup, and then runs from 0 to 350 of 600.
    const int end = std::min(_afterLocalPointValue, _nextRewardLocalPoint);
    co_await AnimateGaugeAsync(_beforeLocalPointValue, end, _nextRewardLocalPoint, token);
    co_await RewardListPopup::ShowAsync(Format(Text::RaidLocalPointGetReward, ToText(Text::RaidLocalPointName) + " "),
                                        Text::RewardReceived, _raidData->LocalPointInfo->Rewards);
    destroyed.ThrowIfCanceled();
    const Bonus next = FindNextTarget();
    if (!next)
        co_return;
    ShowReward(*next);
    co_await AnimateGaugeAsync(0, _afterLocalPointValue, next->Bonus()->LocalPoint, token);
}

void RaidResultLocalPointView::ShowOutcome() {
    RaidResultViewBase::ShowOutcome();
    if (_afterLocalPointValue <= _beforeLocalPointValue)
        return;
    const Bonus next = FindNextTarget();
    if (next)
        ShowReward(*next);
    // Without a further target the old maximum stays and caps the points: 650 points with a last
    // reward at 600 show 600 / 600, the same end as in AnimateAsync.
    const int maximum = next ? next->Bonus()->LocalPoint : _nextRewardLocalPoint;
    SetData(std::min(_afterLocalPointValue, maximum), maximum);
}

Task<> RaidResultLocalPointView::AnimateGaugeAsync(int start, int end, int maximum, CancellationToken token) {
    // CountAsync moves both labels and fades them, and this method can run twice in a row. The
    // places are therefore kept here and put back at the end, and the alpha is reset before each
    // run.
    const Vector3 textPlace = _pointText->transform().LocalPosition(),
                  glowPlace = _pointTextBack->transform().LocalPosition();
    for (const auto& label : {_pointText, _pointTextBack})
        label->SetAlpha(1);
    const auto drive = [=, this](double progress) { SetData(int(At(start, end, progress)), maximum); };
    co_await CountAsync({_pointText, _pointTextBack, _pointParticle, _localPointGauge->transform(),
                         _afterLocalPointValue - _beforeLocalPointValue, drive},
                        token);
    SetData(end, maximum);
    _pointText->transform().SetLocalPosition(textPlace);
    _pointTextBack->transform().SetLocalPosition(glowPlace);
}

} // namespace Zav
