#include "client/ui/modules/ClubBackgroundModule.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/stage/lane/LiveLaneView.h"
#include "client/live/stage/lane/PreviewNoteManager.h"
#include "client/ui/effects/CanvasHider.h"
#include "client/ui/modules/ClubCustomizeDisc.h"
#include "engine/core/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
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

/// The layer of all objects in the club, which its cameras render.
constexpr int RoomLayer = 10;

void BringIntoRoom(const GameObject& object) {
    for (const Ptr<Transform>& part : object.GetComponentsInChildren<Transform>(true))
        part->gameObject().SetLayer(RoomLayer);
    for (const Ptr<SpriteRenderer>& picture : object.GetComponentsInChildren<SpriteRenderer>(true))
        PrepareForDrawing(picture->GetSprite());
}

void GoTo(Transform& object, Vector3 position, float duration) {
    if (duration > 0)
        LocalMoveTo(object, position, duration);
    else
        object.SetLocalPosition(position);
}

} // namespace

Task<Ptr<ClubBackgroundModule>> ClubBackgroundModule::GetInstanceAsync() {
    static Ptr<ClubBackgroundModule> instance;
    static bool isLoading;
    while (isLoading)
        co_await NextFrame();
    if (!instance) {
        isLoading = true;
        const Disposing end = Disposable([] { isLoading = false; });
        instance = co_await SceneManager::LoadModuleAsync<ClubBackgroundModule>(nullptr, false);
    }
    instance->gameObject().SetActive(true);
    co_return instance;
}

Task<> ClubBackgroundModule::InitializeAsync() {
    const auto stage = co_await AssetBundleAssetLoader::Instance()->LoadAsync<Template>("clubitem_default_stage");
    if (!stage || !IsAlive())
        co_return;
    GameObject& object = stage->Instantiate(&transform());
    BringIntoRoom(object);
    _configs.push_back({.SpotId = StageId, .DefaultObject = object});
}

void ClubBackgroundModule::OrderSetting::Apply() const {
    for (const Ptr<SpriteRenderer>& renderer : _renderers)
        renderer->SetSortingOrder(GetValue(_type));
}

void ClubBackgroundModule::Awake() { BringIntoRoom(gameObject()); }

Task<> ClubBackgroundModule::SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club, Card::SDPose pose,
                                      ItemPredicate effectPredicate) {
    const CancellationToken isOutdated = _setCanceller.Token();
    ResetScreenFramePosition();
    SetPositionScreenFrameParents();
    for (const OrderSetting& setting : _orderSettings)
        setting.Apply();
    if (clothIds.empty())
        clothIds = Player::Data()->MainDeck()->GetClothCardIds(Player::Data()->CharacterClothes);
    if (!club)
        club = std::make_shared<Club>(Player::Data()->GetClub());

    std::vector<Task<>> people;
    for (size_t i = 0; i < _characters.size(); ++i)
        people.push_back(_characters[i]->LoadAsync(i < clothIds.size() ? clothIds[i] : 0, pose));
    std::vector<Task<Delivery>> items;
    for (const auto& spot : ClubItemSpotMaster::GetList())
        items.push_back(LoadItemAsync(spot->Id, GetOrDefault(club->Items, spot->Id)));
    const auto deliveries = co_await WhenAll(std::move(items));
    if (!isOutdated.IsCanceled())
        ApplyFormation(club->FormationId, 0);
    for (const Delivery& delivery : deliveries)
        Place(delivery, effectPredicate);
    co_await WhenAll(std::move(people));
    if (isOutdated.IsCanceled())
        co_return;
    DeactivateStaticBackground();
    SetActiveCharacters(true);
}

// ---- items

ClubBackgroundModule::SpotConfig ClubBackgroundModule::GetConfig(int spotId) const {
    const auto found = std::ranges::find(_configs, spotId, &SpotConfig::SpotId);
    return found == _configs.end() ? SpotConfig() : *found;
}

Task<ClubBackgroundModule::Delivery> ClubBackgroundModule::LoadItemAsync(int spotId, std::shared_ptr<ClubItem> item) {
    const auto master = item ? ClubItemMaster::GetOrDefault(item->Id) : nullptr;
    if (!master)
        item = nullptr;
    Delivery delivery{.SpotId = spotId, .Item = item, .IsOutdated = _loads[spotId].Token()};
    if (!item || GetOrDefault(_setItems, spotId) == SetItem{item->Id, item->EffectIndex})
        co_return delivery;
    const SpotConfig config = GetConfig(spotId);
    if (config.DefaultSprite) {
        if (config.Renderer)
            delivery.Picture = co_await TextureCache::Instance().GetOrLoadAsync(master->GetTexturePath());
        if (!delivery.Picture || master->SpotId != DjBoothId)
            co_return delivery;
    }
    delivery.Object =
        co_await AssetBundleAssetLoader::Instance()->LoadAsync<Template>(Format("clubitem_{0:000000}", item->Id));
    co_return delivery;
}

