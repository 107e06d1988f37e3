/*
 * Row classes for the mystery shop, the store and gift packs, each with the Boost.Describe list
 * through which generic code reaches its fields. They hold what is on offer and at what price;
 * purchases travel in separate messages.
 */
#pragma once

// The tables of the shops between runs.

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// Goods of the mystery shop and the victory that unlocks them.
struct MysteryShopDataGenerate : TableRow<MysteryShopDataGenerate> {
    std::string m_key;
    std::string m_GoodsName;
    int m_Price = 0;
    std::string m_Image;
    // Chapter and m_Difficulty together name the victory that unlocks the goods.
    int m_Chapter = 0;
    std::string m_Description;
    GameDifficulty m_Difficulty = GameDifficulty::Normal;
};
BOOST_DESCRIBE_STRUCT(MysteryShopDataGenerate, (DataGenerateBase),
                      (m_key, m_GoodsName, m_Price, m_Image, m_Chapter, m_Description, m_Difficulty))

// Goods of the store.
struct StoreDataGenerate : TableRow<StoreDataGenerate> {
    std::string m_key;
    std::string m_Icon;
    std::string m_explain;
    // A float, unlike the int price of the mystery shop, so compare it with care; m_PriceType says
    // what the amount is counted in.
    float m_Price = 0;
    std::string m_name;
    ProductsType m_ProductsType = ProductsType::None;
    int m_Num = 0;
    std::string m_Addition;
    // None marks a price type that was never filled in, which the reader can tell apart from a
    // real one.
    PriceType m_PriceType = PriceType::None;
};
BOOST_DESCRIBE_STRUCT(StoreDataGenerate, (DataGenerateBase),
                      (m_key, m_Icon, m_explain, m_Price, m_name, m_ProductsType, m_Num, m_Addition,
                       m_PriceType))

// A gift pack.
struct GiftDataGenerate : TableRow<GiftDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_Describe;
    int m_CardPackage = 0;
    int m_Debris = 0;
    // RegisterRowTypes refers to this column by the string "m_Relic".
    std::vector<std::string> m_Relic;
    int m_Diamond = 0;
    bool m_ADFree = false;
};
BOOST_DESCRIBE_STRUCT(GiftDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Describe, m_CardPackage, m_Debris, m_Relic, m_Diamond, m_ADFree))
