/*
 * Fills the view from a set list's master data and then shows it. One pass over the songs yields
 * both the jackets and the numbered lines for the popup.
 */
#include "client/scenes/djsimulator/DJSimulatorSetlistView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/lists/ImageListView.h"
#include "client/ui/popups/LongTextPopup.h"
#include "engine/core/Text.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::DJSimulatorSetlistView)

namespace Zav {

void DJSimulatorSetlistView::Render(DJSimulatorSetlistMaster::Row setlist) {
    std::vector<std::string> jackets, lines;
    for (const auto& song : setlist->GetMusics())
        if (const auto music = song->Music()) {
            jackets.push_back(music->JacketPathTermUnchecked());
            lines.push_back(Format("{0}. {1}", song->Order, music->Name));
        }
    if (_title)
        PlayMarquee(*_title, setlist->Name, _titleLoopTextCanceller.Token());
    if (_jackets) {
        _jackets->Initialize();
        _jackets->SetList(std::move(jackets));
    }
    // The handler keeps its own copies of the name and the text, since the local variables are
    // gone by the time of a click.
    AddSE(_confirmButton->OnClick()).Subscribe([title = setlist->Name, text = Join(lines, "\n")] {
        ShowPopupAsync<LongTextPopup>(GameText(title), text).Forget();
    });
    gameObject().SetActive(true);
}

} // namespace Zav
