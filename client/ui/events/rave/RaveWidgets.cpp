/*
 * Draws a tier's emblem, a lounge figure that is loaded, posed and made to jump, and the player's
 * rave points. The figure depends on order: Awake records the resting place that PlaySpin returns
 * to, and poses have no effect until a first load has finished. The points are read from the
 * player's data again on each stamina update, so the widget keeps no copy that could grow stale.
 */
#include "client/ui/events/rave/RaveWidgets.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/controls/VoltageGauge.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::RaveTierIcon)
COMPONENT(Zav::RaveLoungeSD)
COMPONENT(Zav::RavePointModule)

namespace Zav {

void RaveTierIcon::SetData(int index) {
    // Index 0 stands for no picture: with four sprites, 1 to 3 are shown, while 0, 4 and negative
    // values hide the object.
    const bool exists = index > 0 && index < std::ssize(_sprites);
    gameObject().SetActive(exists);
    if (exists)
        _icon->SetSprite(_sprites[size_t(index)]);
}

// ---- figures

void RaveLoungeSD::Awake() { _targetPosition = _sdCharacterRect->LocalPosition(); }

void RaveLoungeSD::SetCharacterIconData(std::shared_ptr<Card> card, const std::string& name, Card::SDPose pose,
                                        bool useUserCloth) {
    if (!card) {
        // A load still under way would otherwise show the figure again after it has been hidden.
        _loadCanceller.Cancel();
        gameObject().SetActive(false);
        return;
    }
    _nameText->transform().Parent()->gameObject().SetActive(!name.empty());
    _nameText->SetText(name);
    LoadAsync(card->Master()->GetClothCardId(useUserCloth ? Player::Data()->CharacterClothes : OrderedMap<int, int>()),
              pose)
        .Forget();
}

Task<> RaveLoungeSD::LoadAsync(int clothId, Card::SDPose pose) {
    const CancellationToken token = _loadCanceller.Token();
    co_await _sdCharacter->LoadAsync(clothId, pose, token);
    // A cancelled load must stop here, or it would activate the object for a card that is no
    // longer wanted.
    if (token.IsCanceled())
        co_return;
    gameObject().SetActive(true);
    // A jump that is still playing starts the idle motion itself when it lands, so starting it
    // here would cut the spin short.
    if (!_sequence || !_sequence->IsPlaying())
        _sdCharacter->PlayIdle();
    _isCharacterSet = true;
}

void RaveLoungeSD::ChangePose(Card::SDPose pose) {
    if (_isCharacterSet)
        _sdCharacter->ChangePose(pose);
}

void RaveLoungeSD::PlaySpin(Card::SDPose pose, CancellationToken cancellation) {
    constexpr float Height = 120, Seconds = 0.4f;
    const Ptr<RaveLoungeSD> self = this;
    if (_sequence)
        _sequence->Stop();
    // A jump stopped halfway leaves the figure in the air. Putting it back makes the new jump
    // start and land at the resting place.
    _sdCharacterRect->SetLocalPosition(_targetPosition);
    ChangePose(pose);
    if (gameObject().IsActiveInScene())
        _sdCharacter->PlaySpin();
    Sequence jump;
    jump.Append(LocalJumpTo(*_sdCharacterRect, _targetPosition, Height, 1, Seconds));
    jump.AppendCallback([self] { self->_sdCharacter->PlayIdle(); });
    jump.TieTo(*this);
    _sequence = jump;
    jump.Wait(std::move(cancellation), WhenCanceled::CompleteQuietly).Forget();
}

// ---- points

void RavePointModule::Start() {
    Refresh();
    EveryStaminaUpdate().Subscribe([this] { Refresh(); }).AddTo(*this);
    AddSE(_pointPurchaseButton->OnClick()).Subscribe([] {
        StaminaRecoveryUseCase::ShowStaminaRecoveryPopupAsync(StaminaCategory::RavePoint).Forget();
    });
}

void RavePointModule::Refresh() {
    constexpr auto Point = StaminaCategory::RavePoint;
    // Before the player's data is there, the labels and the gauge keep what they show.
    if (!Player::Data())
        return;
    const StaminaManager stamina = PlayerStamina();
    // Rounded up to whole minutes, so 0:00 appears only when nothing is left to recover: 61.2
    // minutes become 62 and read 1:02.
    const int minutes = int(std::ceil(stamina.GetMaxRecoveryTime(Point).TotalMinutes()));
    const int current = stamina.GetCurrentValue(Point), max = StaminaManager::MaxCount(Point);
    SetInt(*_pointText, current);
    SetInt(*_pointMaxText, max);
    for (size_t i = 0; i < _gaugeBits.size(); ++i)
        _gaugeBits[i]->SetActive(int(i) < max);
    _pointTimeText->SetText(Format("{0}:{1:00}", minutes / 60, minutes % 60));
    _pointGauge->SetValue(current);
}

} // namespace Zav
