/*
 * Makes the account types known to Types, and gives two methods of ModifyNicknameWindow the names
 * under which TemplateMethods finds them; a template has to use exactly these strings.
 */
#include "engine/ui/controls/TemplateMethods.h"
#include "game/RegisterGameTypes.h"
#include "game/meta/account/AccountBindItem.h"
#include "game/meta/account/BindLoginPlatformWindow.h"
#include "game/meta/account/GiftCodeWindow.h"
#include "game/meta/account/ModifyNicknameWindow.h"

void RegisterAccountScreens() {
    Types::Register<AccountBindItem>();
    Types::Register<BindLoginPlatformWindow>();
    Types::Register<GiftCodeWindow>();
    Types::Register<ModifyNicknameWindow>();
    TemplateMethods::Register("ChangeSexMale", &ModifyNicknameWindow::ChangeSexMale);
    TemplateMethods::Register("ChangeSexFemale", &ModifyNicknameWindow::ChangeSexFemale);
}
