/*
 * Registers the goods data of the shops and the messages about cards, packages, pets and
 * purchases. The five data types come first, then the messages, with requests mostly followed by
 * their answers. Records that report a change of the player's holdings, such as coins or
 * fragments, have no request beside them.
 */
#include "game/model/ModelTypes.h"

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/shop/ShopInfo.h"

// Records of the collection and of the shops between runs.
void RegisterShopTypes() {
    Types::Register<GoodsDiscountInfo>();
    Types::Register<GoodsBuyTimeLimitInfo>();
    Types::Register<GoodsBuyNumOfTimeLimitInfo>();
    Types::Register<ShopGoodsInfoDetails>();
    Types::Register<GameShopInfoData>();
    Types::Register<UserUnlockCard2Server>();
    Types::Register<UserUnlockCardResult2Client>();
    // Four requests in this list end in 2Service instead of 2Server: this one,
    // UserResolveCard2Service, OpenPackage2Service and QueryMysteryShopUnLock2Service. Search for
    // both endings when looking for requests.
    Types::Register<LevelUpCard2Service>();
    Types::Register<LevelUpCard2Client>();
    Types::Register<UserReadCard2Server>();
    Types::Register<UserReadCard2Client>();
    Types::Register<UserResolveCard2Service>();
    Types::Register<UserResolveCard2Client>();
    Types::Register<OpenPackage2Service>();
    Types::Register<OpenPackage2Client>();
    Types::Register<StoreBuyCardPakage2Server>();
    Types::Register<StoreBuyCardPakage2Client>();
    // The bar listens to this record and the next one, and rereads the name, coins and fragments
    // from Player on either.
    Types::Register<UserCoinChange2Client>();
    Types::Register<UserDebrisChange2Client>();
    Types::Register<UserCardPackage2Client>();
    Types::Register<UserCardLevelUp2Client>();
    Types::Register<UserCardRemove2Client>();
    Types::Register<UserGeneralUnlockCard2Client>();
    Types::Register<BuyPets2Server>();
    Types::Register<BuyPets2Client>();
    Types::Register<PetLevelUp2Server>();
    Types::Register<PetLevelUp2Client>();
    Types::Register<PetUse2Server>();
    Types::Register<PetUse2Client>();
    Types::Register<QueryMysteryShopUnLock2Service>();
    Types::Register<QueryMysteryShopUnLock2Client>();
    Types::Register<BuyMysteryGoods2Server>();
    Types::Register<BuyMysteryGoods2Client>();
    Types::Register<UserShopDiscount2Client>();
    Types::Register<GeneralShopBuyGoods2Server>();
    Types::Register<GeneralShopBuyGoods2Client>();
    Types::Register<GeneralShopTableData2Client>();
    Types::Register<GeneralShopTableDataComplete2Client>();
    Types::Register<UpdateGeneralShopInfo2Client>();
    Types::Register<ADPlayData2Server>();
    Types::Register<ADPlayData2Client>();
}
