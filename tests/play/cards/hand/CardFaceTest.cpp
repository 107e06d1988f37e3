/*
 * Lays out the texts on card faces and keyword tips and checks that they can be read, then tests a
 * component that fades a tip in. EveryCardAt makes the cards of one level. CheckFlat shows them in
 * the deck window and Check3D in the browser, and both pass the name and the description to
 * ExpectReadable, which builds the text's layout and measures it. The language has to be set
 * before the cards are shown, since the texts are measured as they stand on the objects.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/render/TextMesh.h"
#include "framework/resources/GameObjectManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardItemTool_TextAlphaAnim.h"
#include "game/cards/hand/CardKeyItem.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/cards/lists/DeckWindow.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/rows/CardRows.h"
#include "tests/play/support/PlayFixture.h"

namespace {

using Cards = CardContainer::Cards;

constexpr float c_smallestText = 26;  // on a face that is 580 high
// Also numbers the pictures: the page that starts at card 20 is number 2.
constexpr size_t c_cardsPerPicture = 10;

class CardFaces : public PlayFixture {
protected:
    static Cards EveryCardAt(int level) {
        Cards cards;
        for (const auto& row : DataGenerateManager<CardDataGenerate>::GetAllDataList())
            cards.push_back(MakePtr<GameCardInfo>(row->m_key, level, nullptr));
        return cards;
    }

    // Builds the layout in a box of the given size and checks the result: the font that was
    // settled on, the number of lines and their height.
    static void ExpectReadable(const TextSettings& text, Vector2 size, size_t mostLines) {
        SCOPED_TRACE(text.GetText());
        TextShape shape;
        TextLayout::Build(text.GetText(), text, {0, 0, size.x, size.y}, Color(), 1, shape);
        // The checks below read the last line, so an empty layout has to end the function here.
        // That ends only this call; the test goes on with the next text.
        ASSERT_FALSE(shape.lines.empty());
        EXPECT_GE(shape.fontSize, c_smallestText);
        EXPECT_LE(shape.lines.size(), mostLines);
        // The hundredth absorbs rounding in a text that fills its box exactly.
        EXPECT_LE(shape.lines.back().height - shape.lines.back().top, size.y + 0.01f);
        // These signs belong to placeholders and markup; one that is still there has not been
        // replaced.
        EXPECT_EQ(text.GetText().find_first_of("|{}[]"), std::string::npos);
    }
    static void ExpectReadable(const Ref<GameObject>& object, size_t mostLines) {
        // A TextMesh is measured in world units, so 2 units become 216 pixels and share the font
        // limit with the flat text, whose rect is used as it is.
        constexpr float pixelsPerUnit = 108;
        if (const Ref<TextMesh> text = object->GetComponent<TextMesh>())
            ExpectReadable(*text, text->GetSize() * pixelsPerUnit, mostLines);
        else
            ExpectReadable(*object->GetComponent<Text>(), object->GetRect()->GetSize(), mostLines);
    }

    static void CheckFlat(const Ref<DeckWindow>& deck, const Cards& cards) {
        deck->InitCards(cards, DeckWindow::CardsType::AllCard);
        for (const Ref<UIBase>& card : deck->GetItems()) {
            ExpectReadable(card->GetGameObject("Text_Name"), 1);
            ExpectReadable(card->GetGameObject("Text_Describe"), 5);
        }
    }

    static void Check3D(const Cards& cards) {
        const Ref<CardContainer> browser = CardContainer::GetInstance();
        // Nothing is chosen here, hence the empty callback and the limit of 0.
        browser->InitManyCard(cards, {}, 0, true, PriceType::None, CardContainer::ManyCardType::Normal);
        for (const Ref<CardItem>& card : browser->allCardItems) {
            ExpectReadable(card->GetGameObject()->FindBelow("Name"), 1);
            ExpectReadable(card->GetGameObject()->FindBelow("Describe"), 5);
        }
        browser->ReceiveManyItems();
    }

    static void SavePages(const Ref<DeckWindow>& deck, const Cards& cards, const std::string& name) {
        for (size_t first = 0; first < cards.size(); first += c_cardsPerPicture) {
            // The last page may be short: 23 cards give 0 to 9, 10 to 19 and 20 to 22.
            const size_t end = std::min(first + c_cardsPerPicture, cards.size());
            deck->InitCards({cards.data() + first, cards.data() + end}, DeckWindow::CardsType::AllCard);
            // Lets the new page be drawn before the picture is taken.
            Run(0.1f);
            SavePicture(Concat(name, "_", first / c_cardsPerPicture, ".png"));
        }
    }
};

// With PLAY_FILM set it saves pictures of them all.
TEST_F(CardFaces, EveryTextFitsAtEveryLevelInBothLanguages) {
    SignIn();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<DeckWindow>();
    const Ref<DeckWindow> deck = WaitFor<DeckWindow>();
    for (const AppLanguage language : {AppLanguage::English, AppLanguage::ChineseSimplified}) {
        LanguageManager::SetLanguage(language);
        CardDescriptionManager::Clear();  // in the game another language takes a restart
        // The top level counts too, hence the comparison with <=.
        for (int level = 0; level <= GameCardInfo::CardMaxLevel; ++level) {
            const Cards cards = EveryCardAt(level);
            CheckFlat(deck, cards);
            Check3D(cards);
            if (std::getenv("PLAY_FILM")) SavePages(deck, cards, Concat("faces_", EnumName(language), level));
        }

        // One tip serves all keywords of a language; InitItem replaces its text each time.
        const Ref<GameObject> tip = GameObjectManager::CreateGameObject("CardKeyItem");
        for (const auto& keyword : DataGenerateManager<CardKeyGenerate>::GetAllDataList()) {
            const std::string text = Localize(keyword->m_Name) + ": " + Localize(keyword->m_Description);
            tip->GetComponent<CardKeyItem>()->InitItem(text, 0, nullptr);
            ExpectReadable(tip->FindChild("Text"), 4);
        }
    }
}

TEST_F(CardFaces, TheFaderStartsOverEachTimeItsObjectIsShown) {
    ASSERT_TRUE(Reaches("LoginStatus"));
    const Ref<GameObject> tip = GameObjectManager::CreateGameObject("CardKeyItem");
    const Ref<MeshRenderer> board = tip->GetComponentBelow<MeshRenderer>();
    const Ref<TextMesh> text = tip->GetComponentBelow<TextMesh>();
    const Ref<CardItemTool_TextAlphaAnim> fader = tip->AddComponent<CardItemTool_TextAlphaAnim>();
    fader->gos = {board->GetGameObject()};
    fader->texts = {text};
    // Reads the tint of a corner as it goes to the screen, 0 to 255, so the board is judged by
    // what is drawn and not by a setting.
    const auto drawnAlpha = [&] { return board->GetWorldCorners(*Camera::GetMain()).at(0).tint.a / 255.f; };

    // The second round is the real test: the first ends at alpha 1, so a fader that did not start
    // over would show 1 and not 0.5 after half a second.
    for (int use = 0; use < 2; ++use) {
        tip->SetActive(true);
        Run(0.5f);
        EXPECT_NEAR(text->GetAlpha(), 0.5f, 0.05f);
        EXPECT_NEAR(drawnAlpha(), 0.5f, 0.05f);
        // Now 1.5 seconds after the tip was shown. The fade is over and must have stopped at
        // exactly 1.
        Run(1);
        EXPECT_EQ(text->GetAlpha(), 1);
        EXPECT_EQ(drawnAlpha(), 1);
        tip->SetActive(false);
    }
}

}  // namespace
