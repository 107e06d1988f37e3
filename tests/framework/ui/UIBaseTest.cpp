/*
 * Checks how an element of the interface finds its parts, hears clicks and events, makes items
 * from the pool and lifts parts for guides. The fixture puts four rows and one window into the
 * pool as templates and opens the window, so each test starts from an open window. A click carries
 * a key built from the element's key, the part, a parameter and the kind of event, and the tests
 * compare such keys as text. Messages other than plain logs gather in errors, which is emptied
 * after the opening.
 */
#include "framework/ui/UIBase.h"

#include "framework/ui/GuideHeightLightComponent.h"
#include "framework/ui/input/ScrollRectInput.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

enum class TestEvent { Change };
BOOST_DESCRIBE_ENUM(TestEvent, Change)

class TestRow : public UIBase {
public:
    int clicks = 0;
    // The parameter 7 becomes part of the click's key, as in .Button.7.Click, and is named again
    // when the handler is removed.
    void OnInit() override { AddOnClickListener("Button", {this, &TestRow::OnClick}, "7"); }
    void OnClick() { clicks++; }
};
BOOST_DESCRIBE_STRUCT(TestRow, (UIBase), ())

class TestWindow : public UIWindowBase {
public:
    int refreshes = 0;
    std::vector<std::string> clicks;
    std::string records;
    void OnOpen() override {
        AddOnClickListener("Button", {this, &TestWindow::OnClick});
        // No handler is given here, so the event leads to OnRefresh. The second registration adds
        // nothing: one dispatch of Change raises refreshes by one.
        AddEventListener(TestEvent::Change);
        AddEventListener(TestEvent::Change);
        // Listens by the type of the event instead of an enum value. The lambda holds a bare this,
        // so it depends on the window ending it; closing does that, and the next OnOpen adds it
        // again.
        AddEventListener<std::string>([this](const Ptr<std::string>& e) { records += *e; });
    }
    void OnRefresh() override { refreshes++; }
    void OnClick(const Ptr<InputUIOnClickEvent>& e) { clicks.push_back(e->EventKey()); }
};
BOOST_DESCRIBE_STRUCT(TestWindow, (UIWindowBase), ())

class UIBaseTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        AddTemplate<TestRow>(4, [](const Ref<GameObject>& row) {
            AddPart("Button", row)->AddComponent<Button>();
            AddPart("Icon", row)->AddComponent<Image>();
        });
        AddTemplate<TestWindow>(1, [](const Ref<GameObject>& window) {
            AddPart("Title", window)->AddComponent<Text>();
            AddPart("Button", AddPart("Panel", window))->AddComponent<Button>();
            const Ref<GameObject> list = AddPart("List", window);
            AddPart("Title", list)->AddComponent<Image>();  // the list's own, and none of the window's
            AddPart("Inner", list);
            // Being an element itself, the list keeps Title and Inner for itself, so the window
            // can have a Title of its own beside this one.
            list->AddComponent<TestList>();
            AddPart("Scroll", window)->AddComponent<ScrollRectInput>();
        });
        window = UIManager::OpenUIWindow<TestWindow>();
        errors.clear();
    }

    // Has no behaviour. Being a UIBase is enough to end the window's search for parts at the list.
    class TestList : public UIBase {};
    Ref<TestWindow> window;
};

