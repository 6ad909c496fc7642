#pragma once
#include "client/scenes/cards/ISingleCardPresenter.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Shared {
struct EpisodeMaster;
}

namespace Zav {

class CardDetailAffectionView;
class CardDetailButtonView;
class CardDetailStackView;
class CardDetailView;
class CardIllustExpandView;
class CardIllustView;
class CardTitleView;
class Tab;

/// The details of one of the player's cards, with buttons for everything that can be done with it.
class CardDetailPresenter : public StandardSceneBase, public ISingleCardPresenter {
  public:
    using StandardSceneBase::InitializeAsync;
    /// Shows the player's own card with the same id, if there is one.
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(StandardSceneBase, _cardTitleView, _cardIllustView, _cardIllustExpandView, _cardDetailView,
                _cardDetailButtonView, _tab, _affectionView, _stackView)

  protected:
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_member_detail.jpg"; }

  private:
    void UpdateView();
    void BindButtons();
    void BindGrowth();
    void ShowEpisode();
    void ShowTabs();

    Task<> ChangeIllustTypeAsync();
    /// Null removes the profile card.
    Task<> SetProfileCardAsync(std::shared_ptr<Card> profileCard);
    Task<> ReadEpisodeAsync(RowOf<EpisodeMaster> episode);
    Task<> ResetSkillAsync();
    void ShowNextPose();

    Ptr<CardTitleView> _cardTitleView;
    Ptr<CardIllustView> _cardIllustView;
    Ptr<CardIllustExpandView> _cardIllustExpandView;
    Ptr<CardDetailView> _cardDetailView;
    Ptr<CardDetailButtonView> _cardDetailButtonView;
    Ptr<Tab> _tab;
    Ptr<CardDetailAffectionView> _affectionView;
    Ptr<CardDetailStackView> _stackView;

    std::shared_ptr<Card> _card;
    Card::SDPose _pose = Card::SDPose::Normal;
};

} // namespace Zav
