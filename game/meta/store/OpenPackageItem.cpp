/*
 * Dresses a pack in the picture of its kind and later bursts it open. InitItem returns the object
 * to its closed, upright, unscaled look, so one object can serve again after PlayOpenAnim has
 * tilted and enlarged it.
 */
#include "game/meta/store/OpenPackageItem.h"

#include "engine/anim/Animator.h"
#include "framework/ui/Window.h"

namespace {

constexpr Vector3 c_openToRotate{0, 0, -7.75f};
constexpr Vector3 c_openToScale{1.2f, 1.2f, 1.2f};
constexpr float c_openDelay = 0.2f;

}  // namespace

void OpenPackageItem::InitItem(const std::string& id) {
    cardBagID = id;
    SetImageSprite("Icon", "CLT_" + id + "_1");
    const Ref<GameObject> pack = GetGameObject();
    pack->SetActive(true);
    PlayState("ClosePackage");
    // A turn or growth still running from an earlier opening would overwrite the scale and angles
    // set below, so it ends first.
    AnimSystem::StopAnim(pack);
    pack->SetLocalScale(Vector3(1));
    pack->SetLocalEulerAngles(Vector3(0));
    UpdateNum(1);
}

void OpenPackageItem::UpdateNum(int packageNum) {
    openNum = packageNum;
    // The badge appears from two packs on.
    SetActive("NumBg", packageNum > 1);
    SetText("Num", std::to_string(packageNum));
}

void OpenPackageItem::PlayOpenAnim(float time) {
    const Ref<GameObject> pack = GetGameObject();
    AnimSystem::StopAnim(pack);
    // The tilt and the growth begin after 0.2 seconds, while the OpenPackage state begins at once.
    AnimSystem::Rotate(pack, {}, c_openToRotate, {.time = time, .delayTime = c_openDelay});
    AnimSystem::Scale(pack, {}, c_openToScale,
                      {.time = time, .delayTime = c_openDelay, .interp = InterpType::OutBack});
    PlayState("OpenPackage");
}

void OpenPackageItem::PlayState(const std::string& state) {
    if (const auto openAnim = GetGameObject("Icon")->GetComponent<Animator>()) openAnim->Play(state);
}
