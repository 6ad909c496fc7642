#include "framework/adv/script/ADVCommandBase.h"

#include "engine/core/Text.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/variables/ADVInGameParameterManager.h"
#include "framework/adv/variables/ADVMessageParameterManager.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::ADV {

namespace {

auto& Registry() {
    static std::unordered_map<std::string_view, ADVCommandAttribute> registry;
    return registry;
}

} // namespace

CancellationToken ADVCommandBase::StopToken() const {
    if (FunctionProvider)
        return FunctionProvider->StopToken();
    const CancellationSource gone;
    gone.Cancel();
    return gone.Token();
}

Task<> ADVCommandBase::PauseAsync(std::function<bool()> isOver) const {
    const auto isSkipping = [] {
        const ADVPlayParams& params = ADVPlayParams::Instance();
        return params.IsSkipMode || params.IsSkipToSelection;
    };
    // The commands that set the stage for the end of a skip may pause, too.
    co_await Until([=, wasSkipping = isSkipping()] { return isOver() || (isSkipping() && !wasSkipping); }, StopToken());
}

Task<> ADVCommandBase::ForEachTargetAsync(std::string_view names, const std::function<Task<>(std::string)>& start) {
    std::vector<Task<>> tasks;
    for (std::string& name : Split(names, MultipleTargetString))
        tasks.push_back(start(std::move(name)));
    return WhenAll(std::move(tasks));
}

bool ADVCommandAttribute::Register(ADVCommandAttribute attribute) {
    attribute.TypeName.remove_prefix(attribute.TypeName.rfind(':') + 1);
    if (!Registry().emplace(attribute.CommandName, attribute).second)
        throw Error("two story commands have the keyword " + std::string(attribute.CommandName));
    return true;
}

const ADVCommandAttribute* ADVCommandAttribute::Find(std::string_view commandName) {
    return Extensions::GetOrNull(Registry(), commandName);
}

std::string ADVCommandExtensions::ConvertMessage(const ADVCommandBase& command, std::string message) {
    const auto provider = command.FunctionProvider;
    if (!provider)
        return message;
    if (const auto tokens = provider->Get<ADVInGameParameterManager>())
        message = tokens->ConvertText(message);
    if (const auto variables = provider->Get<ADVScenarioParameterManager>())
        message = variables->ReplaceWithParameter(message);
    if (const auto host = provider->Get<ADVMessageParameterManager>())
        message = host->ConvertMessage(message);
    return message;
}

} // namespace Zarodor::ADV
