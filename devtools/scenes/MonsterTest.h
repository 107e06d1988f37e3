#pragma once

#include "framework/ui/UIWindowBase.h"

class CharacterViewBase;

// A developer scene: shows one group of monsters after the other in its scenery, with status windows, effects
// and speech.
class MonsterTest : public UIWindowBase {
public:
    void OnOpen() override;
    void OnClose() override { ClearMonster(); }

    // The group's key, or else its position in the table. Setting it loads the group.
    int GetNowRandomKey() const { return nowRandomKey; }
    void SetNowRandomKey(int key);
    void ChangeIndex(const std::string& value);
    void NextRandomMonster() { SetNowRandomKey(nowRandomKey + 1); }
    void LastRandomMonster() { SetNowRandomKey(nowRandomKey - 1); }

    void Load();
    void PlayEffect();
    void ClearMonster();
    void Talk();

    std::vector<Ref<CharacterViewBase>> characterList;

private:
    int nowRandomKey = 0;
    std::string efxName = "EFX_Buff_Defense_1";
};
BOOST_DESCRIBE_STRUCT(MonsterTest, (UIWindowBase), ())
