#pragma once
#include "engine/model/Atlas.h"
#include "engine/model/SkeletonData.h"
#include "engine/wire/JsonReader.h"

namespace engine {

/// Parses a skeleton file; `SkeletonReader.cpp` describes the format. A damaged file throws an error that names file
/// and position.
std::shared_ptr<SkeletonData> ReadSkeleton(const TextAsset& file, const Atlas& atlas, float scale);

/// Reads the motion that comes next in a text.
std::shared_ptr<const Motion> ReadMotion(JsonReader& text, std::string name);

} // namespace engine
