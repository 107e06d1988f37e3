/*
 * Turns one page of the book by writing an angle and a curl to its material. InitPage puts a page
 * at rest and loads its picture; once the page is taken, InitLastAngel picks up the angle from the
 * material and ChangeAngle moves it on, driven by the finger or, after release, by EachFrame.
 * While active, the page also curls and reports its side to the page manager each frame.
 */
#include "framework/ui/book/PageTurning.h"

#include <algorithm>

#include "base/GameTime.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/GameObject.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/book/PageManager.h"

static constexpr int c_lastPicture = 7;

void PageTurning::InitPage(int l_index) {
    isAnimEnd = true;
    m_Material = GetGameObject()->GetComponent<MeshRenderer>()->GetMaterial();
    index = l_index;
    // A page from the pool still has what it showed last.
    ReleasePictures();
    lastWarpPos = 0;
    warpPosChange = 0;
    m_Material->SetFloat("_WarpPos", 0);
    Ptr<Texture> picture;
    if (index >= 0 && index <= c_lastPicture) {
        std::string name = "page" + std::to_string(index);
        picture = ResourceManager::Load<Texture>(name);
        // Only names that did load are noted, so ReleasePictures gives back exactly what was
        // taken.
        if (picture) loadTexList.push_back(name);
    }
    m_Material->SetTexture("_MainTex", picture);
    isDraging = false;
    isLeftDraging = false;
    isActive = false;
}

void PageTurning::ReleasePictures() {
    // The list is emptied first, so a second call gives nothing back twice.
    for (const std::string& name : std::exchange(loadTexList, {}))
        ResourceManager::DestoryAssetsCounter(name, 1);
}

void PageTurning::InitLastAngel() {
    lastAngel = std::clamp(m_Material->GetFloat("_Angle"), 0.0f, 180.0f);
}

void PageTurning::SetAngle(float angle) {
    m_Material->SetFloat("_Angle", angle);
}

void PageTurning::ChangeAngle(float xChange) {
    if (!m_Material) return;
    lastAngel = std::clamp(lastAngel - xChange * 0.5f, 0.0f, 180.0f);
    SetAngle(lastAngel);
    // Only the end that the page moves towards counts; otherwise a page just lifted from 0 would
    // be at rest again at once.
    if (xChange > 0 ? lastAngel < 1 : lastAngel > 179) isAnimEnd = true;
}

void PageTurning::ChangeWarpPos(float l_warpPosChange) {
    if (!m_Material) return;
    lastWarpPos = std::clamp(lastWarpPos + l_warpPosChange, 0.0f, 0.7f);
    m_Material->SetFloat("_WarpPos", lastWarpPos);
}

void PageTurning::ChangeIsLeftDraging(float delta_x) {
    bool isLeft = delta_x < 0;
    // The curl step changes only when the direction does and is then added every frame.
    if (isLeft != isLeftDraging) warpPosChange = GameTime::GetDeltaTime() * delta_x * 0.3f;
    isLeftDraging = isLeft;
}

void PageTurning::EachFrame() {
    if (!pageManager || !isActive) return;
    // 200 a second, halved in ChangeAngle, is 100 degrees a second: a fall from 180 to 0 takes 1.8
    // seconds.
    if (!isDraging) ChangeAngle(GameTime::GetDeltaTime() * (isLeftDraging ? -200.0f : 200.0f));
    ChangeWarpPos(warpPosChange);
    ChangePool();
}

void PageTurning::ChangePool() {
    pageManager->ChangePool(this, lastAngel > 100);
}
