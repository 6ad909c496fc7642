// The game's commands for the story stage: fades, effects, layers, backgrounds, shakes, and starting a live.
#include "framework/adv/stage/StageCommands.h"

#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/AdvHelper.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/player/ADVCommandParameterDictionary.h"
#include "client/scenes/story/player/Effects.h"
#include "client/scenes/story/player/Pictures.h"
#include "engine/core/Text.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/messages/ADVViewMessageWindow.h"
#include "framework/adv/objects/ADVViewObjectManager.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"

#include <charconv>

namespace Zav {
namespace {

using Words = ADVCommandParameterDictionary;

/// Base of commands that can be attached to a message line, and are not accelerated by a tap on the message.
class StageCommand : public ADVCommandBase, public IADVSubCommand {
  public:
    // A cancel leaves a running fade or effect alone. LayerCommand overrides this again to pass
    // the cancel on to its manager.
    void DoCancelCommand() override {}

  protected:
    /// Lets the script continue at once, unless it has requested to wait.
    static Task<> Start(Task<> task, int waitFinish) { return waitFinish ? std::move(task) : Done(); }
};

/// ［背景Zav：card_chara_000010001_0］ also takes card illustrations as backgrounds.
class ADVCommandBackgroundImageZav final : public ADVCommandBackgroundImage {
  public:
    // The card is assigned on each run, before the base class shows the picture. For an ordinary
    // background FindCard returns nullopt, which also removes the card that an earlier command has
    // set.
    Task<> DoCommandAsync() override {
        Require<ADVViewBackgroundZav>()->Card = FindCard();
        return ADVCommandBackgroundImage::DoCommandAsync();
    }
    // The background name doubles as the file name: card_chara_000010001_0 gives
    // ondemand/card_chara/card_chara_000010001_0.jpg. Other names take the path of the base class.
    std::string GetBackgroundImageFilePath() override {
        return IsCard() ? "ondemand/card_chara/" + _backgroundName + ".jpg"
                        : ADVCommandBackgroundImage::GetBackgroundImageFilePath();
    }

  private:
    bool IsCard() const { return _backgroundName.find("card_chara_") != std::string::npos; }

    // Cuts the name at the underscores: card_chara_000010001_0 gives card, chara, 000010001 and 0,
    // hence the card with id 10001 and its normal illustration. A fourth piece other than 0
    // selects the limit break illustration.
    std::optional<Card> FindCard() const {
        const auto pieces = Split(_backgroundName, "_");
        Card card;
        // The count must be checked before pieces 2 and 3 are read, since a name such as
        // card_chara_1 has only three.
        if (!IsCard() || pieces.size() < 4)
            return std::nullopt;
        // Reads decimal digits, so leading zeros do not matter. Without a digit at the start,
        // card.Id keeps its initial value and the lookup below decides.
        std::from_chars(pieces[2].data(), pieces[2].data() + pieces[2].size(), card.Id);
        card.IllustType = pieces[3] == "0" ? CardIllustType::Normal : CardIllustType::LimitBreak;
        // An id that the master does not contain gives no card, but the picture is still looked
        // for in the card folder, because IsCard tests only the name.
        return CardMaster::GetOrDefault(card.Id) ? std::optional(card) : std::nullopt;
    }
};

/// ［フェードイン：黒、フェード：0.5、終了待ち：0］
template <FadeType Type> class FadeCommand final : public StageCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_transitionColor), Optional("フェード", _fadeTime), Optional("終了待ち", _waitFinish)};
    }
    Task<> DoCommandAsync() override {
        // FadeAsync is called before Start looks at the wait flag, so the flag decides only what
        // the script waits for. The script's seconds are scaled by the view speed first.
        return Start(Require<ADVFadeManager>()->FadeAsync(Type, _transitionColor, ScaleByViewSpeed(_fadeTime)),
                     _waitFinish);
    }

  private:
    std::string _transitionColor;
    float _fadeTime = 0.2f;
    // A flag: any value but 0 makes the script wait. Fades wait unless told otherwise, while
    // effects start with 0 and let the script go on.
    int _waitFinish = 1;
};
using ADVCommandFadeIn = FadeCommand<FadeType::FadeIn>;
using ADVCommandFadeOut = FadeCommand<FadeType::FadeOut>;

