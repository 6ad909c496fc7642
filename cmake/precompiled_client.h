// Headers that most files of the client include. A change to any of them recompiles the whole client, so list only
// those that rarely change. Each file still includes what it uses.
#include "cmake/precompiled.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/net/RpcChannel.h"
#include "engine/scene/Template.h"
#include "engine/sound/CuePlayer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "engine/wire/MessagePack.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/input/InputBlockController.h"
#include "framework/savedata/SaveData.h"
#include "framework/scene/SceneManager.h"
#include "framework/sound/SoundExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/LiveResult.h"
#include "shared/live/LiveStart.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/outgame/Missions.h"
#include "shared/player/UserResponse.h"
#include "shared/protocol/Headers.h"
#include "shared/protocol/Method.h"

// Instantiates the templates that nearly every screen uses, so that its file does not have to.
inline void InstantiateScreenTemplates() {
    using namespace engine;
    const auto describe = []<class... T> { (FieldTable::Entry(Ptr<T>()), ...); };
    describe.
    operator()<Animation, Button, CanvasGroup, GameObject, Image, Label, RawImage, RectTransform, Toggle, Transform>();
    const auto stream = []<class T>(T value) {
        Subject<T> subject;
        subject.Subscribe([](const T&) {});
        subject.Publish(value);
    };
    stream(Unit()), stream(0), stream(0.0f), stream(false), stream(std::string());
    ReactiveProperty<int>().SetValue(0), ReactiveProperty<float>().SetValue(0),
        ReactiveProperty<bool>().SetValue(false);
    std::vector<int>().push_back(0), std::vector<std::string>().push_back("");
    Done(0).Forget(), Done(false).Forget(), Done(std::shared_ptr<const Template>()).Forget();
    Subject<>().First().Forget();
}
