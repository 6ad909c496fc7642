/*
 * Holds one prize and loads its media in two stages. The constructor resolves the card and stamp,
 * LoadSymbolAsync fetches what the reels need, and LoadAsync fetches the rest when the effects
 * call for it or in the background. _state lets one caller load while others wait. A part that
 * fails is logged and left as it was, so a spin can go on with what there is.
 */
#include "client/scenes/events/slot/SlotRewardData.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "engine/core/Log.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

/// Returns false, and logs a warning, if it fails.
template <class T>
Task<bool> TryLoadAsync(std::shared_ptr<SlotRewardData> data, T SlotRewardData::* part, Task<T> load) {
    try {
        (*data).*part = co_await std::move(load);
        co_return true;
    } catch (const OperationCanceled&) {
        throw;
    } catch (const Error& error) { // the spin goes on without it
        Log::Warning(Format("A part of the slot machine's prize {0} is missing: {1}", data->Master->Id, error.what()));
        co_return false;
    }
}

} // namespace

SlotRewardData::SlotRewardData(SlotRewardMaster::Row master) : Master(std::move(master)) {
    // A card id without a master row counts as no card, since the effects and LoadAsync look up
    // master data through Card.
    if (Master->CardId > 0 && CardMaster::GetOrDefault(Master->CardId)) {
        Card = std::make_shared<Shared::Card>();
        Card->Id = Master->CardId;
    }
    if (Master->StampId > 0)
        Stamp = StampMaster::GetOrDefault(Master->StampId);
}

SlotRewardData::~SlotRewardData() {
    if (FlavorTextAcb)
        CueSheets::Remove(FlavorTextSheet());
}

std::string SlotRewardData::FlavorTextSheet() const {
    // The id is padded to nine digits: 12345 gives gacha_000012345. The destructor builds the same
    // name to remove the sheet.
    return Format("voice/ondemand/gacha/gacha_{0:000000000}", Master->CardId);
}

bool SlotRewardData::HasSameSymbol(const SlotRewardData& other) const {
    // Cards are compared by id, and a card never matches a plain item. Two items match by StockId
    // alone, so different amounts of one item share a symbol.
    return Card || other.Card ? Card && other.Card && Card->Id == other.Card->Id
                              : Master->StockId == other.Master->StockId;
}

Task<> SlotRewardData::LoadSymbolAsync() {
    if (Card)
        IconTexture = co_await LoadIconImageAsync(*Card);
    else if (const auto stock = StockMaster::GetOrDefault(Master->StockId))
        IconTexture = co_await TextureCache::Instance().GetOrLoadAsync(stock->GetFramelessIconPath());
}

Task<> SlotRewardData::LoadAsync() {
    // A caller that waited looks at the state again: after a success it returns, after a failure
    // it becomes the next to load.
    co_await While([this] { return _state == State::Loading; });
    if (_state == State::Loaded)
        co_return;
    _state = State::Loading;
    // Without this, an exception or a missing part would leave the state at Loading, and later
    // callers would wait forever. A finished load is Loaded by then and stays so.
    const Disposing end = Disposable([this] {
        if (_state == State::Loading)
            _state = State::Empty;
    });
    const auto self = std::static_pointer_cast<SlotRewardData>(shared_from_this());
    bool isComplete = true;
    // The &= operator does not short-circuit, so a failed part does not keep the later ones from
    // loading. A further attempt goes through all parts again.
    if (Stamp)
        isComplete &= co_await TryLoadAsync(self, &SlotRewardData::StampTexture,
                                            TextureCache::Instance().GetOrLoadAsync(Stamp->GetTexturePath()));
    if (Card) {
        isComplete &= co_await TryLoadAsync(self, &SlotRewardData::CardTexture, LoadCardImageAsync(*Card));
        isComplete &=
            co_await TryLoadAsync(self, &SlotRewardData::CardTransparentTexture, LoadTransparentImageAsync(*Card));
        const int characterId = Card->Master()->Character()->CharacterId();
        isComplete &=
            co_await TryLoadAsync(self, &SlotRewardData::VoicePlayer, CharacterVoicePlayer::CreateAsync(characterId));
        isComplete &= co_await TryLoadAsync(self, &SlotRewardData::FlavorTextAcb, LoadFlavorTextAsync());
    }
    if (isComplete)
        _state = State::Loaded;
}

Task<std::shared_ptr<const CueSheet>> SlotRewardData::LoadFlavorTextAsync() {
    const std::string sheet = FlavorTextSheet();
    // The file has to be on the device before its sheet can be added. The download takes the path
    // with its extension, the sheet only the name.
    const bool isDownloaded = co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + "/" + sheet + ".acb");
    co_return isDownloaded ? Zarodor::Sound::CriUtility::GetOrAddAcb(sheet, 0) : nullptr;
}

} // namespace Zav