// Common part of showing and hiding a film over the screen. It translates the script's name into a
// path through the effect table, and the subclass does the rest in RunAsync.
class EffectCommand : public StageCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Optional("フェード", _fadeTime), Optional("終了待ち", _waitFinish)};
    }
    Task<> DoCommandAsync() override {
        // A name missing from the table is logged and skipped, so the story continues without the
        // effect. The path is dereferenced only after this test.
        if (const auto path = ADVTable::Find(ADVTable::Effect(), _objectName))
            return Start(RunAsync(*Require<ADVEffectManagerZav>(), *path), _waitFinish);
        ADVDebugLog::LogError("「" + _objectName +
                              "」フィルムが定義されていません。effect_tableファイルにて定義してください。");
        return Done();
    }

  protected:
    // Called only for a name found in the table; path is the table's value, not the name from the
    // script.
    virtual Task<> RunAsync(ADVEffectManagerZav& effects, const std::string& path) = 0;

    std::string _objectName;
    float _fadeTime = 0.2f;
    int _waitFinish = 0;
};

/// ［画面フィルム表示：fog、レイヤー：BeforeCharacter］
class ADVCommandShowEffect final : public EffectCommand {
  public:
    ADVCommandParams Params() override {
        // Extends the base list instead of replacing it, so the name, fade time and wait flag work
        // as they do for hiding.
        ADVCommandParams params = EffectCommand::Params();
        params.push_back(Required("レイヤー", _layer));
        return params;
    }

  private:
    Task<> RunAsync(ADVEffectManagerZav& effects, const std::string& path) override {
        // The text must be the name of an enumerator, such as BeforeCharacter. Any other text
        // throws before the effect is shown, unlike an unknown effect name, which is only logged.
        const auto layer = ParseEnum<ADVEffectLayer>(_layer);
        if (!layer)
            throw Error("「" + _layer + "」レイヤーが定義されていません！");
        return effects.ShowEffectAsync(path, int(*layer), ScaleByViewSpeed(_fadeTime));
    }

    std::string _layer;
};

/// ［画面フィルム非表示：fog］
class ADVCommandHideEffect final : public EffectCommand {
    Task<> RunAsync(ADVEffectManagerZav& effects, const std::string& path) override {
        // The effect is identified by its path, so the script must hide it with a name that leads
        // to the same table entry as the one that showed it.
        return effects.HideEffectAsync(path, ScaleByViewSpeed(_fadeTime));
    }
};

/// ［ウインドウ非表示：box、フェード：0］
class ADVCommandHideMessageWindow final : public StageCommand {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("フェード", _fade)}; }
    Task<> DoCommandAsync() override {
        ADVDebugLog::Log(Format("ウインドウ非表示コマンドを実行　オブジェクト名:{0} フェード:{1}", _objectName, _fade));
        const auto messages = Require<ADVMessageManager>();
        // The window is removed only after this fade has ended. _fade is a switch and not a number
        // of seconds: 0 hides the window at once, any other value uses the fixed FadeDuration
        // scaled by the view speed.
        co_await Require<ADVViewObjectManager>()->FadeAsync(
            _objectName, FadeType::FadeOut, _fade ? ScaleByViewSpeed(ADVViewObjectManager::FadeDuration) : 0);
        // The story may have been cancelled during the fade. Throwing here keeps the steps below
        // from changing the message windows afterwards.
        StopToken().ThrowIfCanceled();
        messages->RemoveMessageWindow(_objectName);
        // Asked for after the removal, because the target may then be a different window or none.
        // The text and speaker left in it are cleared.
        if (const auto window = messages->TargetWindow()) {
            window->Clear();
            window->ClearSpeaker();
        }
    }

  private:
    std::string _objectName;
    // 1 fades the window out, 0 hides it without a fade.
    int _fade = 1;
};

/// ［ライブへ移動：1］ ends the story, which continues after this line when the live has ended.
class ADVCommandMoveToLive final : public StageCommand {
  public:
    ADVCommandParams Params() override { return {Required(_liveID)}; }
    Task<> DoCommandAsync() override {
        // Taken before the first wait and checked after it, so that a skip made while the reader
        // is still on the last message prevents the live from starting.
        const CancellationToken stop = StopToken();
        co_await ADVStarterZav::WaitForReaderAsync(Find<ADVBacklogManager>());
        stop.ThrowIfCanceled(); // the player has skipped the rest
        ADVDebugLog::Log("「ライブへ移動」コマンドが実行されました");
        co_await AdvPlayer::MoveToLiveAsync(_liveID);
        // Reached only when the move has succeeded; an exception from MoveToLiveAsync leaves the
        // story in place. The instance is looked up after the wait, since there may be none by
        // then, and its destruction is not awaited by this command, which belongs to a story
        // itself.
        if (const auto story = ADVInstanceManager::Current())
            story->DestroyAsync().Forget();
    }
    /// A fast-forward must stop before the live.
    FastForwardMode FastForward() const override { return FastForwardMode::StopBefore; }

