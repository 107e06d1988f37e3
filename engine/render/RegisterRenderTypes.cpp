/*
 * Makes the render types known to Types in a single call, with Drawable ahead of Renderer, which
 * derives from it; another render type needs a line of its own here.
 */
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SortGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/render/TrailRenderer.h"

void RegisterRenderTypes() {
    Types::Register<RenderTexture>();
    Types::Register<Drawable>();
    Types::Register<Renderer>();
    Types::Register<SpriteRenderer>();
    Types::Register<MeshRenderer>();
    Types::Register<TrailRenderer>();
    Types::Register<TextMesh>();
    Types::Register<SortGroup>();
    Types::Register<Camera>();
}
