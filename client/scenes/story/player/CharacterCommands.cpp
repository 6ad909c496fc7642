// The commands for animated and flat characters. Most exist for both, as templates over the base class for each type.
#include "client/scenes/story/player/CharacterCommands.h"

#include "client/data/player/Player.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/player/ADVCommandParameterDictionary.h"
#include "client/scenes/story/player/ImageCharacters.h"
#include "client/ui/characters/Live2DCharacterController.h"
#include "client/ui/characters/Live2DCharacterManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/adv/sound/ADVSoundManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/ClothMaster.h"

#include <charconv>

namespace Zav {

Task<> ADVCommandCreateLive2DCharacter::DoCommandAsync() {
    const auto sound = Require<ADVSoundManager>();
    const auto character = co_await Require<Live2DCharacterManager>()->CreateCharacterAsync(
        _objectName, _modelName, sound->VoiceCueSheetName(), StopToken());
    if (!character)
        co_return;
    // Both registries hold checked handles, so removing the character also unregisters it.
    sound->AddCharacterVoiceController(_objectName, character);
    GameObject& display = character->CrossFader->CharaDisplay->gameObject();
    Require<ADVViewObjectManager>()->Add(_objectName,
                                         Zarodor::Extensions::GetOrAddComponent<ADVViewObjectBase>(display));
}

std::vector<std::string> ADVCommandCreateLive2DCharacter::GetResourcePaths() {
    return Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->GetDownloadPaths(_modelName);
}

void ADVCommandCreateLive2DCharacterZav::Initialize() {
    ADVDebugLog::Log("Live2Dキャラ作成Zav コマンドを実行");
    if (_modelName.empty())
        TakeClothesFromCard();
    else
        ChangeToSummerClothes();
}

// A model's number is the character's id with three digits, followed by the outfit. Odd and even outfits form pairs.
void ADVCommandCreateLive2DCharacterZav::ChangeToSummerClothes() {
    const auto summer = *AdvPlayer::CurrentPlayingSummerClothMaster;
    const std::string part = _modelName.substr(_modelName.rfind('_') + 1);
    const auto parse = [](std::string_view digits) -> std::optional<int> {
        int number = 0;
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
        return error == std::errc() && end == digits.data() + digits.size() ? std::optional(number) : std::nullopt;
    };
    const auto characterId = summer && part.size() >= 3 ? parse(part.substr(0, 3)) : std::nullopt;
    const auto character = characterId ? CharacterMaster::GetOrDefault(*characterId) : nullptr;
    if (!character || !character->IsAnyOf(summer->CharacterIds))
        return;
    std::string digits, letters;
    for (char c : part)
        (c >= '0' && c <= '9' ? digits : letters) += c;
    if (const auto number = parse(digits))
        _modelName = Format("live2d_chara_{0:0000000}{1}", int64_t(*number) + (*number % 2 ? 1 : -1), letters);
}

void ADVCommandCreateLive2DCharacterZav::TakeClothesFromCard() {
    const auto characterId = ADVTable::Find(ADVTable::CharacterId(), _objectName);
    if (!characterId)
        return;
    const auto isOfCharacter = [&](const CardMaster::Row& card) {
        return card->Character()->CharacterId() == *characterId;
    };
    const auto played = std::ranges::find_if(*ClothCards, isOfCharacter);
    if (const auto card = played != ClothCards->end() ? *played : CardMaster::FirstOrDefault(isOfCharacter))
        _modelName = Format("live2d_card_chara_{0:000000000}", card->GetClothCardId(Player::Data()->CharacterClothes));
}

namespace {

using Words = ADVCommandParameterDictionary;

constexpr float FadeTime = 0.2f;

/// Base of the commands that refer to a character by name. If there is no such character, the command is logged and
/// skipped.
template <class TManager, class TController> class CharacterCommandBase : public ADVCommandBase, public IADVSubCommand {
  public:
    using Manager = TManager;
    using Controller = Ptr<TController>;
    static constexpr std::string_view AllCharacters = "全部";

    Task<> DoCommandAsync() override {
        if (_objectName == AllCharacters && AcceptsAll())
            return DoCommandForAllAsync();
        if (const auto controller = Require<Manager>()->GetCharacter(_objectName))
            return DoCommandAsync(controller);
        ADVDebugLog::LogWarning("対象キャラクターが見つかりません: " + _objectName);
        return Done();
    }
    void DoCancelCommand() override {}

  protected:
    virtual Task<> DoCommandAsync(Controller controller) = 0;
    virtual bool AcceptsAll() const { return false; }
    virtual Task<> DoCommandForAllAsync() {
        std::vector<Task<>> tasks;
        for (const auto& controller : Require<Manager>()->CharacterControllers())
            tasks.push_back(DoCommandAsync(controller));
        return WhenAll(std::move(tasks));
    }

    /// Returns the named position, after fading out the character who stands there, unless that is `spared`.
    Task<Vector2> ClearPositionAsync(std::string positionName, std::string scaleName, float scaleUpCorrectPosY,
                                     Controller spared) {
        const auto manager = Require<Manager>();
        const Vector2 position(Words::GetCanvasPosX(positionName, manager->CanvasWidth()),
                               Words::GetCanvasPosY(_objectName, scaleName, manager->CharacterDisplayPositionY(),
                                                    manager->CanvasHeight(), scaleUpCorrectPosY));
        if (const auto occupant = manager->GetCharacterFromPosition(position.x); occupant && occupant != spared)
            co_await occupant->HideAsync(ScaleByViewSpeed(FadeTime), false);
        co_return position;
    }

    std::string _objectName;
};

class ADVCommandLive2DCharacterBase : public CharacterCommandBase<Live2DCharacterManager, Live2DCharacterController> {
  protected:
    Task<Vector2> PrepareChangePositionCommandAsync(std::string positionName, std::string scaleName,
                                                    Controller spared) {
        return ClearPositionAsync(std::move(positionName), std::move(scaleName), 0.4f, spared);
    }
};

class ADVCommandImageCharacterBase : public CharacterCommandBase<ImageCharacterManager, ImageCharacterController> {
  public:
    static constexpr std::string_view ProtagonistString = "主人公";

