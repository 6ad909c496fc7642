/*
 * Shows one bingo card and plays a draw on it. `RenderAsync` lays out the card as it was before
 * the draw; `PlayLotteryAnimationAsync` then works out a `BingoDraw`, writes the hits into the
 * shared model and runs its stages one after another. `ShowResult` brings model and view to the
 * same end without animation, even after a draw that stopped halfway. `LayOutBallsAsync` adds ball
 * frames on top of those already there, so `Clear` has to come between two draws. The character is
 * optional: without a voice player, `React` does nothing and the stages run as usual.
 */
#include "client/ui/events/bingo/BingoCard.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/events/bingo/BingoDraw.h"
#include "client/ui/events/bingo/BingoRewards.h"
#include "engine/core/Log.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::BingoSquare)
COMPONENT(Zav::BingoCard)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Plays all of them together.
Task<> PlayAllOrSkipAsync(std::vector<Ptr<Animation>> animations, CancellationToken skip) {
    // One token is shared by the whole group, so a single cancel reaches every animation, and the
    // returned task completes when the last of them has.
    std::vector<Task<>> tasks;
    for (const auto& animation : animations)
        tasks.push_back(PlayOrSkipAsync(animation, skip));
    return WhenAll(std::move(tasks));
}

} // namespace

// Rewinds first, because the open animation may have been played, or cut off halfway, on the card
// shown before.
void BingoSquare::Render(int num) {
    RewindAndStop(*_openAnimation);
    for (const auto& effect : _resetObjects)
        effect->SetActive(false);
    // For 0 the label keeps its previous text, so the digit 0 is not written onto an opened
    // square.
    _closeImage->SetActive(num != 0);
    if (num != 0)
        _numberText->SetText(std::to_string(num));
}

DEFINE_FIELDS(BingoCard, _bingoCardNumText, _bingoCardImage, _bonusCardHeaderText, _bonusCardHeaderImage,
              _bonusCardHeaderSprites, _bonusCardHeaderTextColors, _bingoBallRemaining, _completeRewardIcon,
              _completeRewardCardText, _completeRewardNameText, _completeRewardNumText, _squares, _bingoEffects,
              _bingoAnimation, _bingoCountText, _reachAnimation, _reachCountText, _ballContainer, _scrollContent,
              _framesParent, _bingoBallFrameBase, _sdCharacter, _animationSkipButton)

// ---- the card

Task<> BingoCard::RenderAsync(BingoModel model, std::optional<BingoLottery> lottery) {
    const auto master = EventBingo::GetBingoCardMaster(model.CardNumber, model.CardType);
    _bingoCardNumText->SetText(Format(Text::BingoCardNo, model.CardNumber));
    ShowBonusHeader(*master, model.CardNumber);
    ShowCompleteReward(*master, model.CardNumber);
    UpdateRemainingBallNum(model.RemainingBingoBallNum);
    // The shorter list sets the limit, so a model with fewer numbers leaves the remaining squares
    // as they are instead of reading past its end.
    for (size_t i = 0; i < std::min(_squares.size(), model.Numbers.size()); ++i)
        _squares[i]->Render(model.Numbers[i]);
    // The balls are laid out before the picture is requested, so they are in place even if that
    // load is slow or fails.
    if (lottery)
        co_await LayOutBallsAsync(std::move(*lottery));
    co_await TryAsync(*this, [this, master, number = model.CardNumber] { // the card can be played without its picture
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetTexturePath(number)), *_bingoCardImage,
                         _artCanceller.Token());
    });
}

