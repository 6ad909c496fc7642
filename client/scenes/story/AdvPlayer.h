#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Task.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/player/Episode.h"
#include "shared/player/Reward.h"

namespace Shared {
struct EpisodeSelectionHistory;
struct SummerClothMaster;
} // namespace Shared
namespace Zarodor::ADV {
struct EpisodeSelectionHistoryZarodor;
}

namespace Zav {

struct ADVLiveInfo;

/// How a run of episodes is played.
struct AdvPlayOptions {
    bool WithoutVoice = false;
    bool SkipCompleteReadingRequest = false; ///< the episodes are not reported as read, and earn nothing
    bool IgnoreTermCheck = false;            ///< an expired episode ends the run without an error
    std::vector<Reward> AlreadyGotRewards = {};
};

/// Plays story episodes for every screen: downloads their files, runs their scripts, reports them as read and shows
/// the rewards. A server error is shown and leads home; any other error is thrown once the screen is restored.
class AdvPlayer {
  public:
    class EpisodeResourceManager;
    using EpisodeWithBackground = std::pair<Episode, std::string>;

    /// The script command that starts a live, as stored in `Episode::GoToAfterCommandType`.
    static constexpr const char* MoveToLiveCommand = "ADVCommandMoveToLive";
    static constexpr int BGMFadeTime = 500; ///< milliseconds

    /// Set while an episode of the town map plays in a summer season.
    static inline PerLogin<std::shared_ptr<const SummerClothMaster>> CurrentPlayingSummerClothMaster;
    /// The episodes of the current run that have not finished.
    static inline PerLogin<std::vector<Episode>> CurrentEpisodes;
    static inline PerLogin<bool> IsWithoutVoice;
    /// The rewards of the current run so far. They are kept for the continuation after a live.
    static inline PerLogin<std::vector<Reward>> Rewards;

    /// Asks how to read the episodes, then downloads and plays them. Returns false when the player cancels.
    static Task<bool> PlayWithConfirmPopupAsync(std::vector<Episode> episodes, AdvPlayOptions options = {});

    // These download the files with a loading indicator, then play.
    static Task<> PlayImmediatelyAsync(Episode episode, AdvPlayOptions options = {});
    static Task<> PlayImmediatelyAsync(std::vector<Episode> episodes, AdvPlayOptions options = {});
    static Task<> PlayImmediatelyWithBackgroundAsync(EpisodeWithBackground episode, AdvPlayOptions options = {});

    // These play episodes whose files have been downloaded.
    static Task<> PlayAsync(std::vector<Episode> episodes, AdvPlayOptions options = {});
    static Task<> PlayWithBackgroundAsync(std::vector<EpisodeWithBackground> episodes, AdvPlayOptions options = {});

    /// Downloads the episode's script, and returns the paths of all other files that it needs.
    static Task<std::set<std::string>> GetEpisodeRequiredResourcesAsync(Episode episode);
    /// Reports an episode as read, applies the response to the player, and returns the rewards to show.
    static Task<std::vector<Reward>> CompleteReadingEpisodesAsync(Episode episode);
    /// Opens the song selection for a story's live. The caller must then end the story.
    static Task<> MoveToLiveAsync(int liveId);
    /// Returns to the chapter selection, and continues the story after the command that started the live.
    static Task<> ResumeAfterLiveAsync(ADVLiveInfo story);
    /// Shows the rewards of a story that the player has left at its live, once.
    static Task<> ShowRewardsBeforeLiveAsync();
    /// Pauses or resumes the sound of the running story, if there is one.
    static void TogglePause(bool isPause);
    /// Ends the running story, if any, without marking it as read. Its run throws `OperationCanceled`.
    static void Cancel();
    static std::vector<EpisodeSelectionHistory>
    ToEpisodeSelectionHistory(const std::vector<Zarodor::ADV::EpisodeSelectionHistoryZarodor>& records);
};

/// The files that episodes still need to download. Create it by `std::make_shared`.
class AdvPlayer::EpisodeResourceManager : public Retained {
  public:
    using Files = std::vector<Zarodor::AssetManagement::ResourceFile>;

    explicit EpisodeResourceManager(std::vector<Episode> episodes, std::vector<std::string> bgImgPaths = {})
        : _episodes(std::move(episodes)), _bgImgPaths(std::move(bgImgPaths)) {}

    Task<> CalculateAsync() { return CalculateAsync({}); }
    Task<> CalculateWithBackgroundAsync() { return CalculateAsync({_bgImgPaths.begin(), _bgImgPaths.end()}); }
    bool IsDownloadFilesSet() const { return _downloadFiles.has_value(); }
    Files DownloadFiles() const { return _downloadFiles.value(); }
    /// Removes the voice files from the download. The calculated sizes do not change.
    void RemoveVoiceResources();
    /// Whether the first episode has voices.
    bool HasVoice() const;

    int64_t WithVoiceSize = 0, WithoutVoiceSize = 0; ///< bytes

  private:
    Task<> CalculateAsync(std::set<std::string> paths);

    std::vector<Episode> _episodes;
    std::vector<std::string> _bgImgPaths;
    std::optional<Files> _downloadFiles;
};

} // namespace Zav
