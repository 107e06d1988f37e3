#pragma once

#include <string>

#include "base/Delegate.h"
#include "framework/ui/dialogs/CommenDialogConfigDataGenerate.h"
#include "framework/util/DictionaryEX.h"

// Walks through the dialogues of the table "CommenDialogConfigData". A screen sets the callbacks, starts a
// dialogue, shows each row that it is told, and asks for the next one; after the last row that ends it.
class CommenDialogSystem {
public:
    // Both with the key that the dialogue started at.
    inline static CallBack<const std::string&> OnStart;
    inline static CallBack<const std::string&> OnEnd;
    inline static CallBack<const Ptr<CommenDialogConfigDataGenerate>&> OnDialogShow;

    static void Init();
    // An unknown key does nothing.
    static void Start(const std::string& key);
    static void Next();

private:
    inline static DictionaryEX<std::string, Ptr<CommenDialogConfigDataGenerate>> resDic;
    inline static std::string startKey;
    inline static bool isInit = false;
    inline static int currentIndex = -1;  // the row that comes next
    inline static bool endFlag = false;
};
