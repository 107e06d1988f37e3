#pragma once

#include <deque>
#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/run/changes/ShowEffectItem.h"

// Shows what the player gains and loses, one record a frame: icons, cards and relics that fly to the top bar,
// and effects on its counters. It only animates; the statuses have already changed the values. It lies above
// all screens, takes no input, and stays open for the life of the process.
//
// ChangeHandlers.cpp says what each record shows.
class ShowEffectWindow : public FadingWindow {
public:
    static constexpr float c_cardWidth = 350;  // of cards that are shown side by side

    static Ref<ShowEffectWindow> GetOrOpen();

    // Records that have nothing to show are dropped when their turn comes.
    void AddQueueData(const Ptr<MessageClassInterface>& data);
    void ClearQueue() { queueAnimDatas.clear(); }

    // --- `aimPos` is a fly target of the top bar, in world units
    // Flies `num` icons, limited to l_min..l_max; none if `num` is 0 or less.
    void AddShowEffect(const std::string& icon, int num, const Vector3& aimPos, ShowEffectType showEffectType,
                       int l_min, int l_max, const std::string& aimEFX = "",
                       const std::string& relicInfo = "", const std::string& relicName = "");
    void AddShowEffect(const Ptr<GameCardInfo>& gameCardInfo, ShowEffectType showEffectType,
                       float showTime = 0);
    void PlayShowEffect(const std::string& effectID, const Vector3& aimPos);
    Vector3 WorldPosToUIPos(const Vector3& worldPos) const;

    void AddCardShowItem(const Ref<ShowEffectItem>& item);
    void RemoveCardShowItem(const Ref<ShowEffectItem>& item);
    // Side by side, so that none covers the text of another.
    void LineUpHeldItems();

    void OnOpen() override;
    void OnClose() override;

private:
    void EachFrame() override;
    void OnGamePlayerStateWindowOpened() { isCanStartQueueAnim = true; }
    void StartQueueAnim(const MessageClassInterface& data);
    void ReleaseParkedItems();
    void PlayCardShowItem();
    Ref<ShowEffectItem> CreateEffectItem();

    std::deque<Ptr<MessageClassInterface>> queueAnimDatas;
    bool isCanStartQueueAnim = false;                  // the top bar has been open
    std::vector<Ref<ShowEffectItem>> showEffectItems;  // hidden while a purchase is being confirmed
    std::vector<Ref<ShowEffectItem>> cardShowEffectItems;
};
BOOST_DESCRIBE_STRUCT(ShowEffectWindow, (FadingWindow), ())
