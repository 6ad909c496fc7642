#include "client/ui/rewards/BgmDetailPopup.h"

#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::BgmDetailPopup)

namespace Zav {

Task<> BgmDetailPopup::ShowAsync(JukeboxMaster::Row master) {
    SetTitle(Format(DefinedGameTextType::BgmTitle, master->MusicName));
    _icon->SetIconAsync(master->Id, false, RewardCategory::Bgm).Forget();
    _summary->SetText(master->Description.empty() ? master->MusicName : master->Description);

    _originBgmName = SoundPlayer::BGM().CurrentCue();
    const bool wasPlaying = !SoundPlayer::BGM().IsStopped();
    ForgetEndedPreview();

    const auto close = co_await AddCloseButtonAsync();
    close->Button().OnClick().Subscribe([origin = _originBgmName, wasPlaying] { EndSample(origin, wasPlaying); });
    const auto sample = co_await AddBottomButtonAsync(true);
    sample->SetText(ToText(DefinedGameTextType::BgmDetailPopupPreviewStart));
    sample->Button().OnClick().Subscribe([this, master, sample] { TogglePreview(*master, *sample); });
    co_await ShowAsync();
}

void BgmDetailPopup::TogglePreview(const JukeboxMaster& master, ButtonElement& button) {
    _isPreviewing = !_isPreviewing;
    if (_isPreviewing)
        SoundPlayer::BGM().Play(master.MusicFilePath(), 0, 0, 0);
    else
        SoundPlayer::BGM().Stop();
    button.SetText(ToText(_isPreviewing ? DefinedGameTextType::BgmDetailPopupPreviewStop
                                        : DefinedGameTextType::BgmDetailPopupPreviewStart));
}

} // namespace Zav
