#pragma once

#include "engine/input/PointerEventData.h"
#include "game/fight/stage/CharacterViewBase.h"

class PetUseWindow;
struct ClickPetEvent;
struct GamePetInfo;

// The pet's figure beside the player. A tap on it opens the window with its skills.
class PetViewBase : public CharacterViewBase, public IPointerDownHandler, public IPointerUpHandler {
public:
    static constexpr float c_phyItemWidth = 0.15f;
    static constexpr float c_phyNumTimer = 0.2f;

    Ref<GameObject> phyItem;
    std::vector<Ref<GameObject>> allPhyItem;
    Vector3 petPos{-7.5f, -0.85f, 0.1f};  // in the world
    int nowPhyNum = 0;
    int aimPhyNum = 0;
    float phyNumTimer = 0;
    bool canUse = true;
    bool isClick = false;
    Ref<PetUseWindow> petUseWindow;
    Ptr<GamePetInfo> petData;

    void InitPet(const Ptr<GamePetInfo>& pet);
    void ReleaseView();
    using CharacterViewBase::PlayAnim;
    void PlayAnim();
    void ClickPetEventListener(const Ptr<ClickPetEvent>& e);
    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;

    // The top bar shows the pet's energy, so the figure has nothing to do for these.
    void ReSetPhyTimer() { phyNumTimer = 0.15f; }
    void ChangePetPhy(int /*change*/, bool /*isAnimated*/) {}
    void ChangePhyItem(int /*index*/, bool /*isShown*/) {}
    void UsePet() {}

private:
    void WhenCreated() override;

    Ptr<ClickPetEvent> clickPetEvent;
};
BOOST_DESCRIBE_STRUCT(PetViewBase, (CharacterViewBase), (phyItem))
