/*
 * Drives the dialogs for gift codes, renaming and community links as a player would, by taps and
 * typed text, and compares hints, windows and the client's player data with what the server should
 * have caused. Each test signs in first. server->Script makes the local server silent or slow, and
 * server->Push sends a message that nobody asked for. Answers arrive while frames run, so results
 * that depend on them are awaited with RunUntil or WaitFor before they are compared.
 */
#include "engine/input/PointerInput.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/meta/account/GiftCodeWindow.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/menu/CommunityShowWindow.h"
#include "game/model/records/NoticeRecords.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "tests/play/meta/account/AccountFixture.h"

class Options : public AccountFixture {};

TEST_F(Options, AGiftCodeGivesItsRewardsAndAWrongOneIsRefused) {
    SignIn();
    const Ref<OptionWindow> options = OpenOptions();
    const int debris = Player::GetUserData()->debris;
    Tap(options->GetGameObject("Button_GiftCode"));
    Ref<GiftCodeWindow> gift = WaitFor<GiftCodeWindow>();
    SavePicture("gift_code.png");
    // The field is still empty, so this brings only a hint and the window stays usable.
    Tap(gift->GetGameObject("Button_Ok"));
    EXPECT_TRUE(ShowsHint("UI/OptionWindow/InspectGiftCode"));

    // Without an answer the code can be sent again. An answer that comes late still shows its rewards.
    TypeInto(gift->GetInputField("InputField"), " FIREBALL ");
    // The silence covers one request: the same code is sent again further down without resetting
    // the script, and is answered then.
    server->Script([](ServerScript& script) { script.ignore = "RemeedCodeUse2Server"; });
    Tap(gift->GetGameObject("Button_Ok"));
    ASSERT_TRUE(RunUntil([] { return ShowsHint("UI/Tips/NoAnswer"); }));
    RemeedCodeUse2Client late;
    // One reward in the late answer has to become exactly one item in the window.
    late.rewardDatas = {MakePtr<GameRewardData>(GameRewardData{"Coin", "", 5, ""})};
    server->Push(late);
    ASSERT_TRUE(RunUntil([&] { return gift->GetItems().size() == 1; }));
    EXPECT_TRUE(gift->GetItems()[0]->GetGameObject()->IsActive());
    Tap(gift->GetGameObject("Btn_close"));
    Run(1);

    Tap(options->GetGameObject("Button_GiftCode"));
    gift = WaitFor<GiftCodeWindow>();
    // The blanks around the code must not keep it from being accepted.
    TypeInto(gift->GetInputField("InputField"), " FIREBALL ");
    Tap(gift->GetGameObject("Button_Ok"));
    ASSERT_TRUE(RunUntil([&] { return gift->GetItems().size() == 2; }));
    // The ignored request must not have paid anything, or the gain would be more than 30.
    EXPECT_EQ(Player::GetUserData()->debris, debris + 30);
    // The code was sent more than once, yet no counted line may contain it.
    EXPECT_EQ(CountLines("FIREBALL"), 0);
    Run(8);
    SavePicture("gift_rewards.png");
    Tap(gift->GetGameObject("Btn_close"));
    Run(1);

    Tap(options->GetGameObject("Button_GiftCode"));
    gift = WaitFor<GiftCodeWindow>();
    EXPECT_EQ(gift->GetInputField("InputField")->GetText(), "");
    TypeInto(gift->GetInputField("InputField"), "NONSENSE");
    Tap(gift->GetGameObject("Button_Ok"));
    // A refused code closes the gift window and leaves only the error dialog, unlike the empty
    // field above, which keeps it open.
    EXPECT_TRUE(Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("ErrorCodeMessage/30000")));
    EXPECT_FALSE(UIManager::GetUI<GiftCodeWindow>());
}

