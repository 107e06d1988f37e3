/*
 * Checks the registry of described classes: finding them by name, filling their fields through
 * untyped pointers, and creating objects that fit a wanted base. The small classes at the top
 * supply the hard cases, such as inherited fields, a bit vector, a pointer to a base and a second
 * base. Enumerations are turned into names and back without registration.
 */
#include "base/Types.h"

#include <gtest/gtest.h>

#include "base/Vectors.h"

namespace {

// The numbers have gaps, so that 7 is a value without a name.
enum class Mood { Calm = 2, Angry = 5 };
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)

struct Creature {
    virtual ~Creature() = default;
    std::string name = "nobody";
    int life = 3;
};
BOOST_DESCRIBE_STRUCT(Creature, (), (name, life))

struct Monster : Creature {
    Mood mood = Mood::Calm;
    std::vector<bool> marks;
    OrderedMap<std::string, int> loot;
    Ptr<Creature> pet;
};
BOOST_DESCRIBE_STRUCT(Monster, (Creature), (mood, marks, loot, pet))

struct Wanderer {
    virtual ~Wanderer() = default;
    int steps = 1;
};
BOOST_DESCRIBE_STRUCT(Wanderer, (), (steps))
struct Ghost : Creature, Wanderer {
    int fog = 9;
};
BOOST_DESCRIBE_STRUCT(Ghost, (Creature, Wanderer), (fog))

void RegisterAll() {
    // Two tests call this in one process, so registering a class again under its own name must be
    // accepted, whereas taking another class's name throws.
    Types::Register<Creature>();
    Types::Register<Monster>().Secret("mood");
    Types::Register<Ghost>();
}

TEST(Types, FieldsComeOwnFirstAndReachTheirValues) {
    RegisterAll();
    const ClassInfo& info = *Types::Find<Creature>("Monster");
    std::vector<std::string> names;
    for (const FieldInfo& field : info.GetFields())
        names.push_back(field.name);
    EXPECT_EQ(names, (std::vector<std::string>{"mood", "marks", "loot", "pet", "name", "life"}));
    EXPECT_TRUE(info.GetFields()[0].isSecret);

    Monster monster;
    for (const FieldInfo& field : info.GetFields()) {
        if (field.name == "life") field.type->SetInteger(field.In(&monster), 12);
        // std::vector<bool> packs its items into bits and has no bool to point at, so the callback
        // gets a separate one whose value is then stored.
        if (field.name == "marks")
            field.type->Append(field.In(&monster),
                               [](void* item) { return *static_cast<bool*>(item) = true; });
        // The field is declared as a pointer to Creature, but receives a Monster, the class that
        // info describes.
        if (field.name == "pet") field.type->EmplaceClass(field.In(&monster), info);
    }
    EXPECT_EQ(monster.life, 12);
    EXPECT_EQ(monster.marks, std::vector<bool>{true});
    EXPECT_TRUE(CastPtr<Monster>(monster.pet));
}

TEST(Types, CreatesByNameOnlyWhatFitsTheBase) {
    RegisterAll();
    // The class exists, but it isn't a Wanderer, and the answer is the same null as for an unknown
    // name.
    EXPECT_EQ(Types::Find<Wanderer>("Monster"), nullptr);
    EXPECT_EQ(Types::Find("Dragon"), nullptr);
    Ptr<Wanderer> ghost = Types::Find<Wanderer>("Ghost")->Create<Wanderer>();
    EXPECT_EQ(ghost->steps, 1);  // the second base lies further inside the object
    EXPECT_EQ(Types::OfObject(*ghost), Types::Find("Ghost"));
    // Counts Monster and Ghost, not Creature itself.
    EXPECT_EQ(Types::Subclasses(ClassOf<Creature>()).size(), 2u);
    EXPECT_THROW(Types::Register<Ghost>("Monster"), Error);
}

TEST(Types, EnumerationsByNameAndNumber) {
    EXPECT_EQ(EnumName(Mood::Angry), "Angry");
    EXPECT_EQ(EnumName(static_cast<Mood>(7)), "7");
    EXPECT_EQ(ParseEnum<Mood>("Calm"), Mood::Calm);
    EXPECT_EQ(ParseEnum<Mood>("calm"), std::nullopt);
}

}  // namespace
