#include "engine/render/CameraPass.h"

#include <algorithm>
#include <array>

#include "engine/render/DrawList.h"
#include "engine/render/Screen.h"
#include "engine/render/WorkClock.h"
#include "engine/render/text/GlyphAtlas.h"
#include "engine/scene/FrameLoop.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RawImage.h"

namespace {

Batch::Work work;
double ownTime = 0;

// A camera that draws into a texture, and how many visible images show it.
struct View {
    Camera* camera;
    int shownBy;
    bool isDirect;
};

struct Pick {
    uint64_t key;
    uint32_t entry;
    bool operator<(const Pick& other) const {
        return key != other.key ? key < other.key : entry < other.entry;
    }
};

using Entry = DrawList::Entry;

bool FacesCamera(const std::vector<Vertex>& corners, const Matrix& view) {
    if (corners.empty()) return false;
    const auto seen = [&](size_t i) { return Vector3(view * Vector4(corners[i].position, 1)); };
    const Vector3 corner = seen(0);
    // The front looks against the z axis, towards the viewer.
    const Vector3 front = glm::cross(seen(1) - corner, seen(3) - corner);
    return glm::dot(front, corner) < 0;
}

Batch::Clear ClearOf(const Camera& camera) {
    const CameraClear flags = camera.GetClearFlags();
    Batch::Clear clear{std::nullopt, flags != CameraClear::Nothing};
    if (flags == CameraClear::SolidColor) clear.color = camera.GetBackgroundColor();
    return clear;
}

// Behind cameras that leave the colours as they are there is nothing.
void ClearScreen() {
    for (const Camera* camera : Camera::GetAll()) {
        if (camera->GetTargetTexture()) continue;
        if (camera->GetClearFlags() == CameraClear::SolidColor) return;
        break;
    }
    Batch::Begin(Matrix(1), {Color{0, 0, 0, 1}, false});
}

}  // namespace

// One camera's picture, with what the masks have written so far.
class CameraPainter {
public:
    CameraPainter(const Camera& camera, const std::vector<View>& views)
        : camera(camera), view(camera.GetViewMatrix()), views(views) {}

    void Paint() {
        Batch::Begin(camera.GetProjectionMatrix() * view, ClearOf(camera));
        PickAll(camera, picks);
        for (const Pick& pick : picks)
            PaintEntry(DrawList::Get()[pick.entry]);
    }

private:
    // What the camera sees, in drawing order.
    static void PickAll(const Camera& from, std::vector<Pick>& picks);
    void PaintEntry(const Entry& entry);
    void PaintQuads(const Entry& entry, const Camera& from, const Matrix& seenFrom);
    void PaintView(const Entry& entry, const Camera& from);
    const View* FindDirectView(const Entry& entry) const;

    void EnterMask(int wanted);
    void WriteMask(int number, bool isSet);

    static std::vector<Pick> picks;
    static std::vector<Pick> viewPicks;

    const Camera& camera;
    const Matrix view;
    const std::vector<View>& views;
    int mask = -1;
};

// They keep their memory from frame to frame.
std::vector<Pick> CameraPainter::picks;
std::vector<Pick> CameraPainter::viewPicks;

void CameraPainter::PickAll(const Camera& from, std::vector<Pick>& picked) {
    const std::vector<Entry>& entries = DrawList::Get();
    const Matrix seenFrom = from.GetViewMatrix();
    picked.clear();
    const GameObject* tree = from.GetDrawnTree();
    const auto [first, last] =
        tree ? DrawList::FindTree(*tree) : std::pair<size_t, size_t>(0, entries.size());
    for (size_t i = first; i < last; ++i) {
        const Entry& entry = entries[i];
        if (!entry.drawable->IsActiveAndEnabled()) continue;
        if (tree || DrawList::IsDrawnBy(entry, from))
            picked.push_back({DrawList::KeyOf(entry, from, seenFrom), uint32_t(i)});
    }
    if (!std::is_sorted(picked.begin(), picked.end())) std::sort(picked.begin(), picked.end());
}

