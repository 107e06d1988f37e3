#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <list>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// One end of a KCP conversation: it cuts messages into datagrams, sends again what got lost, and puts what
// comes in back into order. It owns neither socket nor clock: its user hands datagrams in both directions and
// calls Update in time. Times are milliseconds in 32 bits, which may wrap. One thread at a time.
//
// A datagram holds segments. Each has a head of 24 bytes, numbers with their lowest byte first: conversation
// (4), command (1), fragments of the message that follow (1), free places at the sender (2), time (4), number
// (4), the first number that the sender has not received (4), length of the data (4). Then comes the data.
class Kcp {
public:
    static constexpr size_t c_headSize = 24;
    static constexpr size_t c_longestDatagram = 1400;
    static constexpr size_t c_longestData = c_longestDatagram - c_headSize;
    static constexpr uint32_t c_window = 128;  // segments on their way, and segments kept for the reader
    // The receiver must be able to keep all segments of a message.
    static constexpr size_t c_longestMessage = c_longestData * (c_window - 1);

    using Output = std::function<void(std::string_view datagram)>;
    Kcp(uint32_t conversation, Output output) : conversation(conversation), output(std::move(output)) {}

    // Queues a message for the next Update. Throws Error for one that is too long.
    void Send(std::string_view message);
    // Takes a datagram. What is no segment of this conversation is ignored, with all that stands behind it.
    void Input(std::string_view datagram, uint32_t now);
    // The next whole message, or std::nullopt.
    std::optional<std::string> Receive();

    // Sends what is due, at most every 10 ms.
    void Update(uint32_t now);
    // When Update has something to do next.
    uint32_t Check() const { return nextFlush.value_or(0); }

    // Whether a moment has come, also when the clock has wrapped in between.
    static bool IsReached(uint32_t now, uint32_t moment) { return int32_t(now - moment) >= 0; }

private:
    enum Command : uint8_t { Push = 81, Acknowledge = 82, AskWindow = 83, TellWindow = 84 };

    struct Segment {
        uint8_t command = Push;
        uint8_t fragmentsLeft = 0;
        uint16_t window = 0;
        uint32_t time = 0;
        uint32_t number = 0;
        uint32_t firstMissing = 0;
        std::string data;
    };
    struct SentSegment : Segment {
        bool wasSent = false;
        uint32_t resendAt = 0;
        uint32_t timeout = 0;
        int timesSkipped = 0;  // datagrams that acknowledged later ones
    };

    bool ReadSegment(std::string_view& datagram, Segment& segment) const;
    void TakeData(Segment segment);
    void MoveReady();
    void LearnRoundTrip(int32_t time);

    void Flush(uint32_t now);
    void AskForWindow(uint32_t now);
    void FillWindow();
    void SendDue(SentSegment& segment, uint32_t now);
    void Put(const Segment& segment);
    void PutOut();
    uint32_t GetFreeWindow() const { return c_window - uint32_t(ready.size()); }

    const uint32_t conversation;
    const Output output;

    std::deque<SentSegment> waiting;  // for a place in the window
    std::list<SentSegment> onTheirWay;
    uint32_t nextNumber = 0;
    uint32_t peerWindow = c_window;
    uint32_t askPause = 0;  // 0: the peer has places
    uint32_t askAt = 0;

    std::unordered_map<uint32_t, Segment> early;  // something before them is missing
    std::deque<Segment> ready;
    uint32_t nextExpected = 0;
    std::vector<Segment> answers;

    int32_t roundTrip = 0;  // smoothed; 0: not known yet
    int32_t deviation = 0;
    uint32_t resendTimeout = 200;

    std::string filling;  // the datagram that is being put together
    std::optional<uint32_t> nextFlush;
};
