#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "base/Types.h"
#include "base/Vectors.h"
#include "game/model/Enumerations.h"

class CardTagItem;
class GameObject;
class MeshRenderer;
class Renderer;
class TextMesh;
struct CardDataGenerate;
struct FightCardInfo;

// What a 3D card shows: its pictures and texts, its price, the colour of its cost, and the glow behind it. The
// template of the card names the parts. When they change is up to CardItem.
class CardFace {
public:
    enum class CostType { Normal, Add, Decrease, Not };

    PriceType priceType = PriceType::None;     // the currency of the price below the card
    CostType lastCostType = CostType::Normal;  // the colour that the cost has now

    // Finds the renderers and texts of the parts, once.
    void InitComponent();
    void ChangeCardShow(FightCardInfo& card);
    // -1 asks for the card's own price.
    void ChangePrice(FightCardInfo& card, PriceType type, int num);
    void ChangePrice(bool show, int num, PriceType type);
    void SetPhyNumColor(bool canUse, CostType type);
    void ShowGlow(bool isShown);
    // Draws the glow above the cards behind, or behind all cards.
    void ChangeBgLightRender(bool isUp);
    // Moves the texts into the share of the card's width, from the left, that the next card leaves uncovered.
    void FitTexts(float share);
    // Gives back the pictures and the badges.
    void Release();

private:
    void FindAllComponent();
    void ChangeDescribe(FightCardInfo& card);
    void ChangePhyType(const CardDataGenerate& row);
    void ChangeLevelShow(int level);
    void ChangeQuality(const CardDataGenerate& row);
    void ChangeProfession(const CardDataGenerate& row);
    void ChangeCardType(const CardDataGenerate& row);
    void ChangeCadTag(const CardDataGenerate& row);
    void ClearTagItem();
    void ChangeTexture(const Ref<MeshRenderer>& mat, const std::string& textureName);
    static void ChangeTextMesh(const Ref<TextMesh>& text, const std::string& content);
    static void ChangeTextColor(const Ref<TextMesh>& text, const Color& color);
    void ChangePriceColor(int num, PriceType type);

    Ref<GameObject> go_EFXBgLight;
    Ref<GameObject> go_Image;
    Ref<GameObject> go_border;
    Ref<GameObject> go_cardType;
    Ref<GameObject> go_quality;
    Ref<GameObject> go_phyNum;
    Ref<GameObject> go_name;
    Ref<GameObject> go_Info;
    Ref<GameObject> go_Price;
    Ref<GameObject> go_PriceBG_Describ;
    Ref<GameObject> go_Tags;
    std::vector<Ref<GameObject>> gos_Level;

    Ref<MeshRenderer> mat_Image;
    Ref<MeshRenderer> mat_border;
    Ref<MeshRenderer> mat_cardType;
    Ref<MeshRenderer> mat_quality;
    std::vector<Ref<MeshRenderer>> mats_Level;
    std::vector<Ref<Renderer>> mats_EFXBgLight;
    Ref<TextMesh> txt_phyNum;
    Ref<TextMesh> txt_name;
    Ref<TextMesh> txt_info;
    Ref<TextMesh> txt_price;
    std::vector<Ref<CardTagItem>> cardTagItems;
    std::vector<std::string> loadSpriteNames;  // one entry for each load
    float uncoveredShare = 1;
    float fullNameWidth = 0;
    float fullInfoWidth = 0;
    bool bgLightRenderIsUp = false;

    BOOST_DESCRIBE_CLASS(CardFace, (), (), (),
                         (go_EFXBgLight, go_Image, go_border, go_cardType, go_quality, go_phyNum, go_name,
                          go_Info, go_Price, go_PriceBG_Describ, go_Tags, gos_Level))
};
