/*
 * Checks how objects and components live, from creation through frames, copying and moving to
 * their end. Witness writes each hook to the shared event list under its tag, and Taken reads and
 * empties that list. Destroying has two stages on which many expectations rest: Destroy switches
 * off and empties the references at once, while the destroyed hook waits for the next frame or for
 * Scene::BuryDestroyed.
 */
#include "tests/engine/scene/SceneFixture.h"

extern size_t allocations;  // CountAllocations.cpp

namespace {

struct SceneTest : SceneFixture {
    using SceneFixture::events;
};

// Data outside the component tree that refers back into it, so a copy has to follow the pointer to
// redirect "about".
struct Notes {
    std::vector<std::string> lines;
    Ref<GameObject> about;
};
BOOST_DESCRIBE_STRUCT(Notes, (), (lines, about))

class Witness : public Component {
public:
    std::string tag = "w";
    Ref<GameObject> friendly;
    std::vector<Ref<Witness>> others;
    Ptr<Notes> notes;
    int cache = 0;  // not described
    // The name of the hook that shall throw.
    std::string fails;

private:
    // Copying goes by this list. The cache is left out of it, so a copy starts with the default 0
    // and not with the model's 7.
    BOOST_DESCRIBE_CLASS(Witness, (Component), (tag, friendly, others, notes), (), ())
    void Note(const std::string& hook) {
        // Written before the throw, so a failing hook still appears in the list.
        SceneTest::events.push_back(tag + "." + hook);
        if (fails == hook) throw Error("no " + hook);
    }
    // Naming the friend shows that references are already filled in when this hook runs on a copy.
    void WhenCreated() override { Note(friendly ? "created:" + friendly->GetName() : "created"); }
    void WhenEnabled() override { Note("on"); }
    void WhenDisabled() override { Note("off"); }
    void WhenStarted() override { Note("started"); }
    void WhenDestroyed() override { Note("destroyed"); }
    void EachFrame() override { Note("each"); }
    void LateFrame() override { Note("late"); }
    void GuiFrame() override { Note("gui"); }
};

// It has no hooks, which suits the idle frame, and serves as a base class to search for.
class Quiet : public Component {};

// Not a component itself, so finding it takes a cast across to the other base.
struct INamed {
    virtual ~INamed() = default;
    virtual std::string Say() const = 0;
};
class Named : public Quiet, public INamed {
public:
    std::string Say() const override { return GetGameObject()->GetName(); }
};

Ref<Witness> AddWitness(const Ref<GameObject>& object, const std::string& tag) {
    // On an active object the first hooks run inside this call, before the tag is set, and appear
    // as "w.". On an inactive or sleeping one they come later, under the new tag.
    Ref<Witness> witness = object->AddComponent<Witness>();
    witness->tag = tag;
    return witness;
}

TEST_F(SceneTest, HooksComeInOrderAndInTheCallThatCausesThem) {
    Ref<GameObject> object = GameObject::Create("a");
    Ref<Witness> witness = AddWitness(object, "a");
    EXPECT_EQ(Taken(), "w.created w.on");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "a.started a.each a.late a.gui");
    object->SetActive(false);
    // A frame while switched off must add nothing between "a.off" and "a.on".
    FrameLoop::Step(0.1f);
    object->SetActive(true);
    EXPECT_EQ(Taken(), "a.off a.on");
    witness->SetEnabled(false);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "a.off");
    witness->SetEnabled(true);
    object->Destroy();
    // The references are empty right after Destroy, although the destroyed hook has not run yet.
    EXPECT_FALSE(object);
    EXPECT_FALSE(witness);
    EXPECT_FALSE(Scene::Find("a"));
    EXPECT_EQ(Taken(), "a.on a.off");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "a.destroyed");
}

TEST_F(SceneTest, WhatIsSwitchedOffIsCreatedAtItsFirstActivation) {
    Ref<GameObject> parent = GameObject::Create("parent");
    parent->SetActive(false);
    Ref<GameObject> child = GameObject::Create("child", parent);
    AddWitness(child, "c");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");
    // The search passes over inactive objects unless asked to include them.
    EXPECT_FALSE(parent->GetComponentBelow<Witness>());
    EXPECT_TRUE(parent->GetComponentBelow<Witness>(true));
    parent->SetActive(true);
    EXPECT_EQ(Taken(), "c.created c.on");
    parent->Destroy();
    // Does the second stage of destroying without running a frame.
    Scene::BuryDestroyed();
    EXPECT_EQ(Taken(), "c.off c.destroyed");
}

