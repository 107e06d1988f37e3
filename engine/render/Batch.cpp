#include "engine/render/Batch.h"

#include <GLES3/gl3.h>

#include <array>
#include <cstddef>
#include <optional>
#include <string>

#include "base/Error.h"
#include "engine/render/WorkClock.h"

namespace {

constexpr int ownTextureUnits = 4;
// Page numbers from here on name a texture of its own, bound to a unit.
constexpr uint16_t firstOwnPage = 65500;

const char* const vertexShader = R"(#version 300 es
precision highp float;
uniform mat4 viewProjection;
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texel;
layout(location = 2) in uint page;
layout(location = 3) in vec2 manner;
layout(location = 4) in vec4 tint;
layout(location = 5) in vec4 added;
out vec2 pictureTexel;
flat out uint picturePage;
out vec2 pictureManner;
out vec4 pictureTint;
out vec3 pictureAdded;
void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    pictureTexel = texel;
    picturePage = page;
    pictureManner = manner;
    pictureTint = vec4(tint.rgb * tint.a, tint.a);
    pictureAdded = added.rgb;
})";

const char* const fragmentShader = R"(#version 300 es
precision mediump float;
precision highp int;
uniform mediump sampler2DArray pages;
uniform sampler2D own0;
uniform sampler2D own1;
uniform sampler2D own2;
uniform sampler2D own3;
uniform float leastAlpha;
in highp vec2 pictureTexel;
flat in highp uint picturePage;
in vec2 pictureManner;
in vec4 pictureTint;
in vec3 pictureAdded;
out vec4 result;
void main() {
    vec4 color;
    if (picturePage < 65500u) color = texture(pages, vec3(pictureTexel, float(picturePage)));
    else if (picturePage == 65500u) color = texture(own0, pictureTexel);
    else if (picturePage == 65501u) color = texture(own1, pictureTexel);
    else if (picturePage == 65502u) color = texture(own2, pictureTexel);
    else color = texture(own3, pictureTexel);
    color *= pictureTint;
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), pictureManner.x);
    color.rgb += pictureAdded * color.a;
    if (color.a < leastAlpha) discard;
    color.a *= 1.0 - pictureManner.y;
    result = color;
})";

struct Command {
    size_t firstQuad = 0;
    size_t quadCount = 0;
    StencilState stencil;
    bool depthTest = false;
    std::array<uint32_t, ownTextureUnits> own{};
    int ownCount = 0;
};

struct State {
    GLuint program = 0;
    GLuint vertexArray = 0;
    GLuint vertexBuffer = 0;
    GLuint indexBuffer = 0;
    GLint viewProjectionAt = -1;
    GLint leastAlphaAt = -1;
    size_t indexedQuads = 0;

    Matrix viewProjection{1};
    std::vector<Vertex> vertices;
    std::vector<Command> commands;
    Command next;
    const std::vector<ClipPlane>* clip = nullptr;
    std::optional<Matrix> placement;
    ByteColor placementTint;
    Batch::Work work;
};

State& Get() {
    static State& state = *new State;
    return state;
}

GLuint Compile(GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    std::string log(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, GLsizei(log.size()), &length, log.data());
    throw Error("Shader: " + log.substr(0, size_t(length)));
}

void CreateProgram(State& state) {
    state.program = glCreateProgram();
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexShader);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentShader);
    glAttachShader(state.program, vertex);
    glAttachShader(state.program, fragment);
    glLinkProgram(state.program);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint done = 0;
    glGetProgramiv(state.program, GL_LINK_STATUS, &done);
    if (!done) throw Error("The shaders do not fit together");
    glUseProgram(state.program);
    state.viewProjectionAt = glGetUniformLocation(state.program, "viewProjection");
    state.leastAlphaAt = glGetUniformLocation(state.program, "leastAlpha");
    glUniform1i(glGetUniformLocation(state.program, "pages"), 0);
    for (int unit = 0; unit < ownTextureUnits; ++unit)
        glUniform1i(glGetUniformLocation(state.program, ("own" + std::to_string(unit)).c_str()), unit + 1);
}

void Attribute(GLuint at, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(at);
    const void* pointer = reinterpret_cast<const void*>(offset);
    if (type == GL_UNSIGNED_INT)
        glVertexAttribIPointer(at, count, GL_UNSIGNED_SHORT, sizeof(Vertex), pointer);
    else
        glVertexAttribPointer(at, count, type, type != GL_FLOAT, sizeof(Vertex), pointer);
}

