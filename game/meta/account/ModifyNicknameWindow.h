#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "framework/util/random/RandomString.h"
#include "game/dialogs/ReplyTimeOut.h"

class Material;
struct ModifyNickname2Client;

// Lets the player choose a nickname, typed or random. A free naming can't be cancelled; a later one costs
// coins and asks first. The server's answer closes the window, unless it refuses a free name.
class ModifyNicknameWindow : public UIWindowBase {
public:
    static constexpr size_t c_nameLengh = 40;  // bytes

    void InitPrice(int newPrice);
    // For the gender buttons of the template.
    void ChangeSexMale() { ChangeSex(true); }
    void ChangeSexFemale() { ChangeSex(false); }

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void InitRandomNames();
    void InitWordFilter();
    void SetMale(bool male);
    void ChangeSex(bool male);
    const Ptr<Material>& GetMat_gray();

    void OnButton_Random();
    void OnButton_Ok();
    void OnConfirmed(const std::string& key, bool isOk);
    void SendName();
    void OnModifyNickname(const Ptr<ModifyNickname2Client>& e);
    void OnRelogin();

    Ref<InputField> inputField;
    std::string nameAtOpening;
    RandomString randomString;
    std::vector<std::string> maleName, feMaleName;  // the word lists that a random name is made of
    std::vector<std::string> addString;             // what stands between its parts
    bool isMale = true;
    int price = 0;
    ReplyTimeOut reply;  // to a new name; after a free one, a second would cost coins
    Ptr<Material> mat_gray;
};
BOOST_DESCRIBE_STRUCT(ModifyNicknameWindow, (UIWindowBase), ())
