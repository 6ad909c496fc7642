#include "client/scenes/club/djbooth/MedleyView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"
#include "client/ui/controls/Indicator.h"
#include "client/ui/music/MedleyIconGrid.h"

COMPONENT(Zav::MedleyView)

namespace Zav {

void MedleyView::Initialize(const UserClubResponse& model, bool isSharedSetList) {
    _model = model;
    _isSharedSetList = isSharedSetList;
    std::ranges::copy_if(model.Medleys, std::back_inserter(_medleys), &DJBoothMedley::IsActive);
    gameObject().SetActive(!_medleys.empty());
    if (_medleys.empty())
        return;
    _indicator->SetUp(int(_medleys.size()));
    Show(0);
    AddSE(_leftButton->OnClick(), OutgameSE::Select).Subscribe([this] { Show(-1); });
    AddSE(_rightButton->OnClick(), OutgameSE::Select).Subscribe([this] { Show(1); });
    AddSE(_playButton->OnClick()).Subscribe([this] { Play(); });
}

void MedleyView::Show(int direction) {
    const size_t count = _medleys.size();
    _current = size_t(std::clamp(int(_current) + direction, 0, int(count) - 1));
    const DJBoothMedley& medley = _medleys[_current];
    _medleyIcon->SetData(medley.GetMusics(), false, false);
    _medleyNameText->SetText(
        count < 2 ? medley.Title : medley.Title + Format(DefinedGameTextType::MedleyPosition, _current + 1, count));
    _playButton->SetInteractable(medley.IsValidMedley(DateTimeHelper::Now()));
    _leftButton->gameObject().SetActive(_current > 0);
    _rightButton->gameObject().SetActive(_current + 1 < count);
    _indicator->MoveTo(int(_current));
}

void MedleyView::Play() const {
    const DJBoothMedley& medley = _medleys[_current];
    if (!medley.IsValidMedley(DateTimeHelper::Now()))
        return;
    const auto live = std::make_shared<LiveStartInfo>();
    live->SetDJBoothData(_model, medley.Title, _isSharedSetList);
    MedleyDifficultySelectPresenter::Load(medley.MusicIds, live);
}

} // namespace Zav