void CameraPainter::PaintEntry(const Entry& entry) {
    if (entry.drawable->GetColor().a <= 0 || (entry.ownMask && !entry.ownMask->GetShowMaskGraphic())) return;
    EnterMask(entry.mask);
    if (mask >= 0) {
        const int bits = (1 << DrawList::GetMask(mask).depth) - 1;
        const bool outside = entry.graphic && entry.graphic->IsDrawnOutsideMask() && !entry.ownMask;
        Batch::SetStencil({outside ? StencilState::Test::NotEqual : StencilState::Test::Equal, uint8_t(bits),
                           uint8_t(bits), 0});
    } else {
        Batch::SetStencil({});
    }
    Batch::SetClip(DrawList::GetClip(entry.clip));
    if (const View* direct = FindDirectView(entry))
        PaintView(entry, *direct->camera);
    else
        PaintQuads(entry, camera, view);
}

void CameraPainter::PaintQuads(const Entry& entry, const Camera& from, const Matrix& seenFrom) {
    const std::vector<Vertex>& corners = entry.drawable->GetWorldCorners(from);
    if (entry.renderer && entry.renderer->GetOneSided() && !FacesCamera(corners, seenFrom)) return;
    Batch::SetDepthTest(entry.drawable->NeedsDepthTest());
    Batch::Draw(corners.data(), corners.size(), entry.drawable->GetDrawnTexture());
}

const View* CameraPainter::FindDirectView(const Entry& entry) const {
    if (!entry.rawImage || !entry.object->GetRect() || views.empty()) return nullptr;
    for (const View& shown : views)
        if (shown.isDirect && shown.camera->GetTargetTexture().get() == entry.rawImage->texture.get())
            return &shown;
    return nullptr;
}

void CameraPainter::PaintView(const Entry& entry, const Camera& from) {
    static auto& planes = *new std::vector<ClipPlane>;
    const RawImage& image = *entry.rawImage;
    const std::array<Vector3, 4> corners = image.GetRectTransform()->GetWorldCorners();
    planes.clear();
    if (const std::vector<ClipPlane>* around = DrawList::GetClip(entry.clip)) planes = *around;
    DrawList::AppendPlanes(*image.GetRectTransform(), planes);

    const Vector3 center = (corners[0] + corners[2]) * 0.5f;
    const Matrix frame(Vector4((corners[3] - corners[0]) * 0.5f, 0),
                       Vector4((corners[1] - corners[0]) * 0.5f, 0), Vector4(0, 0, 0, 0), Vector4(center, 1));
    const Matrix seenFrom = from.GetViewMatrix();
    if (from.GetBackgroundColor().a > 0) {
        Look plain;
        plain.tint = from.GetBackgroundColor();
        Vertex quad[4];
        WriteQuad(quad, {}, Texture::GetWhite()->GetArea(), plain);
        for (size_t i = 0; i < 4; ++i)
            quad[i].position = corners[i];
        Batch::Draw(quad, 4);
    }
    Batch::SetPlacement(frame * from.GetProjectionMatrix() * seenFrom, image.GetColor());
    Batch::SetClip(&planes);
    PickAll(from, viewPicks);
    for (const Pick& pick : viewPicks)
        PaintQuads(DrawList::Get()[pick.entry], from, seenFrom);
    Batch::ResetPlacement();
}

// Leaves the masks that do not hold any more and enters those that do.
void CameraPainter::EnterMask(int wanted) {
    if (wanted == mask) return;
    const auto depthOf = [](int number) { return number < 0 ? 0 : DrawList::GetMask(number).depth; };
    int common = wanted;
    while (depthOf(common) > depthOf(mask))
        common = DrawList::GetMask(common).outer;
    while (mask != common) {
        if (depthOf(common) == depthOf(mask)) common = DrawList::GetMask(common).outer;
        WriteMask(mask, false);
        mask = DrawList::GetMask(mask).outer;
    }
    std::array<int, 8> inner{};
    size_t count = 0;
    for (int number = wanted; number != common; number = DrawList::GetMask(number).outer)
        inner[count++] = number;
    while (count > 0) {
        mask = inner[--count];
        WriteMask(mask, true);
    }
}

