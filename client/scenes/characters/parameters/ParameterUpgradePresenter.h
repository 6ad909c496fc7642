#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "client/ui/characters/CharacterSceneBase.h"
#include "client/ui/upgrades/UpgradePresenterBase.h"
#include "engine/animation/TimelineDirector.h"

namespace Shared {
struct ParameterLevelMaster;
}

namespace Zav {

class CharacterRankView;
class Gauge;
class Tab;

/// The screen for increasing one of the three parameters of a character, which strengthens all cards of that character.
class ParameterUpgradePresenter : public UpgradePresenterBase {
  public:
    using UpgradePresenterBase::InitializeAsync;
    /// `index` is the parameter selected at first.
    Task<> InitializeAsync(std::shared_ptr<CharacterSceneContext> context, int index);
    Task<> FinishOpenAsync() override;

    void ChangeIndex(int index);

    MORE_FIELDS(UpgradePresenterBase, _characterSelectButton, _rankView, _limitText, _tab, many(3, _parameterTexts),
                many(3, _selectedFrames), _gauge, _nextLevelRemainingText, _beforeText, _afterText, _animationNoLevelUp,
                many(3, _animations), _characterRankButton, _characterRankRewardButton)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    bool CanUseItem(const StockMaster& stockMaster) const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    void UpdateView(int currentValue) override;
    Task<> ExecuteAsync() override;

  private:
    /// The player's parameter levels for the character.
    ParameterLevels Levels() const;
    void ShowLimit();
    void BindButtons();
    Task<> PlayAsync(bool isLevelUp);

    Ptr<Button> _characterSelectButton;
    Ptr<CharacterRankView> _rankView;
    Ptr<Label> _limitText; ///< describes the next limit, shown when the current one is reached
    Ptr<Tab> _tab;
    std::vector<Ptr<Label>> _parameterTexts;
    std::vector<Ptr<GameObject>> _selectedFrames;
    Ptr<Gauge> _gauge;
    Ptr<Label> _nextLevelRemainingText, _beforeText, _afterText;
    Ptr<TimelineDirector> _animationNoLevelUp;
    std::vector<Ptr<TimelineDirector>> _animations; ///< by parameter
    Ptr<Button> _characterRankButton, _characterRankRewardButton;

    std::shared_ptr<CharacterSceneContext> _context;
    int _index = 0;
    RowOf<ParameterLevelMaster> _limitLevel; ///< null while the rank is below every row
    std::optional<ExpDiffModel> _diffModel;
};

} // namespace Zav