void ClubBackgroundModule::Place(const Delivery& delivery, const ItemPredicate& effectPredicate) {
    const auto& [spotId, item, isOutdated, picture, asset] = delivery;
    if (isOutdated.IsCanceled())
        return;
    if (!item)
        return Clear(spotId);
    const SetItem wanted{item->Id, item->EffectIndex};
    const SpotConfig config = GetConfig(spotId);
    if (GetOrDefault(_setItems, spotId) == wanted || (config.DefaultSprite && !picture))
        return;
    Clear(spotId);
    if (picture)
        config.Renderer->SetSprite(std::make_shared<Sprite>(picture));
    if (picture || asset)
        _setItems[spotId] = wanted;
    if (!asset)
        return;
    auto& object = Template::WithRoot(asset, ClassOf<ClubItemObject>())->Instantiate<ClubItemObject>(&transform());
    _objects[spotId] = object;
    BringIntoRoom(object.gameObject());
    object.Initialize(item);
    object.ToggleEffect(!effectPredicate || effectPredicate(object) || spotId == _playingEffectSpotId);
    if (config.DefaultObject)
        config.DefaultObject->SetActive(false);
}

Task<> ClubBackgroundModule::AddAsync(int spotId, std::shared_ptr<ClubItem> item, ItemPredicate effectPredicate) {
    Place(co_await LoadItemAsync(spotId, item), effectPredicate);
}

void ClubBackgroundModule::Remove(int spotId) {
    _loads[spotId].Cancel();
    Clear(spotId);
}

