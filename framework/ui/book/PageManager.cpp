/*
 * Keeps the pages of a book in two stacks and moves them between the sides. Init builds the right
 * stack, blank pages first, and starts the opening animation, at whose end the blank pages are
 * moved to the left. From then on ChangePool moves a page, and RemovePageFromPool adds a new one
 * where a stack has become too small. Release gives back the pages listed in allPage and then the
 * book itself.
 */
#include "framework/ui/book/PageManager.h"

#include <algorithm>

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/book/PageTurning.h"
#include "framework/ui/tween/AnimSystem.h"

namespace {

constexpr int c_blankPages = 7;  // that fly over when the book opens
constexpr int c_smallestStack = 3;
constexpr float c_pageDepth = 0.01f;

}  // namespace

void PageManager::Init() {
    GetGameObject()->SetPosition(c_BookPos);
    maxIndex = 0;
    // The indexes -7 to -1 put these ahead of the pages 0 to 2 that follow. StartAnim and
    // EndStartAnim find them by their place at the front of pool_right.
    for (int i = -c_blankPages; i < 0; ++i)
        pool_right.push_back(CreatNewPage(false, i));
    while (maxIndex < c_smallestStack)
        pool_right.push_back(CreatNewPage(false, maxIndex++));
    PlayStartAnim();
}

Ref<PageTurning> PageManager::CreatNewPage(bool isFromLeft, int index) {
    Ref<GameObject> object = GameObjectManager::CreateGameObjectByPool("Page", GetGameObject());
    Ref<PageTurning> page = object->GetComponent<PageTurning>();
    allPage.push_back(page);
    page->InitPage(index);
    page->isLeftDraging = !isFromLeft;
    object->SetLocalPosition(c_PagePos + Vector3(0, 0, float(index) * c_pageDepth));
    object->SetLocalEulerAngles(c_PageEugle);
    object->SetLocalScale(Vector3(0.8f));
    page->SetAngle(isFromLeft ? 180 : 0);
    page->InitLastAngel();
    return page;
}

void PageManager::PlayStartAnim() {
    isAnim = true;
    AnimSystem::CustomMethodToFloat(
        {this, &PageManager::StartAnim}, 0, 300,
        {.time = 2, .callBack = AnimCallBack::Owned(this, [this] { EndStartAnim(); })});
}

// Each page follows the one before it at some distance.
void PageManager::StartAnim(float data) {
    // At 100 the first page stands at 100 degrees, the second at 80 and the sixth at 0. At 300 the
    // seventh, 120 behind, reaches exactly 180.
    for (size_t i = 0; i < c_blankPages && i < pool_right.size(); ++i)
        pool_right[i]->SetAngle(std::clamp(data - 20 * float(i), 0.0f, 180.0f));
}

void PageManager::EndStartAnim() {
    isAnim = false;
    // Backwards, because each move erases a page from pool_right and shifts those after it.
    for (size_t i = c_blankPages; i-- > 0;) {
        if (i >= pool_right.size()) continue;
        Ref<PageTurning> page = pool_right[i];
        page->InitLastAngel();
        ChangePool(page, true);
    }
}

Ref<GameObject> PageManager::GetPageFromPool(bool isFromLeft) const {
    const Pages& pool = isFromLeft ? pool_left : pool_right;
    if (pool.empty()) return nullptr;
    if (isFromLeft) return pool.back()->GetGameObject();
    // Pages turned back are appended, so their place in the list says nothing about height here;
    // the lowest index lies on top.
    auto first = std::min_element(pool.begin(), pool.end(),
                                  [](const auto& a, const auto& b) { return a->index < b->index; });
    return (*first)->GetGameObject();
}

void PageManager::ChangePool(const Ref<PageTurning>& page, bool isToLeft) {
    if (std::ranges::count(isToLeft ? pool_right : pool_left, page) > 0) RemovePageFromPool(!isToLeft, page);
    Pages& target = isToLeft ? pool_left : pool_right;
    if (std::ranges::count(target, page) == 0) target.push_back(page);
}

void PageManager::RemovePageFromPool(bool isFromLeft, const Ref<PageTurning>& page) {
    std::erase(isFromLeft ? pool_left : pool_right, page);
    if (isFromLeft && pool_left.size() < c_smallestStack) pool_left.push_back(CreatNewPage(true, -1));
    // The rising index puts a new page below all others on the right.
    if (pool_right.size() < c_smallestStack) pool_right.push_back(CreatNewPage(false, maxIndex++));
}

void PageManager::Release() {
    pool_left.clear();
    pool_right.clear();
    for (const Ref<PageTurning>& page : std::exchange(allPage, {}))
        if (page) GameObjectManager::DestroyGameObjectByPool(page->GetGameObject());
    maxIndex = 0;
    isAnim = false;
    GameObjectManager::DestroyGameObjectByPool(GetGameObject());
}