  private:
    int _liveID = 0;
};

/// ［ゆれ：Ilka＆box、時間：0.4、幅：20、回数：30］
class ADVCommandShakeZav final : public StageCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_objectName), Optional("時間", _duration), Optional("幅", _strength),
                Optional("回数", _vibrato)};
    }
    Task<> DoCommandAsync() override {
        const auto objects = Require<ADVViewObjectManager>();
        return ForEachTargetAsync(_objectName, [&](std::string name) {
            const auto object = objects->Get(name);
            // A target that is not on the stage counts as finished, so the other targets are still
            // shaken.
            if (!object)
                return Done();
            // The map creates an empty tween for a name that has not been shaken before. An
            // earlier shake of the same object is completed first, so that the new one does not
            // start from a displaced position.
            Tween& shake = (*_shakeTweens)[name];
            shake.Complete();
            // A width and a count of 0 together only end the running shake. If just one of them is
            // 0, a new shake is still started.
            if (_strength == 0 && _vibrato == 0)
                return Done();
            // The width applies equally to x and y; z stays 0, so the object does not move in
            // depth.
            shake = Shake(object->Body(), ScaleByViewSpeed(_duration), {_strength, _strength, 0}, _vibrato);
            return shake.Wait();
        });
    }

  private:
    // Keyed by object name and shared by all shake commands, because a later command has to find
    // and complete the tween that an earlier one started.
    static inline PerApplication<std::map<std::string, Tween>> _shakeTweens;

    std::string _objectName;
    float _duration = 0.24f, _strength = 50;
    int _vibrato = 50;
};

/// ［透過レイヤー：rain、fade_in、front、0.5］: the image, the transition, the layer and the seconds.
template <class Manager, const ADVTable::Table<int>& (*LayerTable)()>
class LayerCommand final : public StageCommand, public IADVResourceRequiredCommand {
  public:
    // The script passes all four values as one text, which Piece cuts up when they are needed.
    ADVCommandParams Params() override { return {Required(_layerParams)}; }
    Task<> DoCommandAsync() override {
        const auto layers = Require<Manager>();
        ADVDebugLog::Log(Format("{0}　コマンドを実行", layers->Keyword()));
        // The manager takes the values in another order than the script: image, layer, seconds,
        // transition. An unknown layer or transition and an unreadable time each become 0 instead
        // of an error.
        return layers->ShowImageAsync(ImagePath(), ADVTable::Find(LayerTable(), Piece(2)).value_or(0),
                                      ScaleByViewSpeed(ADVUtility::ParseFloat(Piece(3)).value_or(0)),
                                      ADVTable::Find(ADVTable::TransparentLayerTransition(), Piece(1)).value_or(0));
    }
    // Unlike the other commands here, a layer reacts to a cancel; its manager decides how.
    void DoCancelCommand() override { Require<Manager>()->DoCancelCommand(); }
    // Built by the same ImagePath as the picture shown, so the required resource and the displayed
    // one cannot differ.
    std::vector<std::string> GetResourcePaths() override { return {ImagePath()}; }

  private:
    // Counts from 0: in rain、fade_in、front、0.5 the piece 1 is fade_in and the piece 3 is 0.5. An
    // index past the end gives an empty text, so the script may leave out values at the end.
    std::string Piece(size_t index) const {
        const auto pieces = Split(_layerParams, "、");
        return index < pieces.size() ? pieces[index] : "";
    }
    // Picture layers and text layers share this folder and name table; they differ only in their
    // manager and layer table.
    std::string ImagePath() const {
        return ADVFolderPath::TransparentLayerFolderPath + "/" +
               ADVTable::Resolve(ADVTable::TransparentLayer(), Piece(0)) + ".png";
    }

    std::string _layerParams;
};
using ADVCommandTransparentLayer = LayerCommand<ADVTransparentLayerManager, ADVTable::TransparentLayerType>;
using ADVCommandTransparentTextLayer = LayerCommand<ADVTransparentTextLayerManager, ADVTable::TransparentTextLayerType>;

