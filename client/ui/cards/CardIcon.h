#pragma once
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/effects/ShinyEffect.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/Enums.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/Card.h"

namespace Zav {

/// The small image of a card, with its labels and one number. The owner handles clicks; a long press opens the card's
/// details.
///
/// `SetDataAsync` does not reset shine, highlight, selection and growth mark, so cells of lists must set them every
/// time.
class CardIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardIcon";

    struct Settings {
        CardParameterType ParameterType = CardParameterType::CardLevel; ///< a type without a number shows the level
        bool ShowParameter = true;
        bool ShowDetailOnHold = true;
        /// Called before a long press opens the screen of a card that the player owns.
        std::function<void(const std::shared_ptr<Shared::Card>&)> OnBeforeOpenCardDetail = nullptr;

        static const Settings Default, NoDetail;
    };

    /// Completes when the image is loaded. The icon is empty for a null card.
    virtual Task<> SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings = Settings::Default,
                                CancellationToken cancellationToken = {});
    void SetEmptyData() { _icon->gameObject().SetActive(false); }
    const std::shared_ptr<Shared::Card>& Card() const { return _card; }

    /// Highlights what the card has in common with the bonus of an event.
    void PlayShinyEffect(EventSpecificBonusMaster::MatchType matchType);
    /// Shown until the card changes. Hidden without an event or a text.
    void ShowEventSpecialScoreBonus(EventType eventType, const std::string& text);
    void SetSelectedNotationActive(bool active) { _selectedNotation->SetActive(active); }
    /// Shows the mark of a card that the board game has improved.
    void ShowGrowthIcon(const Shared::Card& card, bool forceShow);

    const Event<>& OnClick() const { return _button->OnClick(); }
    bool IsPlayingScalingAnimation() const { return _button->IsPlayingScalingAnimation(); }
    bool Interactable() const { return _button->IsInteractable(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }

    void Awake() override;

    FIELDS(own(_button), _icon, _rarityFrame, _attributeIcon, _unitLogo, _rarityIcon, _stackCountIcons, _parameter,
           _parameterDisplay, _levelLabel, _shinyEffect, _attributeHighlightEffect, _selectedNotation, _textureSize,
           _bonusValue, optional(_growthIcon))

  protected:
    /// Updates everything except the image. Returns false for a null card.
    bool Apply(std::shared_ptr<Shared::Card> card, Settings settings);

    Ptr<RawImage> _icon; ///< the parent of everything else that belongs to the card

  private:
    void ShowParameter(CardParameterType type);
    Task<> ShineWithPictureAsync(bool shines);
    Task<> OpenDetailAsync();

    Ptr<HoldButton> _button;
    Ptr<RarityFrame> _rarityFrame;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<UnitLogo> _unitLogo;
    Ptr<RarityStarIcon> _rarityIcon;
    /// The first shows the stack count, each further one a count that is lower by one.
    std::vector<Ptr<CardStackCountIcon>> _stackCountIcons;
    Ptr<Label> _parameter, _levelLabel;
    Ptr<GameObject> _parameterDisplay; ///< contains both labels
    Ptr<ShinyEffect> _shinyEffect;
    Ptr<Animation> _attributeHighlightEffect;
    Ptr<GameObject> _selectedNotation, _growthIcon;
    CardIconTextureSize _textureSize = CardIconTextureSize::Normal;
    Ptr<Label> _bonusValue; ///< shown with its parent

    std::shared_ptr<Shared::Card> _card;
    Settings _settings;
    Zarodor::AutoCancellationTokenSource _shineCanceller{*this};
};

} // namespace Zav