void ClubBackgroundModule::Clear(int spotId) {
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

void ClubBackgroundModule::PlayEffectOneSpot(int spotId) {
    _playingEffectSpotId = spotId;
    for (const auto& [id, object] : _objects)
        object->ToggleEffect(id == spotId);
}

void ClubBackgroundModule::Update() {
    for (const auto& [disc, spotId] : {std::pair(_leftDisc, LeftDiscId), std::pair(_rightDisc, RightDiscId)})
        if (_isCheckView || _playingEffectSpotId == spotId)
            disc->StartRotate();
        else
            disc->StopRotate();
}

void ClubBackgroundModule::ToggleEffectAll(const ItemPredicate& predicate) {
    _restorePredicate = predicate;
    _playingEffectSpotId = 0;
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

// ---- characters

void ClubBackgroundModule::SetActiveCharacters(bool isActive) {
    for (const Ptr<ClubCharacter>& character : _characters)
        character->gameObject().SetActive(isActive);
}

Task<> ClubBackgroundModule::FadeCharactersAsync(float alpha, float totalTime) {
    std::vector<Task<>> fades;
    for (const Ptr<ClubCharacter>& character : _characters)
        fades.push_back(character->FadeAsync(alpha, totalTime));
    return WhenAll(std::move(fades));
}

void ClubBackgroundModule::ApplyFormation(int index, float duration) {
    if (size_t(index) >= _formations.size()) // tables and other players may have newer ones
        return;
    ZipExecute(_characters, _formations[size_t(index)].Positions,
               [&](const Ptr<ClubCharacter>& character, Vector3 position) {
                   GoTo(character->transform(), position, duration);
               });
}

// ---- views

Task<> ClubBackgroundModule::CheckClubAsync(Ptr<Transform> camera) {
    std::vector<Ptr<CanvasGroup>> canvases;
    for (const auto& canvas : Scenes::FindAll<Canvas>())
        if (const Ptr<CanvasGroup> group = Zarodor::Extensions::GetOrAddComponent<CanvasGroup>(canvas->gameObject());
            group->Alpha() > 0)
            canvases.push_back(group);
    if (!camera)
        co_return co_await CanvasHider::HideAsync(canvases);

    const ItemPredicate restore =
        _restorePredicate ? _restorePredicate : ItemPredicate(&ClubItemObject::IsAlwaysAnimate);
    ToggleEffectAll([](const ClubItemObject&) { return true; });
    ShowLiveView(true);
    _isCheckView = true;
    const float returnY = GetCameraHeight(*camera);
    MoveCamera(*camera, 0);
    LocalMoveToY(*_screenFrame, -(_discViewCamera == camera ? _discViewDefaultCameraPosY : returnY), AnimationDuration);

    co_await CanvasHider::HideAsync(canvases);

    ToggleEffectAll(restore);
    ShowLiveView(bool(_discViewCamera));
    _isCheckView = false;
    LocalMoveToY(*_screenFrame, 0, AnimationDuration);
    if (camera)
        MoveCamera(*camera, returnY);
}

Tween ClubBackgroundModule::MoveCamera(Transform& camera, float height) {
    _movedCamera = camera;
    _cameraHeight = height;
    return _cameraMove = LocalMoveToY(camera, height, AnimationDuration);
}

float ClubBackgroundModule::GetCameraHeight(const Transform& camera) const {
    return _movedCamera.Get() == &camera && _cameraMove.IsPlaying() ? _cameraHeight : camera.LocalPosition().y;
}

Task<> ClubBackgroundModule::DiscViewOpenAsync(Ptr<Transform> camera) {
    if (_discViewCamera == camera)
        return Done();
    _discViewCamera = camera;
    _discViewDefaultCameraPosY = GetCameraHeight(*camera);
    ShowLiveView(true);
    return MoveCamera(*camera, DiscViewPosY).Wait();
}

Task<> ClubBackgroundModule::DiscViewCloseAsync(Ptr<Transform> camera) {
    if (_discViewCamera != camera)
        return Done();
    _discViewCamera = nullptr;
    ShowLiveView(false);
    return MoveCamera(*camera, _discViewDefaultCameraPosY).Wait();
}

void ClubBackgroundModule::ShowLiveView(bool isShown) {
    _liveViewObject->SetActive(isShown);
    if (!isShown)
        return;
    if (!_liveViewObject->GetComponentInChildren<LiveLaneView>())
        BringIntoRoom(
            AssetStore::BuiltIn()->Load<Template>("ui/club/LiveView")->Instantiate(&_liveViewObject->transform()));
    _liveViewObject->GetComponentInChildren<LiveLaneView>()->UpdateView();
}

ClubBackgroundModule::Visibility ClubBackgroundModule::SetActiveTemp(Visibility isActive) {
    const auto exchange = [](GameObject& object, bool value) {
        const bool previous = object.IsActive();
        object.SetActive(value);
        return previous;
    };
    return {exchange(gameObject(), isActive.Module), exchange(*_liveViewObject, isActive.LiveView),
            exchange(_staticBackgroundSprite->gameObject(), isActive.StaticBackground)};
}

void ClubBackgroundModule::UpdateScreenFramePosition(const Camera& targetCamera, float duration) {
    UpdateScreenFramePosition(targetCamera.transform().Position() - _previewCamera->transform().Position(), duration);
}

void ClubBackgroundModule::SetPositionScreenFrameParents() {
    // A new camera each time: it adjusts itself to the screen only once, and the window may have changed its shape.
    Camera& camera = Copy(*_previewCamera, &transform());
    camera.gameObject().SetActive(true);
    const float distance = -camera.transform().LocalPosition().z;
    const Vector3 low = camera.ScreenToWorld({0, 0, distance});
    const Vector3 high = camera.ScreenToWorld({Screen::Size().x, Screen::Size().y, distance});
    camera.gameObject().SetActive(false);
    camera.gameObject().Destroy();

    const float middle = (low.y + high.y) / 2;
    const Vector2 places[] = {{0, high.y}, {high.x, high.y}, {high.x, middle}, {high.x, low.y},
                              {0, low.y},  {low.x, low.y},   {low.x, middle},  {low.x, high.y}};
    ZipExecute(_screenFramePositions, places,
               [](const Ptr<Transform>& anchor, Vector2 position) { anchor->SetLocalPosition(Vector3(position, 0)); });
}

void ClubBackgroundModule::UpdateScreenFramePosition(Vector3 moveDistance, float duration) {
    GoTo(*_screenFrame, moveDistance, duration);
}

void ClubBackgroundModule::ActivateStaticBackground(Ptr<Camera> targetCamera) {
    DeactivateStaticBackground();
    ShowLiveView(false);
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

// ---- live preview

Task<> ClubBackgroundModule::StartCheckLiveAsync(Ptr<RawImage> targetImage, bool isPreLive,
                                                 std::shared_ptr<const Option> option) {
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
    co_await _previewNoteManager->InitializeAsync(std::move(option));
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
