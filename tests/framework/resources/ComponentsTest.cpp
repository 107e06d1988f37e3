/*
 * Checks resource components on live game objects: a sprite loaded by name, effect parts shown by
 * detail level, and the freeing of memory. The fixture registers the resource types and then
 * starts ResourceManager on the Resources load type. The tests look at reference counts, active
 * flags and whether references still point to an object, because a load that is not given back
 * would otherwise go unnoticed.
 */
#include "engine/ui/graphics/Image.h"
#include "framework/resources/ImageLoadComponent.h"
#include "framework/resources/MemoryManager.h"
#include "framework/resources/ParticleLODService.h"
#include "framework/resources/RegisterResourceTypes.h"
#include "framework/resources/RenderManager.h"
#include "framework/util/Platform.h"
#include "tests/framework/resources/ResourceFixture.h"

class ResourceComponentsTest : public ResourceFixture {
protected:
    ResourceComponentsTest() {
        RegisterResourceTypes();
        ResourceManager::Initialize(AssetsLoadType::Resources, true);
    }
};

TEST_F(ResourceComponentsTest, ShowsASpriteByNameAndGivesItsLoadsBack) {
    Ref<GameObject> pattern = GameObject::Create("Icon");
    // Kept inactive while it is put together, so that the image and the icon name are in place
    // when activation sets the component to work.
    pattern->SetActive(false);
    pattern->AddComponent<Image>();
    pattern->AddComponent<ImageLoadComponent>()->iconName = "UI_Panel";
    pattern->SetActive(true);
    EXPECT_EQ(pattern->GetComponent<Image>()->GetSprite()->GetName(), "UI_Panel");
    // Holding the entry itself lets the count be read after the object is gone, without looking it
    // up again.
    auto entry = ResourceManager::GetLoadAssetsController()->GetLoadAssets().at("UI_Panel");
    EXPECT_EQ(entry->refCount, 1);
    pattern->Destroy();
    // The count is read after the destroyed objects are buried, when the component has given its
    // load back.
    Scene::BuryDestroyed();
    EXPECT_EQ(entry->refCount, 0);

    GameObject::Create("no image")->AddComponent<ImageLoadComponent>();
    EXPECT_GT(CountLogged(" Dont have Image!!!"), 0);
}

TEST_F(ResourceComponentsTest, ShowsAsMuchOfAnEffectAsTheLevelAllows) {
    Ref<GameObject> pattern = GameObject::Create("Effect");
    Ref<ParticleLODService> detail = pattern->AddComponent<ParticleLODService>();
    detail->m_LOD_2 = GameObject::Create("second", pattern);
    detail->m_LOD_3 = GameObject::Create("third", pattern);
    // The pool makes a copy of the pattern, and isShown looks at the copy's children. The
    // references to the second and third part must therefore point into the copy, or the level
    // would switch the pattern's parts instead.
    Ref<GameObject> effect = GameObjectManager::CreateGameObjectByPool(pattern);
    auto isShown = [&](const char* part) { return effect->FindChild(part)->IsActive(); };
    // A change of level reaches effects that already exist. Level 2 shows the second part and 3
    // adds the third; -1 hides both, and 5 is held at the top level 3.
    RenderManager::SetLOD(2);
    EXPECT_TRUE(isShown("second") && !isShown("third"));
    RenderManager::SetLOD(-1);
    EXPECT_FALSE(isShown("second") || isShown("third"));
    RenderManager::SetLOD(5);
    EXPECT_EQ(RenderManager::GetLOD(), 3);
    EXPECT_TRUE(isShown("second") && isShown("third"));
}

// The reset of overtaken downloads frees memory before the game has started anything.
TEST_F(ResourceComponentsTest, FreesMemoryOnlyWhereTheSystemDoesNot) {
    Ref<GameObject> card = GameObjectManager::CreateGameObjectByPool("CardFace");
    // Returning the card to the pool keeps it alive, so the reference shows later whether the pool
    // was emptied.
    GameObjectManager::DestroyGameObjectByPool(card);
    MemoryManager::OnLowMemoryCallBack();
    // Under the platform set at the start the callback leaves the pooled card alone; after the
    // switch to LinuxPlayer the same call destroys it and drops the loaded assets.
    EXPECT_TRUE(card);
    Platform::Set(RuntimePlatform::LinuxPlayer);
    MemoryManager::OnLowMemoryCallBack();
    Platform::Set(RuntimePlatform::Android);
    EXPECT_FALSE(card);
    EXPECT_TRUE(ResourceManager::GetLoadAssetsController()->GetLoadAssets().empty());
    EXPECT_EQ(CountLogged("FreeMemory: "), 0);
}
