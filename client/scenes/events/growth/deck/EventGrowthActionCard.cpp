#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "engine/core/Time.h"

COMPONENT(Zav::EventGrowthActionCard)

namespace Zav {

Stream<GrowthActionCard> EventGrowthActionCard::OnClick() const {
    return _button->OnClick().Select([this](const Unit&) { return _model; });
}

Task<> EventGrowthActionCard::SetDataAsync(GrowthActionCard model, CancellationToken cancellationToken) {
    _model = model;
    const bool isEmpty = model.IsEmpty();
    _icon->gameObject().SetActive(!isEmpty);
    _moveCountFrame->gameObject().SetActive(!isEmpty);
    _emptyIcon->gameObject().SetActive(isEmpty);
    UpdateParameters();
    if (isEmpty)
        return Done();
    auto card = model.Card(*Player::Data());
    if (!card)
        card = Card::CreateMinimumCard(model.CardId, CardIllustType::Normal);
    return BindAsync(LoadIconImageAsync(*card, CardIconTextureSize::Big), *_icon, std::move(cancellationToken));
}

void EventGrowthActionCard::UpdateParameters() {
    for (const auto& label : _paramLabels)
        label->SetActive(false);
    if (_model.IsEmpty())
        return _level->SetText("");
    SetInt(*_moveCount, _model.MoveCount);
    _level->SetText(ToText(DefinedGameTextType::LevelUnit) + std::to_string(_model.Level));
    for (const auto& [position, value] : _model.GetMemberCardParameters(*Player::Data()))
        _paramLabels.at(size_t(position))->SetActive(true);
}

void EventGrowthActionCard::PlayShinyEffect(std::span<const GrowthMember> members,
                                            const GrowthSpecificBonusMaster* bonusMaster) {
    ShineWithPictureAsync(_model.ConvertSpecificBonusToMatchType(members, bonusMaster) ==
                          EventSpecificBonusMaster::MatchType::Character)
        .Forget();
}

Task<> EventGrowthActionCard::ShineWithPictureAsync(bool shines) {
    const CancellationToken isReplaced = _shineCanceller.Token();
    const double asked = Time::Now();
    if (shines)
        co_await Until([this] { return _icon->Texture() != nullptr; }, isReplaced);
    // In step with cards whose pictures were loaded earlier.
    _shinyEffect->SetInitialPlayDelay(float(asked - Time::Now()));
    _shinyEffect->SetEnabled(shines);
}

} // namespace Zav
