/*
 * Runs the birthday hall screen. It fetches the hall info for the character in the context,
 * instantiates the background from an asset bundle and connects the flower stands and the tower on
 * it to popups. Buttons can be bound only once both the info and the background have arrived. Taps
 * on the public flower and the tower ask the server again, while the private flowers from the
 * first answer stay in memory and take over edited comments. The same code also sends comment
 * changes, turning two kinds of rejection into messages, and drives the clock and the monitor in
 * the background.
 */
#include "client/scenes/map/birthday/BirthdayHallPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sharing/ScreenShotUtility.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/scenes/map/birthday/BirthdayHallHelper.h"
#include "client/scenes/map/birthday/BirthdayHallParts.h"
#include "client/scenes/map/birthday/BirthdayHallPopups.h"
#include "client/ui/controls/InSceneLoading.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IBirthdayService.h"

namespace Zav {

class BirthdayHallDebugStarter : public CharacterDebugStarterBase<BirthdayHallPresenter> {
  protected:
    CharacterMaster::Row GetShowCharacter() override {
        return Zarodor::Extensions::RandomOrDefault(BirthdayHallHelper::GetCelebrants());
    }
};

} // namespace Zav

COMPONENT(Zav::BirthdayHallPresenter)
COMPONENT(Zav::BirthdayHallDebugStarter)
COMPONENT(Zav::MapBirthdayHallObjectHolder)
COMPONENT(Zav::BirthdayHallClockHandler)

namespace Zav {

using Zarodor::Input::InputBlockController;

// A hall counts if its character exists and its term is valid. The order is that of the master
// list, and a character with two valid halls would appear twice.
std::vector<CharacterMaster::Row> BirthdayHallHelper::GetCelebrants() {
    std::vector<CharacterMaster::Row> celebrants;
    for (const auto& hall : MapBirthdayHallMaster::GetList())
        if (const auto character = hall->Character(); character && IsValidTerm(*hall))
            celebrants.push_back(character);
    return celebrants;
}

// The length is not checked here: `maxLength` only fills in the message that is shown when the
// server finds the comment too long.
Task<bool> BirthdayHallHelper::EditCommentAsync(int flowerId, std::string newComment, int maxLength) {
    return SendCommentAsync(
        ApiClient::Create<IBirthdayService>().EditBirthdayFlowerCommentAsync(flowerId, std::move(newComment)),
        maxLength);
}

// Returns true if the call succeeded, and false after the player has closed or seen the message
// about a rejected comment. Other errors reach the caller as exceptions.
Task<bool> BirthdayHallHelper::SendCommentAsync(Task<> sending, int maxLength) {
    // Remembers the reason beyond the handler, because C++ does not allow `co_await` inside a
    // `catch` block. The popups therefore follow after it.
    bool isTooLong = false;
    try {
        co_await std::move(sending);
        co_return true;
    } catch (const RpcException& error) {
        isTooLong = error.Is(ApiStatusCode::StringLengthNotCorrect);
        if (!isTooLong && !error.Is(ApiStatusCode::StringNGWordIncluded))
            throw;
    }
    if (isTooLong)
        co_await Popup().ShowOkPopupAsync(Format(DefinedGameTextType::BirthdayCommentLengthLimit, maxLength));
    else
        co_await Popup().ShowApiErrorPopupAsync(int(ApiStatusCode::StringNGWordIncluded));
    co_return false;
}

// ---- the background

void MapBirthdayHallObjectHolder::Start() {
    Transform *canvas = nullptr, *monitor = nullptr;
    // Searches the whole tree below the root canvas by name. If several objects share a name, the
    // last one found is used.
    for (const auto& object : GetComponentInParent<Canvas>()->Root().GetComponentsInChildren<Transform>()) {
        if (object->Name() == "SafeAreaCanvas")
            canvas = object.Get();
        else if (object->Name() == "MoniterObject")
            monitor = object.Get();
    }
    if (!canvas || !monitor)
        return;
    // A scale near zero gives 1 instead of a division by zero or a huge factor.
    const auto inverse = [](float scale) { return std::abs(scale) < 1e-6f ? 1 : 1 / scale; };
    // Cancels out the canvas scale on each axis: a canvas scale of 0.8 gives the monitor 1.25, and
    // their product is 1.
    const Vector3 scale = canvas->LocalScale();
    monitor->SetLocalScale({inverse(scale.x), inverse(scale.y), inverse(scale.z)});
}

void BirthdayHallClockHandler::Update() {
    // Shorter than a second, so that the second hand does not visibly skip a step at a normal
    // frame rate.
    constexpr double TickSeconds = 0.3;
    if (Time::RealNow() < _nextTick)
        return;
    _nextTick = Time::RealNow() + TickSeconds;
    const DateTime now = DateTimeHelper::Now();
    // 60 steps of 6 degrees make a full turn, so 15 seconds give -90 degrees.
    _secondHand->SetLocalEulerAngles({0, 0, -6 * float(now.Second())});
    _minuteHand->SetLocalEulerAngles({0, 0, -6 * float(now.Minute())});
    // The hour hand also moves between the hours, by half a degree per minute. At 15:30 it is at
    // -30 * 3 - 0.5 * 30 = -105 degrees.
    _longHand->SetLocalEulerAngles({0, 0, -30 * float(now.Hour() % 12) - 0.5f * float(now.Minute())});
}

// ---- the screen

Task<> BirthdayHallPresenter::InitializeInternalAsync() {
    constexpr int LoadingSortOrder = 100;
    // Must come first: the request, the background path and the later popups all read `_master`.
    _master = MapBirthdayHallMaster::Get(_context->Character->CharacterId());
    const auto info = co_await OrLeaveEventAsync(
        ApiClient::Create<IBirthdayService>().GetBirthdayHallInfoAsync(_master->CharacterId));
    {
        // The block limits the loading display to the background load; it is released before the
        // buttons are bound.
        const auto loading = InSceneLoading::ShowWithUsing(LoadingSortOrder);
        _objectHolder = co_await LoadBackgroundAndGetHolderAsync();
    }
    _titleHeaderModule->UpdateData(DefinedGameTextType::BirthdayHall, _context->Character->FullName);
    if (_objectHolder)
        BindButtons(info);
    else
        BackButtonModule::CheckAndBack(); // not awaited, because it waits for the end of the current load
}

Task<Ptr<MapBirthdayHallObjectHolder>> BirthdayHallPresenter::LoadBackgroundAndGetHolderAsync() {
    const auto hall = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
        _master->GetBackgroundAssetFilePath());
    if (!hall)
        co_return nullptr;
    co_return hall->Instantiate(_mapTrans.Get()).GetComponent<MapBirthdayHallObjectHolder>();
}

