/*
 * Draws one triangle per area, whose fragment shader writes the mean of four samples to the pixel
 * at the same place. Draw restores the program, the active unit and the viewport, but leaves
 * blending off and the scissor test on, which Renderer sets again for its own draws.
 */
#include "engine/draw/SampleAverage.h"

#include "engine/draw/ShaderProgram.h"
#include "engine/draw/Window.h"

#include <GLES3/gl31.h>

namespace engine {
namespace {

// The corners (-1, -1), (1, -1) and (-1, 1) come from the vertex number, so no vertex buffer is
// read.
constexpr const char* VertexCode = R"(#version 310 es
void main() { gl_Position = vec4(gl_VertexID == 1 ? 1.0 : -1.0, gl_VertexID == 2 ? 1.0 : -1.0, 0.0, 1.0); }
)";

constexpr const char* FragmentCode = R"(#version 310 es
precision highp float;
uniform highp sampler2DMS samples;
out vec4 average;
void main() {
    ivec2 place = ivec2(gl_FragCoord.xy);
    average = (texelFetch(samples, place, 0) + texelFetch(samples, place, 1) + texelFetch(samples, place, 2) +
               texelFetch(samples, place, 3)) * 0.25;
}
)";

} // namespace

bool SampleAverage::IsNeeded() {
    // Asked once and kept, so the first call needs a current context. Version 3.0 fails the test;
    // 3.1 has the multisample textures and the shader language used here.
    static const bool isNeeded = [] {
        GLint major = 0, minor = 0;
        glGetIntegerv(GL_MAJOR_VERSION, &major);
        glGetIntegerv(GL_MINOR_VERSION, &minor);
        return !Window::HasGpu() && (major > 3 || minor >= 1);
    }();
    return isNeeded;
}

void SampleAverage::Draw(uint32_t samples, std::span<const Rect> areas) {
    static const uint32_t program = LinkProgram(VertexCode, FragmentCode, "SampleAverage");
    GLint programBefore, unitBefore, viewportBefore[4];
    glGetIntegerv(GL_CURRENT_PROGRAM, &programBefore);
    glGetIntegerv(GL_ACTIVE_TEXTURE, &unitBefore);
    glGetIntegerv(GL_VIEWPORT, viewportBefore);

    glUseProgram(program);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D_MULTISAMPLE, samples);
    glDisable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    for (const Rect& area : areas) {
        // The triangle covers the lower left half of the viewport, which is twice as large as the area.
        glViewport(GLint(area.x), GLint(area.y), 2 * GLint(area.width), 2 * GLint(area.height));
        // The long side of the triangle passes through the area's upper right corner, and the
        // scissor cuts off the rest.
        glScissor(GLint(area.x), GLint(area.y), GLint(area.width), GLint(area.height));
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }
    glViewport(viewportBefore[0], viewportBefore[1], viewportBefore[2], viewportBefore[3]);
    glActiveTexture(GLenum(unitBefore));
    glUseProgram(GLuint(programBefore));
}

} // namespace engine