void BingoCard::ShowBonusHeader(const BingoCardMaster& master, int cardNumber) {
    const auto phases = GetBingoPhases(master.CardType);
    // The phases are sorted by first card number, so the first match is the phase that follows
    // this card. The last phase has no match.
    const auto next = std::ranges::find_if(phases, [=](auto& phase) { return phase->MinCardNumber > cardNumber; });
    const bool hasNext = next != phases.end();
    // A phase whose successor starts one number later holds a single card, the bonus card. With
    // phases starting at 1, 10 and 11, card 7 shows a countdown of 10 - 7 = 3, while card 10 gives
    // 11 - 10 = 1 and gets the bonus header. Testing `hasNext` first keeps the end iterator from
    // being dereferenced.
    const bool isBonus = !hasNext || (*next)->MinCardNumber - master.MinCardNumber < 2;
    _bonusCardHeaderImage->gameObject().SetActive(hasNext);
    _bonusCardHeaderText->SetText(!hasNext ? ""
                                  : isBonus
                                      ? ToText(Text::BingoBonusCard)
                                      : Format(Text::BingoBonusCardRemainingX, (*next)->MinCardNumber - cardNumber));
    // `isBonus` serves as the index, 0 for the countdown and 1 for the bonus card, so both lists
    // need two entries or `at` throws.
    _bonusCardHeaderText->SetColor(_bonusCardHeaderTextColors.at(isBonus));
    _bonusCardHeaderImage->SetSprite(_bonusCardHeaderSprites.at(isBonus));
}

void BingoCard::ShowCompleteReward(const BingoCardMaster& master, int cardNumber) {
    const auto reward = FindCompleteReward(master);
    // Has to happen before the return: without a reward, the icon and the texts below are not
    // refreshed and still hold those of an earlier card.
    _completeRewardIcon->transform().Parent()->gameObject().SetActive(reward.has_value());
    if (!reward)
        return;
    _completeRewardIcon->SetIconAsync(*reward, false, _iconCanceller.Token()).Forget();
    _completeRewardCardText->SetText(Format(Text::BingoCardNo, cardNumber));
    _completeRewardNameText->SetText(reward->Name());
    _completeRewardNumText->SetText(Format("×{0}", reward->Num));
}

void BingoCard::UpdateRemainingBallNum(int num) {
    _bingoBallRemaining->SetText(Format("{0} / {1}", num, EventBingo::BingoMaxNumber));
}

Task<> BingoCard::LayOutBallsAsync(BingoLottery lottery) {
    // The size is cast before subtracting, since an unsigned difference would wrap to a huge value
    // for fewer than ten balls.
    const int more = int(lottery.BallNumbers.size()) - BallNumInFrame;
    if (more > 0) {
        // Rounds up to whole rows. 13 balls are 3 too many for the ten existing frames, so (3 + 4)
        // / 5 = 1 row, or 5 frames, is added; 16 balls give (6 + 4) / 5 = 2 rows.
        const int rows = (more + RowBallNumInFrame - 1) / RowBallNumInFrame;
        for (int i = 0; i < rows * RowBallNumInFrame; ++i)
            _bingoBallFrameBase->Copy(_framesParent.Get());
        // The parent's size includes the new frames only after a layout pass; read at once, it
        // would give the scroll content the old height.
        co_await AfterLayout(DestroyToken());
        _scrollContent->SetSizeDelta({_scrollContent->SizeDelta().x, _framesParent->Size().y + BallFrameMargin});
    }
    _ballContainer->RenderHidingNumbers(lottery.BallNumbers);
}

void BingoCard::Clear() {
    HideCharacter();
    _ballContainer->Clear();
    const std::vector frames = _bingoBallFrameBase->transform().Parent()->Children();
    if (frames.size() <= BallNumInFrame)
        return;
    // Relies on copies being placed behind the ten frames that stay: whatever has an index of 10
    // or more counts as added for a draw.
    for (size_t i = BallNumInFrame; i < frames.size(); ++i)
        frames[i]->gameObject().Destroy();
    _scrollContent->SetAnchoredPosition({_scrollContent->AnchoredPosition().x, 0});
}

void BingoCard::ClearCardNumbers() {
    for (const auto& square : _squares)
        square->Render(0);
}

// ---- the character

