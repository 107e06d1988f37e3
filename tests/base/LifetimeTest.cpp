/*
 * Guards subscriptions and leases against mixing up objects that share an address, and against
 * confusing a dead owner with none.
 */
#include <gtest/gtest.h>

#include <optional>

#include "base/GlobalEvent.h"

namespace {

struct Listener : Referable {
    void Hear() { heard++; }
    int heard = 0;
};

struct Knock {};
int knocks = 0;
void CountKnock(const Ptr<Knock>&) {
    knocks++;
}

}  // namespace

TEST(Lifetime, ANewObjectAtAnOldAddressIsAnotherListener) {
    std::optional<Listener> listener;
    for (int round = 0; round < 2; round++) {
        // From the second round on this destroys the old listener and builds a new one in the same
        // storage. Its count must be 1, so the old subscription may not reach it.
        listener.emplace();
        GlobalEvent::AddEvent(std::string("Lifetime"), {&*listener, &Listener::Hear});
        GlobalEvent::DispatchEvent(std::string("Lifetime"));
        EXPECT_EQ(listener->heard, 1);
    }
    GlobalEvent::RemoveEvent(std::string("Lifetime"));
}

TEST(Lifetime, ALeaseOfADestroyedOwnerNeverHolds) {
    std::optional<Listener> owner(std::in_place);
    const Ref<Listener> reference(&*owner);
    owner.reset();
    EXPECT_FALSE(Lease(reference).Holds());
    EXPECT_TRUE(Lease(Ref<Listener>()).Holds());
}

TEST(Lifetime, AFreeFunctionCanBeUnsubscribed) {
    GlobalEvent::AddTypeEvent<Knock>(&CountKnock);
    // The second handle is made afresh, so it must equal the first through the function's address.
    GlobalEvent::RemoveTypeEvent<Knock>(&CountKnock);
    GlobalEvent::DispatchTypeEvent(MakePtr<Knock>());
    EXPECT_EQ(knocks, 0);
}
