#pragma once

#include <string>

#include "engine/scene/Routine.h"
#include "framework/ui/UIBase.h"

class CardUIItem;
class ShowEffectWindow;
struct GameCardInfo;

enum class ShowEffectType { None, Normal, CardAdd, CardDec, CardLevelUp, RelicDec, RelicAdd, CardGet };

// One picture of the change pop-ups: an icon, a card, or just the carrier of an effect. What the player gains
// pops up and flies to its place in the top bar; what is lost or upgraded comes out of the bar and burns,
// fades or glows. At the end of its script it removes itself. Positions are in UI units from the screen's
// middle.
class ShowEffectItem : public UIBase {
public:
    // An icon, one of `num` that fly together.
    void InitItem(const std::string& image, int num, const Vector3& aimPos,
                  const Ref<ShowEffectWindow>& l_showEffectWindow, ShowEffectType showEffectType,
                  const std::string& l_aimEFX);
    void InitItem(const Ptr<GameCardInfo>& gameCardInfo, const Vector3& aimPos,
                  const Ref<ShowEffectWindow>& l_showEffectWindow, ShowEffectType showEffectType,
                  const std::string& l_aimEFX);
    // The language keys of what stands below a relic; without them it is hidden.
    void InitRelicInfo(const std::string& relicInfo, const std::string& relicName = "");

    // Starts the script. Later calls do nothing.
    void PlayAnim(float waitTime);
    // Plays the effect, if there is one, and then removes the item.
    void CreatAimEFX();
    void ClearItem();
    void ClearCard();

    // For what comes out of the bar: where it stops. It moves over if it is already out.
    void SetPlaceInRow(float x);

    // --- For gains that wait in the middle to be read
    bool IsHeld() const { return isHeld; }
    float GetHeldWidth() const;
    void MakeRoom(float x);

private:
    void InitItem(const Vector3& aimPos, const Ref<ShowEffectWindow>& l_showEffectWindow,
                  ShowEffectType showEffectType, const std::string& l_aimEFX);
    void EachFrame() override;
    bool IsOutgoing() const;

    Routine PlayGain(float waitTime);
    Routine ShowUp(float waitTime);
    Routine PopAndHold();
    Routine FlyToTarget();

    Routine PlayOutgoing(float waitTime);
    void SlideToCenter();
    Routine Burn();
    void Glow();
    void Drop();

    Ref<CardUIItem> cardUIItem;
    Ref<ShowEffectWindow> showEffectWindow;
    ShowEffectType m_showEffectType = ShowEffectType::None;
    std::string icon;
    Vector3 centerPos{0, 0, 0};  // where it waits
    Vector3 animToPos{0, 0, 0};
    Ptr<AnimData> slide;
    int allNum = 0;  // the more icons fly together, the wider they spread
    std::string aimEFX;
    Ref<GameObject> go_aimEFX;
    bool b_isPlayed = false;
    bool isHeld = false;
    bool needRotate = false;  // it turns into the direction of its flight
    Vector3 lastPos{0, 0, 0};
};
BOOST_DESCRIBE_STRUCT(ShowEffectItem, (UIBase), ())