Task<> BingoCard::PrepareCharacterAsync(EventMaster::Row event, CharacterVoiceType voiceType) {
    const auto bonus = EventSpecificBonusMaster::GetOrDefault(event->Id);
    // The bonus characters of the event take precedence over those of its episodes. An id of 0
    // means that there is nobody to choose from.
    const int characterId =
        Zarodor::Extensions::RandomOrDefault(bonus ? bonus->CharacterIds : event->EpisodeCharacters);
    const CancellationToken destroyed = DestroyToken();
    try {
        if (characterId != 0)
            co_await LoadCharacterAsync(characterId, voiceType);
    } catch (const Error& error) { // the draw goes on without a comment
        // Comes before the assignment because the card may have been destroyed during the load,
        // and its members must not be touched then.
        destroyed.ThrowIfCanceled();
        _voicePlayer = nullptr;
        Log::Warning(Format("nobody comments on the bingo: {0}", error.what()));
    }
}

Task<> BingoCard::LoadCharacterAsync(int characterId, CharacterVoiceType voiceType) {
    constexpr int RareFrom = 3;
    const DateTime now = DateTimeHelper::Now();
    // Takes the first card below rarity 3 that is valid now and whose character has had this id,
    // so an older id of the character matches as well.
    const auto card = CardMaster::FirstOrDefault([=](auto& row) {
        return row->RarityId < RareFrom && IsValidTerm(*row, now) &&
               std::ranges::count(row->Character()->IdHistories, characterId) > 0;
    });
    if (!card)
        co_return;
    const auto pose = voiceType == CharacterVoiceType::Bingo ? Card::SDPose::Good : Card::SDPose::Normal;
    const auto picture = co_await LoadSDImageAsync(pose, card->GetClothCardId());
    if (!picture)
        co_return;
    _sdCharacter->SetTexture(picture);
    _sdCharacter->SetNativeSize();
    // Created last, because `React` looks at the player alone to decide whether the character
    // appears. Without a card or a picture, the method has returned before this point.
    _voicePlayer = co_await CharacterVoicePlayer::CreateAsync(characterId);
}

void BingoCard::React(CharacterVoiceType type, bool staysOnStage) {
    // `_voice` holds the one comment chosen for this draw. Each stage can therefore offer its own
    // type, and just the matching one is spoken: after a new line, the calls for `NoReach` and
    // `Reach` return here.
    if (!_voicePlayer || type != _voice.first)
        return;
    const CancellationToken token = _characterCanceller.Token();
    // An earlier departure may have faded the picture to 0, or been cancelled in the middle of the
    // fade.
    _sdCharacter->SetAlpha(1);
    _sdCharacter->gameObject().SetActive(true);
    const Playback voice = _voicePlayer->Play(type, _voice.second);
    // A character that stays has no departure of its own, so the caller has to call
    // `HideCharacter` when its stage ends.
    if (!staysOnStage)
        LeaveAfterAsync(voice, token).Forget();
}

Task<> BingoCard::LeaveAfterAsync(Playback voice, CancellationToken token) {
    co_await voice.End(token);
    co_await Delay(1, token);
    co_await FadeTo(*_sdCharacter, 0, 0.2f).Wait(token);
    HideCharacter();
}

void BingoCard::HideCharacter() {
    // Ends a departure that is still waiting in `LeaveAfterAsync`, so that it cannot hide the
    // character during a later comment.
    _characterCanceller.Cancel();
    _sdCharacter->gameObject().SetActive(false);
}

// ---- the draw

Task<> BingoCard::PlayStageAsync(std::function<Task<>(CancellationToken)> play) {
    const CancellationToken destroyed = DestroyToken();
    // Each stage gets a fresh source. With a shared one, the tap that ended one stage would skip
    // all the following ones, too.
    co_await play(_animationCancel.emplace().Token());
    // A stage may also end because the card is gone; throwing here keeps the caller from going on
    // with destroyed members.
    destroyed.ThrowIfCanceled();
}

