/*
 * Checks templates through made-up components: what their YAML may say, how one template builds on
 * another, and how mistakes and damaged data are told. Write puts a YAML file into the fixture's
 * folder; Pack reads it with those it starts from, turns it into binary data and wraps that in a
 * Template; Create then makes the objects to be examined. A template must be written before one
 * that builds on it is packed.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/RegisterEngineTypes.h"
#include "engine/assets/Material.h"
#include "engine/assets/Template.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "tests/Folders.h"
#include "tools/packer/TemplateWriter.h"

// Templates go the whole way here: from the text a person writes to the objects that the game gets.

namespace {

enum class Mood { Calm, Angry };
// Makes the names of the values known at run time, so that YAML can say "Angry" and a mistake can
// list the choices.
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)

struct Wage {
    int coins = 0;
    Color colour;
};
// The order matters: a wage written as a list, such as [7], fills the fields from the first on, so
// 7 is coins.
BOOST_DESCRIBE_STRUCT(Wage, (), (coins, colour))

class Servant : public Component {
public:
    Mood mood = Mood::Calm;
    std::string greeting = "hi";
    float speed = 1;
    std::vector<Wage> wages;
    // References are written as names or paths of objects, or as "this", and must end up pointing
    // into the same copy.
    Ref<GameObject> house;
    std::vector<Ref<Servant>> friends;
    OrderedMap<std::string, int> tools;

private:
    // A field can be set from a template only if it is listed here, so a new one has to be added.
    BOOST_DESCRIBE_CLASS(Servant, (Component), (mood, greeting, speed, wages, house, friends, tools), (), ())
};

class Butler : public Servant {
public:
    int gloves = 0;

private:
    // Lists only its own field; those of Servant come through the base.
    BOOST_DESCRIBE_CLASS(Butler, (Servant), (gloves), (), ())
};

class TemplateTest : public testing::Test {
protected:
    // The component types have to be registered before a template that names them is packed.
    TemplateTest() : folder(FreshFolder("templates")) {
        RegisterEngineTypes();
        Types::Register<Servant>();
        Types::Register<Butler>();
    }
    // The objects made by a test must not be left in the scene for the next.
    ~TemplateTest() override { Scene::Clear(); }

    void Write(const std::string& name, const std::string& text) {
        // The stream is a temporary, closed at the end of the statement, so the text is on disk
        // before Pack reads it.
        std::ofstream(folder + "/" + name + ".yaml") << text;
    }

    // The lambda tells the reader where any template lies, this one as well as those named in
    // "from".
    Ptr<Template> Pack(const std::string& name) {
        auto tree = TemplateTree::Read(
            name, [this](const std::string& other) { return folder + "/" + other + ".yaml"; });
        FieldWriter writer;
        // Stands in for a palette with the single name gold; any other colour passes through
        // unchanged.
        writer.findColour = [](const std::string& colour) { return colour == "gold" ? "#ff0000" : colour; };
        TemplateWriter(writer).Write(*tree);
        Ptr<Template> made = MakePtr<Template>();
        made->SetName(name);
        made->SetData(PackedData(writer.Finish()));
        return made;
    }

    // GetModel is called as well, so that a mistake which shows only when the data is unpacked
    // counts too. Text without a mistake gives "none".
    std::string MistakeOf(const std::string& text) {
        Write("Wrong", text);
        try {
            Pack("Wrong")->GetModel();
        } catch (const Error& problem) {
            return problem.what();
        }
        return "none";
    }

    std::string folder;
};

TEST_F(TemplateTest, FieldsAndReferencesArriveInTheCopy) {
    Write("House", R"(
position: [1, 2, 3]
Servant: {mood: Angry, speed: 2.5, tools: {broom: 2}, wages: [{coins: 5, colour: gold}, [7]], house: this, friends: [Garden/Boy]}
children:
  Garden:
    active: no
    children:
      Boy: {Servant: {house: House}}
)");
    Ptr<Template> house = Pack("House");
    Ref<GameObject> copy = house->Create();
    Ref<Servant> servant = copy->GetComponent<Servant>();
    EXPECT_EQ(copy->GetName(), "House");
    EXPECT_EQ(copy->GetLocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(servant->mood, Mood::Angry);
    // The template doesn't mention the greeting, so it keeps the value from the class.
    EXPECT_EQ(servant->greeting, "hi");
    EXPECT_EQ(servant->speed, 2.5f);
    EXPECT_EQ(servant->tools.At("broom"), 2);
    ASSERT_EQ(servant->wages.size(), 2u);
    EXPECT_EQ(servant->wages[0].colour, (Color{1, 0, 0, 1}));
    EXPECT_EQ(servant->wages[1].coins, 7);
    // "this" means the object in the copy, not the one in the template's model.
    EXPECT_EQ(servant->house, copy);
    Ref<GameObject> boy = copy->FindChild("Garden/Boy");
    // The boy himself is active, but Garden above him is not.
    EXPECT_FALSE(boy->IsActive());
    // The path names an object, while the field wants its Servant.
    EXPECT_EQ(servant->friends.at(0), boy->GetComponent<Servant>());
    EXPECT_EQ(boy->GetComponent<Servant>()->house, copy);
    EXPECT_NE(house->GetModel(), copy);
}

TEST_F(TemplateTest, StartsFromAnotherAndChangesItsParts) {
    Write("Base", R"(
Servant: {greeting: base, speed: 3}
children:
  A: {Servant: {greeting: a}}
  B: {}
)");
    // Starts from Base as well, so Base takes part twice in Outer, once with B and once without.
    Write("Inner", "{from: Base, remove: [B]}");
    Write("Outer", R"(
from: Base
Servant: {greeting: outer}
children:
  A: {Servant: {speed: 9}}
  C: {from: Inner, children: {A: {active: no}}}
)");
    Ref<GameObject> copy = Pack("Outer")->Create();
    EXPECT_EQ(copy->GetComponent<Servant>()->greeting, "outer");
    // Only the greeting was overridden; the speed is still that of Base.
    EXPECT_EQ(copy->GetComponent<Servant>()->speed, 3);
    Ref<Servant> a = copy->FindChild("A")->GetComponent<Servant>();
    EXPECT_EQ(a->greeting, "a");
    EXPECT_EQ(a->speed, 9);
    // Added children come after the inherited ones: A, B, then C.
    EXPECT_EQ(copy->GetChild(2)->GetName(), "C");
    // Just A is left, as Inner removed B.
    EXPECT_EQ(copy->GetChild(2)->GetChildCount(), 1);
    EXPECT_FALSE(copy->FindChild("C/A")->IsActiveSelf());
}

TEST_F(TemplateTest, APlaceAndSizeReplaceAStretchedOnes) {
    Write("Base", "children: {Sheet: {stretch: [20, 0, 40, 0]}}");
    Write("Small", "{from: Base, children: {Sheet: {anchor: center, at: [5, 6], size: [70, 80]}}}");
    const RectTransform& stretched = *Pack("Base")->Create()->FindChild("Sheet")->GetRect();
    // The first and third numbers are the margins at the left and right: the width is -(20 + 40) =
    // -60, and the centre moves by (20 - 40) / 2 = -10.
    EXPECT_EQ(stretched.GetSizeDelta(), Vector2(-60, 0));
    EXPECT_EQ(stretched.GetAnchoredPosition(), Vector2(-10, 0));
    const RectTransform& small = *Pack("Small")->Create()->FindChild("Sheet")->GetRect();
    // Nothing of the stretch may remain, or the size would be mixed with the old margins.
    EXPECT_EQ(small.GetSizeDelta(), Vector2(70, 80));
    EXPECT_EQ(small.GetAnchoredPosition(), Vector2(5, 6));
}

TEST_F(TemplateTest, PartsOfATemplateThatIsUsedTwiceFindEachOther) {
    // Hut is looked up within Row, even where Row is used under another name. Each use must find
    // its own Hut, not the first one.
    Write("Row", "Servant: {house: Hut}\nchildren: {Hut: {}}");
    Write("Rows", "children: {First: {from: Row}, Second: {from: Row}}");
    Ref<GameObject> copy = Pack("Rows")->Create();
    for (const char* row : {"First", "Second"})
        EXPECT_EQ(copy->FindChild(row)->GetComponent<Servant>()->house,
                  copy->FindChild(std::string(row) + "/Hut"));
}

TEST_F(TemplateTest, AMoreSpecialComponentTakesOver) {
    Write("Base", "Servant: {greeting: base, speed: 3}");
    Write("Special", "{from: Base, Butler: {gloves: 2, speed: 4}}");
    Ref<GameObject> copy = Pack("Special")->Create();
    // Butler derives from Servant and so replaces it instead of standing beside it. He keeps the
    // greeting of Base, while his own speed wins.
    ASSERT_EQ(copy->GetComponents().size(), 1u);
    Ref<Butler> butler = copy->GetComponent<Butler>();
    EXPECT_EQ(butler->greeting, "base");
    EXPECT_EQ(butler->speed, 4);
    EXPECT_EQ(butler->gloves, 2);
}

TEST_F(TemplateTest, MistakesNameFileObjectAndField) {
    using testing::HasSubstr;
    // Each text comes with the parts its message must contain: the place, the wrong word and, for
    // some, what would have been right.
    const std::pair<const char*, std::vector<const char*>> cases[] = {
        {"children: {Boy: {Servant: {sped: 1}}}", {"Wrong.yaml:1", "Boy", "Servant", "\"sped\"", "speed"}},
        {"Servant: {mood: Merry}", {"Servant.mood", "Merry", "Calm"}},
        {"Servant: {speed: fast}", {"Servant.speed", "fast"}},
        {"Servant: {house: Castle}", {"Castle"}},
        {"Servant: {friends: [Boy]}\nchildren: {Boy: {}}", {"Boy", "Servant"}},
        {"Servnt: {}", {"Servnt", "Servant"}},
        {"colour: red", {"Wrong.colour", "children"}},
        {"from: Wrong", {"itself"}},
        {"Servant: {speed: [1", {"Wrong.yaml"}},
        {"Renderer: {}", {"Renderer is only a base"}},
    };
    for (const auto& [text, parts] : cases) {
        std::string mistake = MistakeOf(text);
        for (const char* part : parts)
            EXPECT_THAT(mistake, HasSubstr(part)) << text;
    }
}

TEST_F(TemplateTest, DamagedDataIsAnErrorAndNothingElse) {
    Write("House",
          "Servant: {greeting: hello, wages: [[1], [2]]}\nchildren: {A: {}, B: {Servant: {house: A}}}");
    std::string whole(Pack("House")->GetData().GetBytes());
    int failures = 0;
    // Tries each position three times. At even ones a byte is changed, at odd ones the data is cut
    // off there, the same way all three times.
    for (size_t i = 0; i < whole.size(); ++i) {
        for (char flip : {'\x01', '\x80', '\x7f'}) {
            std::string damaged = whole;
            damaged[i] ^= flip;
            Template broken;
            broken.SetData(PackedData(i % 2 == 0 ? damaged : whole.substr(0, i)));
            try {
                broken.GetModel();
            } catch (const Error&) {
                ++failures;
            }
        }
    }
    // Not every change can be noticed, as one letter of a greeting is as good as another. Of 600
    // tries on 200 bytes, more than 200 must fail, and the cuts alone are 300.
    EXPECT_GT(failures, int(whole.size()));
}

}  // namespace
