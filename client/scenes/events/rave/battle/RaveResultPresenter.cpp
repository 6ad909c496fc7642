#include "client/scenes/events/rave/battle/RaveResultPresenter.h"

#include "client/data/saves/RaveSaveData.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/rave/battle/RaveMainPresenter.h"
#include "client/ui/events/rave/RaveDeckHelper.h"

COMPONENT(Zav::RaveResultPresenter)

namespace Zav {

Task<> RaveResultPresenter::InitializeInternalAsync() {
    _dialog->Initialize(*_data, _data->MusicCount);
    _skipButton->OnClick().Subscribe([this] { _dialog->OnSkip(); });
    return Done();
}

Task<> RaveResultPresenter::FinishOpenAsync() {
    return RunAsync([this] { return ContinueAsync(); });
}

Task<> RaveResultPresenter::ContinueAsync() {
    co_await _dialog->OpenAsync();
    if (!_data->IsLastChart())
        co_return co_await PlayNextTurnAsync();
    auto skip = RavePlaySkipSaveData::Load();
    skip.CanSkip |= _data->IsWin();
    skip.Save();
    co_await LoadRaveResultsAsync(_data);
}

Task<> RaveResultPresenter::PlayNextTurnAsync() {
    _data->AddMusicCount();
    LiveStartCutinModuleBase::Cards members;
    for (const auto& card : RaveDeckHelper::GetDeckCardFromDeckIndex(_data->ClubId(), _data->MusicCount))
        if (card)
            members.push_back(card->Master());
    co_await LiveStartCutinModule::ShowAsync(std::move(members), SceneManager::CurrentScene());
    co_await LoadAsync<RaveMainPresenter>(_data);
}

} // namespace Zav
