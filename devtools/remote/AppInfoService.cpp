#include "devtools/remote/AppInfoService.h"

#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/services/NetServer.h"
#include "devtools/lan/wire/WireTypes.h"

namespace TarvoRemoteConsole {

using namespace SimpleNetManager;

static std::string JsonOf(const Value& value) {
    std::string json = JsonReflectUtils::ToJson(value.ToText());
    SimpleNetCore::ForTypes<bool, int, int64_t, float, double>([&]<class T>(std::type_identity<T>) {
        if (const T* bare = value.TryGet<T>()) json = JsonReflectUtils::ToJson(*bare);
    });
    return json;
}

void AppInfoService::AddInfoValue(const std::string& typeName, const std::string& label,
                                  const std::string& key, const Value& value,
                                  const std::string& description) {
    if (typeName.empty() || label.empty() || key.empty())
        return Logger::Error("typeName or label or key cant be null");
    if (value.IsNone())
        return Logger::Error("value cant be null! typeName:" + typeName + " label:" + label + " key:" + key);
    const std::string json = JsonOf(value);
    Ptr<ShowInfoData> row = GetShowInfoData(typeName, label, key);
    if (!row) {
        row = infoDatas.emplace_back(MakePtr<ShowInfoData>());
        row->typeName = typeName;
        row->label = label;
        row->key = key;
        row->valueTypeStr = TypeNameOf(value.GetType());
    } else if (row->valueTypeStr != TypeNameOf(value.GetType())) {
        return Logger::Error(" Path:" + row->GetPath() + " already have value Type:" + row->valueTypeStr +
                             " can not set Value Type:" + json);
    } else if (row->value == json && (description.empty() || description == row->discription)) {
        return;
    }
    row->value = json;
    if (!description.empty()) row->discription = description;
    Send2AllPlayer(*row);
}

Ptr<ShowInfoData> AppInfoService::GetShowInfoData(const std::string& typeName, const std::string& label,
                                                  const std::string& key) {
    for (const Ptr<ShowInfoData>& row : infoDatas)
        if (row->typeName == typeName && row->label == label && row->key == key) return row;
    return nullptr;
}

void AppInfoService::Send2Client(const Ptr<Player>& player, const ShowInfoData& row) {
    if (!NetServer::GetNetManager()) return;
    AppInfoData2Client message;
    message.data = row;
    NetServer::GetNetManager()->Send(player->session, message);
}

void AppInfoService::Send2AllPlayer(const ShowInfoData& row) {
    for (const Ptr<Player>& player : PlayerManager::GetAllPlayers())
        Send2Client(player, row);
}

void AppInfoService::OnPlayerLogin(const Ptr<Player>& player) {
    for (const Ptr<ShowInfoData>& row : infoDatas)
        Send2Client(player, *row);
}

}  // namespace TarvoRemoteConsole
