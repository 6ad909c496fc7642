/*
 * Puts characters on the preview stage as a row of Live2D models, as one model in the character
 * module, and as small figures in their poses. The row comes from a helper that returns its
 * manager once all the models are created, so a preview can then pick out single characters by
 * name and alter them. Two further previews open the popup for raised limits and change the
 * display option for lives.
 */
#include "client/data/options/Option.h"
#include "client/scenes/characters/chapters/ParameterLimitUnlockPopup.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/characters/SDCharacter.h"
#include "engine/scene/Template.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// All eight side by side, each with another motion and face.
Task<Ptr<Live2DCharacterManager>> ShowEveryoneAsync(int costume) {
    // Taken by place, one entry for each character, so a longer row needs as many more entries
    // here.
    constexpr const char* Animations[] = {"bounce_E@E_surprised", "nod_E@E_normal",      "tilt_E@E_smile", "bow",
                                          "shake_E@E_sad",        "lean_E@E_determined", "idle_E@E_smile", "idle_01"};
    const auto files = std::make_shared<AssetStore>(std::make_shared<AssetFolder>("tests/journeys/characters"));
    const Ptr<Live2DCharacterManager> stage =
        files->Load<Template>("Band")->Instantiate<Live2DCharacterManager>(&Preview::Stage());
    // The id serves both as the character's name on the stage and as part of the model's file
    // name: id 2 in costume 3 gives "2" and live2d_chara_0020003. Each model is awaited before the
    // next, so the loop below finds all of them.
    for (int id = 1; id <= 8; ++id)
        co_await stage->CreateCharacterAsync(Format("{0}", id), Format("live2d_chara_{0:D3}{1:D4}", id, costume),
                                             CharacterMaster::Get(id)->LiveVoiceFilePath());
    for (int place = 0; const auto& character : stage->CharacterControllers()) {
        // Subtracting 3.5 centres eight places around zero: the first stands at -812, the last at
        // 812, with 232 between neighbours.
        character->SetPositionX((float(place) - 3.5f) * 232);
        character->ShowAsync(0).Forget();
        character->PlayAnimation(Animations[place++], false);
    }
    stage->gameObject().SetName("Everyone");
    co_return stage;
}

Task<> ShowInModuleAsync(int characterId, Live2DUIChatCategory category, Live2DUIPosition position) {
    Preview::Stage().GetComponentInParent<Canvas>()->SetSortingOrder(0);
    // A module that is already loaded is used again; one is loaded only when there is none.
    auto module = SceneManager::GetModule<CharacterModule>();
    if (!module)
        module = co_await SceneManager::LoadModuleAsync<CharacterModule>();
    co_await module->ShowAsync(characterId, category, position);
}

} // namespace

PREVIEW(CharacterInCentre) { return ShowInModuleAsync(7, Live2DUIChatCategory::MenuCommon, Live2DUIPosition::Center); }
PREVIEW(CharacterAtLeft) { return ShowInModuleAsync(3, Live2DUIChatCategory::LoginBonus, Live2DUIPosition::Left); }

PREVIEW(StreetModels) { co_await ShowEveryoneAsync(1); }

PREVIEW(FilteredStageModels) {
    const auto stage = co_await ShowEveryoneAsync(3);
    stage->GetCharacter("1")->CrossFader->ApplyFilter("セピア", "", 0.2f, 1, 0);
    stage->GetCharacter("2")->CrossFader->ApplyFilter("暗所", "#202040", 0.2f, 1, 0);
    // The same filter and colour as on character 2, but with 0.36 and 0.1 in place of 1 and 0, so
    // the two neighbours show what these numbers change.
    stage->GetCharacter("3")->CrossFader->ApplyFilter("暗所", "#202040", 0.2f, 0.36f, 0.1f);
    stage->GetCharacter("4")->CrossFader->ApplyFilter("dusk", "#FFB090", 0.2f, 1, 0);
    stage->GetCharacter("5")->SetAutoLipSync(true);
}

PREVIEW(SmallFigures) {
    const auto figure = co_await Template::LoadAsync<SDCharacter>("ui/characters/SDCharacter");
    for (const Card::SDPose pose : ValuesOf<Card::SDPose>()) {
        SDCharacter& character = figure->Instantiate<SDCharacter>(&Preview::Stage());
        // The pose decides both place and card: value 0 stands at -450 with card 10001, value 1 at
        // 0 with card 20001, value 2 at 450 with card 30001.
        character.transform().SetLocalPosition({float(int(pose) - 1) * 450, -250});
        co_await character.LoadAsync(10001 + 10000 * int(pose), pose);
    }
}

/// Two characters have reached a rank that lets their parameters rise further.
PREVIEW(RisenLimits) {
    ParameterLimitUnlockPopup::Limits limits{{4, ParameterLevelMaster::Get(2)}, {7, ParameterLevelMaster::Get(2)}};
    return ParameterLimitUnlockPopup::ShowAsync(limits);
}

/// Has the next live show animated models.
PREVIEW(ModelsInLives) {
    // Opens nothing: the value changes in the current options and the task is done at once.
    Option::Current().CharacterDisplayInLiveIndex = int(CharacterDisplayMode::Live2D);
    return Done();
}

} // namespace Zav
