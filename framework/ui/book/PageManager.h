#pragma once

#include <vector>

#include "engine/scene/GameObject.h"

class PageTurning;

// The book: a stack of unread pages on the right and one of turned pages on the left. It opens with seven
// blank pages flying over, and never lets either stack run out.
class PageManager : public Component {
public:
    Vector3 c_BookPos{-0.24f, -0.28f, 31.11f};
    Vector3 c_PagePos{4.28f, 0.61f, 0.09f};
    Vector3 c_PageEugle{-90, 0, 0};

    bool isAnim = false;  // while it opens nothing can be turned

    void Init();
    // Gives all pages and the book back to the pool.
    void Release();

    Ref<PageTurning> CreatNewPage(bool isFromLeft, int index);
    // The page that lies on top of a side.
    Ref<GameObject> GetPageFromPool(bool isFromLeft) const;
    void ChangePool(const Ref<PageTurning>& page, bool isToLeft);
    // Refills the stacks when they run low.
    void RemovePageFromPool(bool isFromLeft, const Ref<PageTurning>& page);

private:
    BOOST_DESCRIBE_CLASS(PageManager, (Component), (c_BookPos, c_PagePos, c_PageEugle), (), ())

    using Pages = std::vector<Ref<PageTurning>>;

    void PlayStartAnim();
    void StartAnim(float data);
    void EndStartAnim();

    int maxIndex = 0;
    Pages allPage;
    Pages pool_left;  // the last one lies on top
    Pages pool_right;
};
