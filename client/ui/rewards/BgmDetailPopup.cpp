#include "client/ui/rewards/BgmDetailPopup.h"

#include "client/app/sound/SoundPlayer.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::BgmDetailPopup)

namespace Zav {

Task<> BgmDetailPopup::ShowAsync(JukeboxMaster::Row master) {
    SetTitle("BGM (" + master->MusicName + ")");
    _icon->SetIconAsync(master->Id, false, RewardCategory::Bgm).Forget();
    _summary->SetText(master->Description.empty() ? master->MusicName : master->Description);

    if (!SoundPlayer::BGM().IsStopped())
        _originBgmName = SoundPlayer::BGM().CurrentCue();
    auto& preview = *SoundPlayer::CurrentPreviewMusicMaster;
    if (preview && preview->MusicFileName() != _originBgmName.SheetName)
        preview = nullptr;

    const auto close = co_await AddCloseButtonAsync();
    close->Button().OnClick().Subscribe([origin = _originBgmName] {
        if (origin.SheetName.empty())
            SoundPlayer::BGM().Stop();
        else
            SoundPlayer::BGM().Play(origin, 0);
    });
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
