/*
 * Sets the client's network controllers against a server thread that breaks the line on purpose,
 * then compares what both ends received. The server numbers its N frames and the client its M
 * messages, so a repeated, swapped or missing item shows in the numbers. The two threads share
 * atomic counters while they run; the server's plain containers may be read once Stop has joined
 * its thread.
 */
#include <atomic>
#include <filesystem>
#include <random>
#include <set>

#include "base/Folders.h"
#include "framework/util/json/JsonReader.h"
#include "game/model/records/RunRecords.h"
#include "network/AutoReconnectController.h"
#include "network/JsonMessageProcessingController.h"
#include "network/ResendMessageManager.h"
#include "tests/Folders.h"
#include "tests/network/NetworkFixture.h"
#include "tests/network/Peer.h"

namespace {

constexpr size_t c_records = 4000;

// Linux keeps one entry here for each thread of the process, so equal counts before and after show
// that no network thread is left.
long CountThreads() {
    return std::distance(std::filesystem::directory_iterator("/proc/self/task"), {});
}

// A server at the end of a bad line: it splits and delays what it sends, and cuts the connection, sometimes
// gently and sometimes as a torn cable does.
class BadServer {
public:
    // The thread is the last member, so what Run uses is built before it starts.
    explicit BadServer(unsigned seed) : random(seed), thread([this] { Run(); }) {}
    ~BadServer() { Stop(); }
    // Called by the test and again by the destructor; joinable skips the second join, which would
    // throw. Run reads the flag between connections, so the current one is served to its end
    // first.
    void Stop() {
        isStopped = true;
        if (thread.joinable()) thread.join();
    }

    Peer peer;
    std::atomic<int> next = 0;
    std::atomic<int> requests = 0;
    // Read these after Stop.
    std::vector<int> received;
    std::set<int> certain;  // sent whole on connections that ended gently

private:
    int Random(int count) { return std::uniform_int_distribution(0, count - 1)(random); }

    void Run() {
        while (!isStopped) {
            if (!peer.TryAccept(20)) continue;
            try {
                Serve();
            } catch (const Error&) {
                // The client has hung up: on a busy machine it sometimes tries again before it sees its
                // success.
            }
        }
    }

    // With next at 100 and a draw of 50 it sends 100 to 169. They become certain only after a
    // gentle end: after a tear or an Error nobody knows which of them arrived.
    void Serve() {
        const int first = next;
        SendSplit(first + 20 + Random(300));
        if (Random(2)) peer.Send(R"({"MT":"N","Content":"-)");  // torn in the middle
        if (Random(3) == 0) return peer.Tear();
        peer.End([this](const std::string& frame) { Take(frame); });
        for (int number = first; number < next; number++)
            certain.insert(number);
    }

    // Joins up to 9 frames and cuts the bytes into parts of 1 to 60. A frame with a three-digit
    // number has 27 bytes, so a part may hold two whole frames or a piece of one.
    void SendSplit(int last) {
        while (next < last) {
            std::string bytes;
            for (int count = 1 + Random(9); count > 0 && next < last; count--)
                bytes += R"({"MT":"N","Content":")" + std::to_string(next++) + "\"}&";
            while (!bytes.empty()) {
                const size_t part = std::min<size_t>(bytes.size(), size_t(1 + Random(60)));
                peer.Send(std::string_view(bytes).substr(0, part));
                bytes.erase(0, part);
                if (Random(8) == 0) std::this_thread::sleep_for(std::chrono::microseconds(Random(2000)));
            }
            peer.ReadAll([this](const std::string& frame) { Take(frame); });
            // Reading the flag clears it, so several requests may share one answer. If it is set
            // while a connection ends, the answer goes out on the next one.
            if (std::exchange(answer, false))
                peer.Send(R"({"MT":"MapEnterNode2Client","Content":"{\"nodeID\":7}"}&)");
        }
    }

    void Take(const std::string& frame) {
        JsonValue envelope;
        EXPECT_NO_THROW(envelope = JsonReader::Parse(frame)) << frame;
        if (envelope.GetText("MT") == "M") received.push_back(std::stoi(envelope.GetText("Content")));
        if (envelope.GetText("MT") != "GameEnterMapNode2Server") return;
        // The first requests get no answer.
        if (++requests >= 3) answer = true;
    }

    std::mt19937 random;
    std::atomic<bool> isStopped = false;
    bool answer = false;
    std::thread thread;
};

}  // namespace

class ReliabilityTest : public NetworkFixture {};

TEST_F(ReliabilityTest, ABadLineLosesNothingThatArrivedAndMixesNothing) {
    Folders::SetPersistentDataPath(FreshFolder("records"));
    const long threads = CountThreads();
    JsonMessageProcessingController::Init();
    ResendMessageManager::Init();
    AutoReconnectController::Init();
    AutoReconnectController::SetOpen(true);

    const auto login = MakePtr<UserLogin2Client>();
    login->user = MakePtr<User>();
    login->user->userID = "1";
    ResendMessageManager::OnUserLogin(login);
    ResendMessageManager::startResend = true;
    ResendMessageManager::AddResendMessage(GameEnterMapNode2Server{.nodeID = 7}, "MapEnterNode2Client");

    int sent = 0;
    {
        BadServer server(std::random_device{}());
        NetworkManager::SetServer("127.0.0.1", server.peer.GetPort());
        NetworkManager::Connect();
        EXPECT_TRUE(RunUntil(
            [&] {
                // Messages sent just before a cut may be lost, so the server's numbers are checked
                // for order and not for gaps.
                for (int i = 0; i < 10 && NetworkManager::IsConnect(); i++) {
                    JsonValue envelope;
                    envelope.Set("Content", std::to_string(sent++));
                    NetworkManager::SendMessage("M", envelope);
                }
                return server.next > int(c_records) && ResendMessageManager::GetMessages().empty();
            },
            60, 0.2f));
        server.Stop();
        Frame();

        std::vector<int> received;
        for (const std::string& message : messages)
            if (message.starts_with("N")) received.push_back(std::stoi(message.substr(1)));
        const auto areInOrder = [](const std::vector<int>& numbers) {
            // Looks for a number not greater than the one before it: 5, 5 and 6, 5 fail, while the
            // gap in 5, 7 passes.
            return std::adjacent_find(numbers.begin(), numbers.end(), std::greater_equal<>()) ==
                   numbers.end();
        };
        EXPECT_TRUE(areInOrder(received));
        EXPECT_TRUE(areInOrder(server.received));
        // std::includes needs sorted ranges, which the set is and the check above demands of
        // received. Extra numbers are fine, as frames may arrive before a tear too.
        EXPECT_TRUE(
            std::includes(received.begin(), received.end(), server.certain.begin(), server.certain.end()))
            << "a frame that arrived whole is missing";
        EXPECT_GT(server.certain.size(), c_records / 10);
        EXPECT_GT(server.received.size(), c_records / 10);
        EXPECT_GE(server.requests, 3);
    }
    ResendMessageManager::startResend = false;
    AutoReconnectController::SetOpen(false);
    NetworkManager::Dispose();
    EXPECT_EQ(CountThreads(), threads);
}
