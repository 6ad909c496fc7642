#include "client/ui/modules/ClubBackgroundModule.h"

#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/stage/lane/PreviewNoteManager.h"
#include "engine/core/Tween.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/player/Deck.h"

COMPONENT(Zav::ClubBackgroundModule)

namespace Zav {
namespace {

using Zarodor::AssetManagement::AssetBundleAssetLoader;
using Zarodor::Extensions::GetOrDefault;
using Zarodor::Extensions::ZipExecute;
using Zarodor::Scene::SceneManager;

/// Everything in the room lies on it.
constexpr int RoomLayer = 10;

void BringIntoRoom(const GameObject& object) {
    for (const Ptr<Transform>& part : object.GetComponentsInChildren<Transform>(true))
        part->gameObject().SetLayer(RoomLayer);
    for (const Ptr<SpriteRenderer>& picture : object.GetComponentsInChildren<SpriteRenderer>(true))
        PrepareForDrawing(picture->GetSprite());
}

void GoTo(Transform& object, Vector3 place, float duration) {
    if (duration > 0)
        LocalMoveTo(object, place, duration);
    else
        object.SetLocalPosition(place);
}

} // namespace

Task<Ptr<ClubBackgroundModule>> ClubBackgroundModule::GetInstanceAsync() {
    static Ptr<ClubBackgroundModule> instance;
    if (!instance)
        instance = co_await SceneManager::LoadModuleAsync<ClubBackgroundModule>(nullptr, false);
    instance->gameObject().SetActive(true);
    co_return instance;
}

void ClubBackgroundModule::Awake() {
    BringIntoRoom(gameObject());
    _previewCamera->SetLayer(RoomLayer);
}

Task<> ClubBackgroundModule::SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club, Card::SDPose pose,
                                      ItemPredicate effectPredicate) {
    SetPositionScreenFrameParents();
    if (clothIds.empty())
        clothIds = Player::Data()->MainDeck()->GetClothCardIds(Player::Data()->CharacterClothes);
    if (!club)
        club = std::make_shared<Club>(Player::Data()->GetClub());

    std::vector<Task<>> loads;
    for (size_t i = 0; i < _characters.size(); ++i)
        loads.push_back(_characters[i]->LoadAsync(i < clothIds.size() ? clothIds[i] : 0, pose));
    ApplyFormation(club->FormationId, 0);
    for (const auto& spot : ClubItemSpotMaster::GetList())
        if (auto item = GetOrDefault(club->Items, spot->Id))
            loads.push_back(AddAsync(spot->Id, std::move(item), effectPredicate));
        else
            Remove(spot->Id);
    co_await WhenAll(std::move(loads));
}

// ---- equipment

ClubBackgroundModule::SpotConfig ClubBackgroundModule::GetConfig(int spotId) const {
    const auto found = std::ranges::find(_configs, spotId, &SpotConfig::SpotId);
    return found == _configs.end() ? SpotConfig() : *found;
}

Task<> ClubBackgroundModule::AddAsync(int spotId, std::shared_ptr<ClubItem> item, ItemPredicate effectPredicate) {
    const SetItem wanted{item->Id, item->EffectIndex};
    if (GetOrDefault(_setItems, spotId) == wanted)
        co_return;
    const SpotConfig config = GetConfig(spotId);
    if (!config.DefaultSprite)
        co_return co_await PlaceObjectAsync(spotId, item, effectPredicate);
    if (!config.Renderer)
        co_return;
    const auto texture = co_await TextureCache::Instance().GetOrLoadAsync(item->Master()->GetTexturePath());
    if (!texture)
        co_return;
    if (item->Master()->SpotId == DjBoothId)
        co_await PlaceObjectAsync(spotId, item, effectPredicate);
    config.Renderer->SetSprite(std::make_shared<Sprite>(texture));
    _setItems[spotId] = wanted;
}

Task<> ClubBackgroundModule::PlaceObjectAsync(int spotId, std::shared_ptr<ClubItem> item,
                                              ItemPredicate effectPredicate) {
    const auto asset =
        co_await AssetBundleAssetLoader::Instance()->LoadAsync<Template>(Format("clubitem_{0:000000}", item->Id));
    Remove(spotId);
    if (!asset)
        co_return;
    auto& object = Template::WithRoot(asset, ClassOf<ClubItemObject>())->Instantiate<ClubItemObject>(&transform());
    _objects[spotId] = object;
    _setItems[spotId] = {item->Id, item->EffectIndex};
    BringIntoRoom(object.gameObject());
    object.Initialize(item);
    object.ToggleEffect(!effectPredicate || effectPredicate(object));
    if (const auto emptySpot = GetConfig(spotId).DefaultObject)
        emptySpot->SetActive(false);
}

void ClubBackgroundModule::Remove(int spotId) {
    _setItems.erase(spotId);
    if (const auto placed = _objects.extract(spotId))
        placed.mapped()->gameObject().Destroy();
    const SpotConfig config = GetConfig(spotId);
    if (config.Renderer)
        config.Renderer->SetSprite(config.DefaultSprite);
    if (config.DefaultObject)
        config.DefaultObject->SetActive(true);
}