void CreateBuffers(State& state) {
    glGenVertexArrays(1, &state.vertexArray);
    glBindVertexArray(state.vertexArray);
    glGenBuffers(1, &state.vertexBuffer);
    glGenBuffers(1, &state.indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state.indexBuffer);
    Attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    Attribute(1, 2, GL_UNSIGNED_SHORT, offsetof(Vertex, u));
    Attribute(2, 1, GL_UNSIGNED_INT, offsetof(Vertex, page));
    Attribute(3, 2, GL_UNSIGNED_BYTE, offsetof(Vertex, grey));
    Attribute(4, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, tint));
    Attribute(5, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, added));
    state.indexedQuads = 0;
}

void IndexQuads(State& state, size_t count) {
    if (count <= state.indexedQuads) return;
    state.indexedQuads = std::max<size_t>(count * 2, 4096);
    std::vector<uint32_t> indices;
    indices.reserve(state.indexedQuads * 6);
    for (uint32_t corner = 0; corner < state.indexedQuads * 4; corner += 4)
        for (uint32_t step : {0, 1, 2, 2, 3, 0})
            indices.push_back(corner + step);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

void ApplyStencil(const StencilState& stencil) {
    const bool writes = stencil.writeBits != 0;
    glColorMask(!writes, !writes, !writes, !writes);
    if (!writes && stencil.test == StencilState::Test::Always) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    const GLenum test = stencil.test == StencilState::Test::Always  ? GL_ALWAYS
                        : stencil.test == StencilState::Test::Equal ? GL_EQUAL
                                                                    : GL_NOTEQUAL;
    glStencilFunc(test, stencil.reference, stencil.readBits);
    glStencilMask(stencil.writeBits);
    glStencilOp(GL_KEEP, GL_KEEP, writes ? GL_REPLACE : GL_KEEP);
}

void Issue(State& state, const Command& command) {
    ApplyStencil(command.stencil);
    if (command.depthTest)
        glEnable(GL_DEPTH_TEST);
    else
        glDisable(GL_DEPTH_TEST);
    for (int unit = 0; unit < command.ownCount; ++unit) {
        glActiveTexture(GLenum(GL_TEXTURE1 + unit));
        glBindTexture(GL_TEXTURE_2D, command.own[size_t(unit)]);
    }
    // A mask keeps the shape of its picture, and what is clear must not hide what lies behind it.
    glUniform1f(state.leastAlphaAt, command.stencil.writeBits ? 0.5f : command.depthTest ? 0.02f : 0.0f);
    glDrawElements(GL_TRIANGLES, GLsizei(command.quadCount * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(command.firstQuad * 6 * sizeof(uint32_t)));
    ++state.work.drawCalls;
}

// Closes the current run of quads, so that what follows may be drawn in another way.
void Close(State& state) {
    state.next.quadCount = state.vertices.size() / 4 - state.next.firstQuad;
    if (state.next.quadCount > 0) state.commands.push_back(state.next);
    state.next.firstQuad = state.vertices.size() / 4;
    state.next.ownCount = 0;
}

uint16_t OwnPage(State& state, uint32_t name) {
    for (int unit = 0; unit < state.next.ownCount; ++unit)
        if (state.next.own[size_t(unit)] == name) return uint16_t(firstOwnPage + unit);
    if (state.next.ownCount == ownTextureUnits) Close(state);
    state.next.own[size_t(state.next.ownCount)] = name;
    return uint16_t(firstOwnPage + state.next.ownCount++);
}

uint8_t Times(uint8_t a, uint8_t b) {
    return uint8_t((a * b + 127) / 255);
}

void Place(const State& state, Vertex* corners, size_t count) {
    const ByteColor tint = state.placementTint;
    for (Vertex* corner = corners; corner < corners + count; ++corner) {
        corner->position = Vector3(*state.placement * Vector4(corner->position, 1));
        corner->tint = {Times(corner->tint.r, tint.r), Times(corner->tint.g, tint.g),
                        Times(corner->tint.b, tint.b), Times(corner->tint.a, tint.a)};
    }
}

Vertex Between(const Vertex& a, const Vertex& b, float part) {
    Vertex corner = a;
    corner.position += (b.position - a.position) * part;
    corner.u = uint16_t(a.u + (float(b.u) - a.u) * part);
    corner.v = uint16_t(a.v + (float(b.v) - a.v) * part);
    return corner;
}

using Polygon = std::vector<Vertex>;

void Cut(const Polygon& whole, const ClipPlane& plane, Polygon& rest) {
    rest.clear();
    for (size_t i = 0; i < whole.size(); ++i) {
        const Vertex &a = whole[i], &b = whole[(i + 1) % whole.size()];
        const float insideA = glm::dot(plane.normal, a.position) - plane.distance;
        const float insideB = glm::dot(plane.normal, b.position) - plane.distance;
        if (insideA >= 0) rest.push_back(a);
        if ((insideA >= 0) != (insideB >= 0)) rest.push_back(Between(a, b, insideA / (insideA - insideB)));
    }
}

enum class Side { Inside, Outside, Across };

Side SideOf(const Vertex* quad, const std::vector<ClipPlane>& planes) {
    Side side = Side::Inside;
    for (const ClipPlane& plane : planes) {
        int inside = 0;
        for (int i = 0; i < 4; ++i)
            inside += glm::dot(plane.normal, quad[i].position) >= plane.distance;
        if (inside == 0) return Side::Outside;
        if (inside < 4) side = Side::Across;
    }
    return side;
}

void AppendCut(State& state, const Vertex* quad) {
    static Polygon& polygon = *new Polygon;
    static Polygon& rest = *new Polygon;
    polygon.assign(quad, quad + 4);
    for (const ClipPlane& plane : *state.clip) {
        Cut(polygon, plane, rest);
        polygon.swap(rest);
    }
    // A fan of quads; the last one may be a triangle with a doubled corner.
    for (size_t i = 1; i + 1 < polygon.size(); i += 2) {
        state.vertices.push_back(polygon[0]);
        state.vertices.push_back(polygon[i]);
        state.vertices.push_back(polygon[i + 1]);
        state.vertices.push_back(polygon[std::min(i + 2, polygon.size() - 1)]);
    }
}

// Cuts the quads that were appended last.
void ClipFrom(State& state, size_t first) {
    static auto& whole = *new std::vector<Vertex>;
    whole.assign(state.vertices.begin() + long(first), state.vertices.end());
    state.vertices.resize(first);
    for (size_t i = 0; i < whole.size(); i += 4) {
        const Side side = SideOf(&whole[i], *state.clip);
        if (side == Side::Inside) state.vertices.insert(state.vertices.end(), &whole[i], &whole[i] + 4);
        if (side == Side::Across) AppendCut(state, &whole[i]);
    }
}

// Hands everything over to the card.
void Submit(State& state) {
    if (!state.program) Batch::Renew();
    glUseProgram(state.program);
    glUniformMatrix4fv(state.viewProjectionAt, 1, GL_FALSE, &state.viewProjection[0][0]);
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(state.vertices.size() * sizeof(Vertex)), state.vertices.data(),
                 GL_STREAM_DRAW);
    IndexQuads(state, state.vertices.size() / 4);
    TexturePages::Bind(0);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_CULL_FACE);
    glDisable(GL_SCISSOR_TEST);
    for (const Command& command : state.commands)
        Issue(state, command);
    state.work.quads += int(state.vertices.size() / 4);
    ApplyStencil({});
    glBindVertexArray(0);
}

}  // namespace

