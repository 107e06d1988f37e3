/*
 * Relays announcement records from GlobalEvent to the listeners. Nothing is cached on arrival:
 * whoever wants one shown later calls AddCache.
 */
#include "game/flow/services/AnnouncementController.h"

#include "base/GlobalEvent.h"
#include "game/model/records/SendRecord.h"

void AnnouncementController::Init() {
    GlobalEvent::AddTypeEvent<AnnouncementContent2Client>(&OnAnnouncement);
}

void AnnouncementController::OnAnnouncement(const Ptr<AnnouncementContent2Client>& e) {
    OnAnnouncementMessage(e);
}

void AnnouncementController::AddCache(const Ptr<AnnouncementContent2Client>& announcement) {
    messageCache.push_back(announcement);
}

// Leaves the cache as it is, so a confirmed announcement isn't removed here.
void AnnouncementController::ConfirmMessage(const std::string& id, const std::string& useTag) {
    SendRecord(AnnouncementConfirm2Server{id, useTag});
}
