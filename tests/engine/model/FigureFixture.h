/*
 * Builds skeleton figures in memory, so that tests need no files for them. MakeFigure wraps the
 * texts of a skeleton and an atlas together with a page picture into a SkeletonAsset, and MakeArm
 * feeds it with the small arm defined here. Tests calculate with the numbers of the arm, so a
 * changed key frame or order of bones changes what they expect.
 */
#pragma once
#include "engine/model/SkeletonAsset.h"

#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace engine {

inline std::shared_ptr<TextAsset> MakeFile(std::string path, std::string text) {
    auto file = std::make_shared<TextAsset>(std::move(text));
    file->SetPath(std::move(path));
    return file;
}

// Hands over a single material, so the atlas must have exactly one page.
inline std::shared_ptr<SkeletonAsset> MakeFigure(std::string skeleton, std::string atlas, Bitmap page,
                                                 const std::string& name, float scale = 1) {
    auto material = std::make_shared<Material>("Sprite");
    material->SetMainTexture(std::make_shared<Texture>(std::move(page), name));
    return std::make_shared<SkeletonAsset>(
        std::make_shared<AtlasAsset>(MakeFile(name + ".atlas", std::move(atlas)), std::vector{material}),
        MakeFile(name + ".json", std::move(skeleton)), scale);
}

/// An arm of two bones, 10 long each, that lies along x, with a picture of 4 x 2 at the end and a sleeve that follows
/// both.
inline const std::string ArmAtlas = R"(
arm.png
size: 16, 16
hand
  place: 0, 0, 4, 2
glove
  place: 8, 0, 4, 2
sleeve
  place: 0, 8, 8, 4)";

// Bone 0 is "upper" and 1 is "lower"; slot 0 is "sleeve" and 1 is "hand", and tests use these
// indexes. "bend" turns the lower bone evenly to 90 degrees at 1 second and back at 2, so it is at
// 45 after 0.5 seconds. "lift" holds the upper bone at y 40 throughout and changes the hand to a
// fist at 0.5 seconds.
inline const std::string Arm = R"({
  "bones": [
    {"name": "upper", "x": 100},
    {"name": "lower", "parent": "upper", "x": 10}
  ],
  "slots": [
    {"name": "sleeve", "bone": "upper", "attachment": "sleeve"},
    {"name": "hand", "bone": "lower", "attachment": "hand"}
  ],
  "skins": [
    {"name": "bare", "slots": {
      "sleeve": {"sleeve": {"points": [[0, 0, 0, 0], [10, 0, 0.5, 1], [20, 0, 1, 0]], "triangles": [[0, 1, 2]],
                            "bones": ["upper", "lower"], "weights": [[1, 0], [1, 1], [0, 1]]}},
      "hand": {"hand": {"x": 10}, "fist": {"name": "glove", "x": 10}}}},
    {"name": "gloved", "slots": {"hand": {"hand": {"name": "glove", "x": 10}}}}
  ],
  "animations": {
    "bend": {"length": 2, "bones": {"lower": {"angle": [[0, 0, "Linear"], [1, 90, "Linear"], [2, 0]]}},
             "events": [[0, "begin"], [1, "bent"]]},
    "lift": {"length": 1, "bones": {"upper": {"y": [[0, 40]]}}, "slots": {"hand": {"attachment": [[0, "hand"], [0.5, "fist"]]}}}
  }
})";

inline std::shared_ptr<SkeletonAsset> MakeArm(float scale = 1) {
    return MakeFigure(Arm, ArmAtlas, Bitmap(16, 16, Color32::White), "arm", scale);
}

} // namespace engine
