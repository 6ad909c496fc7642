/*
 * Draws a tour as a row of blocks and moves a small figure to the selected one. The shared model
 * holds the selection; each block compares its ID with SelectedIndex when it is drawn, so the
 * model must change before the views are refreshed. InitializeAsync sets the model, which SetList
 * needs to place the figure. A tap goes through Choose, a step to the next block through
 * PlayProceedAsync, and both use SetCursorAsync, which animates the figure. Walks and celebrations
 * share one canceller, so that a new one ends the one before.
 */
#include "client/scenes/challenges/quest/map/QuestMapBlockListView.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::QuestMapBlock)
COMPONENT(Zav::QuestMapBlockListView)

namespace Zav {

using Zarodor::Extensions::PlayAndWaitFinishedAsync;

// ---- a block

void QuestMapBlock::Awake() {
    // The reward timelines move this panel, so its resting place is kept before the first one
    // plays.
    _iconPanelDefaultPosition = _iconPanelRect->LocalPosition();
    _rewardIcon->OnClick().Subscribe([this] {
        if (_button->CanReact())
            _button->Click();
    });
}

void QuestMapBlock::UpdateData(const QuestBlockData& data) {
    _data = data;
    const bool isCleared = data.Status == QuestBlockUnlockStatus::Cleared;
    _blockImage->SetSprite(_blockSprites.at(size_t(data.Status)));
    _lockIcon->SetActive(data.Status == QuestBlockUnlockStatus::Locked);
    ShowReward(isCleared);
    ShowName();
    _road->gameObject().SetActive(!IsLast());
    _road->SetSprite(_roadSprites.at(isCleared));
}

void QuestMapBlock::ShowReward(bool isCleared) {
    const auto rewards = isCleared ? _data.Master->LoopRewards() : _data.Master->FirstRewards();
    _rewardIcon->gameObject().SetActive(!rewards.empty());
    if (!rewards.empty())
        _rewardIcon->SetIconAsync(ToReward(*rewards.front())).Forget();
}

void QuestMapBlock::ShowName() {
    // Stopped even for a block that is no longer selected, or its old text would scroll on unseen.
    _blockNameLoopTextCanceller.Cancel();
    _blockNameArea->SetActive(IsSelected());
    if (!IsSelected())
        return;
    const std::string name = _data.Master->BlockName();
    // A name of 12 characters stays in the plain label, one of 13 scrolls.
    const bool isLong = CountCharacters(name) > LongestPlainName;
    _loopBlockName->gameObject().SetActive(isLong);
    _normalBlockName->gameObject().SetActive(!isLong);
    _normalBlockName->SetText(name);
    if (isLong)
        PlayMarquee(*_loopBlockName, name, _blockNameLoopTextCanceller.Token());
    _blockNameCanvas->SetAlpha(0);
    FadeTo(*_blockNameCanvas, 1, 0.2f);
}

Task<> QuestMapBlock::PlayRewardAnimationAsync() {
    co_await PlayAndWaitFinishedAsync(*_rewardAnimation, DestroyToken());
    _iconPanelRect->SetLocalPosition(_iconPanelDefaultPosition);
    // Passes true outright, since _data may still hold the status from before the clear.
    ShowReward(true);
    co_await PlayAndWaitFinishedAsync(*_showStockAnimation, DestroyToken());
    _iconPanelRect->SetLocalPosition(_iconPanelDefaultPosition);
}

// ---- the row

Task<> QuestMapBlockListView::InitializeAsync(std::shared_ptr<QuestMapModel> context) {
    _model = context;
    _padding.x =
        (gameObject().rect().Size().x - CellWidth()) / 2; // so that the first and the last block can be centred
    Initialize(context);
    OnSelected().Subscribe([this](const QuestBlockData& block) { Choose(block); }).AddTo(*this);
    const auto candidates = FavoriteCardHelper::GetCandidateCards(false);
    if (!candidates.empty())
        co_await _mapCharacter->LoadAsync(
            candidates[size_t(Random::Shared().Int(0, int(candidates.size())))].ClothCardId(), Card::SDPose::Normal,
            DestroyToken());
}

void QuestMapBlockListView::SetList(SharedList<QuestBlockData> data, float contentPosition) {
    Base::SetList(std::move(data), contentPosition);
    _infoRect->SetAsLastSibling();
    _mapCharacterRect->SetAsLastSibling(); // in front of the blocks, which were created anew
    SetCursorAsync(_model->SelectedIndex, true, 0).Forget();
}

void QuestMapBlockListView::Choose(const QuestBlockData& block) {
    // While the list of tours moves, the model may already hold the next one.
    if (block.Status == QuestBlockUnlockStatus::Locked || block.Master->MapId != _model->CurrentMap->Id)
        return;
    const auto& blocks = *DataList();
    // The model selects by index, so the block is looked up by its ID in the list now on show.
    const auto chosen = std::ranges::find(blocks, block.Master->Id, [](auto& other) { return other.Master->Id; });
    const int index = int(chosen - blocks.begin());
    _model->SelectBlock(index);
    SetCursorAsync(index, false, 0).Forget();
    UpdateViews();
}

void QuestMapBlockListView::ScrollTo(int index, float duration) {
    using namespace Zarodor::List;
    ListBase::ScrollTo(
        index, {.Mode = ScrollSnapMode::Center, .SnapDuration = duration, .DelayTime = duration > 0 ? 0.01f : 0});
}

void QuestMapBlockListView::OnScroll(Vector2 normalizedPosition) {
    Base::OnScroll(normalizedPosition);
    // Measures from the first block's centre to the middle of the view, in steps of one cell and
    // its gap. With a view of 1000, cells of 200, a gap of 50 and a padding of 400, content at
    // -375 gives (500 + 375 - 400 - 100) / 250 = 1.5. Nothing is published while the content has
    // no width.
    if (Content().Size().x > 0)
        _onScrollView.Publish((_viewPort->Size().x / 2 - GetContentPosition() - _padding.x - CellWidth() / 2) /
                              (CellWidth() + _spacing.x));
}

// ---- the figure

bool QuestMapBlockListView::IsCharacterVisible() const {
    const float x = _mapCharacterRect->LocalPosition().x, half = _mapCharacterRect->Size().x / 2;
    const float left = -GetContentPosition();
    return x - half < left + _viewPort->Size().x && x + half > left;
}

Tween QuestMapBlockListView::CreateMove(int jumps, Vector3 target, float duration) {
    RectTransform& figure = *_mapCharacterRect;
    // Without a given duration, longer ways take longer but stay under half a second: 1 jump lasts
    // 0.5 - 1/3 = 0.17 s, 3 jumps 0.5 - 1/5 = 0.3 s.
    if (IsCharacterVisible())
        return LocalJumpTo(figure, target, JumpHeight, jumps, duration > 0 ? duration : 0.5f - 1 / float(jumps + 2));
    // Out of sight there is no walk: the figure drops onto the target from above, and jumps and
    // duration play no part.
    figure.SetLocalPosition({target.x, target.y + JumpHeight, 0});
    return LocalMoveToY(figure, target.y, 0.3f).SetEase(Ease::InCubic);
}

Task<> QuestMapBlockListView::SetCursorAsync(int index, bool isInitialize, float duration) {
    const float x = GetCentre(index);
    const Vector3 target{x, DefaultCharacterYaxis, 0}, mark{x, InfoButtonY, 0};
    if (isInitialize) {
        _animationCanceller.Cancel();
        _lastIndex = index;
        _mapCharacterRect->SetLocalPosition(target);
        _infoRect->SetLocalPosition(mark);
        _infoRect->gameObject().SetActive(true);
        co_return;
    }
    if (_lastIndex == index)
        co_return;
    const CancellationToken token = _animationCanceller.Token(); // an older move jumps to its end
    // From block 2 to 5 makes |2 - 5| = 3 jumps. The index changes before the walk ends, so a call
    // in the meantime counts from the new target.
    const int jumps = std::abs(std::exchange(_lastIndex, index) - index);
    Zarodor::Extensions::SetLocalPositionY(*_mapCharacterRect, DefaultCharacterYaxis);
    _mapCharacter->ChangePose(Card::SDPose::Good);
    _infoRect->gameObject().SetActive(false);
    co_await CreateMove(jumps, target, duration).Wait(token, WhenCanceled::CompleteQuietly);
    // Whoever cancelled this walk now decides over the mark; going on would put it back at an
    // outdated block.
    if (token.IsCanceled())
        co_return;
    _mapCharacter->ChangePose(Card::SDPose::Normal);
    _infoRect->SetLocalPosition(mark);
    _infoRect->gameObject().SetActive(true);
}

// The figure arrives first and only then does the model change, so the selection stays on the old
// block during the walk.
Task<> QuestMapBlockListView::PlayProceedAsync(int index) {
    SoundPlayer::SE().Play(OutgameSE::Select);
    co_await SetCursorAsync(index, false, ProceedSeconds);
    _model->SelectBlock(index);
    UpdateViews();
}

Task<> QuestMapBlockListView::PlayRewardAnimationAsync() {
    std::vector<Task<>> effects;
    // Without a view for the selected block, only the figure celebrates.
    for (const auto& view : Views())
        if (view->ID() == _model->SelectedIndex) {
            effects.push_back(view->PlayRewardAnimationAsync());
            break;
        }
    // The shadow fades away as the one-second jump leaves the ground and is back at 0.8 + 0.2 = 1
    // s, when the figure lands.
    Sequence celebration;
    celebration.Join(LocalJumpTo(*_mapCharacterRect, _mapCharacterRect->LocalPosition(), JumpHeight, 1, 1))
        .Insert(0, FadeTo(*_mapCharacterShadow, 0, 0.2f))
        .Insert(0.8f, FadeTo(*_mapCharacterShadow, 1, 0.2f))
        .InsertCallback(0,
                        [this] {
                            _mapCharacter->ChangePose(Card::SDPose::Good);
                            _mapCharacter->PlaySpin();
                        })
        .InsertCallback(0.5f, [this] { _mapCharacter->PlaySpin(); })
        .InsertCallback(0.2f, [] { SoundPlayer::SE().Play(OutgameSE::HomeEXPAppear); })
        .InsertCallback(0.8f, [] { SoundPlayer::SE().Play(OutgameSE::HomeEXPGet); });
    celebration.TieTo(*this);
    effects.push_back(celebration.Wait(_animationCanceller.Token(), WhenCanceled::CompleteQuietly));
    co_await WhenAll(std::move(effects));
    _mapCharacter->PlayIdle();
    _mapCharacter->ChangePose(Card::SDPose::Normal);
}

} // namespace Zav
