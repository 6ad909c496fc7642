#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class ChapterSelectView;
class UnitInfoView;

/// The episodes of one story. The player starts reading here, and returns here after a story's live.
class ChapterSelectPresenter : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule)

    // These open the screen.
    static Task<> LoadEventAsync(EventMaster::Row master);
    static Task<> LoadUnitAsync(int season, int unitId);
    /// Opens the story that contains an episode. Returns false when it is neither a unit's nor an event's.
    static bool TryLoadStoryOf(EpisodeCategory category, int id);

    using FadeModuleBase::InitializeAsync;
    /// Asks for the player's points in the event.
    Task<> InitializeAsync(EventMaster::Row event);
    /// `points` are the event points that unlock episodes.
    void InitializeEventEpisodes(EventMaster::Row master, int points);
    void InitializeUnitEpisodes(int season, int unitId);

    FIELDS(_unitInfoView, _chapterSelectView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Story); }

  private:
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<UnitInfoView> _unitInfoView;
    Ptr<ChapterSelectView> _chapterSelectView;
};

} // namespace Zav