Task<> BingoCard::PlayLotteryAnimationAsync(EventMaster::Row eventMaster, std::shared_ptr<BingoModel> model,
                                            BingoLottery lottery) {
    constexpr int OpeningMilliseconds = 1'000;
    // Has to be built before the hits are set to 0 below, since it compares the lines before and
    // after the balls.
    const BingoDraw draw(model->Numbers, lottery.BallNumbers);
    _voice = {draw.VoiceType, draw.VoiceIndex};
    co_await PrepareCharacterAsync(eventMaster, draw.VoiceType);

    std::vector<Ptr<Animation>> openings = _ballContainer->OpenAnimations();
    for (const int square : draw.HitSquares) {
        // The model is changed ahead of the animation. If a later stage throws, `ShowResult` finds
        // these squares at 0 already and has only the view to bring up to date.
        model->Numbers[size_t(square)] = 0;
        openings.push_back(_squares.at(size_t(square))->OpenAnimation());
    }
    // The listener is held for the length of this coroutine and serves all stages: it cancels
    // whichever source is current. Before the first stage there is none, hence the test.
    const Disposing listener = _animationSkipButton->OnClick().Subscribe([this] {
        if (_animationCancel)
            _animationCancel->Cancel();
    });
    _animationSkipButton->gameObject().SetActive(true);

    SoundPlayer::SE().Play(OutgameSE::BingoOpenBall);
    // The model's own count is left alone and the drawn balls are subtracted for display: 20
    // remaining and 3 drawn show 17. `ShowResult` does the same, so both ways end on one number.
    UpdateRemainingBallNum(model->RemainingBingoBallNum - int(lottery.BallNumbers.size()));
    React(CharacterVoiceType::NoReach, false);
    // The delay, not the animations, sets the length of this stage. They share its token, so a tap
    // ends both.
    co_await PlayStageAsync([=](CancellationToken skip) {
        PlayAllOrSkipAsync(openings, skip).Forget();
        return DelayOrSkipAsync(OpeningMilliseconds, skip);
    });

    if (!draw.NewLines.empty()) {
        std::vector<Ptr<Animation>> effects;
        for (const int line : draw.NewLines)
            effects.push_back(_bingoEffects.at(size_t(line)));
        _bingoCountText->SetText(Format(Text::BingoLineCount, draw.NewLines.size()));
        React(CharacterVoiceType::Bingo, true);
        SoundPlayer::SE().Play(OutgameSE::BingoBingoLine);
        co_await PlayStageAsync([=, this](CancellationToken skip) {
            PlayAllOrSkipAsync(effects, skip).Forget();
            return PlayOrSkipAsync(_bingoAnimation, skip);
        });
        HideCharacter();
    }

    // In the other branch, the character may still speak of reaches: four or more old ones earn a
    // comment although they are not celebrated.
    if (draw.ShowsReaches()) {
        std::vector<Ptr<Animation>> squares;
        for (const int square : draw.ReachSquares)
            squares.push_back(_squares.at(size_t(square))->ReachAnimation());
        _reachCountText->SetText(Format(Text::BingoLineReach, draw.Reaches.size()));
        SoundPlayer::SE().Play(OutgameSE::BingoReachSquare);
        // Squares and timeline are separate stages, so one tap skips the first and still leaves
        // the second to be seen.
        co_await PlayStageAsync([=](CancellationToken skip) { return PlayAllOrSkipAsync(squares, skip); });

        SoundPlayer::SE().Play(OutgameSE::BingoReachLine);
        React(CharacterVoiceType::Reach, true);
        co_await PlayStageAsync([this](CancellationToken skip) { return PlayOrSkipAsync(_reachAnimation, skip); });
        HideCharacter();
    } else
        React(CharacterVoiceType::Reach, false);
    _animationSkipButton->gameObject().SetActive(false);
}

void BingoCard::ShowResult(BingoModel& model, const BingoLottery& lottery) {
    HideCharacter();
    _animationSkipButton->gameObject().SetActive(false);
    // The animation may have broken off while one of these timelines was visible.
    for (const auto& animation : {_bingoAnimation, _reachAnimation})
        animation->gameObject().SetActive(false);
    // Can be repeated without changing the outcome, as squares that are already 0 stay 0.
    for (uint8_t& number : model.Numbers)
        if (std::ranges::count(lottery.BallNumbers, number) > 0)
            number = 0;
    for (size_t i = 0; i < std::min(_squares.size(), model.Numbers.size()); ++i)
        _squares[i]->Render(model.Numbers[i]);
    _ballContainer->AllOpenImmediately();
    UpdateRemainingBallNum(model.RemainingBingoBallNum - int(lottery.BallNumbers.size()));
}

} // namespace Zav