void CameraPainter::WriteMask(int number, bool isSet) {
    static auto& solid = *new std::vector<Vertex>;
    const DrawList::MaskNode& node = DrawList::GetMask(number);
    const int around = (1 << (node.depth - 1)) - 1, bit = around + 1;
    Batch::SetStencil({around ? StencilState::Test::Equal : StencilState::Test::Always,
                       uint8_t(isSet ? around | bit : around), uint8_t(around), uint8_t(bit)});
    Batch::SetClip(DrawList::GetClip(node.clip));
    Batch::SetDepthTest(false);
    // The shape counts, however clear the graphic is.
    solid = node.graphic->GetWorldCorners(camera);
    for (Vertex& corner : solid)
        corner.tint.a = 255;
    Batch::Draw(solid.data(), solid.size(), node.graphic->GetDrawnTexture());
}

namespace {

// A picture that is drawn straight into an image has no stencil of its own.
bool HasMasks(const GameObject& tree) {
    const auto [first, last] = DrawList::FindTree(tree);
    const auto begin = DrawList::Get().begin();
    return std::any_of(begin + long(first), begin + long(last), [](const Entry& entry) {
        return entry.ownMask || entry.mask >= 0 || entry.clip >= 0;
    });
}

void FindViews(std::vector<View>& views) {
    views.clear();
    for (Camera* camera : Camera::GetAll())
        if (camera->GetTargetTexture())
            views.push_back({camera, 0, camera->GetOrthographic() && !HasMasks(*camera->GetDrawnTree())});
    if (views.empty()) return;
    for (const Entry& entry : DrawList::Get()) {
        if (!entry.rawImage || !entry.rawImage->IsActiveAndEnabled()) continue;
        for (View& view : views)
            if (view.camera->GetTargetTexture() == entry.rawImage->GetTexture()) {
                ++view.shownBy;
                view.isDirect &= view.shownBy == 1 && !entry.rawImage->GetSharedMaterial() &&
                                 entry.rawImage->GetUvRect() == Rect{0, 0, 1, 1};
            }
    }
}

}  // namespace

void CameraPass::Draw() {
    if (!Screen::IsOpen()) return;
    const double start = WorkSeconds();
    Batch::Discard();
    Batch::TakeWork();  // the developer GUI has drawn since
    static auto& views = *new std::vector<View>;
    Texture::BeginFrame();
    GlyphAtlas::BeginFrame();
    DrawList::Get();
    DrawList::PlaceClips();
    FindViews(views);
    for (const View& view : views) {
        if (view.isDirect || view.shownBy == 0) continue;
        CameraPainter(*view.camera, {}).Paint();
        RenderTexture& target = *view.camera->GetTargetTexture();
        Batch::Submit(target.GetFramebuffer(), target.GetWidth(), target.GetHeight());
    }
    ClearScreen();
    for (Camera* camera : Camera::GetAll()) {
        if (camera->GetTargetTexture()) continue;
        CameraPainter(*camera, views).Paint();
    }
    Batch::Submit(0, Screen::GetPixelWidth(), Screen::GetPixelHeight());
    work = Batch::TakeWork();
    ownTime = WorkSeconds() - start - work.driverTime;
}

double CameraPass::GetOwnTime() {
    return ownTime;
}
int CameraPass::GetDrawCallCount() {
    return work.drawCalls;
}
int CameraPass::GetQuadCount() {
    return work.quads;
}

float CameraPass::GetOverdraw() {
    return work.pixels / float(Screen::GetPixelWidth() * Screen::GetPixelHeight());
}

void CameraPass::Prepare() {
    Batch::Renew();
    TexturePages::Bind(0);
}

void CameraPass::Install() {
    static bool isInstalled = false;
    if (std::exchange(isInstalled, true)) return;
    FrameLoop::At(FrameStep::Cameras) += &CameraPass::Draw;
    FrameLoop::At(FrameStep::Present) += &Screen::Present;
    Screen::OnContextRenewed += &Texture::RenewAll;
    Screen::OnContextRenewed += &GlyphAtlas::Clear;
    Screen::OnContextRenewed += &Batch::Renew;
}
