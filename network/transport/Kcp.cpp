/*
 * Sends and receives numbered segments with acknowledgements. Send only cuts messages into the
 * waiting queue; Flush, reached through Update, moves segments into the window and writes them out
 * with answers and repeats. Input removes what the peer has acknowledged and sorts its data: early
 * holds what came before its turn, ready what Receive can join into messages. Full places in ready
 * shrink the window that is told to the peer, so a slow reader holds up the sender.
 */
#include "network/transport/Kcp.h"

#include <algorithm>
#include <cstdlib>

#include "base/Error.h"

namespace {

constexpr int32_t c_interval = 10;  // milliseconds between two flushes
constexpr uint32_t c_shortestTimeout = 30;
constexpr uint32_t c_longestTimeout = 60000;
// A segment is sent again before its timeout once this many datagrams have acknowledged later
// ones.
constexpr int c_skipsUntilResend = 2;
constexpr uint32_t c_firstAskPause = 7000;
constexpr uint32_t c_longestAskPause = 120000;

// The type of the value decides how many bytes are written, so callers must cast to the width of
// the field. 1400 as uint16_t becomes 78 05.
template <class T>
void PutNumber(std::string& bytes, T value) {
    for (size_t i = 0; i < sizeof(T); i++)
        bytes.push_back(char(value >> (8 * i)));
}

// Nothing is checked here: the caller must know that enough bytes are left. The cast to uint8_t
// keeps bytes from 0x80 up from being extended with their sign.
template <class T>
void TakeNumber(std::string_view& bytes, T& value) {
    uint32_t result = 0;
    for (size_t i = 0; i < sizeof(T); i++)
        result |= uint32_t{uint8_t(bytes[i])} << (8 * i);
    bytes.remove_prefix(sizeof(T));
    value = static_cast<T>(result);
}

// Works across the wrap, as long as the numbers are less than 2^31 apart: 0xFFFFFFFF - 2 is -3 as
// a signed number, so 0xFFFFFFFF is before 2.
bool IsBefore(uint32_t number, uint32_t other) {
    return int32_t(number - other) < 0;
}

}  // namespace

void Kcp::Send(std::string_view message) {
    if (message.size() > c_longestMessage) throw Error("The message is too long for its window.");
    while (!message.empty()) {
        SentSegment segment;
        segment.data = message.substr(0, c_longestData);
        message.remove_prefix(segment.data.size());
        // Counts the pieces still to come, rounded up: 3000 bytes become 1376, 1376 and 248 with
        // 2, 1 and 0 left. An empty message queues nothing.
        segment.fragmentsLeft = uint8_t((message.size() + c_longestData - 1) / c_longestData);
        waiting.push_back(std::move(segment));
    }
}

void Kcp::Input(std::string_view datagram, uint32_t now) {
    std::optional<uint32_t> latest;  // of the acknowledged ones
    for (Segment segment; ReadSegment(datagram, segment);) {
        peerWindow = segment.window;
        // Any command carries the first number the peer lacks, so everything before it has
        // arrived, even if its own acknowledgement was lost.
        std::erase_if(onTheirWay,
                      [&](const auto& sent) { return IsBefore(sent.number, segment.firstMissing); });
        if (segment.command == Acknowledge) {
            LearnRoundTrip(int32_t(now - segment.time));
            std::erase_if(onTheirWay, [&](const auto& sent) { return sent.number == segment.number; });
            if (!latest || IsBefore(*latest, segment.number)) latest = segment.number;
        } else if (segment.command == Push) {
            TakeData(std::move(segment));
        } else if (segment.command == AskWindow) {
            answers.push_back({.command = TellWindow});
        }
    }
    // Counted once for the whole datagram, however many acknowledgements it held. With 5, 6 and 7
    // on their way, an answer to 7 skips 5 and 6 once each.
    for (SentSegment& sent : onTheirWay)
        if (latest && IsBefore(sent.number, *latest)) sent.timesSkipped++;
}

bool Kcp::ReadSegment(std::string_view& datagram, Segment& segment) const {
    if (datagram.size() < c_headSize) return false;
    uint32_t owner, size;
    TakeNumber(datagram, owner);
    TakeNumber(datagram, segment.command);
    TakeNumber(datagram, segment.fragmentsLeft);
    TakeNumber(datagram, segment.window);
    TakeNumber(datagram, segment.time);
    TakeNumber(datagram, segment.number);
    TakeNumber(datagram, segment.firstMissing);
    TakeNumber(datagram, size);
    // The size is the peer's claim and must fit into what is left before the data is cut out.
    if (owner != conversation || size > datagram.size()) return false;
    if (segment.command < Push || segment.command > TellWindow) return false;
    segment.data = datagram.substr(0, size);
    datagram.remove_prefix(size);
    return true;
}

void Kcp::TakeData(Segment segment) {
    // With 10 expected, 10 to 137 are taken. A later number gets no acknowledgement, so the peer
    // keeps it and sends it again.
    if (!IsBefore(segment.number, nextExpected + c_window)) return;
    // Repeated ones too: the first answer may have been lost.
    answers.push_back({.command = Acknowledge, .time = segment.time, .number = segment.number});
    if (IsBefore(segment.number, nextExpected)) return;
    early.try_emplace(segment.number, std::move(segment));
    MoveReady();
}

