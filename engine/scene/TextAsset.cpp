/*
 * Registers files with these extensions to be loaded whole, without interpreting their content, as
 * a `TextAsset`.
 */
#include "engine/scene/TextAsset.h"

#include "engine/scene/AssetStore.h"

ASSET(engine::TextAsset, {{"txt", "json", "csv", "md", "yaml", "bytes", "webm"}, [](const engine::AssetFile& file) {
                              return std::shared_ptr<engine::Asset>(std::make_shared<engine::TextAsset>(file.content));
                          }})
