/*
 * Plain message records: the requests are bare structs, while the ones that come back derive from
 * Published, either over CodeMessageBase or directly over MessageClassInterface. The
 * BOOST_DESCRIBE_STRUCT line after each record lists its base and fields, so code that walks
 * descriptions can read or fill a record without knowing its type. A field missing from that list
 * stays invisible to such code, so the struct and its description have to change together. The
 * general shop tables arrive one message at a time and are closed by a separate completion
 * message.
 */
#pragma once

// Records of the shops between runs, of pets and of rewarded adverts.

#include "game/model/Enumerations.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/shop/ShopInfo.h"

// --- Pets ---

struct BuyPets2Server {
    std::string petID;
};
BOOST_DESCRIBE_STRUCT(BuyPets2Server, (), (petID))

struct BuyPets2Client : Published<BuyPets2Client, CodeMessageBase> {
    std::string petID;
};
// The description names CodeMessageBase as the base, not the Published wrapper the struct derives
// from directly.
BOOST_DESCRIBE_STRUCT(BuyPets2Client, (CodeMessageBase), (petID))

struct PetLevelUp2Server {
    std::string petID;
};
BOOST_DESCRIBE_STRUCT(PetLevelUp2Server, (), (petID))

struct PetLevelUp2Client : Published<PetLevelUp2Client, CodeMessageBase> {
    std::string petID;
};
BOOST_DESCRIBE_STRUCT(PetLevelUp2Client, (CodeMessageBase), (petID))

struct PetUse2Server {
    std::string petID;
};
BOOST_DESCRIBE_STRUCT(PetUse2Server, (), (petID))

struct PetUse2Client : Published<PetUse2Client> {
    // Unlike the buy and level-up messages for pets, this one is not built on CodeMessageBase, so
    // code handling it cannot expect the fields of that base.
    std::string petID;
};
BOOST_DESCRIBE_STRUCT(PetUse2Client, (MessageClassInterface), (petID))

// --- The mystery shop ---

struct QueryMysteryShopUnLock2Service {
    // Needs no argument because the request has no fields; the message type alone says what is
    // asked.
    static void SendMessage();
};
BOOST_DESCRIBE_STRUCT(QueryMysteryShopUnLock2Service, (), ())

// The goods already bought.
struct QueryMysteryShopUnLock2Client : Published<QueryMysteryShopUnLock2Client, CodeMessageBase> {
    std::vector<std::string> mysterys;
};
BOOST_DESCRIBE_STRUCT(QueryMysteryShopUnLock2Client, (CodeMessageBase), (mysterys))

struct BuyMysteryGoods2Server {
    std::string goodsID;

    static void SendMessage(const std::string& id);
};
BOOST_DESCRIBE_STRUCT(BuyMysteryGoods2Server, (), (goodsID))

struct BuyMysteryGoods2Client : Published<BuyMysteryGoods2Client, CodeMessageBase> {
    std::string goodsID;
};
BOOST_DESCRIBE_STRUCT(BuyMysteryGoods2Client, (CodeMessageBase), (goodsID))

// --- The store ---

struct UserShopDiscount2Client : Published<UserShopDiscount2Client> {
    std::vector<Ptr<DiscountData>> discountDatas;
};
BOOST_DESCRIBE_STRUCT(UserShopDiscount2Client, (MessageClassInterface), (discountDatas))

// --- The shops that the server defines ---

struct GeneralShopBuyGoods2Server {
    std::string shopType;
    std::string goodsID;
    // Starts at 0, so a request has to be given its amount explicitly.
    int buyNum = 0;

    const std::string& getShopType() const { return shopType; }
    void setShopType(const std::string& value) { shopType = value; }
    const std::string& getGoodsID() const { return goodsID; }
    void setGoodsID(const std::string& value) { goodsID = value; }
    int getBuyNum() const { return buyNum; }
    void setBuyNum(int value) { buyNum = value; }
};
BOOST_DESCRIBE_STRUCT(GeneralShopBuyGoods2Server, (), (shopType, goodsID, buyNum))

struct GeneralShopBuyGoods2Client : Published<GeneralShopBuyGoods2Client, CodeMessageBase> {
    std::string shopType;
    std::string goodsID;
    // Repeats the three fields of the request, so a handler can tell which purchase is answered
    // without remembering what was sent.
    int buyNum = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralShopBuyGoods2Client, (CodeMessageBase), (shopType, goodsID, buyNum))

// Rows of one data table, each the Base64 text of its JSON. They replace the rows of the device.
struct GeneralShopTableData2Client : Published<GeneralShopTableData2Client> {
    std::string classType;
    // One element is one row: a table of 40 rows gives 40 separate Base64 texts, each to be
    // decoded and parsed by itself.
    std::vector<std::string> content;
};
BOOST_DESCRIBE_STRUCT(GeneralShopTableData2Client, (MessageClassInterface), (classType, content))

// All tables have been sent.
struct GeneralShopTableDataComplete2Client : Published<GeneralShopTableDataComplete2Client> {};
// The empty member list is deliberate: the arrival of the message is the whole signal.
BOOST_DESCRIBE_STRUCT(GeneralShopTableDataComplete2Client, (MessageClassInterface), ())

struct UpdateGeneralShopInfo2Client : Published<UpdateGeneralShopInfo2Client> {
    Ptr<GameShopInfoData> shopInfo;

    const Ptr<GameShopInfoData>& getShopInfo() const { return shopInfo; }
    void setShopInfo(const Ptr<GameShopInfoData>& value) { shopInfo = value; }
};
BOOST_DESCRIBE_STRUCT(UpdateGeneralShopInfo2Client, (MessageClassInterface), (shopInfo))

// --- Rewarded adverts ---

// An advert was watched to its end.
struct ADPlayData2Server {
    std::string adType;
};
BOOST_DESCRIBE_STRUCT(ADPlayData2Server, (), (adType))

struct ADPlayData2Client : Published<ADPlayData2Client> {
    // The same record type that GameData looks up by its type in adPlayDatas.
    Ptr<ADPlayData> data;
};
BOOST_DESCRIBE_STRUCT(ADPlayData2Client, (MessageClassInterface), (data))
