/*
 * Fills the song shop's list: it picks the songs on sale for the open tab, binds them to cells
 * with price, ownership and wish list state, and shows the balance that pays for the category. A
 * change of tab or of a filter ends in `UpdateView`, which selects the songs anew, marks them as
 * checked in the shared model and restores the tab's scroll position. A change of the player's
 * data refreshes just the balance. `Initialize` must come first, because the other methods need
 * the model and the tabs. Taps inside a cell leave the list as streams of songs.
 */
#include "client/scenes/shops/music/MusicShopListView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Flyout.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/masters/UnitMaster.h"
#include "shared/outgame/SongPrices.h"

COMPONENT(Zav::MusicShopListCell)
COMPONENT(Zav::MusicShopStockCell)
COMPONENT(Zav::MusicShopListView)

namespace Zav {
namespace {

struct ScrollPositions {
    std::map<MusicCategory, float> byCategory;
    float specialPurchase = 0;
};
// Kept outside the view, so that a view created later in the same login starts where the last one
// was left.
PerLogin<ScrollPositions> lastScrollPositions;

// Never returns null, so the callers may dereference the result at once.
StockMaster::Row GetStock(int id) {
    if (auto stock = StockMaster::GetOrDefault(id))
        return stock;
    throw Error(Format("{0}がStockMasterにありません", id));
}

bool IsForSale(const MusicMaster& music) {
    // Read once, so that both checks that depend on the time use the same moment.
    const DateTime now = DateTimeHelper::Now();
    return music.CanShow(*Player::Data(), now) && !music.IsLesson() && !music.IsVanticLesson() &&
           !music.HasUnlockInfo(now);
}

// A limited song without an exchange row fails this test and appears in no tab, because the
// category tabs leave out limited songs.
bool HasOwnPrice(const MusicMaster& music) {
    return music.IsLimitedUnlock && MusicCellExchangeMaster::GetOrDefault(music.Id);
}

} // namespace

// ---- cells

void MusicShopListCell::Awake() {
    for (const auto& button : {_previewButton, _previewStopButton, _wishlistButton})
        AddSE(button->OnClick());
}

void MusicShopListCell::UpdateData(const MusicMaster::Row& data) {
    const MusicShopModel& model = *Context();
    const MusicMaster& music = *data;
    // The new id is stored before the load starts. `LoadJacketAsync` may set it back to 0 when it
    // fails, and a later assignment here would undo that.
    if (std::exchange(_musicId, music.Id) != music.Id) { // only reload these for another song
        LoadJacketAsync(music.GetTexturePath(DateTimeHelper::Now())).Forget();
        PlayMarquee(*_title, music.Name, _titleCanceller.Token());
    }

    const bool isOwned = model.IsOwned(music.Id);
    _ownedMark->SetActive(isOwned);
    // In the player's own shop an owned song can still be selected; in another user's shop it
    // cannot.
    _button->SetInteractable(model.IsMe || !isOwned);
    _wishlistButton->gameObject().SetActive(CanPresent(music.Category) && !music.IsLimitedUnlock);
    _wishlistButton->SetInteractable(model.IsMe);
    // The bool serves as the index: false gives sprite 0, true gives sprite 1. `at` throws if
    // fewer are assigned.
    _wishlistImage->SetSprite(_wishlistSprites.at(model.IsWanted(music.Id)));
    _purchaseBonusButton->SetData(data);
    const bool isPlaying = model.PreviewId == music.Id;
    _previewButton->gameObject().SetActive(!isPlaying);
    _previewStopButton->gameObject().SetActive(isPlaying);

    const auto unit = music.Unit();
    const bool showsUnit = unit && unit->IsNormalUnit() && music.Category == MusicCategory::Cover;
    _unitLogo->gameObject().SetActive(showsUnit);
    if (showsUnit)
        _unitLogo->Show(*unit);

    const auto stock = GetStock(GetPurchaseStockId(music));
    BindFramelessIconAsync(*stock, *_stockImage).Forget();
    _price->SetText(std::to_string(GetPrice(music, *stock)));
}

Task<> MusicShopListCell::LoadJacketAsync(std::string path) {
    // Taken once, so that the check after a failure asks about this load and not about a later
    // one.
    const CancellationToken token = _jacketCanceller.Token();
    try {
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_jacket, token);
    } catch (...) {
        // After a cancellation the id may already belong to another song, so it is left alone.
        if (!token.IsCanceled())
            _musicId = 0; // so that the next binding tries again
        throw;
    }
}

void MusicShopStockCell::Initialize() {
    _detail->SetActive(false);
    Flyout::Bind(*_detail, *_detailButton);
}

// A category without a present stock has the id 0 there. Its usable number is then 0, the total
// equals the purchase stock, and the button for the details is hidden. With 3 usable and 5
// unusable medals the cell shows 8, and 3 and 5 in the details.
void MusicShopStockCell::UpdateCell(MusicCategory category) {
    const int purchaseId = GetPurchaseStockId(category), presentId = GetPresentStockId(category);
    const auto stock = StockMaster::GetOrDefault(presentId != 0 ? presentId : purchaseId);
    if (!stock)
        throw Error("購入用ストックIDがStockMasterに存在しません");
    const int usable = presentId != 0 ? Player::GetStockNum(presentId) : 0, unusable = Player::GetStockNum(purchaseId);
    BindFramelessIconAsync(*stock, *_stockImage).Forget();
    _stockName->SetText(stock->Name);
    // Widened first, because the sum of two ints could overflow.
    _amount->SetText(std::to_string(int64_t(usable) + unusable));
    _giftUsableAmount->SetText(std::to_string(usable));
    _giftUnusableAmount->SetText(std::to_string(unusable));
    _detailButton->gameObject().SetActive(presentId != 0);
    // A refresh for the same category leaves open details open.
    if (std::exchange(_category, category) != category)
        _detail->SetActive(false);
}

