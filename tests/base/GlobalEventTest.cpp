/*
 * Shows how GlobalEvent delivers events keyed by an enumeration value, a text or a class. Handlers
 * append their marks to heard, and Take returns and empties it, so one string tells who ran and in
 * which order. The kinds differ after an error: it ends the chain of an enumeration value, while
 * the handlers of texts and classes go on. They also differ in whether a handler added during an
 * event still hears that event.
 */
#include "base/GlobalEvent.h"

#include <gtest/gtest.h>

namespace {

enum class Bell { Small, Large };
BOOST_DESCRIBE_ENUM(Bell, Small, Large)
enum class Drum { Small };
BOOST_DESCRIBE_ENUM(Drum, Small)

struct Record {
    virtual ~Record() = default;
};
struct SpecialRecord : Record {};

class GlobalEventTest : public testing::Test {
protected:
    EventHandle Note(const std::string& mark) {
        return [this, mark] { heard += mark; };
    }
    EventHandle Fail(const std::string& mark) {
        return [this, mark] {
            // The mark comes before the throw, so that a failing handler still shows it was
            // reached.
            heard += mark;
            throw Error("broken handler");
        };
    }
    std::string Take() { return std::exchange(heard, ""); }

    std::string heard;
};

TEST_F(GlobalEventTest, EnumerationsKeepAChainAndAListForOneUse) {
    const EventHandle twice = Note("a");
    GlobalEvent::AddEvent(Bell::Small, twice);
    GlobalEvent::AddEvent(Bell::Small, twice);
    GlobalEvent::AddEvent(Bell::Small, Fail("f"));
    GlobalEvent::AddEvent(Bell::Small, Note("unreached"));
    GlobalEvent::AddEvent(Bell::Small, Fail("1"), true);
    const EventHandle once = Note("2");
    GlobalEvent::AddEvent(Bell::Small, once, true);
    GlobalEvent::AddEvent(Bell::Small, once, true);
    // Small has the number 0 in both enumerations, so this handler would be heard below if the
    // type weren't part of the key.
    GlobalEvent::AddEvent(Drum::Small, Note("drum"));

    // The chain runs "a" twice, then "f" throws and "unreached" is skipped. The list for one use
    // still follows: the error in "1" doesn't stop it, and "2", added twice, runs once.
    GlobalEvent::DispatchEvent(Bell::Small);
    EXPECT_EQ(Take(), "aaf12");
    // Removes one of the two equal entries, so a single "a" is left; the handlers for one use are
    // already gone.
    GlobalEvent::RemoveEvent(Bell::Small, twice);
    GlobalEvent::DispatchEvent(Bell::Small);
    EXPECT_EQ(Take(), "af");
    GlobalEvent::RemoveEvent(Bell::Small);
    GlobalEvent::DispatchEvent(Bell::Small);
    GlobalEvent::DispatchEvent(Bell::Large);
    EXPECT_EQ(Take(), "");
}

TEST_F(GlobalEventTest, TextsWalkTheirHandlersLive) {
    EventHandle leaving;
    // Captures the handle by reference, since it has to remove itself by that same handle.
    leaving = [&] {
        heard += "leaving ";
        GlobalEvent::RemoveEvent("Finish", leaving);
        GlobalEvent::AddEvent("Finish", Note("added "));
    };
    GlobalEvent::AddEvent("Finish", leaving);
    GlobalEvent::AddEvent("Finish", Fail("failing "));
    const EventHandle next = Note("next ");
    GlobalEvent::AddEvent("Finish", next);
    GlobalEvent::AddEvent("Finish", next);
    // The walk sees changes at once: the handler that removes itself causes no skip, "added" is
    // reached in the same event, and the doubled "next" is heard once.
    GlobalEvent::DispatchEvent("Finish", {1});
    EXPECT_EQ(Take(), "leaving failing next added ");

    // Dropping the key ends the walk; what is added after it waits for the next event.
    GlobalEvent::RemoveEvent("Finish");
    const EventHandle dropping = [&] {
        heard += "dropping ";
        GlobalEvent::RemoveEvent("Finish");
        GlobalEvent::AddEvent("Finish", Note("new "), true);
    };
    GlobalEvent::AddEvent("Finish", dropping, true);
    GlobalEvent::AddEvent("Finish", next, true);
    GlobalEvent::DispatchEvent("Finish");
    EXPECT_EQ(Take(), "dropping ");
    GlobalEvent::DispatchEvent("Finish");
    EXPECT_EQ(Take(), "new ");
}

TEST_F(GlobalEventTest, ClassesReachEveryHandlerOfExactlyThatClass) {
    GlobalEvent::AddTypeEvent<Record>([](const Ptr<Record>&) { throw Error("broken window"); });
    GlobalEvent::AddTypeEvent<Record>([&] { heard += "record "; });
    GlobalEvent::AddTypeEvent<SpecialRecord>([&] { heard += "special "; });
    // Unlike with texts, a handler added during the event waits for the next one: "again" is
    // missing from the first Record event and replaces "once" in the second.
    const TypeEventHandle<Record> again = [&] {
        heard += "once ";
        GlobalEvent::AddTypeEvent<Record>([&] { heard += "again "; }, true);
    };
    GlobalEvent::AddTypeEvent<Record>(again, true);

    // SpecialRecord derives from Record, yet the handlers of Record stay silent.
    GlobalEvent::DispatchTypeEvent(MakePtr<SpecialRecord>());
    EXPECT_EQ(Take(), "special ");
    GlobalEvent::DispatchTypeEvent(MakePtr<Record>());
    EXPECT_EQ(Take(), "record once ");
    GlobalEvent::DispatchTypeEvent(MakePtr<Record>());
    EXPECT_EQ(Take(), "record again ");
    GlobalEvent::RemoveTypeEvent<Record>();
}

}  // namespace
