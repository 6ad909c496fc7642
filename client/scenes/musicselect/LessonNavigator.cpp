/*
 * Offers the player a lesson song before they play a difficulty on which they have no solo score
 * yet, and starts loading it if they accept.
 */
#include "client/scenes/musicselect/LessonNavigator.h"

#include "client/app/popups/Popup.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {
namespace {

bool HasScored(ChartDifficulty difficulty) {
    return std::ranges::any_of(Player::Data()->ChartClearInfos, [&](const auto& record) {
        // Records whose chart is no longer in the master data are ignored, and a solo score of 0
        // does not count.
        const auto chart = ChartMaster::GetOrDefault(record.first);
        return chart && chart->Difficulty == difficulty && record.second->SoloScore > 0;
    });
}

bool NeedsNoLesson() {
    const AssistOption& assist = AssistOption::Current();
    // Simple mode is enough by itself; otherwise all three assists must be on.
    return assist.IsSimpleMode || (assist.TapViaMode() && assist.ScratchViaMode() && assist.SliderViaMode());
}

} // namespace

Task<bool> LessonNavigator::NavigateAsync(ChartDifficulty difficulty) {
    const auto* screen = SceneManager::CurrentScene().Get();
    // Vantic charts never lead to the offer, nor does any screen other than the single song
    // selection.
    if (TutorialManager::IsTutorialInProgress() || !dynamic_cast<const SingleMusicSelectPresenter*>(screen) ||
        difficulty == ChartDifficulty::Vantic || HasScored(difficulty) || NeedsNoLesson())
        co_return false;
    const auto lesson = MusicMaster::FirstOrDefault([](const auto& music) { return music->IsLesson(); });
    if (!lesson)
        co_return false;
    const auto question =
        Format(DefinedGameTextType::LessionLearnTechniqueConfirm, lesson->Name, ToText(difficulty), lesson->Name);
    if (!co_await Popup().ShowOkCancelPopupAsync(question, DefinedGameTextType::No, DefinedGameTextType::Yes))
        co_return false;
    // Loading is only started here, so true means that the player accepted, not that the lesson is
    // ready.
    SingleMusicSelectPresenter::LoadSongsAsync({lesson->Id}, difficulty).Forget();
    co_return true;
}

} // namespace Zav
