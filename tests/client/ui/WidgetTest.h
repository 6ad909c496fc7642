#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/player/Player.h"
#include "engine/core/Log.h"
#include "engine/input/Touches.h"
#include "engine/net/HttpServer.h"
#include "engine/scene/TreeBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "tests/framework/AssetEncryption.h"
#include "tests/shared/Tables.h"
#include "tests/support/ShellTest.h"

#include <gmock/gmock.h>

namespace Zav {

/// Templates of the game on a canvas, and a player of rank 2 with the cards 1 to 6. Card n shows character n and has
/// parameters of n × 100 at level 1; the cards 1 to 3 are of unit 1 and style 1, the others of unit 8 and style 2.
class WidgetTest : public ShellTest {
  protected:
    static constexpr int HiddenJacket = 99;

    WidgetTest() {
        Tables::Begin();
        TextureCache::Instance().ClearAll();
        Tables::Fill<CommonValueMaster>(R"([{"Type": "AvailableLatestNormalUnitId", "Value": 2}])");
        Tables::Fill<UserExpMaster>(R"([{"Level": 2, "DeckSupportCardNum": 2}, {"Level": 7, "DeckSupportCardNum": 3},
                                        {"Level": 6, "DeckSupportCardNum": 3}, {"Level": 9, "DeckSupportCardNum": 5}])");
        Tables::Fill<UnitMaster>(R"([{"Id": 1}, {"Id": 8, "ShortName": "GST"}])");
        Tables::Fill<AttributeMaster>(R"([{"Id": 1, "Name": "Glow"}, {"Id": 2, "Name": "Pulse"}])");
        Tables::Fill<RarityMaster>(R"([{"Id": 3, "StarCount": 3, "MaxLevels": [1, 10], "LimitBreakBonuses": [0]}])");
        std::string characters, cards;
        for (int id = 1; id <= 8; ++id) {
            characters += Format(
                R"(, {{"Id": {0}, "IdHistories": [{0}], "FirstName": "Name {0}", "UnitId": {1}, "InitOrder": {0}}})",
                id, id <= 3 ? 1 : 8);
            cards += Format(R"(, {{"Id": {0}, "CharacterId": {0}, "RarityId": 3, "AttributeId": {1},
                                   "MaxParameters": [{2}, {2}, {2}], {3}}})",
                            id, id <= 3 ? 1 : 2, id * 1000, Running());
        }
        // A better card of character 1.
        cards += R"(, {"Id": 11, "CharacterId": 1, "RarityId": 3, "AttributeId": 1, "MaxParameters": [9900, 0, 0]})";
        Tables::Fill<CharacterMaster>("[" + characters.substr(2) + "]");
        Tables::Fill<CardMaster>("[" + cards.substr(2) + "]");

        Player::SetData(std::make_shared<UserResponse>());
        Player::Edit().Profile = std::make_shared<UserProfile>();
        Player::Edit().Profile->Level.Value = 2;
        for (int id = 1; id <= 6; ++id)
            Give(id);
        for (int id = 1; id <= 7; ++id)
            Player::Edit().UserDecks[id] = std::make_shared<Deck>(Deck{id, "Deck", {1, 2, 3, 4}});
        Player::Edit().MainDeckId = 1;
        canvas.AddComponent<Canvas>();
        OfferPictures();
    }
    ~WidgetTest() override {
        RunFrames(20); // for pictures that are on their way
        EXPECT_EQ(Log::ErrorCount(), errorsBefore);
        Tables::End();
    }

    static std::shared_ptr<Card> Give(int id) {
        return Player::Edit().Cards()[id] = Card::CreateMinimumCard(id, CardIllustType::Normal);
    }
    /// The columns of a row that is in force.
    static std::string Running() {
        const DateTime now = DateTimeHelper::Now();
        return Format(R"("StartDate": {0}, "ReceptionCloseDate": {1}, "EndDate": {1})", now.AddDays(-1).Ticks(),
                      now.AddDays(1).Ticks());
    }
    /// Makes the pictures available for download. Their widths identify them: the id of the card or song, plus 100 for
    /// an upgraded card.
    void OfferPictures() {
        using namespace Zarodor::AssetManagement;
        const auto folder = Folders::TemporaryCache() / "server";
        OrderedMap<std::string, ServerItem> list;
        auto offer = [&](const std::string& path, int width) {
            const std::string picture = EncryptAsset(Bitmap(width, 1).EncodePng());
            WriteFileSafely(folder / (path + ".enc"), picture);
            list[path] = {.Revision = 1, .Size = int(picture.size())};
        };
        for (int id = 1; id <= 8; ++id) {
            offer(Format("ondemand/card_icon/card_icon_{0:000000000}_0.jpg", id), id);
            offer(Format("ondemand/card_bigIcon/card_bigIcon_{0:000000000}_0.jpg", id), id);
            offer(Format("adv/ondemand/chara_icon/adv_icon_{0:000}.png", id), id);
            offer(Format("music_jacket/music_jacket_{0:0000000}.jpg", id), id);
        }
        for (int id = 11; id <= 13; ++id)
            offer(Format("ondemand/stock_icon/stock_icon_{0:00000}.png", id), id);
        offer("ondemand/card_icon/card_icon_000000002_1.jpg", 102);
        offer("music_jacket/music_jacket_hidden.jpg", HiddenJacket);
        offer("ondemand/event/raid_boss/raid_boss_result_1.png", 1);
        offer("ondemand/event/raid_boss/Event_Raid_Result_BossName_1.png", 1);
        WriteFileSafely(folder / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
        RevisionManager::Instance().SetResourceUrl(pictureServer.emplace(folder).Url());
        Run([](Held) -> Task<> { co_await RevisionManager::Instance().UpdateServerRevisionAsync(1); });
    }

    template <class T> T& Make() {
        return AssetStore::BuiltIn()
            ->Load<Template>(std::string(T::TemplatePath))
            ->template Instantiate<T>(&canvas.transform());
    }

    /// Finds an object by its path, as templates do: names on the way may be left out.
    GameObject& At(std::string_view path) const {
        GameObject* object = &canvas;
        std::istringstream names{std::string(path)};
        for (std::string name; std::getline(names, name, '/');) {
            const GameObject* from = object;
            object = FindNearest(*object, [&](GameObject& other) { return &other != from && other.Name() == name; });
            if (!object)
                throw Error("there is no object " + std::string(path));
        }
        return *object;
    }
    bool IsShown(std::string_view path) const { return At(path).IsActiveInScene(); }
    /// The text of a label; empty while it is hidden.
    std::string TextAt(std::string_view path) const {
        const auto label = At(path).GetComponentInChildren<Label>();
        return label ? label->Text() : "";
    }
    /// The width of a picture; 0 without one, or while it is hidden.
    int PictureAt(std::string_view path) const {
        const auto image = At(path).GetComponentInChildren<RawImage>();
        return image && image->Texture() ? int(image->Texture()->Size().x) : 0;
    }
    std::string SpriteAt(std::string_view path) const {
        return At(path).GetComponent<Image>()->Sprite()->GetTexture()->Name();
    }

    /// Taps with a simulated finger, so that anything in front of the object blocks the tap.
    void Tap(std::string_view path, int frames = 1) {
        RunFrames(1);
        const RectTransform& rect = At(path).rect();
        const Rect area = rect.Rect();
        Touches::Press(0, rect.Position().XY() + (area.Min() + area.Max()) / 2 * canvas.transform().LocalScale().x);
        RunFrames(frames);
        Touches::Release(0);
        RunFrames(2);
    }
    /// The texts of the open popup, which is then closed.
    std::vector<std::string> ReadPopup() {
        Run([](Held) { return UntilPopupIsOpen(); });
        std::vector<std::string> texts;
        for (auto& label : Scenes::Find<Zarodor::Popup::Popup>()->GetComponentsInChildren<Label>())
            texts.push_back(label->Text());
        Buttons().back()->Button().Click();
        Run([](Held) -> Task<> { co_await While(PopupRoot::AnyPopup); });
        RunFrames(30); // until what was below the popup takes taps again
        return texts;
    }

    std::optional<HttpServer> pictureServer;
    GameObject& canvas = GameObject::CreateRect("Canvas");
    const int errorsBefore = Log::ErrorCount();
};

} // namespace Zav