  protected:
    Task<Vector2> PrepareChangePositionCommandAsync(std::string positionName, std::string scaleName,
                                                    Controller spared) {
        if (positionName.find(ProtagonistString) == std::string::npos)
            return ClearPositionAsync(std::move(positionName), std::move(scaleName), 0, spared);
        const auto manager = Require<Manager>();
        const auto character = manager->GetCharacter(_objectName);
        character->rect().SetAsLastSibling();
        return Done(Words::GetMainCharacterPosition(positionName, *manager, *character));
    }
};

/// ［Live2Dキャラ表示：Ilka、位置：左、アニメーション：nod_E@E_smile、拡大度：アップ］ does not wait for the fade.
template <class Base> class ShowCommand final : public Base {
  public:
    ADVCommandParams Params() override {
        return {Base::Required(this->_objectName), Base::Required("位置", _position),
                Base::Optional("アニメーション", _animation), Base::Optional("拡大度", _scale)};
    }

  private:
    Task<> DoCommandAsync(Base::Controller controller) override {
        ADVDebugLog::Log("キャラ表示 コマンドを実行");
        const Vector2 position = co_await this->PrepareChangePositionCommandAsync(_position, _scale, nullptr);
        controller->SetPositionX(position.x);
        controller->SetPositionY(position.y);
        controller->ScaleToAsync(Words::GetScaleValue(_scale), 0, Ease::Linear).Forget();
        controller->ShowAsync(ScaleByViewSpeed(FadeTime)).Forget();
        controller->PlayAnimation(_animation, false);
    }

    std::string _position, _animation = "default@default", _scale = "ロング";
};

/// ［Live2Dキャラ非表示：全部、フェード：0.5］
template <class Base> class HideCommand final : public Base {
  public:
    ADVCommandParams Params() override {
        return {Base::Required(this->_objectName), Base::Optional("フェード", _fade)};
    }

  private:
    bool AcceptsAll() const override { return true; }
    Task<> DoCommandAsync(Base::Controller controller) override {
        return controller->HideAsync(ScaleByViewSpeed(_fade), false);
    }

    float _fade = FadeTime;
};

/// ［Live2Dキャラ移動：Ilka、位置：右、速度：遅、イージング：OutSine］ moves sideways only.
template <class Base> class MoveCommand final : public Base {
  public:
    ADVCommandParams Params() override {
        return {Base::Required(this->_objectName), Base::Required("位置", _position), Base::Optional("速度", _speed),
                Base::Optional("イージング", _ease)};
    }

  private:
    Task<> DoCommandAsync(Base::Controller controller) override {
        const Vector2 position = co_await this->PrepareChangePositionCommandAsync(_position, "", controller);
        co_await controller->MoveToAsync(position.x, Words::GetSpeedValue(_speed), Words::GetEaseEnum(_ease));
    }

    std::string _position, _speed = "中", _ease = "線形";
};

/// ［Live2Dキャラアニメーション：Ilka、アニメーション：bow］
template <class Base> class AnimationCommand final : public Base {
  public:
    ADVCommandParams Params() override {
        return {Base::Required(this->_objectName), Base::Required("アニメーション", _animation)};
    }

  private:
    Task<> DoCommandAsync(Base::Controller controller) override {
        controller->PlayAnimation(_animation, false);
        return Done();
    }

    std::string _animation;
};

/// ［Live2Dキャラ削除：Ilka］ waits for the fade only when it removes everybody.
template <class Base> class RemoveCommand final : public Base {
  public:
    ADVCommandParams Params() override {
        return {Base::Required(this->_objectName), Base::Optional("フェード", _fade)};
    }

  private:
    using Manager = Base::Manager;

    bool AcceptsAll() const override { return true; }
    Task<> DoCommandForAllAsync() override {
        return this->template Require<Manager>()->RemoveAllCharactersAsync(ScaleByViewSpeed(_fade));
    }
    Task<> DoCommandAsync(Base::Controller) override {
        this->template Require<Manager>()->RemoveCharacterAsync(this->_objectName, ScaleByViewSpeed(_fade)).Forget();
        return Done();
    }

    float _fade = FadeTime;
};

using ADVCommandShowLive2DCharacter = ShowCommand<ADVCommandLive2DCharacterBase>;
using ADVCommandHideLive2DCharacter = HideCommand<ADVCommandLive2DCharacterBase>;
using ADVCommandMoveLive2DCharacter = MoveCommand<ADVCommandLive2DCharacterBase>;
using ADVCommandPlayLive2DCharacterAnimation = AnimationCommand<ADVCommandLive2DCharacterBase>;
using ADVCommandRemoveLive2DCharacter = RemoveCommand<ADVCommandLive2DCharacterBase>;
using ADVCommandShowImageCharacter = ShowCommand<ADVCommandImageCharacterBase>;
using ADVCommandHideImageCharacter = HideCommand<ADVCommandImageCharacterBase>;
using ADVCommandMoveImageCharacter = MoveCommand<ADVCommandImageCharacterBase>;
using ADVCommandPlayImageCharacterAnimation = AnimationCommand<ADVCommandImageCharacterBase>;
using ADVCommandRemoveImageCharacter = RemoveCommand<ADVCommandImageCharacterBase>;

/// ［Live2Dキャラ表情：Ilka、表情：E_smile］
class ADVCommandPlayLive2DCharacterExpression final : public ADVCommandLive2DCharacterBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Required("表情", _expression)}; }

  private:
    Task<> DoCommandAsync(Controller controller) override {
        controller->PlayExpression(_expression);
        return Done();
    }

    std::string _expression;
};

