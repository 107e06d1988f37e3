#pragma once

#include "base/Delegate.h"
#include "game/model/records/NoticeRecords.h"

// Hands the server's announcements on, and keeps those that the main menu has to show later.
class AnnouncementController {
public:
    using Announcements = std::vector<Ptr<AnnouncementContent2Client>>;

    inline static CallBack<const Ptr<AnnouncementContent2Client>&> OnAnnouncementMessage;

    static void Init();

    static Announcements& GetMessageCache() { return messageCache; }
    static void AddCache(const Ptr<AnnouncementContent2Client>& announcement);
    static void ClearCache() { messageCache.clear(); }
    // The player has read it; the server then grants its rewards.
    static void ConfirmMessage(const std::string& id, const std::string& useTag);

private:
    static void OnAnnouncement(const Ptr<AnnouncementContent2Client>& e);

    inline static Announcements messageCache;
};
