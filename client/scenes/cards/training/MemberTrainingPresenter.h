#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class MemberTrainingCarousel;
class MemberTrainingListView;
class TutorialNavigator;
enum class TrainingType;
struct CardListContext;

/// Lists the cards that can be trained in a chosen way, and opens the screen for it. Tab, toggle and scroll position
/// are restored when the player returns from a card.
class MemberTrainingPresenter : public StandardSceneBase {
  public:
    /// Clears the saved state of the list.
    static void InitTempData();
    void SaveBeforeNavigate(TrainingType type) const;

    Task<> InitializeAsync() override;
    Task<> CloseAsync() override;

    MORE_FIELDS(StandardSceneBase, _memberTrainingCarousel, _memberTrainingListView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "adv/ondemand/background/bg_chapter_10100.jpg"; }

  private:
    CardListContext CreateContext(TrainingType type) const;
    void ShowTab(TrainingType type);
    Task<> RestoreAsync();
    Task<> StartTutorialAsync();

    Ptr<MemberTrainingCarousel> _memberTrainingCarousel;
    Ptr<MemberTrainingListView> _memberTrainingListView;
    Ptr<TutorialNavigator> _textArrowNavigator; ///< shown while the tutorial points at a card
};

} // namespace Zav