/// ［Live2Dキャラボイス：Ilka、キュー名：hello］ plays a voice with the next message. If voices are off, the mouth
/// moves while the message is typed.
class ADVCommandPlayLive2DCharacterVoice final : public ADVCommandLive2DCharacterBase {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("キュー名", _cueName), Optional("リップシンク", _lipSync)};
    }

  private:
    Task<> DoCommandAsync(Controller controller) override {
        const auto messages = Require<ADVMessageManager>();
        if (!ADVPlayParams::Instance().PlayWithoutVoice) {
            messages->AddVoicePlayback(controller->StartVoice(_cueName, _lipSync > 0));
            messages->AppendVoiceAction(
                [sound = Require<ADVSoundManager>(), cue = _cueName] { sound->PlayLogVoice(cue); });
        } else if (_lipSync > 0) {
            const auto setLipSync = [controller](bool on) {
                return [controller, on] {
                    if (controller)
                        controller->SetAutoLipSync(on);
                };
            };
            messages->OnStartRunningMessage = setLipSync(true);
            messages->OnMessageShowingCompleted = setLipSync(false);
        }
        return Done();
    }

    std::string _cueName;
    int _lipSync = 1;
};

/// ［Live2Dキャラフィルム：全部、フィルム：セピア］
class ADVCommandTintLive2DCharacter final : public ADVCommandLive2DCharacterBase {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Required("フィルム", _filterName), Optional("顔隠し範囲", _maskRange),
                Optional("顔隠し境界ぼかし値", _borderBlur)};
    }
    Task<> DoCommandAsync() override {
        if (ADVTable::CharacterTint().contains(_filterName))
            return ADVCommandLive2DCharacterBase::DoCommandAsync();
        ADVDebugLog::LogError("「" + _filterName +
                              "」フィルムが定義されていません。character_tint_tableファイルにて定義してください。");
        return Done();
    }

  private:
    bool AcceptsAll() const override { return true; }
    Task<> DoCommandAsync(Controller controller) override {
        controller->CrossFader->ApplyFilter(_filterName, ADVTable::CharacterTint().at(_filterName),
                                            ScaleByViewSpeed(FadeTime), _maskRange, _borderBlur);
        return Done();
    }

    std::string _filterName;
    float _maskRange = 1, _borderBlur = 0;
};

