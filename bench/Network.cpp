#include <benchmark/benchmark.h>

#include "app/RegisterAllTypes.h"
#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/model/records/RunRecords.h"
#include "network/JsonMessageProcessingController.h"
#include "network/NetworkManager.h"
#include "network/service/JsonNetworkService.h"

// What a message of the server costs on its way to the game: frame, JSON, event, record, event bus.

namespace {

// A server in the same process: what is sent comes back as a record for the client.
class Mirror : public SocketBase {
public:
    Mirror() { isConnect = true; }
    void Send(std::string_view) override { m_byteCallBack(1, answer); }
    void Connect() override {}
    void Close() override {}
    void Update() override {}

private:
    const std::string answer = R"({"MT":"MapEnterNode2Client","Content":"{\"nodeID\":3}"}&)";
};

void RecordsThereAndBack(benchmark::State& state) {
    RegisterAllTypes();
    Logger::SetEnabled(false);
    NetworkManager::Init<JsonNetworkService, Mirror>();
    JsonMessageProcessingController::Init();
    int64_t count = 0;
    const TypeEventHandle<MapEnterNode2Client> listener = [&](const Ptr<MapEnterNode2Client>& record) {
        count += record->nodeID == 3;
    };
    GlobalEvent::AddTypeEvent<MapEnterNode2Client>(listener);
    constexpr int perFrame = 1000;
    state.SetLabel("50,000 items a second");
    for (auto _ : state) {
        for (int i = 0; i < perFrame; i++)
            JsonMessageProcessingController::SendMessage(GameEnterMapNode2Server{.nodeID = 3});
        ApplicationCallbacks::s_OnApplicationUpdate();
    }
    if (count != perFrame * state.iterations()) state.SkipWithError("records were lost");
    state.SetItemsProcessed(count);
    GlobalEvent::RemoveTypeEvent<MapEnterNode2Client>(listener);
    NetworkManager::Dispose();
    Logger::SetEnabled(true);
}
BENCHMARK(RecordsThereAndBack)->Unit(benchmark::kMillisecond);

}  // namespace
