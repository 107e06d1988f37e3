#pragma once

// What the column GuideInvokeFunction can name. A new function needs a line in Register.
class GuideInvokeFunctions {
public:
    static void Register();

    static void CloseCanPutCard();
    static void OpenCanPutCard();
};
