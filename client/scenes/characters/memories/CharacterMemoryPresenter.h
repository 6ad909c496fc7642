#pragma once
#include "client/scenes/characters/memories/CharacterMemoryCarousels.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/characters/CharacterSceneBase.h"

namespace Shared {
struct ConditionMaster;
struct EpisodeMaster;
} // namespace Shared

namespace Zav {

class CharacterAbstractView;
class CharacterBackgroundView;

/// Replays short stories with one character that the player has read elsewhere.
class CharacterMemoryPresenter : public CharacterSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    Task<> FinishOpenAsync() override;

    void UpdateCategory(EpisodeCategory category);
    std::vector<CharacterMemoryModel> CreateMapMemoryModel() const;
    std::vector<CharacterMemoryModel> CreateSugorokuMemoryModel() const;
    /// The event whose story unlocks an episode; empty if there is none.
    static std::string GetUnlockTriggerEventName(const Episode& episode);
    /// The episode that a condition requires to be read, or null.
    static RowOf<EpisodeMaster> GetUnlockTriggerEpisode(const ConditionMaster& condition);

    MORE_FIELDS(CharacterSceneBase, _memoryCarousel, _abstractView, _backgroundView, _characterSelectButton,
                _displayCategories, _categoryCarousel)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return "adv/ondemand/background/bg_chapter_10092.jpg"; }
    Task<> InitializeInternalAsync() override;

  private:
    static constexpr const char* BackgroundTexturePathFormat = "adv/ondemand/background/bg_adv_{0}.jpg";

    Task<> ShowCharacterAsync();
    Task<> PlayAsync(CharacterMemoryModel memory);

    Ptr<CharacterModule> _characterModule;
    Ptr<CharacterMemoryCarousel> _memoryCarousel;
    Ptr<CharacterAbstractView> _abstractView;
    Ptr<CharacterBackgroundView> _backgroundView;
    Ptr<Button> _characterSelectButton;
    std::vector<EpisodeCategory> _displayCategories;
    Ptr<EpisodeCategoryCarousel> _categoryCarousel;

    Disposable _subscription; ///< the listener for taps on a memory
    bool _isPlaying = false;
};

} // namespace Zav
