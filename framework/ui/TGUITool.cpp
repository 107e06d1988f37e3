#include "framework/ui/TGUITool.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/input/PointerInput.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/graphics/Image.h"
#include "framework/resources/ResourceManager.h"

bool TGUITool::IsHitUI() {
    return PointerInput::IsOverInterface();
}

bool TGUITool::IsClickGameObject(const Ref<GameObject>& go) {
    const auto hits = PointerInput::FindHits(PointerInput::GetPosition());
    return std::any_of(hits.begin(), hits.end(), [&](const auto& hit) { return go && hit.object == go; });
}

bool TGUITool::SetImageSprite(const Ref<Image>& img, const std::string& name, bool is_nativesize) {
    if (name.empty()) {
        Logger::Error("set_icon Image name 不能为 null !");
        return false;
    }
    if (!img) {
        Logger::Error("set_icon Image 不能为 null !");
        return false;
    }
    try {
        const Ptr<Sprite> sprite = ResourceManager::Load<Sprite>(name);
        if (!sprite) return false;
        img->SetSprite(sprite);
        img->SetOverrideSprite(nullptr);
        if (is_nativesize) img->SetNativeSize();
        return true;
    } catch (...) {
        Logger::Error("SetImageSprite 加载失败，查看资源是否存在，图片格式是否正确:" + name + "\n" +
                      CurrentErrorText());
        return false;
    }
}

void TGUITool::SetSpriteRender(const Ref<GameObject>& go, const std::string& name) {
    go->GetComponent<SpriteRenderer>()->SetSprite(LoadSprite(name));
}

Ptr<Sprite> TGUITool::LoadSprite(const std::string& resName) {
    try {
        const Ptr<Texture> texture = ResourceManager::Load<Texture>(resName);
        return texture ? Sprite::Create(texture) : nullptr;
    } catch (...) {
        Logger::Error("加载图片失败：" + resName + "\n" + CurrentErrorText());
        return nullptr;
    }
}
