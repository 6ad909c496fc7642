/*
 * Shows the total power of the run's main members next to the caps on their growth. SetDeckData
 * takes the card ids from the model once. UpdateParameterData then looks these cards up in the
 * player's data, at first and again after each change, so that growth during the run reaches the
 * labels. Taps open and close the balloons, whose state is kept in SugorokuSaveData.
 */
#include "client/scenes/sugoroku/board/SugorokuMapDeckView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"

#include <numeric>

COMPONENT(Zav::SugorokuMapDeckView)

namespace Zav {

using Text = DefinedGameTextType;

void SugorokuMapDeckView::SetDeckData(const SugorokuMapLayoutModel& model, bool isBalloonActive) {
    // Empty slots are skipped. The ids are appended, so a second call would list the cards twice.
    for (const auto& card : model.MainCards())
        if (card)
            _cardIds.push_back(card->Id);
    // A balloon without a card stays closed and gets no tap handler.
    for (size_t i = 0; i < _textBalloons.size(); ++i) {
        _textBalloons[i]->SetActive(false);
        if (isBalloonActive && i < _cardIds.size())
            BindBalloon(i);
    }
    UpdateParameterData();
    Player::OnChange().Subscribe([this] { UpdateParameterData(); }).AddTo(*this);
}

void SugorokuMapDeckView::BindBalloon(size_t index) {
    const auto balloon = _textBalloons[index];
    balloon->SetActive(SugorokuSaveData::Load().GetIsOpenBalloons().at(index));
    // The new state is the opposite of what is on the screen. It is saved by index, and the next
    // BindBalloon starts from it.
    AddSE(_mainCards[index]->OnClick(), OutgameSE::Select).Subscribe([=] {
        const bool isOpen = !balloon->IsActive();
        SugorokuSaveData::Load().SaveIsOpenBalloon(int(index), isOpen);
        balloon->SetActive(isOpen);
    });
}

void SugorokuMapDeckView::UpdateParameterData() {
    const int highestTotal = GetValue(CommonValueType::SugorokuUpParameterMax);
    // Rates are stored in hundredths of a percent: 1250 becomes 12.5 and is shown as 12.50%.
    const double highestRate = GetValue(CommonValueType::SugorokuUpRateMax) / 100.0;
    for (size_t i = 0; i < std::min(_cardIds.size(), _mainCards.size()); ++i) {
        const auto card = Player::Data()->Cards().at(_cardIds[i]);
        _mainCards[i]->SetDataAsync(card, CardIcon::Settings::NoDetail).Forget();
        const double rate = card->SugorokuUpdateParameter ? card->SugorokuUpdateParameter->UpRateToDouble() : 0;
        const auto parameters = card->Master()->GetBaseMaxParameter(card->LimitBreakCount, rate);
        const int total = std::accumulate(parameters.begin(), parameters.end(), 0);
        // This check colours the title and the plain total. The total's cap and the rate's cap
        // have their own checks below, so one label can be red while another is not.
        const bool isLimited = IsSugorokuReachLimitParameter(*card);
        _textBalloonTitleBacks[i]->SetColor(isLimited ? _limitColor : _usualColor);
        _textBalloonTitles[i]->SetText(ToText(isLimited ? Text::SugorokuReachLimitParameter : Text::TotalValue));
        _cardTotalPowerTexts[i]->SetText(Format(isLimited ? "<color=#ff3232>{0}</color>" : "{0}", total));
        _totalPowerAbsoluteLimitNumberTexts[i]->SetText(
            Format(IsSugorokuReachLimitTotalValue(*card) ? "<color=#ff3232>{0}</color> / {1}" : "{0} / {1}", total,
                   highestTotal));
        _totalPowerRateLimitNumberTexts[i]->SetText(Format(IsSugorokuReachLimitTotalValueUpRate(*card)
                                                               ? "<color=#ff3232>(+{0:0.00}%</color> / +{1:0.00}%)"
                                                               : "(+{0:0.00}% / +{1:0.00}%)",
                                                           rate, highestRate));
    }
}

} // namespace Zav
