#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/BirthdayMasters.h"

namespace Zav {

class EventBirthdayModule;

/// The page for a character's birthday.
class BirthdayPagePresenter : public StandardSceneBase {
  public:
    static Task<> LoadAsync(BirthdayPageMaster::Row master);

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(BirthdayPageMaster::Row master);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    FIELDS(_backContainer, _frontContainer, _background, _period)

  private:
    Task<> LoadModuleAsync();
    Task<> ShowBackgroundAsync();
    void ShowPeriod();
    /// Asks once whether the player wants to try the navigation card.
    Task<> OfferTrialAsync();

    Ptr<Transform> _backContainer, _frontContainer; ///< for the page's own pictures behind and before the views
    Ptr<RawImage> _background;
    Ptr<Label> _period;

    BirthdayPageMaster::Row _master;
    Ptr<EventBirthdayModule> _module;
};

} // namespace Zav