// ---- the list

void MusicShopListView::Initialize(std::shared_ptr<MusicShopModel> context, int openTab) {
    _model = std::move(context);
    Base::Initialize(_model);
    _stockCell->Initialize();
    _notOwnedOnly->SetOnSilently(_model->NotOwnedOnly());
    _wishlistOnly->SetOnSilently(_model->WishlistOnly());
    _wishList = _model->Wishlists;

    std::vector<std::string> names;
    // `names` and `_categories` grow together, so a tab's index is also its category's index.
    for (const auto category : ValuesOf<MusicCategory>())
        if (_model->IsMe ? CanPurchase(category) : CanPresent(category)) {
            _categories.push_back(category);
            names.push_back(Zarodor::Helpers::EnumHelper::GetName(category));
        }
    // Tests `IsForSale` and not `Passes`, so the filters cannot make this tab disappear. It adds a
    // name but no category, which is how `SelectTab` recognises it.
    if (MusicMaster::Any([](auto& music) { return HasOwnPrice(*music) && IsForSale(*music); }))
        names.push_back(ToText(DefinedGameTextType::SpecialMusicPurchase));
    // With four tabs, 9 becomes 3 and -1 becomes 0. At least one tab is required, or the upper
    // bound would lie below the lower one.
    openTab = std::clamp(openTab, 0, int(names.size()) - 1);
    AddSE(OnSelectChanged(_tab->Create(openTab, names), false), OutgameSE::TabButton, 1)
        .Subscribe([this](int index) { SelectTab(index); })
        .AddTo(*this);
    Player::OnChange().Subscribe([this] { ShowStock(); }).AddTo(*this);

    AddSE(_notOwnedOnly->OnChanged()).Subscribe([this](bool isOn) {
        _model->SetNotOwnedOnly(isOn);
        UpdateView();
    });
    AddSE(_wishlistOnly->OnChanged()).Subscribe([this](bool isOn) {
        _model->SetWishlistOnly(isOn);
        // The copy is renewed before the list is built. Switching the filter off needs none, as
        // `Passes` then ignores it.
        if (isOn)
            _wishList = _model->Wishlists;
        UpdateView();
    });
}

void MusicShopListView::SelectTab(int index) {
    // Must come before the fields change, or the old tab's position would be stored under the new
    // one. On the first call there is no category yet, and nothing is stored.
    CacheScrollPosition();
    // With three categories, the indices 0 to 2 are categories and 3 is the special tab.
    _isSpecialPurchase = index >= int(_categories.size());
    if (!_isSpecialPurchase)
        _currentCategory = _categories[size_t(index)];
    UpdateView();
}

void MusicShopListView::CacheScrollPosition() {
    if (_isSpecialPurchase)
        lastScrollPositions->specialPurchase = GetContentPosition();
    else if (_currentCategory)
        lastScrollPositions->byCategory[*_currentCategory] = GetContentPosition();
}

bool MusicShopListView::Passes(const MusicMaster& music) const {
    // The wish list filter looks at the copy, so a song taken off the list stays visible until the
    // filter is switched on again.
    return IsForSale(music) && !(_model->NotOwnedOnly() && _model->IsOwned(music.Id)) &&
           !(_model->WishlistOnly() && std::ranges::count(_wishList, music.Id) == 0);
}

std::vector<MusicMaster::Row> MusicShopListView::GetSpecialPurchaseMusics() const {
    return MusicMaster::Where([this](auto& music) { return HasOwnPrice(*music) && Passes(*music); }).ToList();
}

std::vector<MusicMaster::Row> MusicShopListView::GetMusics() const {
    auto musics = _isSpecialPurchase
                      ? GetSpecialPurchaseMusics()
                      : MusicMaster::Where([this](auto& music) {
                            return music->Category == _currentCategory && !music->IsLimitedUnlock && Passes(*music);
                        }).ToList();
    // Highest order first: 10, 30, 20 becomes 30, 20, 10. Songs with equal orders keep their
    // sequence.
    std::ranges::stable_sort(musics, std::greater(), &MusicMaster::DefaultOrder);
    return musics;
}

void MusicShopListView::UpdateView() {
    auto musics = GetMusics();
    // Has to precede the move of the list in the next statement.
    _model->SetChecked(musics);
    // For a category without a stored position, `operator[]` inserts 0, the top of the list.
    SetList(std::move(musics), _isSpecialPurchase ? lastScrollPositions->specialPurchase
                                                  : lastScrollPositions->byCategory[*_currentCategory]);
    ShowStock();
}

// Also runs when the player's data change, without touching the list. A tab must have been
// selected before, since `_currentCategory` is dereferenced.
void MusicShopListView::ShowStock() {
    _stockCell->gameObject().SetActive(!_isSpecialPurchase);
    if (!_isSpecialPurchase)
        _stockCell->UpdateCell(*_currentCategory);
}

void MusicShopListView::ListenTo(MusicShopListCell& cell) {
    Base::ListenTo(cell);
    const auto publish = [&](const Event<>& event, const MusicStream& stream) {
        event.Subscribe([this, &cell, &stream] {
            // Looked up at the tap and not at the subscription, because a cell can be bound to
            // another row in between.
            const MusicMaster::Row music = DataList()[cell.ID()];
            stream.Publish(music);
        });
    };
    publish(cell.OnPreview(), _onPreview);
    publish(cell.OnPreviewStop(), _onPreviewStop);
    publish(cell.OnToggleWishlist(), _onToggleWishlist);
}

} // namespace Zav
