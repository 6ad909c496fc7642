#include "client/scenes/sugoroku/live/SugorokuVSLiveHandicapPopups.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::SugorokuVSLiveHandicapSelectPopup)
COMPONENT(Zav::SugorokuVSLiveHandicapConfirmPopup)

namespace Zav {

using Text = DefinedGameTextType;

// ---- the choice

std::array<SugorokuVSLiveHandicapSelectPopup::Choice, 4> SugorokuVSLiveHandicapSelectPopup::Choices() const {
    using enum SugorokuHandicapType;
    return {{{RestrictSkill, _skillToggle, _skillCover},
             {RestrictPassive, _passiveToggle, _passiveCover},
             {RestrictClubItem, _clubItemToggle, _clubItemCover},
             {ArrangeTotal, _arrangeTotalToggle, _arrangeCover}}};
}

Task<SugorokuHandicaps> SugorokuVSLiveHandicapSelectPopup::ShowAsync(SugorokuHandicaps handicaps) {
    _handicaps = handicaps;
    SetTitle(Text::HandicapSettingTitle);
    _arrangeTotalAnnotationText->SetText(ToText(Text::ArrangeTotalAnnotationMessage));
    for (const Choice& choice : Choices()) {
        choice.Switch->SetOnSilently(IsSelected(_handicaps, choice.Type));
        AddSE(choice.Switch->OnChanged()).Subscribe([this] { Update(); });
    }
    Update();
    co_return co_await SugorokuHelper::AskAsync(*this) ? _handicaps : handicaps;
}

bool SugorokuVSLiveHandicapSelectPopup::IsSelectedActivationOrEffect() const {
    return IsSelected(_handicaps, SugorokuHandicapType::RestrictPassive) ||
           IsSelected(_handicaps, SugorokuHandicapType::RestrictClubItem);
}

/// The adjusted total excludes the restrictions that it would contain.
bool SugorokuVSLiveHandicapSelectPopup::CanSelect(SugorokuHandicapType type) const {
    using enum SugorokuHandicapType;
    const bool isExcluded = type == ArrangeTotal ? IsSelectedActivationOrEffect()
                                                 : type != RestrictSkill && IsSelected(_handicaps, ArrangeTotal);
    const auto* handicap = FindHandicap(_handicaps, type);
    return handicap && handicap->CanChangeSelect && !isExcluded;
}

void SugorokuVSLiveHandicapSelectPopup::Update() {
    for (const Choice& choice : Choices())
        for (VersusHandicap& handicap : _handicaps)
            if (handicap.HandicapType == choice.Type)
                handicap.SetIsSelected(choice.Switch->IsOn());
    for (const Choice& choice : Choices()) {
        choice.Switch->SetInteractable(CanSelect(choice.Type));
        choice.Cover->SetActive(!CanSelect(choice.Type));
    }
    UpdateTotalBonusText();
}

void SugorokuVSLiveHandicapSelectPopup::UpdateTotalBonusText() {
    float bonus = 0;
    for (const VersusHandicap& handicap : _handicaps)
        if (handicap.IsSelected)
            bonus += SugorokuHelper::GetBonusValue(float(handicap.Master()->SuccessBonus),
                                                   handicap.Master()->BonusValueDivisor);
    _bonusText->SetText(bonus > 0 ? Format(Text::PlusPercentUpBonusPoint, bonus) : ToText(Text::None));
}

// ---- the demands

Task<> SugorokuVSLiveHandicapConfirmPopup::ShowAsync(SugorokuHandicaps handicaps) {
    using enum SugorokuHandicapType;
    SetTitle(Text::ChallengeConditions);
    const auto getValue = [&](SugorokuHandicapType type) {
        const auto* handicap = FindHandicap(handicaps, type);
        return handicap ? std::optional(handicap->Master()->HandicapValue) : std::nullopt;
    };
    const auto nameOf = [](const auto& row) { return row ? row->Name : std::string(); };
    if (const auto unit = getValue(RestrictUnit))
        _unitRestrictText->SetText(nameOf(UnitMaster::GetOrDefault(*unit)));
    if (const auto style = getValue(RestrictStyle))
        _styleRestrictText->SetText(nameOf(AttributeMaster::GetOrDefault(*style)));
    const bool noSkills = FindHandicap(handicaps, RestrictSkill), noPassives = FindHandicap(handicaps, RestrictPassive);
    if (noSkills || noPassives)
        _activationRestrictText->SetText(ToText(noSkills && noPassives ? Text::SkillAndPassiveNone
                                                : noSkills             ? Text::SkillNone
                                                                       : Text::PassiveNone));
    _effectRestrictText->SetText(
        ToText(FindHandicap(handicaps, RestrictClubItem) ? Text::ClubItemEffectNone : Text::None));
    const auto total = getValue(NeedTotal);
    _needTotalPowerText->SetText(total ? Format("{0} {1}", ToText(Text::More), *total) : ToText(Text::None));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