TEST_F(UIBaseTest, FindsItsPartsDownToTheNextElement) {
    // The text holds a backslash and an n, not a line break. SetText turns the pair into a real
    // one, as stored texts need.
    window->SetText("Title", "one\\ntwo");
    EXPECT_EQ(window->GetText("Title")->GetText(), "one\ntwo");
    EXPECT_FALSE(window->GetHasGameObject("Inner"));
    EXPECT_EQ(window->GetUIBase("List")->GetUIEventKey(), "TestWindow@0_List@0");
    EXPECT_TRUE(window->GetUIBase("List")->GetImage("Title"));
    // A part that takes input but is no element gets the key of the window it stands in.
    EXPECT_EQ(window->GetPart<ScrollRectInput>("Scroll")->m_UIEventKey, "TestWindow@0");

    // Returns the message of the Error, or an empty text when nothing was thrown, so a look-up
    // that wrongly succeeds fails the comparison too.
    const auto problem = [&](auto lookUp) -> std::string {
        try {
            lookUp();
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    };
    // The window's Title carries a Text. The Image on the list's Title must not be found in its
    // place.
    EXPECT_EQ(problem([&] { window->GetImage("Title"); }), "TestWindow GetImage ->Title<- is Null !");
    EXPECT_EQ(problem([&] { window->SetText("Nothing", ""); }),
              "UIWindowBase GetGameObject error: TestWindow dont find ->Nothing<-");
    // Destroying Panel takes the button below it along, while the window still knows the name. The
    // message therefore differs from the one for a name it has never had.
    window->GetGameObject("Panel")->Destroy();
    EXPECT_THAT(problem([&] { window->GetButton("Button"); }), HasSubstr("m_objects[Button] is null !!"));
}

TEST_F(UIBaseTest, HandlersEndWithTheWindow) {
    // The reference is kept because the button is pressed again after the window has closed.
    const Ref<Button> button = window->GetButton("Button");
    button->Click();
    GlobalEvent::DispatchEvent(TestEvent::Change);
    // No parameter was given in OnOpen, which leaves nothing between the two dots before Click.
    EXPECT_THAT(window->clicks, ElementsAre("TestWindow@0.Button..Click"));
    GlobalEvent::DispatchTypeEvent(MakePtr<std::string>("a"));
    EXPECT_EQ(window->refreshes, 1);

    UIManager::CloseUIWindow(window);
    // Calls the handlers directly, so the result does not depend on whether a button of a closed
    // window can still be clicked.
    button->onClick();
    GlobalEvent::DispatchEvent(TestEvent::Change);
    GlobalEvent::DispatchTypeEvent(MakePtr<std::string>("b"));
    EXPECT_EQ(window->clicks.size(), 1u);
    EXPECT_EQ(window->refreshes, 1);

    // The one template comes back as the same object, and OnOpen adds its listeners again. The
    // records then read "ac": b came while the window was closed, and c is heard once, not twice.
    UIManager::OpenUIWindow<TestWindow>();
    GlobalEvent::DispatchTypeEvent(MakePtr<std::string>("c"));
    EXPECT_EQ(window->records, "ac");
    // Switches input off for everything, not just this window, so it has to be switched on again
    // before the next step.
    IInputProxyBase::SetIsActive(false);
    button->Click();
    IInputProxyBase::SetIsActive(true);
    EXPECT_EQ(window->clicks.size(), 1u);
    // The handler is built anew here, so it is matched by its object and method, not by identity.
    // Removing it a second time throws.
    window->RemoveOnClickListener("Button", {window.Get(), &TestWindow::OnClick});
    button->Click();
    EXPECT_EQ(window->clicks.size(), 1u);
    EXPECT_THROW(window->RemoveOnClickListener("Button", {window.Get(), &TestWindow::OnClick}), Error);
}

TEST_F(UIBaseTest, ItemsComeFromThePoolAndGoBack) {
    const Ref<TestRow> first = window->CreateItem<TestRow>("TestRow", "Panel");
    const Ref<TestRow> second = window->CreateItem<TestRow>("TestRow", "Panel");
    // Items made by the window have the window's key in theirs twice, then their own name and a
    // number that starts at 0.
    EXPECT_EQ(second->GetUIEventKey(), "TestWindow@0_TestWindow@0_TestRow@1");
    // The look-up takes the whole key of a click and finds the element in it, whatever part and
    // parameter follow.
    EXPECT_EQ(UIManager::GetUIBaseByEventKey(second->GetUIEventKey() + ".Button.7.Click"), second);
    EXPECT_THROW(UIManager::GetUIBaseByEventKey("TestWindow@0_TestRow@9.x"), Error);
    // Counts from one: index 1 is the first row made, and 0 throws.
    EXPECT_EQ(window->GetItemByIndex("TestRow", 1), first);
    EXPECT_THROW(window->GetItemByIndex("TestRow", 0), Error);

    // Each row hears its own button, also after it got its final name.
    second->GetButton("Button")->Click();
    EXPECT_EQ(first->clicks, 0);
    EXPECT_EQ(second->clicks, 1);
    second->RemoveOnClickListener("Button", {second.Get(), &TestRow::OnClick}, "7");
    second->GetButton("Button")->Click();
    EXPECT_EQ(second->clicks, 1);

    // The first row leaves the list and is switched off, while its neighbour stays as it was.
    window->DestroyItem(window->GetItems()[0]);
    EXPECT_FALSE(first->GetGameObject()->IsActive());
    EXPECT_TRUE(second->GetGameObject()->IsActive());
    window->DestroyItem(first);  // no item any more: nothing
    window->CleanItem();
    // After CleanItem the numbers start at 0 again.
    EXPECT_EQ(window->CreateItem("TestRow", "Panel")->GetUIID(), 0);
    UIManager::DestroyUI(window);
    EXPECT_THAT(window->GetItems(), IsEmpty());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(UIBaseTest, ObjectsThatAreNoItemsGoBackToThePool) {
    const Ref<GameObject> plain = GameObject::Create("Plain");
    // The object has no element on it, so it cannot become an item. It must not stay behind below
    // Panel either.
    EXPECT_THROW(window->CreateItem(plain, window->GetGameObject("Panel")), Error);
    EXPECT_EQ(window->GetGameObject("Panel")->FindChild("Plain"), nullptr);
}

TEST_F(UIBaseTest, ItemsThatCannotBeginEndWithTheOthers) {
    const Ref<GameObject> bare = GameObject::Create("Bare");
    bare->AddComponent<TestRow>();
    const Ref<GameObject> panel = window->GetGameObject("Panel");
    // OnInit asks for a Button that is not there and throws in the middle of CreateItem. The row
    // already counts as an item by then, so CleanItem can still put it away.
    EXPECT_THROW(window->CreateItem(bare, panel), Error);  // it has no button
    window->CleanItem();
    for (GameObject* left : panel->GetChildren())
        EXPECT_TRUE(left->GetName() != "Bare" || !left->IsActive());
}

TEST_F(UIBaseTest, PicturesAreGivenBackAsOftenAsTheyWereLoaded) {
    ResourceManager::Initialize(AssetsLoadType::Resources, true);
    // Adds up the references of the entries whose path ends in UI_Button, wherever they were
    // loaded from.
    const auto countLoads = [] {
        int loads = 0;
        for (const auto& [path, entry] : ResourceManager::GetLoadAssetsController()->GetLoadAssets())
            if (path.ends_with("UI_Button")) loads += entry->refCount;
        return loads;
    };
    const Ref<Image> image = window->CreateItem("TestRow", "Panel")->GetImage("Icon");
    // Setting the same picture twice loads it twice. The window keeps count although the image
    // belongs to a row, and its Dispose brings the 2 back to 0.
    window->SetImageSprite(image, "UI_Button");
    window->SetImageSprite(image, "UI_Button");
    EXPECT_TRUE(image->GetSprite());
    const Ptr<Sprite> before = image->GetSprite();
    // A picture that cannot be found leaves the old one in place and logs one error.
    window->SetImageSprite(image, "NoSuchPicture");
    EXPECT_EQ(image->GetSprite(), before);
    EXPECT_THAT(errors, ElementsAre("SetImageSprite 资源不存在! ->NoSuchPicture<-"));
    EXPECT_EQ(countLoads(), 2);
    window->Dispose();
    EXPECT_EQ(countLoads(), 0);
}

TEST_F(UIBaseTest, GuidesLiftPartsAndPutThemBack) {
    const Ref<GameObject> panel = window->GetGameObject("Panel");
    const Ref<GameObject> list = window->GetGameObject("List");
    // List has a canvas with order 3 and Panel has none. Ending the guide must give the first its
    // old values back and remove the canvas that was added to the second.
    const Ref<Canvas> canvas = list->AddComponent<Canvas>();
    canvas->SetOverrideSorting(true);
    canvas->SetSortingOrder(3);
    window->SetGuideMode("Panel", 5);
    // A part that is already lifted refuses a second call and keeps order 5.
    EXPECT_FALSE(window->SetGuideMode("Panel", 6));
    window->SetGuideMode("List", 5);
    // The lift takes effect with the next frame, so the canvases are read after one.
    Frames(1);
    EXPECT_EQ(panel->GetComponent<Canvas>()->GetSortingLayerName(), "Guide");
    EXPECT_EQ(panel->GetComponent<Canvas>()->GetSortingOrder(), 5);
    EXPECT_EQ(canvas->GetSortingOrder(), 5);
    window->ClearGuideModel();
    EXPECT_FALSE(panel->GetComponent<Canvas>());
    EXPECT_EQ(canvas->GetSortingOrder(), 3);
    EXPECT_NE(canvas->GetSortingLayerName(), "Guide");

    // Taken back before it was lifted.
    window->SetGuideMode(list, 8);
    window->CancelGuideModel(list);
    EXPECT_EQ(canvas->GetSortingOrder(), 3);
    EXPECT_THAT(window->GetHeightLightObjects(), IsEmpty());
}

TEST_F(UIBaseTest, GuidesFindPartsByTheirPath) {
    const Ref<UIBase> list = window->GetUIBase("List");
    const Ref<UIBase> first = list->CreateItem("TestRow", list->GetGameObject());
    const Ref<UIBase> second = list->CreateItem("TestRow", list->GetGameObject());
    // Numbers in brackets count from 0 and negative ones from the end. With two rows, [1] and [-1]
    // are both the second, and [2] gives null and the single error counted below.
    const std::pair<const char*, Ref<GameObject>> paths[] = {
        {"Panel", window->GetGameObject("Panel")},
        {"List.Inner", list->GetGameObject("Inner")},
        {"List.TestRow[0]", first->GetGameObject()},
        {"List.TestRow[-1]", second->GetGameObject()},
        {"List.TestRow[1].Button", second->GetGameObject("Button")},
        {"List.TestRow[2]", nullptr},
    };
    for (const auto& [path, object] : paths)
        EXPECT_EQ(window->GetGuideDynamicCreateItem(path), object) << path;
    EXPECT_EQ(errors.size(), 1u);
}
