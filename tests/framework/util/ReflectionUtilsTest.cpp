/*
 * Checks finding classes, making objects, reaching fields and methods by name, and copying whole
 * object trees. The small class tree below is described to the reflection library and registered
 * by the fixture, which is what makes the names known. Most failed lookups and conversions are
 * expected to give an empty result or change nothing instead of throwing.
 */
#include "framework/util/ReflectionUtils.h"

#include <gmock/gmock.h>

namespace {

struct Module {
    virtual ~Module() = default;
    bool Enable = false;
};
BOOST_DESCRIBE_STRUCT(Module, (), (Enable))
struct Console : Module {
    int port = 1;
    std::vector<Ptr<Module>> parts;
};
BOOST_DESCRIBE_STRUCT(Console, (Module), (port, parts))
struct WebConsole : Console {};
BOOST_DESCRIBE_STRUCT(WebConsole, (Console), ())
struct Sound : Module {
    // The pure virtual method makes this class abstract: it is listed among the children of
    // Module, but no instance can be created.
    virtual void Play() = 0;
};
BOOST_DESCRIBE_STRUCT(Sound, (Module), ())

struct ReflectionUtilsTest : testing::Test {
    ReflectionUtilsTest() {
        Types::Register<Module>();
        Types::Register<Console>();
        Types::Register<Sound>();
        Types::Register<WebConsole>();
    }
};

TEST_F(ReflectionUtilsTest, FindsClassesAndMakesTheirObjects) {
    std::vector<std::string> names;
    for (const ClassInfo* info : ReflectionUtils::GetChildTypes(ClassOf<Module>()))
        names.push_back(info->GetName());
    // Each class is followed by its own children before the next sibling, so WebConsole precedes
    // Sound although it was registered after it.
    EXPECT_THAT(names, testing::ElementsAre("Console", "WebConsole", "Sound"));
    EXPECT_EQ(ReflectionUtils::GetTypeByTypeFullName("Nobody"), nullptr);
    const ClassInfo* console = ReflectionUtils::GetTypeByTypeFullName("Console");
    EXPECT_TRUE(ReflectionUtils::CreateDefultInstance<Module>(console));
    EXPECT_FALSE(ReflectionUtils::CreateDefultInstance<Module>(&ClassOf<Sound>()));
    EXPECT_FALSE(ReflectionUtils::CreateDefultInstance<Module>(nullptr));
}

TEST_F(ReflectionUtilsTest, ReachesMembersByName) {
    Console console;
    // The text "True" is converted to a bool, and the field is found although it belongs to the
    // base class. A text that doesn't fit, like "x" for port, and an unknown field name leave the
    // object as it was.
    ReflectionUtils::SetFieldInfo(ClassOf<Console>(), &console, "Enable", "True");
    ReflectionUtils::SetFieldInfo(ClassOf<Console>(), &console, "port", "x");
    ReflectionUtils::SetFieldInfo(ClassOf<Console>(), &console, "none", 1);
    EXPECT_TRUE(console.Enable);
    EXPECT_EQ(console.port, 1);
    EXPECT_EQ(ReflectionUtils::GetFieldInfo(ClassOf<Console>(), &console, "port"), JsonValue(1));

    ReflectionUtils::RegisterMethod("Functions", "Double",
                                    [](Values& paras) { return Value(paras.at(0).Get<int>() * 2); });
    Values paras = {4};
    EXPECT_EQ(ReflectionUtils::InvokMethod("Functions", "Double", paras).Get<int>(), 8);
    paras.clear();
    // With the list emptied, at(0) fails inside the method. The caller gets an empty value, the
    // same as for a method that isn't registered.
    EXPECT_TRUE(ReflectionUtils::InvokMethod("Functions", "Double", paras).IsNone());
    EXPECT_TRUE(ReflectionUtils::InvokMethod("Functions", "Other", paras).IsNone());
}

TEST_F(ReflectionUtilsTest, ADeepCopySharesNothing) {
    auto console = MakePtr<Console>();
    console->port = 5;
    console->parts = {MakePtr<WebConsole>(), nullptr};
    // The copy follows pointers and keeps the real class of what they point to: the part is still
    // a WebConsole, and enabling it leaves the original part off.
    Ptr<Console> copy = ReflectionUtils::DeepCopySelf(console);
    copy->parts[0]->Enable = true;
    EXPECT_EQ(copy->port, 5);
    EXPECT_FALSE(console->parts[0]->Enable);
    EXPECT_TRUE(CastPtr<WebConsole>(copy->parts[0]));
}

}  // namespace
