#include "engine/render/Batch.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <optional>

#include "engine/render/DrawCalls.h"
#include "engine/render/Overdraw.h"
#include "engine/render/PictureLoader.h"
#include "engine/render/WorkClock.h"

namespace {

// The quads of one Draw.
struct Run {
    size_t firstQuad;
    size_t endQuad;
    Texture* texture;
    StencilState stencil;
    bool depthTest;
};

struct Pass {
    Matrix viewProjection;
    Batch::Clear clear;
    size_t firstRun;
    size_t endRun;
};

struct State {
    std::vector<Vertex> vertices;
    std::vector<Run> runs;
    std::vector<Pass> passes;
    std::vector<Overdraw::Remains> remains;  // of each quad
    std::vector<Vertex> pieces;

    StencilState stencil;
    bool depthTest = false;
    const std::vector<ClipPlane>* clip = nullptr;
    std::optional<Matrix> placement;
    ByteColor placementTint;
    Batch::Work work;
};

State& Get() {
    static State& state = *new State;
    return state;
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

// From front to back, over all passes: a window hides the stage behind it.
void TrimAll(State& state, Overdraw& overdraw) {
    state.remains.assign(state.vertices.size() / 4, {});
    state.pieces.clear();
    for (auto pass = state.passes.rbegin(); pass != state.passes.rend(); ++pass)
        for (size_t number = pass->endRun; number-- > pass->firstRun;) {
            const Run& run = state.runs[number];
            if (run.stencil.writeBits || run.depthTest) continue;
            const bool canHide = run.stencil.test == StencilState::Test::Always;
            for (size_t quad = run.endQuad; quad-- > run.firstQuad;)
                state.remains[quad] = overdraw.Trim(&state.vertices[quad * 4], pass->viewProjection,
                                                    run.texture, canHide, state.pieces);
        }
}

void AddQuad(const State& state, const Run& run, size_t quad, DrawStyle style) {
    const Vertex* corners = &state.vertices[quad * 4];
    const Overdraw::Remains& remains = state.remains[quad];
    style.program.hasEffects = corners->grey || corners->added.r || corners->added.g || corners->added.b;
    style.filter = remains.filter;
    style.blends = !remains.isOpaque;
    if (remains.isWhole) return DrawCalls::Add(corners, 4, style, remains.pixels);
    if (remains.isHuge && run.texture == Texture::GetWhite().get())
        style.program.source = ProgramKind::Source::PlainColor;
    const Vertex* pieces = state.pieces.data() + remains.firstCorner;
    DrawStyle opaque = style;
    opaque.blends = false;
    DrawCalls::Add(pieces, remains.opaqueCorners, opaque, remains.pixels);
    DrawCalls::Add(pieces + remains.opaqueCorners, remains.blendedCorners, style, remains.pixels);
}

void AddRun(const State& state, const Run& run) {
    DrawStyle style{.stencil = run.stencil, .depthTest = run.depthTest};
    style.ownTexture = run.texture ? run.texture->GetOwnName() : 0;
    if (style.ownTexture) style.program.source = ProgramKind::Source::OwnTexture;
    style.program.discards = run.stencil.writeBits || run.depthTest;
    for (size_t quad = run.firstQuad; quad < run.endQuad; ++quad)
        AddQuad(state, run, quad, style);
}

// Stencil and depth are cleared only for those who use them.
void ClearFor(const State& state, const Pass& pass) {
    GLbitfield bits = pass.clear.color ? GL_COLOR_BUFFER_BIT : 0;
    for (size_t number = pass.firstRun; number < state.runs.size(); ++number) {
        if (state.runs[number].depthTest && pass.clear.depth) bits |= GL_DEPTH_BUFFER_BIT;
        if (state.runs[number].stencil.writeBits && number < pass.endRun) bits |= GL_STENCIL_BUFFER_BIT;
    }
    if (!bits) return;
    const Color color = pass.clear.color.value_or(Color());
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glDepthMask(GL_TRUE);
    glStencilMask(0xff);
    glClear(bits);
}

}  // namespace

void Batch::Begin(const Matrix& viewProjection, const Clear& clear) {
    State& state = Get();
    state.passes.push_back({viewProjection, clear, state.runs.size(), state.runs.size()});
    state.stencil = {};
    state.depthTest = false;
    state.clip = nullptr;
    state.placement.reset();
}

void Batch::Submit(uint32_t framebuffer, int width, int height) {
    State& state = Get();
    for (const Run& run : state.runs)
        if (run.texture) run.texture->GetOwnName();  // asks again for what a lost context has taken
    PictureLoader::Finish();
    Overdraw overdraw(width, height);
    TrimAll(state, overdraw);
    for (const Pass& pass : state.passes) {
        for (size_t number = pass.firstRun; number < pass.endRun; ++number)
            AddRun(state, state.runs[number]);
        const double start = WorkSeconds();
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glViewport(0, 0, width, height);
        ClearFor(state, pass);
        state.work.drawCalls += DrawCalls::Issue(pass.viewProjection);
        state.work.driverTime += WorkSeconds() - start;
    }
    state.work.quads += int(state.vertices.size() / 4);
    state.work.pixels += overdraw.GetLayers() * float(width * height);
    Discard();
}

void Batch::Discard() {
    State& state = Get();
    state.vertices.clear();
    state.runs.clear();
    state.passes.clear();
}

void Batch::SetStencil(const StencilState& stencil) {
    Get().stencil = stencil;
}

void Batch::SetDepthTest(bool enabled) {
    Get().depthTest = enabled;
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
    const size_t first = state.vertices.size();
    state.vertices.insert(state.vertices.end(), corners, corners + count);
    if (state.placement) Place(state, &state.vertices[first], count);
    if (state.clip) ClipFrom(state, first);
    state.runs.push_back({first / 4, state.vertices.size() / 4, texture, state.stencil, state.depthTest});
    state.passes.back().endRun = state.runs.size();
}

Batch::Work Batch::TakeWork() {
    return std::exchange(Get().work, {});
}

void Batch::Renew() {
    DrawCalls::Renew();
}
