/*
 * Packs an event and its data, turned into a key-value list, into one record for the server, and
 * queues nothing while offline.
 */
#include "game/flow/services/ClientReportClass.h"

#include "game/model/records/LoginRecords.h"
#include "network/JsonMessageProcessingController.h"
#include "network/NetworkManager.h"

void ClientReportClass::Log(const std::string& eventID, const TextMap& data) {
    if (!NetworkManager::IsConnect()) return;
    JsonMessageProcessingController::SendMessage(
        ClientReport2Server{eventID, KeyValueData::Dictionary2KeyValueDataList(data)});
}
