#pragma once
#include "shared/live/Enums.h"
#include "tests/support/GameFixture.h"

namespace Shared {
struct ChartData;
struct ClearInfo;
} // namespace Shared

namespace Zav {

class SingleLivePresenter;
struct LiveStartInfo;

/// The game at home, with a song of three seconds that plays itself, for tests of what comes before and after a live.
/// The player has 10 voltage, which does not recover, and a live pays `CoinsPerVoltage` for each and nothing else. No
/// event is running.
class LiveFixture : public GameFixture {
  protected:
    static constexpr int Song = 990001, Chart = 9900014, VanticChart = 9900015;
    static constexpr int NoteCount = 6; ///< a quarter of a second apart, from 0.5 s
    static constexpr int CoinsPerVoltage = 10, CoinsWithoutVoltage = 1;

    LiveFixture();
    void SetUp() override;

    void StoreSong(NoteType firstHalf = NoteType::Tap1);
    /// Replaces the notes of the song.
    void StoreChart(const ChartData& chart);
    /// Puts another chart into `startInfo`.
    void Choose(int chartId);
    /// Starts a series of lives.
    static void Repeat(int count);

    /// Starts loading a screen that takes `startInfo`. Its errors go to the log.
    template <class Screen = SingleLivePresenter> void Load() {
        SceneManager::LoadSceneAsync<Screen>([this](Screen& screen) {
            return screen.InitializeAsync(startInfo);
        }).Forget();
    }
    template <class Screen = SingleLivePresenter> void LoadAndPlay(float seconds, Location at = Location::current()) {
        Load<Screen>();
        PlayTo(seconds, at);
    }
    /// Waits until a live's clock has passed this time.
    void PlayTo(float seconds, Location at = Location::current());

    /// The server's record of `Chart`; null while it was not played.
    std::shared_ptr<ClearInfo> GetRecord();

    std::shared_ptr<LiveStartInfo> startInfo;
};

} // namespace Zav
