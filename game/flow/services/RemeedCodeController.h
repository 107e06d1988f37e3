#pragma once

#include "base/Delegate.h"
#include "game/model/records/NoticeRecords.h"

// Sends the gift codes that the player types, and hands the server's answers on.
class RemeedCodeController {
public:
    inline static CallBack<const Ptr<RemeedCodeUse2Client>&> OnUserRemeedCode;

    static void Init();
    static void UseRemeedCode(const std::string& code);

private:
    static void OnRemeedCodeUse(const Ptr<RemeedCodeUse2Client>& e) { OnUserRemeedCode(e); }
};
