/*
 * Declares the screen that combines the category list with two areas, one for missions and one for
 * achievements, of which one is visible at a time. Whoever opens it passes a context with the
 * wanted category; the screen corrects that category if it has no tab and updates it with each
 * selection.
 */
#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/outgame/Enums.h"

namespace Zav {

class BeginnersButton;
class MissionCategoryListView;
class MissionTopView;
class NumberBadge;

/// The screen with missions and achievements, by category.
class MissionTopPresenter : public StandardSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    /// The selected category is kept here, so that it is restored when the player returns.
    struct Context {
        // The type is written with its namespace because the member has the same name and would
        // hide it.
        Shared::MissionCategory MissionCategory = Shared::MissionCategory::Daily;
    };

    static void Load(MissionCategory defaultCategory);

    using StandardSceneBase::InitializeAsync;
    // The context must not be null, and it is written to. The using-declaration above keeps the
    // overloads of the base class visible, which this one would otherwise hide.
    Task<> InitializeAsync(std::shared_ptr<Context> context);
    Task<> FinishOpenAsync() override;

    void SetTransitButtonInteractable(bool interactable);

    MODULES(StandardSceneBase, _characterModule)
    MORE_FIELDS(StandardSceneBase, _missionTopView, _missionView, _achievementView, _categoryListView, _beginnersButton,
                _characterMissionButton, _characterMissionBadge, _upArrow, _downArrow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_mission.jpg"; }
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Mission); }

  private:
    /// The categories that have a tab, with the number of collectable rewards.
    Task<std::vector<std::pair<MissionCategory, int>>> LoadCategoriesAsync();
    // The selection handler shares ownership of the context, so it stays valid while the handler
    // exists.
    void BindCategories(std::shared_ptr<Context> context);
    Task<> BindCharacterMissionsAsync();
    Task<> ShowCharacterAsync();
    void SwitchView(MissionCategory category);
    Task<> ShowCategoryAsync(MissionCategory category);

    Ptr<CharacterModule> _characterModule;
    Ptr<MissionTopView> _missionTopView;
    Ptr<GameObject> _missionView, _achievementView;
    Ptr<MissionCategoryListView> _categoryListView;
    Ptr<BeginnersButton> _beginnersButton;
    Ptr<Button> _characterMissionButton, _upArrow, _downArrow;
    Ptr<NumberBadge> _characterMissionBadge;
};

} // namespace Zav