// The slide commands act on the one view that the manager holds, so moving and hiding need no
// background name.
class ADVCommandSlideBackgroundBase : public StageCommand {
  protected:
    Ptr<ADVViewSlideBackground> View() const { return Require<ADVSlideBackgroundImageManager>()->BackgroundView(); }

    // Kept as the script's text and converted by StringToVector2 when a command runs.
    std::string _positionStr = "(0, 0)";
};

/// ［スライド背景表示：rooftop、位置XY：(-1, 0)、拡大度：アップ］
class ADVCommandShowSlideBackground final : public ADVCommandSlideBackgroundBase, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_backgroundName), Optional("位置XY", _positionStr), Optional("拡大度", _scale)};
    }
    Task<> DoCommandAsync() override {
        ADVDebugLog::Log("スライド背景表示 コマンドを実行");
        // Registers the view under the background's name, so that commands which look up objects
        // by name, such as the shake, can reach it.
        Require<ADVViewObjectManager>()->Add(_backgroundName, View());
        return Require<ADVSlideBackgroundImageManager>()->ShowImageAsync(
            GetBackgroundImageFilePath(), AdvHelper::StringToVector2(_positionStr), Words::GetScaleValue(_scale));
    }
    std::string GetBackgroundImageFilePath() const {
        return ADVFolderPath::BackgroundFolderPath + "/" + ADVTable::Resolve(ADVTable::Background(), _backgroundName) +
               ".jpg";
    }
    // The same path that DoCommandAsync shows, so both follow the background table.
    std::vector<std::string> GetResourcePaths() override { return {GetBackgroundImageFilePath()}; }

  private:
    std::string _backgroundName, _scale = "ロング";
};

/// ［スライド背景移動：、位置XY：(1, 0)、速度：数値=200］ does not wait for the slide.
class ADVCommandMoveSlideBackground final : public ADVCommandSlideBackgroundBase {
  public:
    ADVCommandParams Params() override {
        return {Optional("位置XY", _positionStr), Optional("速度", _speed), Optional("イージング", _ease)};
    }
    Task<> DoCommandAsync() override {
        ADVDebugLog::Log("スライド背景移動 コマンドを実行");
        // A speed is either a number, as in 数値=200, or a word such as 中. The number wins if there
        // is one, but value_or evaluates its argument first, so GetSpeedValue is called with the
        // numeric form too.
        const float speed = Words::GetSpecificValue(_speed).value_or(Words::GetSpeedValue(_speed));
        View()
            ->SlideBackgroundAsync(AdvHelper::StringToVector2(_positionStr), speed, Words::GetEaseEnum(_ease))
            .Forget();
        return Done();
    }

  private:
    // Words of the script language, translated by the dictionary only when the command runs.
    std::string _speed = "中", _ease = "線形";
};

/// ［スライド背景非表示：］
class ADVCommandHideSlideBackground final : public ADVCommandSlideBackgroundBase {
  public:
    Task<> DoCommandAsync() override {
        ADVDebugLog::Log("スライド背景非表示 コマンドを実行");
        // Hides the image without a fade, so there is nothing to wait for.
        View()->HideImage();
        return Done();
    }
};

} // namespace
} // namespace Zav

// Each text is the word that a script line begins with, and has to match the scripts exactly. The
// two fades and the two layer commands are instances of one template each, registered under
// separate words.
ADV_COMMAND("背景Zav", Zav::ADVCommandBackgroundImageZav)
ADV_COMMAND("フェードイン", Zav::ADVCommandFadeIn)
ADV_COMMAND("フェードアウト", Zav::ADVCommandFadeOut)
ADV_COMMAND("画面フィルム表示", Zav::ADVCommandShowEffect)
ADV_COMMAND("画面フィルム非表示", Zav::ADVCommandHideEffect)
ADV_COMMAND("ウインドウ非表示", Zav::ADVCommandHideMessageWindow)
ADV_COMMAND("ライブへ移動", Zav::ADVCommandMoveToLive)
ADV_COMMAND("ゆれ", Zav::ADVCommandShakeZav)
ADV_COMMAND("透過レイヤー", Zav::ADVCommandTransparentLayer)
ADV_COMMAND("透過文字レイヤー", Zav::ADVCommandTransparentTextLayer)
ADV_COMMAND("スライド背景表示", Zav::ADVCommandShowSlideBackground)
ADV_COMMAND("スライド背景移動", Zav::ADVCommandMoveSlideBackground)
ADV_COMMAND("スライド背景非表示", Zav::ADVCommandHideSlideBackground)
