#pragma once
#include "client/scenes/story/player/StoryNames.h"
#include "engine/core/Ease.h"
#include "engine/core/Math.h"

namespace Zav {

class ImageCharacterController;
class ImageCharacterManager;

/// Translates a script's words for positions, shots, speeds and easings. Positions are relative to the stage's centre.
/// An unknown word yields the neutral value.
struct ADVCommandParameterDictionary {
    static constexpr std::string_view SpecificDistanceLabel = "数値=";
    static constexpr std::string_view ZoomValueLabel = "ズーム=";
    static constexpr std::string_view ZoomValueSplitSymbol = "=";
    static constexpr float MainCharaPosLeftX = -525, MainCharaPosRightX = 525;
    static constexpr float MessageWindowHeight = 300;

    static float GetCanvasPosX(std::string_view posString, float canvasWidth);
    /// The height that keeps a character's face in view at the scale of a shot.
    static float GetCanvasPosY(std::string_view objName, std::string_view scaleString, float characterDisplayPosY,
                               float canvasHeight, float scaleUpCorrectPosY);
    static float GetScaleValue(std::string_view scaleValue);
    static bool IsZoomOverUPValue(float value) { return value >= 1.5f; }
    /// The protagonist's image is placed on the upper edge of the message window.
    static Vector2 GetMainCharacterPosition(std::string_view positionName, const ImageCharacterManager& manager,
                                            const ImageCharacterController& controller);
    static Vector2 GetEmoteIconPosition(std::string_view positionName);
    /// Units per second.
    static float GetSpeedValue(std::string_view speedString);
    static Ease GetEaseEnum(std::string_view easeString);
    /// Parses the number in a text such as "数値=0.5".
    static std::optional<float> GetSpecificValue(std::string_view text);
};

} // namespace Zav
