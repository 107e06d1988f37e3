#include "engine/render/DrawCalls.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>

namespace {

// When neighbours cover more than this, those that need less filtering or no blending get a call of their own:
// a software renderer pays for both with every pixel, a phone for every call.
constexpr float c_pixelsWorthACall = 200000;

struct Call {
    DrawStyle style;
    size_t firstQuad;
    size_t quadCount;
    float pixels;
};

struct State {
    GLuint vertexArray = 0;
    GLuint vertexBuffer = 0;
    GLuint indexBuffer = 0;
    GLuint samplers[2] = {};  // for those without mipmaps
    size_t indexedQuads = 0;

    std::vector<Vertex> vertices;
    std::vector<Call> calls;
};

State& Get() {
    static State& state = *new State;
    return state;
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

void CreateSamplers(State& state) {
    glGenSamplers(2, state.samplers);
    for (const TextureFilter filter : {TextureFilter::None, TextureFilter::Linear}) {
        const GLuint sampler = state.samplers[size_t(filter)];
        for (const GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glSamplerParameteri(sampler, size, filter == TextureFilter::None ? GL_NEAREST : GL_LINEAR);
        for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(sampler, axis, GL_CLAMP_TO_EDGE);
    }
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

void Switch(GLenum feature, bool isOn) {
    (isOn ? glEnable : glDisable)(feature);
}

void Apply(const State& state, const DrawStyle& style, const Matrix& viewProjection) {
    ApplyStencil(style.stencil);
    Switch(GL_DEPTH_TEST, style.depthTest);
    Switch(GL_BLEND, style.blends);
    if (style.ownTexture) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, style.ownTexture);
    }
    const bool usesMipmaps = style.filter == TextureFilter::Mipmaps;
    glBindSampler(style.ownTexture ? 1 : 0, usesMipmaps ? 0 : state.samplers[size_t(style.filter)]);
    // A mask keeps the shape of its picture, and what is clear must not hide what lies behind it.
    Programs::Use(style.program, viewProjection, style.stencil.writeBits ? 0.5f : 0.02f);
}

}  // namespace

void DrawCalls::Add(const Vertex* corners, size_t count, DrawStyle style, float pixels) {
    if (count == 0) return;
    State& state = Get();
    const size_t firstQuad = state.vertices.size() / 4;
    state.vertices.insert(state.vertices.end(), corners, corners + count);
    if (!state.calls.empty()) {
        // One grey button among others is no reason for another call.
        Call& last = state.calls.back();
        DrawStyle joined = style;
        joined.program.hasEffects = last.style.program.hasEffects;
        if (last.pixels + pixels < c_pixelsWorthACall) {
            joined.filter = last.style.filter;
            joined.blends = last.style.blends;
        }
        if (joined == last.style) {
            last.style.program.hasEffects |= style.program.hasEffects;
            last.style.filter = std::max(last.style.filter, style.filter);
            last.style.blends |= style.blends;
            last.quadCount += count / 4;
            last.pixels += pixels;
            return;
        }
    }
    state.calls.push_back({style, firstQuad, count / 4, pixels});
}

int DrawCalls::Issue(const Matrix& viewProjection) {
    State& state = Get();
    if (state.calls.empty()) return 0;
    if (!state.vertexArray) Renew();
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(state.vertices.size() * sizeof(Vertex)), state.vertices.data(),
                 GL_STREAM_DRAW);
    IndexQuads(state, state.vertices.size() / 4);
    TexturePages::Bind(0);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_CULL_FACE);
    glDisable(GL_SCISSOR_TEST);
    for (const Call& call : state.calls) {
        Apply(state, call.style, viewProjection);
        glDrawElements(GL_TRIANGLES, GLsizei(call.quadCount * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(call.firstQuad * 6 * sizeof(uint32_t)));
    }
    ApplyStencil({});
    glBindVertexArray(0);
    const int count = int(state.calls.size());
    state.calls.clear();
    state.vertices.clear();
    return count;
}

void DrawCalls::Renew() {
    Programs::Create();
    CreateBuffers(Get());
    CreateSamplers(Get());
}