TEST_F(SceneTest, UpdatesKeepTheOrderOfCreationAndSurviveErrors) {
    Ref<GameObject> first = GameObject::Create("first");
    Ref<Witness> a = AddWitness(first, "a");
    AddWitness(GameObject::Create("second"), "b");
    FrameLoop::Step(0.1f);
    // Going off and on again must not move "a" behind "b" in the order of updates.
    first->SetActive(false);
    FrameLoop::Step(0.1f);
    first->SetActive(true);
    a->fails = "each";
    Taken();
    FrameLoop::Step(0.1f);
    // Each phase runs through all components before the next begins. The error in "a" costs
    // neither the turn of "b" nor the later phases of "a".
    EXPECT_EQ(Taken(), "a.each b.each a.late b.late a.gui b.gui");
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("EachFrame (first): no each"), std::string::npos) << errorTexts[0];
}

TEST_F(SceneTest, ACopySharesNothingWithItsModel) {
    // Cloning throws for a class that is not registered.
    Types::Register<Witness>();
    Types::Register<Notes>();
    Ref<GameObject> outside = GameObject::Create("outside");
    GameObject* model = GameObject::CreateAsleep("model");
    Ref<GameObject> inner = GameObject::CreateAsleep("inner");
    // This makes it a child of the model. It stays without hooks as long as the model sleeps.
    inner->Wake(model);
    Ref<Witness> top = AddWitness(model, "t"), below = AddWitness(inner, "i");
    // The references cover the cases a copy must tell apart: down the tree, to the component
    // itself, through shared data, and out of the tree. Those inside must point into the copy, the
    // one to "outside" must stay.
    top->friendly = inner;
    top->others = {below, top};
    top->notes = MakePtr<Notes>();
    top->notes->lines = {"x"};
    top->notes->about = inner;
    top->cache = 7;
    below->friendly = outside;
    inner->SetLocalPosition({1, 2, 3});
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "") << "a sleeping tree has no hooks";

    Ref<GameObject> copy = model->Clone(outside);
    // The whole copy is created, parent first, before any of it is switched on.
    EXPECT_EQ(Taken(), "t.created:inner i.created:outside t.on i.on");
    Ref<Witness> copied = copy->GetComponent<Witness>();
    Ref<GameObject> copiedInner = copy->GetChild(0);
    EXPECT_EQ(copy->GetName(), "model");
    EXPECT_EQ(copiedInner->GetLocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(copied->friendly, copiedInner);
    EXPECT_EQ(copied->others[0], copiedInner->GetComponent<Witness>());
    EXPECT_EQ(copied->others[1], copied);
    EXPECT_EQ(copied->notes->about, copiedInner);
    // Changing the copy's notes shows whether both still share one object.
    copied->notes->lines.push_back("y");
    EXPECT_EQ(top->notes->lines.size(), 1u);
    EXPECT_EQ(copied->cache, 0);
    model->Destroy();
}

TEST_F(SceneTest, ComponentsAreFoundByClassBaseAndInterface) {
    Ref<GameObject> root = GameObject::Create("root");
    Ref<GameObject> child = GameObject::Create("child", root);
    Ref<Named> named = child->AddComponent<Named>();
    EXPECT_EQ(root->GetComponentBelow<INamed>()->Say(), "child");
    EXPECT_EQ(root->GetComponentBelow<Quiet>(), named);
    EXPECT_EQ(root->GetComponentBelow<Component>(), named);
    // The root has no such component, so the reference is empty, and using it throws.
    EXPECT_THROW(root->GetComponent<Named>()->Say(), Error);
    EXPECT_EQ(Scene::FindComponent<Named>(), named);
    EXPECT_EQ(child->GetComponentAbove<Named>(), named);
    EXPECT_THROW(root->Clone(), Error) << "its class is not registered";
    // A reference to the interface must also notice when the component behind it ends.
    Ref<INamed> face = child->GetComponent<INamed>();
    named->Destroy();
    EXPECT_FALSE(face);
    EXPECT_FALSE(child->GetComponent<INamed>());
    EXPECT_THROW(child->AddComponent("Nobody"), Error);
}