// Stops at the first gap or when ready is full. nextExpected moves only here, so what Put reports
// as received is already in ready.
void Kcp::MoveReady() {
    while (GetFreeWindow() > 0) {
        auto next = early.extract(nextExpected);
        if (!next) return;
        ready.push_back(std::move(next.mapped()));
        nextExpected++;
    }
}

std::optional<std::string> Kcp::Receive() {
    // A first piece with 2 left needs three segments in ready. They follow each other without a
    // gap, so the count is enough.
    if (ready.empty() || ready.front().fragmentsLeft >= ready.size()) return std::nullopt;
    const bool wasFull = GetFreeWindow() == 0;
    std::string message;
    for (int left = ready.front().fragmentsLeft; left >= 0; left--) {
        message += ready.front().data;
        ready.pop_front();
    }
    MoveReady();
    // The peer may have stopped at a window of 0 and would otherwise learn of the free places only
    // by asking.
    if (wasFull && GetFreeWindow() > 0) answers.push_back({.command = TellWindow});
    return message;
}

void Kcp::LearnRoundTrip(int32_t time) {
    if (time < 0 || time > int32_t(c_longestTimeout)) return;  // the peer can claim any time
    if (roundTrip == 0) {
        roundTrip = time;
        deviation = time / 2;
    } else {
        // The deviation is measured against the old mean, so it comes first. After a first time of
        // 100 the timeout is 100 + 4 * 50 = 300; a second of 140 gives deviation 47, mean 105 and
        // timeout 293.
        deviation = (3 * deviation + std::abs(time - roundTrip)) / 4;
        roundTrip = (7 * roundTrip + time) / 8;
    }
    // 0 would mean that no time is known yet.
    roundTrip = std::max(roundTrip, 1);
    const int64_t timeout = int64_t{roundTrip} + std::max(c_interval, 4 * deviation);
    resendTimeout = uint32_t(std::clamp<int64_t>(timeout, c_shortestTimeout, c_longestTimeout));
}

void Kcp::Update(uint32_t now) {
    // A clock that was set back must not hold up anything.
    if (nextFlush && !IsReached(now, *nextFlush) && *nextFlush - now <= c_interval) return;
    nextFlush = now + c_interval;
    Flush(now);
}

void Kcp::Flush(uint32_t now) {
    for (const Segment& answer : answers)
        Put(answer);
    answers.clear();
    AskForWindow(now);
    FillWindow();
    for (SentSegment& segment : onTheirWay)
        SendDue(segment, now);
    PutOut();
}

// A peer without places says when it has some again, but that may get lost.
void Kcp::AskForWindow(uint32_t now) {
    if (peerWindow > 0) {
        askPause = 0;
        return;
    }
    // The first time only starts the pause. A question follows after 7000 ms, the next after
    // 10500, then 15750, up to 120000.
    if (askPause == 0) {
        askPause = c_firstAskPause;
    } else {
        if (!IsReached(now, askAt)) return;
        Put({.command = AskWindow});
        askPause = std::min(askPause + askPause / 2, c_longestAskPause);
    }
    askAt = now + askPause;
}

void Kcp::FillWindow() {
    const uint32_t window = std::min(c_window, peerWindow);
    // Measured from the oldest unacknowledged number, not by the length of the list: while 5 is
    // missing, nothing after 132 may go out, since the peer would refuse it.
    const uint32_t first = onTheirWay.empty() ? nextNumber : onTheirWay.front().number;
    while (!waiting.empty() && nextNumber - first < window) {
        waiting.front().number = nextNumber++;
        onTheirWay.push_back(std::move(waiting.front()));
        waiting.pop_front();
    }
}

// Sends the first time, after a timeout, or when skipped often enough. Timeouts grow by half of
// resendTimeout, from 200 to 300 to 400; a repeat because of skips keeps the old one.
void Kcp::SendDue(SentSegment& segment, uint32_t now) {
    if (!segment.wasSent)
        segment.timeout = resendTimeout;
    else if (IsReached(now, segment.resendAt))
        segment.timeout = std::min(segment.timeout + resendTimeout / 2, c_longestTimeout);
    else if (segment.timesSkipped < c_skipsUntilResend)
        return;
    segment.wasSent = true;
    segment.timesSkipped = 0;
    segment.resendAt = now + segment.timeout;
    segment.time = now;
    Put(segment);
}

// The order and widths must match ReadSegment. Window and nextExpected are read at this moment,
// not from the segment, so repeats carry the current state too. A full piece of 1376 bytes and its
// head fill a datagram exactly.
void Kcp::Put(const Segment& segment) {
    if (filling.size() + c_headSize + segment.data.size() > c_longestDatagram) PutOut();
    PutNumber(filling, conversation);
    PutNumber(filling, segment.command);
    PutNumber(filling, segment.fragmentsLeft);
    PutNumber(filling, uint16_t(GetFreeWindow()));
    PutNumber(filling, segment.time);
    PutNumber(filling, segment.number);
    PutNumber(filling, nextExpected);
    PutNumber(filling, uint32_t(segment.data.size()));
    filling += segment.data;
}

void Kcp::PutOut() {
    if (!filling.empty()) output(filling);
    filling.clear();
}
