#include "client/scenes/grades/GradeDeckSelectPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/prelive/deckselect/SavedDeck.h"
#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeLivePresenter.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/ui/controls/NumberTextureView.h"
#include "shared/masters/GradeMusicListMaster.h"

namespace Zav {

class GradeDeckSelectDebugStarter : public ZavDebugStarter<GradeDeckSelectPresenter> {
    Task<> InitializeAsync(GradeDeckSelectPresenter& screen) override { return screen.InitializeAsync(10401); }
};

} // namespace Zav

COMPONENT(Zav::GradeDeckSelectPresenter)
COMPONENT(Zav::GradeDeckSelectDebugStarter)

// The link's value contains the grade.
HREF_TARGET(Scene, "GradeDeckSelect", [](const Zav::HrefValue& value) {
    return Zav::GradeSelectPresenter::OpenGradeAsync(value.Number(1).value_or(0));
})

namespace Zav {
namespace {

std::shared_ptr<LiveStartInfo> CreateLive(const GradeMusicListMaster::Row& grade, std::span<const int> chartIds) {
    auto live = std::make_shared<LiveStartInfo>();
    for (int id : chartIds)
        live->Charts.push_back(ChartModel::Create(ChartMaster::Get(id)));
    live->GradeMaster = grade;
    // Players who came from the missions can collect the reward there.
    live->WayBack = {&ClassOf<GradeSelectPresenter>(), DefinedGameTextType::ToGradeSelect,
                     [] { return SceneManager::LoadSceneAsync<GradeSelectPresenter>(); }};
    return live;
}

std::string ToColoredText(int change) {
    const char* color = change < 0 ? "#449EBC" : change > 0 ? "#E3642D" : "#ffffff";
    return Format("<color={0}>{1}{2}</color>", color, change > 0 ? "+" : "", change);
}

} // namespace

Task<> GradeDeckSelectPresenter::InitializeAsync(int gradeId) {
    GradeData::Reset();
    GradeData& run = GradeData::Current();
    run.gradeMaster = GradeMusicListMaster::Get(gradeId);
    const GradeMusicListMaster::Row grade = run.gradeMaster;
    run.LiveModels.resize(grade->Charts.size());
    run.Life = grade->MaxHP;
    AutoLoopLiveStatus::Instance().Reset();
    for (int chartId : grade->Charts)
        run.StartInfos.push_back(CreateLive(grade, std::array{chartId}));
    _total = CreateLive(grade, grade->Charts);

    _titleHeaderModule->UpdateData(grade->Name, DefinedGameTextType::UnitSelect);
    ShowRules(*grade);
    _deck = ChooseSavedDeck(_deckSelector, _startButton, grade->Name);
    SetShowPopup<OptionPopup>(AddSE(_optionButton->OnClick()));
    AddSE(_startButton->OnClick()).Subscribe([this] { StartAsync().Forget(); });
    return _preLiveOptionView->InitializeAsync(_total);
}

void GradeDeckSelectPresenter::ShowRules(const GradeMusicListMaster& grade) {
    _chartInfoView->SetData(_total);
    const size_t count = grade.Charts.size();
    _startButtonText->SetText(std::to_string(count) + Format(DefinedGameTextType::GradeStartButtonText, count));
    _maxHP->SetValue(grade.MaxHP);
    for (size_t i = 0; i < std::min(_evaluationRate.size(), grade.EvaluationRate.size()); ++i)
        _evaluationRate[i]->SetText(ToColoredText(grade.EvaluationRate[i]));
}

// ---- the start

Task<> GradeDeckSelectPresenter::StartAsync() {
    if (std::exchange(_isStarting, true))
        co_return;
    const Disposing end = Disposable([this] { _isStarting = false; });
    if (!co_await CheckTermAsync() ||
        !co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::GradeChallengePopup))
        co_return;
    if (co_await _preLiveOptionView->ShowAsync())
        co_await PlayAsync();
}

Task<bool> GradeDeckSelectPresenter::CheckTermAsync() {
    if (IsValidTerm(*_total->GradeMaster->Season()) &&
        std::ranges::all_of(_total->Charts, [](auto& chart) { return IsValidTerm(*chart->Master->Music()); }))
        co_return true;
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::CannotPlayMusicInvalidTerm);
    co_await LiveExit::ReturnAsync(_total);
    co_return false;
}

Task<> GradeDeckSelectPresenter::PlayAsync() {
    _preLiveOptionView->EndCheckLive();
    GradeData& run = GradeData::Current();
    _total->DeckId = _deck->DeckId;
    for (const auto& live : run.StartInfos) {
        live->DeckId = _deck->DeckId;
        live->SoundOutputDeviceType = _preLiveOptionView->GetSoundOutputDeviceType();
    }
    run.LiveModel = std::make_shared<LiveModel>(*_total, LiveSkillModel::List(), _total->GetDeckPower(),
                                                _total->GetPassiveSkillData());
    return LiveStart::OpenAsync<GradeLivePresenter>(Ptr<IModule>(this, *this), run.StartInfos.at(0));
}

Task<> GradeDeckSelectPresenter::CloseAsync() {
    _preLiveOptionView->EndCheckLive();
    return GradeSceneBase::CloseAsync();
}

} // namespace Zav