void BirthdayHallPresenter::BindButtons(const BirthdayHallInfo& info) {
    AddSE(_objectHolder->PublicFlower().Button->OnClick()).Subscribe([this] { ShowPublicFlowerAsync().Forget(); });
    for (const auto& stand : _objectHolder->PrivateFlowers()) {
        // The id of a stand on the background is the id of its flower, so a stand without a match
        // belongs to a flower that the player does not have.
        const auto owned = std::ranges::find(info.OwnedPrivateFlowers, stand.Id, &PrivateBirthdayFlowerProfile::Id);
        const bool isOwned = owned != info.OwnedPrivateFlowers.end();
        // Switches the parent, so that whatever surrounds the button disappears with it.
        stand.Button->transform().Parent()->gameObject().SetActive(isOwned);
        // The handler needs its own copy, because `info` is gone by the time of a tap. All taps on
        // this stand share that copy, so a comment changed in the popup is there when it is opened
        // again.
        if (isOwned)
            AddSE(stand.Button->OnClick())
                .Subscribe([this, flower = std::make_shared<PrivateBirthdayFlowerProfile>(*owned)] {
                    ShowPrivateFlowerAsync(flower).Forget();
                });
    }
    if (const auto* tower = _objectHolder->Tower())
        AddSE(*tower).Subscribe([this] { ShowTowerAsync().Forget(); });
}

Task<> BirthdayHallPresenter::ShowPublicFlowerAsync() {
    const int flowerId = _objectHolder->PublicFlower().Id;
    const auto profiles =
        co_await ApiClient::Create<IBirthdayService>().GetPublicBirthdayFlowerInfoAsync(_master->CharacterId);
    co_await ShowPopupAsync<BirthdayHallPublicFlowerPopup>(flowerId, profiles);
}

Task<> BirthdayHallPresenter::ShowPrivateFlowerAsync(std::shared_ptr<PrivateBirthdayFlowerProfile> flower) {
    const auto block = InputBlockController::BlockWithUsing();
    const auto master = MapBirthdayFlowerMaster::Get(flower->Id);
    const auto picture = co_await CaptureHallAsync();
    co_await ShowPopupAsync<BirthdayHallPrivateFlowerSharePopup>(
        master, flower->Comment, picture, [flower](const std::string& comment) { flower->Comment = comment; });
}

// Takes the picture without the header and menu controls. They are hidden first and come back when
// the coroutine ends.
Task<std::shared_ptr<Texture>> BirthdayHallPresenter::CaptureHallAsync() {
    const std::vector<Ptr<FadeModuleBase>> modules{_backButtonModule, _titleHeaderModule, _statusHeaderModule,
                                                   _menuButtonModule};
    const auto show = [modules](bool isShown) {
        for (const auto& module : modules)
            if (module)
                module->ToggleShowUIs(isShown);
    };
    show(false);
    // Restores the controls after the capture has finished, and also if it throws.
    const Disposing restore = Disposable([show] { show(true); });
    co_return co_await ScreenShotUtility::CaptureAsTextureAsync();
}

Task<> BirthdayHallPresenter::ShowTowerAsync() {
    const auto clears = co_await ApiClient::Create<IBirthdayService>().GetBirthdayTowerInfoAsync(_master->TowerId);
    co_await ShowPopupAsync<BirthdayHallTowerClearPopup>(_context->Character, _master->TowerId, clears);
}

} // namespace Zav