TEST_F(Options, TheFirstRenameIsFreeAndTheNextCostsCoins) {
    SignIn();
    const auto open = [] {
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ModifyNicknameWindow>();
        return WaitFor<ModifyNicknameWindow>();
    };
    Ref<ModifyNicknameWindow> window = open();
    // The answer to the last rename may bring its price only now.
    RequestModifyName2Client price;
    // The close button depends on the price: 100 shows it, 0 hides it. The loop ends with 0 so
    // that the test goes on with a free rename, which can't be closed.
    for (const int coins : {100, 0}) {
        price.needCoin = coins;
        server->Push(price);
        ASSERT_TRUE(
            RunUntil([&] { return window->GetGameObject("Button_Close")->IsActiveSelf() == (coins > 0); }));
    }
    // The field is fetched once and used again after each later opening, so the test relies on the
    // window keeping the same input field.
    const Ref<InputField> field = window->GetInputField("InputField");
    EXPECT_FALSE(window->GetGameObject("Button_Close")->IsActiveSelf());
    Tap(window->GetGameObject("Button_Female"));
    // The tap fills in a suggested name of several parts, and the separator depends on the
    // language.
    EXPECT_THAT(field->GetText(),
                testing::HasSubstr(LanguageManager::CurrentLanguageIsChinese() ? "·" : " "));
    SavePicture("nickname_free.png");
    // This is the longest name allowed. One more letter is refused in the loop, while the name
    // itself is accepted by the free rename further down.
    const std::string longest(ModifyNicknameWindow::c_nameLengh, 'a');
    for (const auto& [name, hint] : {std::pair<std::string, const char*>("   ", "UI/Public/NoEmpty"),
                                     {longest + "a", "UI/Public/NameTooLong"}}) {
        TypeInto(field, name);
        Tap(window->GetGameObject("Button_Ok"));
        EXPECT_TRUE(ShowsHint(hint)) << hint;
    }
    // The old name is the way out, and the rename stays free.
    TypeInto(field, Player::user->nickName);
    Tap(window->GetGameObject("Button_Ok"));
    ASSERT_TRUE(RunUntil([] { return !UIManager::GetUI<ModifyNicknameWindow>(); }));
    Run(4);
    window = open();
    TypeInto(field, longest);
    Tap(window->GetGameObject("Button_Ok"));
    // The price rises above 0 only with the server's answer, so it also tells that the new name
    // has arrived.
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->reNamePrice > 0; }));
    EXPECT_EQ(Player::user->nickName, longest);
    Run(4);

    const int coins = Player::GetUserData()->coin;
    window = open();
    // The field still holds the current name. During the free rename that closed the window, but
    // now that a rename costs coins it is refused with a hint.
    Tap(window->GetGameObject("Button_Ok"));
    EXPECT_TRUE(ShowsHint("UI/Public/NameNoChange"));
    TypeInto(field, "Gerda");
    Run(4);
    SavePicture("nickname_paid.png");
    Tap(window->GetGameObject("Button_Ok"));
    // Only a paid rename asks for confirmation; the 100 coins are taken after it.
    Tap(WaitFor<ConfirmedWindow>()->GetGameObject("Btn_Confimed_OK"));
    ASSERT_TRUE(RunUntil([] { return Player::user->nickName == "Gerda"; }));
    EXPECT_EQ(Player::GetUserData()->coin, coins - 100);
    Run(4);

    // The word filter works in Chinese, unless the channel switches it off.
    LanguageManager::SetLanguage(AppLanguage::ChineseSimplified);
    for (const char* isOff : {"false", "true"}) {
        SetProperties({{"CloseHealthGamePact", isOff}});
        window = open();
        TypeInto(field, "管理员");
        // With "false" the filter is on and empties the field, with "true" the text stays. The
        // std::string makes this a comparison of text rather than of pointers.
        EXPECT_EQ(field->GetText().empty(), isOff == std::string("false"));
        Tap(window->GetGameObject("Button_Close"));
        Run(4);
    }
}

TEST_F(Options, ASecondTapOnASlowLineBuysNoOtherName) {
    SignIn();
    const int coins = Player::GetUserData()->coin;
    // The first rename is free and a second would cost 100. With fewer coins a second one would
    // fail for lack of money, and the test would prove nothing.
    ASSERT_GE(coins, 100) << "enough for a paid name";
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ModifyNicknameWindow>();
    const Ref<ModifyNicknameWindow> window = WaitFor<ModifyNicknameWindow>();
    server->Script([](ServerScript& script) { script.delay = 500; });
    // "Gerda" is typed and confirmed while the answer for "Kay" is still on its way, so the second
    // tap must send nothing.
    for (const char* name : {"Kay", "Gerda"}) {
        TypeInto(window->GetInputField("InputField"), name);
        Tap(window->GetGameObject("Button_Ok"));
    }
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->reNamePrice > 0; }));
    server->Script([](ServerScript& script) { script.delay = 0; });
    // A second rename, had it been sent, gets time to arrive before name and coins are compared.
    Run(2);
    EXPECT_EQ(Player::user->nickName, "Kay");
    EXPECT_EQ(Player::GetUserData()->coin, coins);
}

TEST_F(Options, ACommunityLinkIsReportedAndOpenedInTheBrowser) {
    SignIn();
    Tap(WaitFor<GamePlayerStateWindow>()->GetGameObject("Btn_Community"));
    const Ref<CommunityShowWindow> links = WaitFor<CommunityShowWindow>();
    SavePicture("community.png");
    ASSERT_EQ(links->GetItems().size(), 1u);
    Tap(links->GetItems()[0]->GetGameObject("Button_ShowURL"));
    EXPECT_TRUE(ServerGetsReport("act_community_art"));
    EXPECT_THAT(openedPages, testing::ElementsAre("https://game-icons.net"));
    // This point belongs to no button that the test names; a tap there closes the window.
    PointerInput::Tap({100, 500});
    Run(1);
    EXPECT_FALSE(UIManager::GetUI<CommunityShowWindow>());
}
