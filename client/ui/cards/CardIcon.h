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

/// The small picture of a card, with its marks and one number. A click is for its owner, a long press opens the card's
/// details.
///
/// A new card leaves shine, highlight, selected mark and growth mark as they are: cells of lists set them every time.
class CardIcon : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/CardIcon";

    struct Settings {
        CardParameterType ParameterType = CardParameterType::CardLevel; ///< what has no number shows the level
        bool ShowParameter = true;
        bool ShowDetailOnHold = true;
        /// Before the screen is left for that of a card which the player owns.
        std::function<void(const std::shared_ptr<Shared::Card>&)> OnBeforeOpenCardDetail = nullptr;

        static const Settings Default, NoDetail;
    };

    /// Completes when the picture is there. Without a card the icon is empty.
    virtual Task<> SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings = Settings::Default,
                                CancellationToken cancellationToken = {});
    void SetEmptyData() { _icon->gameObject().SetActive(false); }
    const std::shared_ptr<Shared::Card>& Card() const { return _card; }

    /// Shows in what the card matches the bonus of an event.
    void PlayShinyEffect(EventSpecificBonusMaster::MatchType matchType);
    /// Until the next card. Nothing without an event or a text.
    void ShowEventSpecialScoreBonus(EventType eventType, const std::string& text);
    void SetSelectedNotationActive(bool active) { _selectedNotation->SetActive(active); }
    /// The mark of a card that the board game has raised.
    void ShowGrowthIcon(const Shared::Card& card, bool forceShow);

    const Event<>& OnClick() const { return _button->OnClick(); }
    bool IsPlayingScalingAnimation() const { return _button->IsScaling(); }
    bool Interactable() const { return _button->IsInteractable(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }

    void Awake() override;

    FIELDS(own(_button), _icon, _rarityFrame, _attributeIcon, _unitLogo, _rarityIcon, _stackCountIcons, _parameter,
           _parameterDisplay, _levelLabel, _shinyEffect, _attributeHighlightEffect, _selectedNotation, _textureSize,
           _bonusValue, optional(_growthIcon))

  protected:
    /// Shows all of a card but its picture. False without one.
    bool Apply(std::shared_ptr<Shared::Card> card, Settings settings);

    Ptr<RawImage> _icon; ///< what belongs to a card lies below it

  private:
    void ShowParameter(CardParameterType type);
    Task<> ShineWithPictureAsync(bool shines);
    Task<> OpenDetailAsync();

    Ptr<HoldButton> _button;
    Ptr<RarityFrame> _rarityFrame;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<UnitLogo> _unitLogo;
    Ptr<RarityStarIcon> _rarityIcon;
    std::vector<Ptr<CardStackCountIcon>> _stackCountIcons; ///< each counts one less than the one before
    Ptr<Label> _parameter, _levelLabel;
    Ptr<GameObject> _parameterDisplay; ///< holds both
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
