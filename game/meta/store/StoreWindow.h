#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/ui/SlidingWindow.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/flow/services/AdvertOffer.h"
#include "game/model/Enumerations.h"

class CardPackageItem;
class MainMenuWindow;
class Material;
class OpenPackageItem;
class PayWaitingWindow;
class StoreItem;
struct CardPackageInfo;
struct GeneralShopBuyGoods2Client;
struct GiftDataGenerate;
struct OpenPackage2Client;
struct ShopGoodsInfoDetails;
struct StoreBuyCardPakage2Client;
struct StoreDataGenerate;
struct UserRewardData;

// Sells coins, card packs and gifts, each on a tab of six slots. The board with the goods slides aside to
// reveal the counter where owned packs are opened. The server decides every purchase and pushes the balances.
//
// The goods are in StoreWindow.cpp, their texts in GoodsTexts.cpp and the packs in StorePacks.cpp.
class StoreWindow : public SlidingWindow {
public:
    inline static bool isOpen = false;  // also while it is about to open

    // Opens the store there, or turns to that tab if it is open already.
    static void OpenTab(ProductsType tab);

    void OnOpen() override;
    void OnClose() override;
    void OnCompleteEnterAnim() override;

    // --- Goods
    void PlayChangBluePlankAnim(ProductsType productsType, bool anim);
    void SelectStoreItem(const Ref<StoreItem>& item);
    bool IsSelected(const StoreItem& item) const;
    void ChangeTypeDescribe(ProductsType productsType);
    void UpdateADButton(const Ptr<ADPlayData>& data) { advert.SetAllowance(data); }
    void UpdateGoodsItem();
    void BuyCallback(const std::string& key, bool isBuy);
    void SendBuyMessage(const std::string& key);

    // --- Texts. An unknown gift is logged and counts as empty.
    static std::string GetLimitBuyInfo(const Ptr<ShopGoodsInfoDetails>& details);
    static std::string GetGiftContent(const std::string& key);
    static std::vector<Ptr<UserRewardData>> GetGiftRewardData(const std::string& key);
    static Ptr<GiftDataGenerate> GetGiftDataByKey(const std::string& key);
    static void InitAllGiftDatas();

    // --- Owned packs
    // Shows a stack on the shelf for each kind that the player has.
    void InitUserData();
    void OpenPackagePlank(bool open, bool anim);
    void ShowWillOpenEFX(bool play, bool show);
    // Starts to open the dragged pack, or ends the opening and puts the pack away.
    void OpenPackageItemToCenter(bool open);
    void PlayOpenPackageEFX(bool show);
    void OpenBag(const std::string& id);
    static bool CanOpenBag(const std::string& id);
    // Where a gained pack flies to, in world units from the window's root: its stack, or the middle of the
    // shelf.
    Vector3 GetCardPackagePos(const std::string& id);

    bool isOpenPackagePlank = false;
    bool isOpeningPackage = false;         // from the drop until the cards have been taken
    Ref<OpenPackageItem> openPackageItem;  // the pack that follows the finger

private:
    using ModelShow = Ptr<UIModelShowTool::UIModelShowData>;
    using Goods = std::vector<Ptr<StoreDataGenerate>>;

    void EachFrame() override;

    void InitGoods();
    void InitButtons();
    void InitAllStoreData();
    void CreateSlots();
    void HideSlots();
    void RevealSlots();
    void ChangeBluePlank(ProductsType productsType);
    Ptr<StoreDataGenerate> GetSelectedGoods() const;
    void Btn_Buy();
    void Btn_info();
    void OnBuyCardPackage(const Ptr<StoreBuyCardPakage2Client>& e);
    void ShowLatePurchase();
    void OnBuyGoodsResult(const Ptr<GeneralShopBuyGoods2Client>& e);
    void OnGeneralShopInfoUpdate();

    void InitPacks();
    void ReleasePacks();
    void ShowStack(const Ptr<CardPackageInfo>& packs);
    Ref<CardPackageItem> FindStack(const std::string& id) const;
    void Button_OpenPackage();
    void Button_OpenReturn();
    void PlayOpening();
    // Runs the step later, unless this opening has ended by then.
    void DuringOpening(float delay, const CallBack<>& step);
    void OnOpenPackage(const Ptr<OpenPackage2Client>& e);
    void DealCards(const OpenPackage2Client& reply);

    inline static ProductsType firstTab = ProductsType::Coin;  // of the next opening
    inline static Goods allGoodsData;
    inline static std::vector<Ptr<GiftDataGenerate>> allGiftDatas;

    Ref<MainMenuWindow> mainMenuWindow;  // hidden while the store is open
    Ptr<Material> mat_Gray;
    AdvertOffer advert{"getgems", "AD_DiamondStore", "UI/StoreWindow/AD"};
    std::map<ProductsType, Goods> classifyGoodsData;
    std::vector<Ref<StoreItem>> allStoreItems;
    ProductsType nowProductsType = ProductsType::None;
    Ref<StoreItem> nowStoreItem;
    Ref<PayWaitingWindow> payWaitingWindow;

    std::vector<Ref<CardPackageItem>> cardPackageItems;
    ModelShow EFX_WillOpen;
    Ref<GameObject> go_OpenPackageEFX;
    int openingCount = 0;  // changes whenever an opening starts or ends
    ReplyTimeOut packReply;
};
BOOST_DESCRIBE_STRUCT(StoreWindow, (SlidingWindow), ())
