/*
 * Sends one event type through the process-wide InputManager and checks who hears it and in which
 * order. Listeners made by Note append a mark and the card number to the fixture's string, Put
 * sends a new event through the operation proxy, and the tests then compare that string. Since the
 * listeners outlive a test, SetUp clears them before the next one adds its own.
 */
#include "framework/util/input/InputManager.h"

#include <gtest/gtest.h>

#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputEventRegisterInfo.h"
#include "framework/util/input/InputOperationEventProxy.h"

struct TestPutCardEvent : IInputOperationEventBase {
    int cardID = 0;
};
BOOST_DESCRIBE_STRUCT(TestPutCardEvent, (IInputOperationEventBase), (cardID))

namespace {

class InputManagerTest : public testing::Test {
protected:
    void SetUp() override {
        InputManager::Register<TestPutCardEvent>();
        // Callbacks made by Note hold a pointer to their fixture, so those of a finished test must
        // be gone before anything is dispatched again.
        InputManager::UnLoadDispatcher<TestPutCardEvent>();
        InputManager::SetOnEveryEventDispatch(nullptr);
    }
    InputEventHandle<TestPutCardEvent> Note(const std::string& mark) {
        return
            [this, mark](const Ptr<TestPutCardEvent>& e) { heard += mark + std::to_string(e->cardID) + " "; };
    }
    void Put(int cardID) {
        auto e = MakePtr<TestPutCardEvent>();
        e->cardID = cardID;
        InputOperationEventProxy::DispatchInputOperationEvent(e, "TestPutCardEvent");
    }

    std::string heard;
};

TEST_F(InputManagerTest, KeyListenersThenAllThenTheHook) {
    InputManager::SetOnEveryEventDispatch([this](const std::string& name, const Ptr<IInputEventBase>& e) {
        heard += name + ":" + e->EventKey() + " ";
    });
    // A listener that throws ends the round for its own key, so "unreached" stays silent, yet the
    // listeners for all events and the hook still run. Without a key, a listener is added under
    // the class name, which is also the key of the event that Put makes; "other" therefore hears
    // nothing.
    InputManager::AddListener<TestPutCardEvent>([] { throw Error("broken listener"); });
    InputManager::AddListener<TestPutCardEvent>(Note("unreached"));
    InputManager::AddListener<TestPutCardEvent>("other", Note("other"));
    InputManager::AddAllEventListener<TestPutCardEvent>(Note("all"));
    Put(7);
    EXPECT_EQ(heard, "all7 TestPutCardEvent:TestPutCardEvent ");

    heard.clear();
    auto forced = MakePtr<TestPutCardEvent>();
    forced->SetEventKey("other");
    InputManager::Dispatch(forced);
    EXPECT_EQ(heard, "other0 all0 TestPutCardEvent:other ");
    // Reset drops the key set above, and the event answers with its class name again.
    forced->Reset();
    EXPECT_EQ(forced->EventKey(), "TestPutCardEvent");
    EXPECT_EQ(forced->Serialize(), "{\"cardID\":0,\"m_t\":0}");
}

TEST_F(InputManagerTest, KnowsRegisteredClassesByName) {
    EXPECT_THROW(InputManager::LoadDispatcher("NoSuchEvent"), Error);
    // By name, loading is strict: an unknown class and a second load both throw. The typed form
    // below accepts that the dispatcher is already there.
    InputManager::LoadDispatcher("TestPutCardEvent");
    EXPECT_THROW(InputManager::LoadDispatcher("TestPutCardEvent"), Error);
    EXPECT_TRUE(InputManager::LoadDispatcher<TestPutCardEvent>());

    const InputEventHandle<IInputEventBase> untyped = [this] { heard += "untyped "; };
    InputManager::AddListener("TestPutCardEvent", "TestPutCardEvent", untyped);
    // A handler that is already added is refused even with another second argument, and removing
    // it twice throws as well.
    EXPECT_THROW(InputManager::AddListener("TestPutCardEvent", "again", untyped), Error);
    Put(1);
    InputManager::RemoveListener("TestPutCardEvent", "TestPutCardEvent", untyped);
    EXPECT_THROW(InputManager::RemoveListener("TestPutCardEvent", "TestPutCardEvent", untyped), Error);
    Put(1);
    EXPECT_EQ(heard, "untyped ");
}

TEST_F(InputManagerTest, RegistrationsAreUndoneAndTheirRecordsUsedAgain) {
    const auto info = HeapObjectPool<InputEventRegisterInfo<TestPutCardEvent>>::GetObject();
    info->eventKey = "TestPutCardEvent";
    info->callBack = Note("info");
    info->AddListener();
    Put(3);
    // RemoveListener also gives the record back to the pool, which is why GetObject hands out the
    // same pointer at the end. The caller must not go on using it as its own.
    info->RemoveListener();
    Put(4);
    EXPECT_EQ(heard, "info3 ");
    EXPECT_EQ(HeapObjectPool<InputEventRegisterInfo<TestPutCardEvent>>::GetObject(), info);
}

TEST_F(InputManagerTest, LiveOperationsAreSilentWhileNotActive) {
    struct Creater : IInputOperationEventCreater {
        void EventTriggerLogic() override { ++polls; }
        int polls = 0;
    };
    const auto creater = InputOperationEventProxy::LoadEventCreater<Creater>();
    EXPECT_THROW(InputOperationEventProxy::LoadEventCreater<Creater>(), Error);
    InputManager::Init();
    InputManager::AddListener<TestPutCardEvent>(Note("put"));

    // While inactive, a put event is dropped and not kept for later: after reactivation the text
    // is "put1 ", not "put1 put1 ". The creater isn't polled either.
    IInputProxyBase::SetIsActive(false);
    ApplicationCallbacks::s_OnApplicationUpdate();
    Put(1);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(creater->polls, 0);

    IInputProxyBase::SetIsActive(true);
    ApplicationCallbacks::s_OnApplicationUpdate();
    Put(1);
    EXPECT_EQ(heard, "put1 ");
    EXPECT_EQ(creater->polls, 1);
    // A loaded creater stays with the proxy beyond the test, and loading its class again would
    // throw.
    InputOperationEventProxy::UnLoadEventCreater<Creater>();
}

}  // namespace
