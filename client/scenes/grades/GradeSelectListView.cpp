/*
 * Draws the list of grades and plays the effects for those just passed. A cell derives its lock,
 * stamp and blinking from its row and the context shared by the list, so a changed context must be
 * in place before the effects are requested. PlayRewardEffect hands the passed rows to each cell
 * in Views, which plays its own stamp, unlocks itself or does nothing. Rows are compared as
 * pointers, so a row must come from this list to match.
 */
#include "client/scenes/grades/GradeSelectListView.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/grades/GradeIcon.h"
#include "client/scenes/grades/GradeSuccessFriendListPopUp.h"
#include "engine/draw/Shader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::GradeSelectListCell)
COMPONENT(Zav::GradeSelectListView)

namespace Zav {
namespace {

/// Marks an available grade with a slowly pulsing light.
const Shader openGrade("Zav/OpenGrade", {Shader::Global("_Time")}, R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv) * color;
    float light = 0.5 - 0.5 * cos(_Time * 1.6);
    return vec4(mix(picture.rgb, vec3(0.294, 0.231, 0.651) * picture.a, 0.35 * light), picture.a);
})");

} // namespace

// ---- one grade

void GradeSelectListCell::Awake() {
    SetShowPopup<GradeSuccessFriendListPopUp>(
        AddSE(_clearFriendListButton->OnClick()),
        [this](GradeSuccessFriendListPopUp& popup) { return popup.ShowAsync(_data->GradeMaster); });
}

void GradeSelectListCell::UpdateData(const GradeRow& model) {
    _data = model;
    const GradeSelectListCellContext& context = *Context();
    const bool isOpen = model->IsArrivalGrade(context), isPassed = model->IsSuccessGrade(context);
    _lock->gameObject().SetActive(!isOpen);
    _stamp->gameObject().SetActive(isPassed);
    _gradeIcon->SetIconColor(isOpen);
    _cellBackground->SetMaterial(isOpen && !isPassed ? _blinkMaterial : nullptr);
    const int step = model->GradeMaster ? model->GradeMaster->GradeStep : 0;
    _clearFriendCount->SetText(Format(DefinedGameTextType::GradeSuccessFriendCount,
                                      Zarodor::Extensions::GetOrDefault(context.GradeSuccessFriendList, step)));
    // The rest runs on the first update only, so later updates refresh the state without loading
    // the icon again or hiding a cell that an effect has revealed.
    if (std::exchange(_initialized, true))
        return;
    _gradeIcon->SetIconAsync(step).Forget();
    if (!model->IsAllCompletedOpenCondition(context))
        _gradeCellRoot->SetActive(isOpen);
}

void GradeSelectListCell::SelectCell(const GradeRow& model) {
    const bool isSelected = _data == model;
    _cellBackground->gameObject().SetActive(!isSelected);
    _cellCursor->SetActive(isSelected);
    if (isSelected)
        _cellBackground->SetMaterial(nullptr);
}

Task<> GradeSelectListCell::PlayAchieveEffectAsync(std::vector<GradeRow> models) {
    if (std::ranges::count(models, _data) > 0) {
        if (gameObject().IsActiveInScene())
            co_await PlayStampAsync();
    } else if (const auto& previous = _data->PreviousGradeMissionMaster;
               previous &&
               std::ranges::any_of(models, [&](auto& passed) { return passed->DetailMaster->Id == previous->Id; }) &&
               _data->IsArrivalGrade(*Context())) {
        // Reached when the grade just below was passed and the context now counts this one as
        // open. UpdateData may have hidden the root, so it is shown again along with the unlocked
        // look.
        _gradeCellRoot->SetActive(true);
        _lock->gameObject().SetActive(false);
        _gradeIcon->SetIconColor(true);
        _cellBackground->SetMaterial(_blinkMaterial);
    }
}

Task<> GradeSelectListCell::PlayStampAsync() {
    const CancellationToken token = DestroyToken();
    _cellBackground->SetMaterial(nullptr);
    _stamp->gameObject().SetActive(true);
    const auto state = _stamp->GetState();
    state->SetTime(0);
    _stamp->Play();
    SoundPlayer::SE().Play(OutgameSE::New_class_clear);
    // Waits in two stages: subscribers hear of the row as soon as the set time has passed, but the
    // caller continues only when the animation has stopped. Should it end sooner, the first wait
    // ends too, so the signal is still sent.
    co_await Until(
        [state] { return !state->IsPlaying() || state->Time() > GradeSelectConstVariable::StampCompleteTiming; },
        token);
    Context()->JustCompleteModel.SetValue(_data);
    co_await Until([state] { return !state->IsPlaying(); }, token);
}

// ---- the list

int GradeSelectListView::IndexOf(const GradeRow& model) const {
    const auto& rows = *DataList();
    // A missing row yields the list size, which is held at the last index: with 5 rows, 5 becomes
    // 4. An empty list yields -1.
    return std::min(int(std::ranges::find(rows, model) - rows.begin()), int(rows.size()) - 1);
}

void GradeSelectListView::MoveToSelectCell(const GradeRow& model) {
    if (DataList().Count() == 0)
        return;
    UpdateSelection(IndexOf(model), _defaultScrollSnapOptions);
    SelectCell(model);
}

void GradeSelectListView::SelectCell(const GradeRow& model) {
    for (const auto& cell : Views())
        cell->SelectCell(model);
}

bool GradeSelectListView::ScrollTo(int index, const Zarodor::List::ScrollSnapOptions& options) {
    // Unlike the base class, this does not scroll beyond the end of the list.
    ScrollTo(-GetListItemPosition(index).y - _padding.y, options);
    return true;
}

Vector2 GradeSelectListView::GetLimitContentPosition(const GradeRow& model, float x, float y) const {
    const float height = Content().Size().y - _scrollRect->Viewport().Size().y;
    if (height <= 0)
        return {x, y};
    // Scroll position 1 is the top, and items lie at negative y. With 1000 to scroll and the next
    // row at -300, the limit is 0.7, so 0.9 becomes 0.7 and 0.5 stays.
    return {x, std::min(y, 1 + GetListItemPosition(IndexOf(model) + 1).y / height)};
}

Task<> GradeSelectListView::PlayRewardEffect(std::vector<GradeRow> models) {
    std::vector<Task<>> effects;
    for (const auto& cell : Views())
        effects.push_back(cell->PlayAchieveEffectAsync(models));
    return WhenAll(std::move(effects));
}

} // namespace Zav
