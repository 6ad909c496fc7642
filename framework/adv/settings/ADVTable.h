#pragma once
#include "engine/core/Math.h"
#include "engine/core/Task.h"
#include "framework/Namespace.h"
#include "framework/extensions/CollectionExtensions.h"

#include <optional>
#include <string>
#include <unordered_map>

namespace Zarodor::ADV {

/// The lookup tables that translate names in scripts, read once from the text files in `TableFolderPath`.
class ADVTable {
  public:
    template <class T> using Table = std::unordered_map<std::string, T>;

    /// Loads all tables unless they are loaded. Callers share a running load; a failed one is tried again.
    static Task<> LoadAllAsync();
    /// Makes the next `LoadAllAsync` read the files again.
    static void ClearInitializedFlag() { _isInitialized = false; }

    static const Table<Vector2>& CharacterFacePosition() { return _characterFacePosition; }
    static const Table<int>& CharacterId() { return _characterId; }
    static const Table<int>& FaceId() { return _faceId; }
    static const Table<std::string>& BGM() { return _bgm; }
    static const Table<std::string>& SE() { return _se; }
    static const Table<Vector2>& Position() { return _position; }
    static const Table<std::string>& Item() { return _item; }
    static const Table<std::string>& Background() { return _background; }
    static const Table<int>& BackgroundTransition() { return _backgroundTransition; }
    static const Table<std::string>& CharacterTint() { return _characterTint; }
    static const Table<std::string>& BackgroundTint() { return _backgroundTint; }
    static const Table<std::string>& Effect() { return _effect; }
    static const Table<std::string>& TransparentLayer() { return _transparentLayer; }
    static const Table<int>& TransparentLayerType() { return _transparentLayerType; }
    static const Table<int>& TransparentTextLayerType() { return _transparentTextLayerType; }
    static const Table<int>& TransparentLayerTransition() { return _transparentLayerTransition; }
    static const Table<std::string>& EmoteIcon() { return _emoteIcon; }

    template <class T> static std::optional<T> Find(const Table<T>& table, const std::string& key) {
        return Extensions::GetNullable(table, key);
    }
    /// The table's text for a name, or the name itself when it has no entry.
    static std::string Resolve(const Table<std::string>& table, const std::string& name) {
        return Find(table, name).value_or(name);
    }

  private:
    static Task<> LoadTablesAsync();

    static inline bool _isInitialized = false;
    static inline std::optional<Completion<>> _runningLoad;
    static inline Table<Vector2> _characterFacePosition, _position;
    static inline Table<int> _characterId, _faceId, _backgroundTransition, _transparentLayerType,
        _transparentTextLayerType, _transparentLayerTransition;
    static inline Table<std::string> _bgm, _se, _item, _background, _characterTint, _backgroundTint, _effect,
        _transparentLayer, _emoteIcon;
};

} // namespace Zarodor::ADV
