/*
 * Builds the popup's buttons, keeps the shown download size in step with the continuous play
 * toggle, and turns the pressed button into an answer. The size is calculated in the background
 * while the popup already waits for a press. Each resource manager keeps its result, so switching
 * the toggle back and forth does not calculate a known size again.
 */
#include "client/scenes/story/ReadEpisodeConfirmPopup.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::ReadEpisodeConfirmPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Zero bytes, when all files are present, gives a text of its own instead of a size.
std::string SizeText(int64_t bytes) {
    return bytes <= 0 ? ToText(Text::WithoutDownloading) : Format(Text::DownloadSize, ToMB(bytes));
}

} // namespace

Task<ReadEpisodeConfirmPopup::Answer> ReadEpisodeConfirmPopup::ShowAsync(std::string episodeTitle,
                                                                         bool canContinuouslyPlay,
                                                                         Resources singlePlayRes,
                                                                         Resources continuouslyPlayRes) {
    SetTitle(Text::ReadEpisode);
    _text->SetText(Format(Text::ReadEpisodeConfirm, episodeTitle));
    const bool hasVoice = singlePlayRes->HasVoice();
    std::vector<Ptr<Button>> buttons;
    // The order of the buttons must match `PlayType`, because the index of the pressed one is cast
    // to it: 0 cancels, 1 plays without voices, 2 plays with them.
    buttons.push_back((co_await AddCancelButtonAsync())->Button());
    const auto play = co_await AddBottomButtonAsync(!hasVoice);
    MakeCloseButton(*play, hasVoice ? Text::WithoutVoice : Text::Playback, /*isPrimary*/ true); // sounds like an OK
    buttons.push_back(play->Button());
    if (hasVoice)
        buttons.push_back((co_await AddCloseButtonAsync(Text::WithVoice, true))->Button());

    // While the toggle is hidden, the answer's `IsContinuouslyPlay` keeps its initial false.
    _continuouslyPlay->gameObject().SetActive(canContinuouslyPlay);
    _continuouslyPlay->OnChanged().Subscribe([=, this](bool on) {
        _isContinuouslyPlay = on;
        SoundPlayer::SE().Play(on ? OutgameSE::OK : OutgameSE::Cancel);
        UpdateDownloadSizeAsync(on ? continuouslyPlayRes : singlePlayRes).Forget();
    });
    UpdateDownloadSizeAsync(singlePlayRes).Forget();
    const auto pressed = co_await AskAsync(std::move(buttons));
    // No pressed button counts as index 0, which is `Cancel`. An episode without voices has no
    // third button, so its playback button answers `WithoutVoice`.
    co_return Answer{PlayType(pressed.value_or(0)), _isContinuouslyPlay};
}

Task<> ReadEpisodeConfirmPopup::UpdateDownloadSizeAsync(Resources resourceManager) {
    if (!resourceManager->IsDownloadFilesSet()) {
        _downloadSize->SetText(ToText(Text::Calculating) + "\n"); // two lines, like the sizes that replace the text
        // Held to the end of this block, so input is blocked only during the calculation.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        // Playing calculates the size again, and reports the error.
        co_await OrGoWithoutAsync(resourceManager->CalculateAsync(), "the size of a story");
    }
    // The label may have gone with the popup during the wait.
    if (!_downloadSize)
        co_return;
    _downloadSize->SetText(!resourceManager->IsDownloadFilesSet()
                               ? "The download size is unknown.\n"
                               : Format(resourceManager->HasVoice() ? Text::WithVoiceSize : Text::WithoutVoiceSize,
                                        SizeText(resourceManager->WithoutVoiceSize),
                                        SizeText(resourceManager->WithVoiceSize)));
}

} // namespace Zav
