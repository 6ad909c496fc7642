#pragma once
#include "client/live/options/Option.h"
#include "engine/ui/RawImage.h"
#include "framework/scene/IModule.h"
#include "shared/player/Club.h"

namespace Zav {

/// The room of a club, behind the screens that show one. There is one at most, and it stays. It is still empty.
class ClubBackgroundModule : public Zarodor::Scene::ModuleBase {
  public:
    /// Loads it at the first need, and shows it.
    static Task<Ptr<ClubBackgroundModule>> GetInstanceAsync();

    /// Furnishes the room. Without clothes, its people wear those of the player's main deck.
    Task<> SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club);

    /// Moves what frames the view; the live does it.
    void UpdateScreenFramePosition(Vector3 position, float duration);
    void ResetScreenFramePosition();

    Task<> StartCheckLiveAsync(Option, Ptr<RawImage>, bool) { return Done(); }
    void UpdateCheckLiveOption(const Option&) {}
    void EndCheckLive() {}

    FIELDS(_screenFrame)

  private:
    Ptr<Transform> _screenFrame;
    std::vector<int> _clothIds;
    std::shared_ptr<const Club> _club;
};

} // namespace Zav