void ClubBackgroundModule::Remove(const ItemPredicate& predicate, bool isDeleteDjBoothExpansionObject) {
    for (const auto& [spotId, object] : std::map(_objects))
        if (predicate(*object) && (spotId != DjBoothId || isDeleteDjBoothExpansionObject))
            Remove(spotId);
}

void ClubBackgroundModule::ToggleEffectAll(const ItemPredicate& predicate) {
    for (const auto& [spotId, object] : _objects)
        object->ToggleEffect(predicate(*object));
}

std::vector<Ptr<ClubItemObject>> ClubBackgroundModule::Objects() const {
    std::vector<Ptr<ClubItemObject>> objects;
    for (const auto& [spotId, object] : _objects)
        objects.push_back(object);
    return objects;
}

std::shared_ptr<Sprite> ClubBackgroundModule::GetCurrentSprite(int spotId) const {
    return GetConfig(spotId).Renderer->GetSprite();
}

// ---- people

void ClubBackgroundModule::SetActiveCharacters(bool isActive) {
    for (const Ptr<ClubCharacter>& character : _characters)
        character->gameObject().SetActive(isActive);
}

void ClubBackgroundModule::ApplyFormation(int index, float duration) {
    ZipExecute(
        _characters, _formations.at(size_t(index)).Positions,
        [&](const Ptr<ClubCharacter>& character, Vector3 place) { GoTo(character->transform(), place, duration); });
}

// ---- the view

void ClubBackgroundModule::SetPositionScreenFrameParents() {
    const float distance = -_previewCamera->transform().LocalPosition().z;
    const Vector3 low = _previewCamera->ScreenToWorld({0, 0, distance});
    const Vector3 high = _previewCamera->ScreenToWorld({Screen::Size().x, Screen::Size().y, distance});
    const float middle = (low.y + high.y) / 2;
    const Vector2 places[] = {{0, high.y}, {high.x, high.y}, {high.x, middle}, {high.x, low.y},
                              {0, low.y},  {low.x, low.y},   {low.x, middle},  {low.x, high.y}};
    ZipExecute(_screenFramePositions, places,
               [](const Ptr<Transform>& anchor, Vector2 place) { anchor->SetLocalPosition(Vector3(place, 0)); });
}

void ClubBackgroundModule::UpdateScreenFramePosition(Vector3 moveDistance, float duration) {
    GoTo(*_screenFrame, moveDistance, duration);
}

void ClubBackgroundModule::ActivateStaticBackground(Ptr<Camera> targetCamera) {
    DeactivateStaticBackground();
    if (!targetCamera)
        targetCamera = Camera::Main();
    if (!targetCamera)
        return;
    const Vector3 eye = targetCamera->transform().Position();
    const auto picture = std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), Name() + "_RT");
    Camera& camera = Copy(*_previewCamera, &transform());
    camera.transform().SetPosition(eye);
    camera.SetFieldOfView(targetCamera->FieldOfView());
    camera.SetTarget(picture);
    camera.Render();
    camera.gameObject().Destroy();
    ToggleEffectAll([](const ClubItemObject&) { return false; });

    const auto sprite = std::make_shared<Sprite>(picture);
    const float scale = -eye.z * std::tan(targetCamera->FieldOfView() / 2 * ToRadians) * 2 / sprite->Bounds().height;
    _staticBackgroundSprite->SetSprite(sprite);
    _staticBackgroundSprite->transform().SetPosition({eye.x, eye.y, 0});
    _staticBackgroundSprite->transform().SetLocalScale({scale, scale, scale});
    _staticBackgroundSprite->gameObject().SetActive(true);
}

void ClubBackgroundModule::DeactivateStaticBackground() {
    _staticBackgroundSprite->SetSprite(nullptr);
    _staticBackgroundSprite->gameObject().SetActive(false);
}

// ---- the preview of a live

Task<> ClubBackgroundModule::StartCheckLiveAsync(Ptr<RawImage> targetImage, bool isPreLive) {
    const auto view = co_await Template::LoadAsync<PreviewNoteManager>("ui/club/CheckLive");
    EndCheckLive();
    SetActiveCharacters(true);
    DeactivateStaticBackground();

    const Vector2 room = targetImage->rect().Size(), screen = Screen::Size();
    const Vector2 size = screen * (isPreLive ? room.y / screen.y : std::min(room.x / screen.x, room.y / screen.y));
    const auto picture = std::make_shared<RenderTexture>(int(size.x), int(size.y), Name() + "_RT");
    targetImage->SetTexture(picture);
    targetImage->rect().SetSize(size);

    _previewNoteManager = view->Instantiate<PreviewNoteManager>(&transform());
    _previewNoteManager->GetComponentInChildren<Camera>()->SetTarget(picture);
    co_await _previewNoteManager->InitializeAsync();
}

void ClubBackgroundModule::UpdateCheckLiveOption() {
    if (_previewNoteManager)
        _previewNoteManager->UpdateOption();
}

void ClubBackgroundModule::EndCheckLive() {
    if (_previewNoteManager)
        _previewNoteManager->gameObject().Destroy();
}

} // namespace Zav
