#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SortGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/render/TrailRenderer.h"

void RegisterRenderTypes() {
    Types::Register<RenderTexture>("RenderTexture");
    Types::Register<Drawable>("Drawable");
    Types::Register<Renderer>("Renderer");
    Types::Register<SpriteRenderer>("SpriteRenderer");
    Types::Register<MeshRenderer>("MeshRenderer");
    Types::Register<TrailRenderer>("TrailRenderer");
    Types::Register<TextMesh>("TextMesh");
    Types::Register<SortGroup>("SortGroup");
    Types::Register<Camera>("Camera");
}