void ExpectNear(const Vector3& a, const Vector3& b, float tolerance = 1e-4f) {
    EXPECT_LT(glm::distance(a, b), tolerance)
        << a.x << "," << a.y << "," << a.z << " is not " << b.x << "," << b.y << "," << b.z;
}

TEST_F(SceneTest, ANewParentKeepsThePlaceInTheWorld) {
    struct Case {
        Vector3 position, angles, scale;
    };
    // Each is used as the outer and as the inner parent, 16 pairs in all, with a mirrored and a
    // very small one among them. The scales have one size on all axes, since an uneven scale above
    // a rotation would shear the object, which no local scale can express.
    const Case parents[] = {{{0, 0, 0}, {0, 0, 0}, {1, 1, 1}},
                            {{3, -2, 5}, {0, 0, 90}, {2, 2, 2}},
                            {{1, 1, 0}, {0, 180, 0}, {-0.5f, 0.5f, 0.5f}},
                            {{0, 4, 0}, {30, 40, 50}, {0.01f, 0.01f, 0.01f}}};
    for (const Case& outer : parents)
        for (const Case& inner : parents) {
            Ref<GameObject> a = GameObject::Create("a"), b = GameObject::Create("b", a);
            a->SetPosition(outer.position), a->SetEulerAngles(outer.angles), a->SetLocalScale(outer.scale);
            b->SetLocalPosition(inner.position), b->SetLocalEulerAngles(inner.angles);
            b->SetLocalScale(inner.scale);
            Ref<GameObject> moved = GameObject::Create("moved");
            moved->SetPosition({1, 2, 3});
            moved->SetEulerAngles({10, 20, 30});
            moved->SetLocalScale({1, 2, 1});
            // One corner of the object depends on position, rotation and scale together, so it
            // shows an error in any of them.
            Vector3 corner = moved->LocalToWorld({1, 1, 1});
            moved->SetParent(b);
            ExpectNear(moved->GetPosition(), {1, 2, 3}, 1e-3f);
            ExpectNear(moved->GetEulerAngles(), {10, 20, 30}, 0.01f);
            ExpectNear(moved->LocalToWorld({1, 1, 1}), corner, 1e-3f);
            moved->SetParent(nullptr);
            ExpectNear(moved->GetLocalScale(), {1, 2, 1}, 1e-3f);
        }
}

// A scale of zero has no inverse, so the place in the world cannot be turned into a local one. The
// local values are kept instead, and leaving the parent must not bring its zero along.
TEST_F(SceneTest, BelowAScaleOfZeroTheLocalPlaceIsKept) {
    Ref<GameObject> flat = GameObject::Create("flat"), item = GameObject::Create("item");
    flat->SetLocalScale({0, 0, 0});
    item->SetPosition({1, 2, 3});
    item->SetParent(flat);
    ExpectNear(item->GetLocalPosition(), {1, 2, 3});
    ExpectNear(item->GetLocalScale(), {1, 1, 1});
    item->SetParent(nullptr);
    ExpectNear(item->GetLocalScale(), {1, 1, 1});
}

TEST_F(SceneTest, PositiveAnglesTurnCounterClockwiseAndForwardIsAway) {
    Ref<GameObject> object = GameObject::Create("a");
    object->SetLocalEulerAngles({0, 0, 90});
    ExpectNear(object->GetRight(), {0, 1, 0});
    ExpectNear(object->GetForward(), {0, 0, 1});
    object->SetUp({1, 0, 0});
    ExpectNear(object->GetUp(), {1, 0, 0});
    // Opposite to the unrotated up direction, where the shortest turn has no single axis.
    object->SetUp({0, -1, 0});
    ExpectNear(object->GetUp(), {0, -1, 0});
}

