#pragma once
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/ADVFunctionProvider.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Zarodor::ADV {

class ADVCommandBase;
using ADVCommandList = std::vector<std::shared_ptr<ADVCommandBase>>;

/// A field of a command that the parser fills.
struct ADVCommandParamAttribute {
    std::string_view Name; ///< empty for the main value, which follows the keyword
    bool IsRequired;
    std::variant<std::string*, int*, float*, bool*> Field;
};
using ADVCommandParams = std::vector<ADVCommandParamAttribute>;

/// What a command does while the story fast-forwards to the next choice.
enum class FastForwardMode {
    Skip,       ///< runs `DoSkipCommandAsync`
    Run,        ///< runs normally
    StopBefore, ///< ends the fast-forward, then runs normally
    StopAfter,  ///< runs normally, then ends the fast-forward
};

/// One step of a script. See README.md for how to add one.
class ADVCommandBase : public Retained {
  public:
    /// Joins several object names in one parameter.
    static constexpr std::string_view MultipleTargetString = "＆";

    /// Where the parser found a command.
    struct Origin {
        std::shared_ptr<const std::string> Label; ///< file and scene
        int Line = 0;                             ///< in the file
        std::string_view Keyword;                 ///< empty for a message
        std::string_view TypeName;                ///< the class name without namespaces
    };

    /// Null when the script is parsed without being played.
    Ptr<ADVFunctionProvider> FunctionProvider;
    Origin Source;

    virtual Task<> DoCommandAsync() = 0;
    /// The fast-forward form.
    virtual Task<> DoSkipCommandAsync() { return Done(); }
    /// Runs once, after the parameters are filled and before nested commands are attached.
    virtual void Initialize() {}

    /// The fields that the script sets. Of two with the same name, the later one counts.
    virtual ADVCommandParams Params() { return {}; }
    virtual FastForwardMode FastForward() const { return FastForwardMode::Skip; }
    /// Whether the command still runs when the story resumes behind it, as the creation of a window must.
    virtual bool SurvivesCut() const { return false; }

    /// Cancelled when the story ends; pass it to every wait.
    CancellationToken StopToken() const;

  protected:
    template <class T> static ADVCommandParamAttribute Required(T& field) { return {{}, true, &field}; }
    template <class T> static ADVCommandParamAttribute Required(std::string_view name, T& field) {
        return {name, true, &field};
    }
    template <class T> static ADVCommandParamAttribute Optional(T& field) { return {{}, false, &field}; }
    template <class T> static ADVCommandParamAttribute Optional(std::string_view name, T& field) {
        return {name, false, &field};
    }

    /// The story's manager of this type, or null.
    template <class T> ADVFunctionProvider::Handle<T> Find() const {
        return FunctionProvider ? FunctionProvider->Get<T>() : nullptr;
    }
    /// Like `Find`, but a missing manager fails the command.
    template <class T> ADVFunctionProvider::Handle<T> Require() const {
        auto manager = Find<T>();
        if (!manager)
            throw Error(std::string("the story has no ") + typeid(T).name());
        return manager;
    }

    /// Holds the story until the condition is true. A reader who starts to skip does not wait for it.
    Task<> PauseAsync(std::function<bool()> isOver) const;

    /// Starts an operation for each name in a list joined by `MultipleTargetString`, and waits for all.
    static Task<> ForEachTargetAsync(std::string_view names, const std::function<Task<>(std::string)>& start);
};

/// A command that contains the following lines, up to the end marker.
class IADVCommandNest {
  public:
    virtual ~IADVCommandNest() = default;
    virtual void SetNestedCommands(ADVCommandList commandList) { _nestedCommandList = std::move(commandList); }
    const ADVCommandList& NestedCommandList() const { return _nestedCommandList; }

  private:
    ADVCommandList _nestedCommandList;
};

/// A command that may be attached to a message line.
class IADVSubCommand {
  public:
    virtual ~IADVSubCommand() = default;
    /// Jumps to the command's end state, because the reader tapped the message through.
    virtual void DoCancelCommand() = 0;
};

/// A command whose files are downloaded before the story plays.
class IADVResourceRequiredCommand {
  public:
    virtual ~IADVResourceRequiredCommand() = default;
    virtual std::vector<std::string> GetResourcePaths() = 0;
};

/// A command that reads or writes story variables.
class IADVCommandRefParams {
  public:
    virtual ~IADVCommandRefParams() = default;
    virtual std::vector<std::string> ParamNames() const = 0;
};

/// Binds a keyword to a command class; written with `ADV_COMMAND`.
struct ADVCommandAttribute {
    std::string_view CommandName;
    std::string_view TypeName;
    std::shared_ptr<ADVCommandBase> (*Create)();

    /// Throws when the keyword is taken.
    static bool Register(ADVCommandAttribute attribute);
    /// Null for an unknown keyword.
    static const ADVCommandAttribute* Find(std::string_view commandName);
};

struct ADVCommandExtensions {
    /// Replaces in-game tokens, then story variables, then applies the host's converter.
    static std::string ConvertMessage(const ADVCommandBase& command, std::string message);
};

/// Calls a callback, if it is set, and clears it.
inline void CallOnce(std::function<void()>& callback) {
    if (const auto taken = std::exchange(callback, nullptr))
        taken();
}

} // namespace Zarodor::ADV

/// Registers a command class under its keyword, once, at global scope of a .cpp file.
#define ADV_COMMAND(keyword, Class)                                                                                    \
    [[maybe_unused]] static const bool ENGINE_JOIN(commandRegistered, __COUNTER__) =                                   \
        ::Zarodor::ADV::ADVCommandAttribute::Register(                                                                 \
            {keyword, #Class,                                                                                          \
             []() -> std::shared_ptr<::Zarodor::ADV::ADVCommandBase> { return std::make_shared<Class>(); }});