void Batch::Begin(const Matrix& viewProjection) {
    State& state = Get();
    state.viewProjection = viewProjection;
    state.vertices.clear();
    state.commands.clear();
    state.next = {};
    state.clip = nullptr;
    state.placement.reset();
}

void Batch::End() {
    State& state = Get();
    Close(state);
    if (state.commands.empty()) return;
    const double start = WorkSeconds();
    Submit(state);
    state.work.driverTime += WorkSeconds() - start;
}

void Batch::SetStencil(const StencilState& stencil) {
    State& state = Get();
    if (state.next.stencil == stencil) return;
    Close(state);
    state.next.stencil = stencil;
}

void Batch::SetDepthTest(bool enabled) {
    State& state = Get();
    if (state.next.depthTest == enabled) return;
    Close(state);
    state.next.depthTest = enabled;
}

void Batch::SetClip(const std::vector<ClipPlane>* planes) {
    Get().clip = planes && !planes->empty() ? planes : nullptr;
}

void Batch::SetPlacement(const Matrix& placement, const Color& tint) {
    Get().placement = placement;
    Get().placementTint = tint;
}

void Batch::ResetPlacement() {
    Get().placement.reset();
}

void Batch::Draw(const Vertex* corners, size_t count, Texture* texture) {
    if (count == 0) return;
    State& state = Get();
    const bool isOwn = texture && texture->GetOwnName();
    const uint16_t ownPage = isOwn ? OwnPage(state, texture->GetOwnName()) : 0;
    const size_t first = state.vertices.size();
    state.vertices.insert(state.vertices.end(), corners, corners + count);
    if (isOwn)
        for (size_t i = first; i < state.vertices.size(); ++i)
            state.vertices[i].page = ownPage;
    if (state.placement) Place(state, &state.vertices[first], count);
    if (state.clip) ClipFrom(state, first);
}

Batch::Work Batch::TakeWork() {
    return std::exchange(Get().work, {});
}

void Batch::Renew() {
    CreateProgram(Get());
    CreateBuffers(Get());
}
