/*
 * Fills the option popup from the stored settings, writes them back on saving, and offers the
 * movie of the map and the end of the run. `ShowSettings` turns the stored values into toggle
 * positions and `SaveAndCloseAsync` turns them back, so both must agree on the order of the
 * toggles. The movie and the end of a run need only the map's id, not the state of the popup.
 */
#include "client/scenes/sugoroku/hand/SugorokuOptionPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/ui/movies/MovieFiles.h"
#include "client/ui/movies/MoviePlayerPopup.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuOptionPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr const char* MoviePath = "plain/movie/ondemand/GrowthLive_{0}.usm";

/// Whether the map has a movie, on this device or on the server.
bool ExistsMovie(const std::string& path) {
    // A size that is still to be loaded means the server has the movie; otherwise a file on the
    // device decides.
    return GetMissingMovieSize(path) || exists(PathInside(Folders::PersistentData(), path));
}

} // namespace

Task<> SugorokuOptionPopup::ShowAsync(int mapId) {
    SetTitle(Text::SugorokuOptionPopupTitle);
    // The rate is stored in hundredths: 1250 / 100.0 is shown as 12.5. Dividing by a whole number
    // would lose the fraction.
    _detailText->SetText(Format(Text::SugorokuGrowthDetail, GetValue(CommonValueType::SugorokuUpParameterMax),
                                Format("{0:f1}", GetValue(CommonValueType::SugorokuUpRateMax) / 100.0)));
    SetActiveFromParent(*_tutorialMovieButton, ExistsMovie(Format(MoviePath, mapId)));
    AddSE(_tutorialMovieButton->OnClick()).Subscribe([=] { PlayTutorialMovieAsync(mapId).Forget(); });
    MarkAsCommitting(*co_await AddButtonAsync(Text::FinishSugoroku, [=] { return FinishAsync(mapId); }, false));
    co_await AddButtonAsync(Text::SaveOption, [this] { return SaveAndCloseAsync(); }, true);
    ShowSettings();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<Ptr<ButtonElement>> SugorokuOptionPopup::AddButtonAsync(GameText label, std::function<Task<>()> onClick,
                                                             bool isPrimary) {
    const auto button = co_await AddBottomButtonAsync(isPrimary);
    button->SetText(label);
    // The lambda holds its own copy of `onClick`, which therefore outlives this call.
    AddSE(button->Button().OnClick()).Subscribe([=] { onClick().Forget(); });
    co_return button;
}

// ---- settings

void SugorokuOptionPopup::ShowSettings() {
    const auto settings = SugorokuSaveData::Load();
    // A flag becomes an index: false selects toggle 0, true toggle 1. `SaveAndCloseAsync` reads
    // them back by comparing with 1.
    const std::initializer_list<std::pair<const Toggles&, int>> groups{
        {_selectTypeToggles, int(settings.ActionCardSelectType)},
        {_advSkipTypeToggles, int(settings.ADVSkipType)},
        {_displayModifyMemberConfirmSkipToggles, settings.DisplayModifyMemberConfirmSkip},
        {_displayChangeHandConfirmSkipToggles, settings.DisplayChangeHandConfirmSkip},
        {_displayUseItemConfirmSkipToggles, settings.DisplayUseItemConfirmSkip}};
    for (const auto& [toggles, index] : groups) {
        ResetTogglesWithoutNotify(toggles, index);
        OnSelectChanged(toggles).Subscribe([] {}).AddTo(*this); // for its sound
    }
}

// Turning a toggle stores nothing by itself; the positions are read and saved here, before the
// popup hides.
Task<> SugorokuOptionPopup::SaveAndCloseAsync() {
    auto settings = SugorokuSaveData::Load(); // the movie may have been marked since the popup opened
    settings.ActionCardSelectType = SugorokuActionCardSelectType(GetOnIndex(_selectTypeToggles));
    settings.ADVSkipType = SugorokuADVSkipType(GetOnIndex(_advSkipTypeToggles));
    settings.DisplayModifyMemberConfirmSkip = GetOnIndex(_displayModifyMemberConfirmSkipToggles) == 1;
    settings.DisplayChangeHandConfirmSkip = GetOnIndex(_displayChangeHandConfirmSkipToggles) == 1;
    settings.DisplayUseItemConfirmSkip = GetOnIndex(_displayUseItemConfirmSkipToggles) == 1;
    settings.Save();
    return HideAsync();
}

// ---- the movie, and the end of a run

Task<> SugorokuOptionPopup::PlayTutorialMovieAsync(int mapId) {
    const std::string path = Format(MoviePath, mapId);
    // Checked here as well, since the method is public and can be called for a map without a
    // movie.
    if (ExistsMovie(path))
        co_await MoviePlayerPopup::ShowAsync(path, LoadingTipsTimingCategory::Sugoroku, ToText(Text::HowToPlay),
                                             [=] { SugorokuSaveData::Load().SetPlayedMovie(mapId); });
}

// The order matters. Nothing is sent before the player agrees, and the message of success waits
// for the server's answer. The method is static, so it can go on after `DestroyAllPopups` has
// removed the popup it was started from.
Task<> SugorokuOptionPopup::FinishAsync(int mapId) {
    if (!co_await Popup::ForDeletion(Text::FinishSugoroku).ShowOkCancelPopupAsync(Text::ConfirmFinishSugoroku))
        co_return;
    co_await ApiClient::Create<ISugorokuService>().ResetSugorokuPlayAsync(mapId);
    co_await Popup(Text::FinishSugoroku).ShowOkPopupAsync(Text::FinishedSugoroku, Text::Close);
    PopupRoot::DestroyAllPopups();
    // Empties the way back before the map selection loads, so that the back button does not lead
    // into the run that has ended.
    SceneManager::ClearBackSceneStack();
    co_await SceneManager::LoadSceneAsync<SugorokuMapSelectPresenter>();
}

} // namespace Zav
