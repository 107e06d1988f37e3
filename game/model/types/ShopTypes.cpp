#include "game/model/ModelTypes.h"

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/shop/ShopInfo.h"

// Records of the collection and of the shops between runs.
void RegisterShopTypes() {
    Types::Register<GoodsDiscountInfo>("GoodsDiscountInfo");
    Types::Register<GoodsBuyTimeLimitInfo>("GoodsBuyTimeLimitInfo");
    Types::Register<GoodsBuyNumOfTimeLimitInfo>("GoodsBuyNumOfTimeLimitInfo");
    Types::Register<ShopGoodsInfoDetails>("ShopGoodsInfoDetails");
    Types::Register<GameShopInfoData>("GameShopInfoData");
    Types::Register<UserUnlockCard2Server>("UserUnlockCard2Server");
    Types::Register<UserUnlockCardResult2Client>("UserUnlockCardResult2Client");
    Types::Register<LevelUpCard2Service>("LevelUpCard2Service");
    Types::Register<LevelUpCard2Client>("LevelUpCard2Client");
    Types::Register<UserReadCard2Server>("UserReadCard2Server");
    Types::Register<UserReadCard2Client>("UserReadCard2Client");
    Types::Register<UserResolveCard2Service>("UserResolveCard2Service");
    Types::Register<UserResolveCard2Client>("UserResolveCard2Client");
    Types::Register<OpenPackage2Service>("OpenPackage2Service");
    Types::Register<OpenPackage2Client>("OpenPackage2Client");
    Types::Register<StoreBuyCardPakage2Server>("StoreBuyCardPakage2Server");
    Types::Register<StoreBuyCardPakage2Client>("StoreBuyCardPakage2Client");
    Types::Register<UserCoinChange2Client>("UserCoinChange2Client");
    Types::Register<UserDebrisChange2Client>("UserDebrisChange2Client");
    Types::Register<UserCardPackage2Client>("UserCardPackage2Client");
    Types::Register<UserCardLevelUp2Client>("UserCardLevelUp2Client");
    Types::Register<UserCardRemove2Client>("UserCardRemove2Client");
    Types::Register<UserGeneralUnlockCard2Client>("UserGeneralUnlockCard2Client");
    Types::Register<BuyPets2Server>("BuyPets2Server");
    Types::Register<BuyPets2Client>("BuyPets2Client");
    Types::Register<PetLevelUp2Server>("PetLevelUp2Server");
    Types::Register<PetLevelUp2Client>("PetLevelUp2Client");
    Types::Register<PetUse2Server>("PetUse2Server");
    Types::Register<PetUse2Client>("PetUse2Client");
    Types::Register<QueryMysteryShopUnLock2Service>("QueryMysteryShopUnLock2Service");
    Types::Register<QueryMysteryShopUnLock2Client>("QueryMysteryShopUnLock2Client");
    Types::Register<BuyMysteryGoods2Server>("BuyMysteryGoods2Server");
    Types::Register<BuyMysteryGoods2Client>("BuyMysteryGoods2Client");
    Types::Register<UserShopDiscount2Client>("UserShopDiscount2Client");
    Types::Register<GeneralShopBuyGoods2Server>("GeneralShopBuyGoods2Server");
    Types::Register<GeneralShopBuyGoods2Client>("GeneralShopBuyGoods2Client");
    Types::Register<GeneralShopTableData2Client>("GeneralShopTableData2Client");
    Types::Register<GeneralShopTableDataComplete2Client>("GeneralShopTableDataComplete2Client");
    Types::Register<UpdateGeneralShopInfo2Client>("UpdateGeneralShopInfo2Client");
    Types::Register<ADPlayData2Server>("ADPlayData2Server");
    Types::Register<ADPlayData2Client>("ADPlayData2Client");
}
