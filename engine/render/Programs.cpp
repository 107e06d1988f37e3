/*
 * Builds nine programs from one vertex and one fragment source by putting different #define lines
 * in front, and selects one of them for drawing. Create fills the table with three variants for
 * each source in a row, and Use computes its index the same way, so the two must change together.
 * Sampler units are set once at linking, the matrix and the least alpha at each use. Create has to
 * run in the current context before Use, as program names belong to a context.
 */
#include "engine/render/Programs.h"

#include <GLES3/gl3.h>

#include <array>
#include <string>
#include <string_view>

#include "base/Error.h"

namespace {

// The line break at the start ends the last #define that Link puts in front; #version must be the
// very first line, so it stands there and not here. manner.x is the share of grey, manner.y how
// additive the quad is: at 1 the tint's alpha becomes 0 while its colour stays.
const char* const c_vertexShader = R"(
precision highp float;
uniform mat4 viewProjection;
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texel;
layout(location = 2) in uint page;
layout(location = 3) in vec2 manner;
layout(location = 4) in vec4 tint;
layout(location = 5) in vec4 added;
out vec2 pictureTexel;
flat out float picturePage;
out vec4 pictureTint;
flat out vec4 pictureEffects;
void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    pictureTexel = texel;
    picturePage = float(page);
    // Colours are multiplied by alpha, so what is additive simply leaves no alpha behind.
    pictureTint = vec4(tint.rgb * tint.a, tint.a * (1.0 - manner.y));
    pictureEffects = vec4(added.rgb * tint.a, manner.x);
})";

// The bias keeps the full picture until it is drawn at half its size; the nearest mipmap would blur it.
const char* const c_fragmentShader = R"(
precision PRECISION float;
uniform PRECISION sampler2DArray pages;
uniform PRECISION sampler2D own;
uniform float leastAlpha;
in highp vec2 pictureTexel;
flat in highp float picturePage;
in vec4 pictureTint;
flat in vec4 pictureEffects;
out vec4 result;
const float c_bias = -0.45;
void main() {
#if SOURCE == 0
    vec4 picture = texture(pages, vec3(pictureTexel, picturePage), c_bias);
#elif SOURCE == 1
    vec4 picture = texture(own, pictureTexel, c_bias);
#else
    vec4 picture = vec4(1.0);
#endif
    vec4 color = picture * pictureTint;
#if EFFECTS
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), pictureEffects.a);
    color.rgb += pictureEffects.rgb * picture.a;
#endif
#if DISCARDS
    if (max(color.a, max(color.r, max(color.g, color.b))) < leastAlpha) discard;
#endif
    result = color;
})";

struct Program {
    GLuint name = 0;
    GLint viewProjectionAt = -1;
    // Only the code under DISCARDS reads this uniform, so Use sets it for that variant alone.
    GLint leastAlphaAt = -1;
};

constexpr size_t c_sources = 3, c_variants = 3;  // plain, with effects, with effects and discard
std::array<Program, c_sources * c_variants> programs;

// A phone gains from half floats; a software renderer has to convert them.
const char* ChoosePrecision() {
    // glGetString gives null when no context is current; the check then leads to mediump.
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const bool isSoftware = renderer && std::string_view(renderer).find("llvmpipe") != std::string_view::npos;
    return isSoftware ? "highp" : "mediump";
}

GLuint Compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    // A longer log is cut to fit. The length comes back without the closing zero, so substr drops
    // the unused rest.
    std::string log(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, GLsizei(log.size()), &length, log.data());
    throw Error("Shader: " + log.substr(0, size_t(length)));
}

Program Link(size_t source, size_t variant) {
    // Variants build on each other: 0 has neither switch, 1 has EFFECTS, 2 has EFFECTS and
    // DISCARDS.
    const std::string head = std::string("#version 300 es\n#define PRECISION ") + ChoosePrecision() +
                             "\n#define SOURCE " + std::to_string(source) + "\n#define EFFECTS " +
                             (variant >= 1 ? "1" : "0") + "\n#define DISCARDS " + (variant == 2 ? "1" : "0");
    const GLuint name = glCreateProgram();
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, head + c_vertexShader),
                                Compile(GL_FRAGMENT_SHADER, head + c_fragmentShader)}) {
        glAttachShader(name, shader);
        // This only marks the shader: GL keeps it for as long as it is attached to the program.
        glDeleteShader(shader);
    }
    glLinkProgram(name);
    GLint done = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &done);
    if (!done) throw Error("The shaders do not fit together");
    // glUniform1i writes to the program in use, so this has to come first.
    glUseProgram(name);
    // A program reads at most one of the two samplers. The location of an absent one is -1, which
    // GL ignores.
    glUniform1i(glGetUniformLocation(name, "pages"), 0);
    glUniform1i(glGetUniformLocation(name, "own"), 1);
    return {name, glGetUniformLocation(name, "viewProjection"), glGetUniformLocation(name, "leastAlpha")};
}

}  // namespace

void Programs::Use(const ProgramKind& kind, const Matrix& viewProjection, float leastAlpha) {
    // Discarding wins over effects, because variant 2 computes the effects as well. OwnTexture
    // with discards gives index 1 * 3 + 2 = 5, which Create built as Link(5 / 3, 5 % 3), that is
    // Link(1, 2).
    const size_t variant = kind.discards ? 2 : kind.hasEffects ? 1 : 0;
    const Program& program = programs[size_t(kind.source) * c_variants + variant];
    glUseProgram(program.name);
    // Sent untransposed, so the matrix has to hold its columns one after another.
    glUniformMatrix4fv(program.viewProjectionAt, 1, GL_FALSE, &viewProjection[0][0]);
    if (kind.discards) glUniform1f(program.leastAlphaAt, leastAlpha);
}

void Programs::Create() {
    for (size_t i = 0; i < programs.size(); ++i)
        programs[i] = Link(i / c_variants, i % c_variants);
}