/// ［画像キャラ作成：Teo、キャラ名：adv/mini/teo］
class ADVCommandCreateImageCharacter final : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("キャラ名", _templateName)}; }
    Task<> DoCommandAsync() override {
        return Require<ImageCharacterManager>()->CreateCharacterAsync(_objectName, _templateName, StopToken());
    }

  private:
    std::string _objectName, _templateName;
};

/// ［漫符表示：Teo、スタイル：music、位置：左左上］
class ADVCommandShowEmote final : public ADVCommandBase, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Optional("スタイル", _style), Optional("位置", _position)};
    }
    Task<> DoCommandAsync() override {
        const auto manager = Find<ImageCharacterManager>();
        if (!manager)
            ADVDebugLog::LogError("ImageCharacterManager が見つかりません");
        else if (const auto character = manager->GetCharacter(_objectName))
            co_await character->ShowEmoteAsync(IconPath(), _position, 1.2f, ScaleByViewSpeed(0.15f));
        else
            ADVDebugLog::LogError("対象キャラクターが見つかりません: " + _objectName);
    }
    std::vector<std::string> GetResourcePaths() override { return {IconPath()}; }

  private:
    std::string IconPath() const {
        return ADVFolderPath::EmoteFolderPath + "/" + ADVTable::Find(ADVTable::EmoteIcon(), _style).value_or("") +
               ".png";
    }

    std::string _objectName, _style, _position = "左左上";
};

/// ［漫符非表示：Teo］
class ADVCommandHideEmote final : public ADVCommandImageCharacterBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("フェード", _fade)}; }

  private:
    Task<> DoCommandAsync(Controller controller) override {
        return controller->HideEmoteAsync(ScaleByViewSpeed(std::max(_fade, 0.f)));
    }

    float _fade = FadeTime;
};

} // namespace
} // namespace Zav

ADV_COMMAND("Live2Dキャラ作成", Zav::ADVCommandCreateLive2DCharacter)
ADV_COMMAND("Live2Dキャラ作成Zav", Zav::ADVCommandCreateLive2DCharacterZav)
ADV_COMMAND("Live2Dキャラ表示", Zav::ADVCommandShowLive2DCharacter)
ADV_COMMAND("Live2Dキャラ非表示", Zav::ADVCommandHideLive2DCharacter)
ADV_COMMAND("Live2Dキャラ移動", Zav::ADVCommandMoveLive2DCharacter)
ADV_COMMAND("Live2Dキャラアニメーション", Zav::ADVCommandPlayLive2DCharacterAnimation)
ADV_COMMAND("Live2Dキャラ表情", Zav::ADVCommandPlayLive2DCharacterExpression)
ADV_COMMAND("Live2Dキャラボイス", Zav::ADVCommandPlayLive2DCharacterVoice)
ADV_COMMAND("Live2Dキャラ削除", Zav::ADVCommandRemoveLive2DCharacter)
ADV_COMMAND("Live2Dキャラフィルム", Zav::ADVCommandTintLive2DCharacter)
ADV_COMMAND("画像キャラ作成", Zav::ADVCommandCreateImageCharacter)
ADV_COMMAND("画像キャラ表示", Zav::ADVCommandShowImageCharacter)
ADV_COMMAND("画像キャラ非表示", Zav::ADVCommandHideImageCharacter)
ADV_COMMAND("画像キャラ移動", Zav::ADVCommandMoveImageCharacter)
ADV_COMMAND("画像キャラアニメーション", Zav::ADVCommandPlayImageCharacterAnimation)
ADV_COMMAND("画像キャラ削除", Zav::ADVCommandRemoveImageCharacter)
ADV_COMMAND("漫符表示", Zav::ADVCommandShowEmote)
ADV_COMMAND("漫符非表示", Zav::ADVCommandHideEmote)
