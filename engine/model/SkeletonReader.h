#pragma once
#include "engine/model/Atlas.h"
#include "engine/model/SkeletonData.h"
#include "engine/wire/JsonReader.h"

namespace engine {

/// Reads the file of a skeleton, whose form stands in `SkeletonReader.cpp`. A damaged one raises an error that names
/// file and place.
std::shared_ptr<SkeletonData> ReadSkeleton(const TextAsset& file, const Atlas& atlas, float scale);

/// Reads the motion that comes next in a text.
std::shared_ptr<const Motion> ReadMotion(JsonReader& text, std::string name);

} // namespace engine