TEST_F(SceneTest, SiblingsMoveByTakingOutAndPuttingIn) {
    Ref<GameObject> root = GameObject::Create("root");
    for (const char* name : {"a", "b", "c", "d"})
        GameObject::Create(name, root);
    auto order = [&] {
        std::string names;
        for (GameObject* child : root->GetChildren())
            names += child->GetName();
        return names;
    };
    // The index counts after the object is taken out: "bcd" with "a" put in at 2 is "bcad".
    root->FindChild("a")->SetSiblingIndex(2);
    EXPECT_EQ(order(), "bcad");
    root->FindChild("d")->SetAsFirstSibling();
    EXPECT_EQ(order(), "dbca");
    // An index beyond the end means the last place.
    root->FindChild("b")->SetSiblingIndex(99);
    EXPECT_EQ(order(), "dcab");
    EXPECT_EQ(root->FindChild("b")->GetSiblingIndex(), 3);
    EXPECT_LT(root->FindChild("d")->GetHierarchyOrder(), root->FindChild("b")->GetHierarchyOrder());
    // An object below its own child would close a circle.
    EXPECT_THROW(root->SetParent(root->GetChild(0)), Error);
}

TEST_F(SceneTest, HooksMayDestroyAndSwitchAnything) {
    struct Bomb : Component {
        Ref<GameObject> target;
        void EachFrame() override {
            // The target is the parent of the bomb's own object, so this ends the bomb in the
            // middle of its update. The next line then destroys an object that has already gone
            // with its parent.
            if (target) target->Destroy();
            GetGameObject()->Destroy();
        }
        void WhenDestroyed() override {
            // This adds to the destroyed objects while they are being buried, and the same frame
            // must still bury "last".
            if (Ref<GameObject> last = Scene::Find("last")) last->Destroy();
        }
    };
    Ref<GameObject> target = GameObject::Create("target"), last = GameObject::Create("last");
    Ref<GameObject> child = GameObject::Create("child", target);
    AddWitness(child, "c");
    AddWitness(last, "l");
    child->AddComponent<Bomb>()->target = target;
    FrameLoop::Step(0.1f);
    EXPECT_TRUE(Scene::GetRoots().empty());
    std::string all = Taken();
    EXPECT_NE(all.find("c.off"), std::string::npos);
    EXPECT_NE(all.find("c.destroyed"), std::string::npos);
    EXPECT_NE(all.find("l.destroyed"), std::string::npos);
}

TEST_F(SceneTest, DestructorsMayDestroyMore) {
    struct Holder : Component {
        Ref<GameObject> held;
        // It runs when the component is deleted, which is inside BuryDestroyed here: "h.off" comes
        // only after the list was emptied.
        ~Holder() override {
            if (held) held->Destroy();
        }
    };
    Ref<GameObject> held[3];
    for (Ref<GameObject>& object : held) {
        object = GameObject::Create("held");
        GameObject::Create("holder")->AddComponent<Holder>()->held = object;
    }
    AddWitness(held[2], "h");
    for (const Ref<Holder>& holder : Scene::FindComponents<Holder>())
        holder->GetGameObject()->Destroy();
    Taken();
    // One call has to go on until the objects destroyed by the destructors are buried too.
    Scene::BuryDestroyed();
    EXPECT_TRUE(Scene::GetRoots().empty());
    EXPECT_EQ(Taken(), "h.off h.destroyed");
}

TEST_F(SceneTest, AnIdleFrameAllocatesNothing) {
    for (int i = 0; i < 50; ++i) {
        Ref<GameObject> object = GameObject::Create("idle");
        object->AddComponent<Quiet>();
        object->AddComponent<Named>();
    }
    // Two frames first, so that work done only once, such as starting components, is not counted.
    FrameLoop::Step(0.1f);
    FrameLoop::Step(0.1f);
    size_t before = allocations;
    FrameLoop::Step(0.1f);
    EXPECT_EQ(allocations, before);
}

TEST_F(SceneTest, DelayedEndsFollowTheScaledClock) {
    Ref<GameObject> object = GameObject::Create("a");
    object->DestroyAfter(0.3f);
    GameTime::SetTimeScale(0);
    // A second of frames, far more than the 0.3 asked for, but the scaled clock stands still.
    for (int i = 0; i < 10; ++i)
        FrameLoop::Step(0.1f);
    EXPECT_TRUE(object);
    GameTime::SetTimeScale(1);
    // One frame more than 0.3 seconds need, which leaves room for rounding.
    for (int i = 0; i < 4; ++i)
        FrameLoop::Step(0.1f);
    EXPECT_FALSE(object);
}

}  // namespace
