/*
 * Decides how each costume in the list relates to the player, and draws its cell. An entry wraps
 * either a card or a separate costume, and its status is computed once, in the constructor, from
 * the viewed id and the player's data. The entries must therefore be built anew when either
 * changes. A cell can be filled again for another entry, so UpdateData replaces what belonged to
 * the last one.
 */
#include "client/scenes/characters/clothes/CharacterClothSelectList.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"

COMPONENT(Zav::CharacterClothSelectListCell)
COMPONENT(Zav::CharacterClothSelectListManager)

namespace Zav {

using Status = CharacterClothSelectStatus;

Task<> BindClothImageAsync(Ptr<Image> image, int clothId, CancellationToken token) {
    co_await BindAsync(LoadSDImageAsync(Card::SDPose::Good, clothId), *image, token, true);
    // The image may be gone, or the request canceled, by the time the texture has loaded.
    if (image && !token.IsCanceled())
        image->SetNativeSize();
}

// Status comes last because GetClothStatus reads Card and Cloth, which are declared and so
// initialized before it.
CharacterClothSelectData::CharacterClothSelectData(int viewedClothId, CardMaster::Row card, ClothMaster::Row cloth)
    : Card(std::move(card)), Cloth(std::move(cloth)), Status(GetClothStatus(viewedClothId)) {}

int CharacterClothSelectData::ClothId() const { return Card ? Card->Id : Cloth->Id; }
std::string CharacterClothSelectData::Name() const { return Card ? Card->CardName : Cloth->ClothName; }

bool CharacterClothSelectData::IsOwned(int clothId) {
    return Player::Data()->Cards().contains(clothId) || Player::Data()->Inventory.Clothes.contains(clothId);
}

CharacterClothSelectStatus CharacterClothSelectData::GetClothStatus(int viewedClothId) const {
    const bool isViewed = ClothId() == viewedClothId;
    const bool isOwned =
        Card ? Player::Data()->Cards().contains(Card->Id) : Player::Data()->Inventory.Clothes.contains(Cloth->Id);
    // Ownership is tested first, so Settable, TryOn and CurrentSet imply it. With 12 worn and 30
    // viewed, 12 is CurrentSet and 30 is TryOn, or LockedTryOn if it is not owned.
    if (!isOwned)
        return isViewed ? Status::LockedTryOn : Status::Locked;
    const auto character = Card ? Card->Character() : Cloth->Character();
    const int worn = Zarodor::Extensions::GetOrDefault(Player::Data()->CharacterClothes, character->CharacterId());
    if (worn == ClothId())
        return Status::CurrentSet;
    return isViewed ? Status::TryOn : Status::Settable;
}

void CharacterClothSelectListCell::UpdateData(const CharacterClothSelectData& data) {
    const int id = data.ClothId();
    BindClothImageAsync(_icon, id, _canceller.Token()).Forget();
    PlayMarquee(*_loopText, data.Name(), _nameLoopTextCanceller.Token());

    // Handlers would pile up when the cell is filled again.
    _infoButton->OnClick().Clear();
    const Reward reward{.Category = data.Card ? RewardCategory::Card : RewardCategory::Cloth, .Id = id, .Num = 1};
    SetShowPopup<RewardAcquisitionPopup>(
        AddSE(_infoButton->OnClick()),
        [reward, confirmer = Context()->LoadSceneConfirmer](RewardAcquisitionPopup& popup) {
            return popup.ShowAsync(reward, confirmer);
        });

    // A costume is new until it has been worn or tried on. The badge stays visible the first time it is shown as such.
    const bool isNew = Context()->SaveData.IsNewCloth(id);
    // LockedTryOn does not count, so a costume that is not owned stays new.
    if (isNew && (data.Status == Status::CurrentSet || data.Status == Status::TryOn))
        Context()->SaveData.SetDisplayed(id);
    _newBadge->SetActive(isNew);
    // The objects follow the order of the enum: for TryOn, only index 3 is active.
    for (size_t i = 0; i < _statusObjects.size(); ++i)
        _statusObjects[i]->SetActive(i == size_t(data.Status));
}

} // namespace Zav
