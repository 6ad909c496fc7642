/*
 * Compiles the two stages, links them into a program and returns its GL name, which the caller
 * then owns; a refusal by the driver at either step becomes an `Error`.
 */
#include "engine/draw/ShaderProgram.h"

#include "engine/core/Error.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

GLuint Compile(GLenum kind, const std::string& code, const std::string& name) {
    GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    // Without an array of lengths, GL reads the text up to its terminating null.
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char message[1000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        throw Error("shader " + name + ": " + message);
    }
    return shader;
}

} // namespace

uint32_t LinkProgram(const std::string& vertexCode, const std::string& fragmentCode, const std::string& name) {
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexCode, name);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentCode, name);
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    // An attached shader is only marked for deletion here, and goes when the program does.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good)
        throw Error("shader " + name + " does not link");
    return program;
}

} // namespace engine
