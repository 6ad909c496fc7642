/*
 * Plays a clip over a canvas group and its image in an application without a window that still
 * draws, then reads pixels back to prove that a frame shows the values animated in that very
 * frame. The values jump instead of gliding, so the pixels before and after are easy to tell
 * apart.
 */
#include "engine/animation/Animation.h"
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(AnimationPictureTest, WhatAClipMovesIsSeenInTheSameFrame) {
    Application application{{.headless = true, .draw = true}};
    auto& canvas = GameObject::CreateRect("canvas").AddComponent<Canvas>();
    auto& group = GameObject::CreateRect("group", &canvas.transform());
    group.AddComponent<CanvasGroup>();
    auto& panel = GameObject::CreateRect("panel", &group.transform());
    panel.AddComponent<Image>();

    auto step = [](float before, float after) {
        return Curve{{0, before, CurveShape::Stepped}, {0.04f, after, CurveShape::Stepped}};
    };
    auto clip = std::make_shared<Clip>("Show");
    clip->SetLength(1)
        .Move({"", "", "alpha", {step(1, 0.5f)}})
        .Move({"panel", "", "anchoredPosition.x", {step(-300, 300)}})
        .Move({"panel", "", "size", {step(100, 200)}})
        .Move({.object = "panel", .property = "color", .colors = {{0, Color(1, 0, 0)}, {0.0001f, Color(0, 1, 0)}}});
    auto& animation = group.AddComponent<Animation>();
    animation.SetClip(clip);
    animation.Play();

    auto at = [](int x) { return Screen::Target()->Read().At(960 + x, 540); };
    application.RunFrame();
    EXPECT_EQ(at(-300).r, 255);
    EXPECT_EQ(at(300).g, 0);
    // The first frame shows time 0, so the fourth shows 3/60 = 0.05, the first one past the steps
    // at 0.04.
    for (int i = 0; i < 3; ++i)
        application.RunFrame();
    EXPECT_EQ(at(-300).r, 0);
    EXPECT_NEAR(at(300).g, 128, 2);
    // Only the new width covers this pixel: 300 + 200 / 2 reaches 400, while 300 + 100 / 2 ends at
    // 350.
    EXPECT_NEAR(at(390).g, 128, 2);
}

} // namespace
