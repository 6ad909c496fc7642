/*
 * Shows a run's members twice: as a row of faces with totals, and in a window with parameters and
 * skill levels that slides in on demand. EventGrowthMapMemberView passes the same member list to
 * both, matching members to cells by position. Its InitializeAsync wires the buttons and the
 * window once; later changes come through UpdateData. Showing and hiding share one tween, so a new
 * move takes over from a running one.
 */
#include "client/scenes/events/growth/map/EventGrowthMapMemberView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/growth/EventGrowthMapButton.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "client/ui/controls/Flyout.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::EventGrowthMapMemberCellView)
COMPONENT(Zav::EventGrowthMapMemberDetailWindowCellView)
COMPONENT(Zav::EventGrowthMapMemberDetailWindow)
COMPONENT(Zav::EventGrowthMapMemberView)

namespace Zav {

// ---- a member

Task<> EventGrowthMapMemberCellView::SetDataAsync(const GrowthMember& member) {
    SetInt(*_totalValue, member.TotalValue());
    // The picture is loaded only when the card differs from the stored one. A cell starts with 0,
    // so card 5 loads, and a second call with card 5 only renews the total.
    return std::exchange(_cardId, member.CardId) == member.CardId ? Done() : _icon->SetDataAsync(member.ToCard());
}

Task<> EventGrowthMapMemberCellView::PlayEffectAsync(int before, int after, bool isBuff, CancellationToken token) {
    return _arrowAnimator->PlayEffectAsync(_totalValue, before, after, isBuff, "", std::move(token));
}

// ---- the details

void EventGrowthMapMemberDetailWindowCellView::SetData(const GrowthMember& member) {
    // Emptied first, because a member without a card returns early and must not leave the previous
    // member's parameters on show.
    _paramView->SetEmpty();
    const auto card = member.ToCard();
    if (!card)
        return _skillLvText->SetText("");
    const SkillParameter skill(*card);
    _skillLvText->SetText(Format("{0}.{1}", DefinedGameTextType::LevelUnit, member.SkillLevel));
    _paramView->SetData(member.Parameters, &skill);
}

void EventGrowthMapMemberDetailWindow::Initialize() { gameObject().AddComponent<Flyout>(); }

void EventGrowthMapMemberDetailWindow::SetData(const std::vector<GrowthMember>& members) {
    // Stops at the shorter list: with 3 members and 5 cells, the last two cells keep what they
    // show.
    for (size_t i = 0; i < std::min(members.size(), _cells.size()); ++i)
        _cells[i]->SetData(members[i]);
}

Task<> EventGrowthMapMemberDetailWindow::MoveAsync(float x, float alpha, float duration) {
    // Without this, a show and a hide in quick succession would both drive the position and the
    // alpha.
    _seq.Stop();
    Sequence motion;
    motion.Append(AnchoredMoveToX(transform(), x, duration));
    motion.Join(FadeTo(*_canvas, alpha, duration));
    _seq = motion;
    return motion.Wait();
}

Task<> EventGrowthMapMemberDetailWindow::ShowAsync(float duration) {
    // Must be active before it moves, as HideAsync switches the object off.
    gameObject().SetActive(true);
    return MoveAsync(0, 1, duration);
}

Task<> EventGrowthMapMemberDetailWindow::HideAsync(float duration) {
    co_await MoveAsync(-100, 0, duration);
    // If ShowAsync takes over at an alpha of 0.4, say, the value is not 0 when the wait ends, and
    // the window stays active.
    if (_canvas->Alpha() == 0) // it has not been opened again
        gameObject().SetActive(false);
}

// ---- all members

Task<> EventGrowthMapMemberView::InitializeAsync(const std::vector<GrowthMember>& members) {
    constexpr float WindowSeconds = 0.2f;
    AddSE(_buttonShowDetail->OnClick()).Subscribe([this] { ShowDetailWindow(WindowSeconds); });
    AddSE(_buttonHideDetail->OnClick()).Subscribe([this] { HideDetailWindow(WindowSeconds); });
    _detailWindow->Initialize();
    _detailWindow->SetData(members);
    return FillAsync(members);
}

Task<> EventGrowthMapMemberView::FillAsync(const std::vector<GrowthMember>& members) {
    std::vector<Task<>> pictures;
    // SetDataAsync is a plain function, so each total is set during this loop; only the pictures
    // are left to wait for.
    for (size_t i = 0; i < std::min(members.size(), _cells.size()); ++i)
        pictures.push_back(_cells[i]->SetDataAsync(members[i]));
    return WhenAll(std::move(pictures));
}

void EventGrowthMapMemberView::UpdateData(const std::vector<GrowthMember>& members) {
    _detailWindow->SetData(members);
    // The list is read completely before this returns, since neither FillAsync nor the cells'
    // SetDataAsync is a coroutine. Made into coroutines, they would hold a reference that the
    // caller may already have dropped.
    FillAsync(members).Forget();
}

void EventGrowthMapMemberView::ShowDetailWindow(float duration) { _detailWindow->ShowAsync(duration).Forget(); }
void EventGrowthMapMemberView::HideDetailWindow(float duration) { _detailWindow->HideAsync(duration).Forget(); }

} // namespace Zav
