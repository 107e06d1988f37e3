/*
 * Signs players in and out, sets up new accounts, ties further logins to an account, and serves
 * renames, notices, gift codes and guide progress. Most handlers follow one path: they read the
 * account from the session, put any refusal into the answer's code, change the account while that
 * code is 0, and send the answer. Apart from the login they count on a signed-in account, which
 * Session::Receive sees to. A login sends its answer first, then the account's state with the
 * offers, then the notices. Handlers pay and charge through AccountChanges, while Equip fills a
 * new account directly.
 */
#include <algorithm>
#include <utility>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/account/DailyTasks.h"
#include "localserver/account/Rankings.h"
#include "localserver/account/Secrets.h"
#include "localserver/run/Activities.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"
#include "localserver/session/ShopOffers.h"
#include "localserver/session/Translation.h"

namespace {

constexpr int c_renamePrice = 100;
// Counted in bytes of the trimmed name, both at login and when a second login is added.
constexpr size_t c_longestName = 64;
constexpr const char* c_welcomeID = "Welcome";
// SendNotice shows this sum and the confirmation pays it, so both read the same constant.
constexpr int c_welcomeCoins = 100;

// Draws again until no account bears the name. Each language has 10 x 10 word pairs and nearly
// 10000 numbers, so about a million names, and the loop ends soon while few of them are taken.
std::string NewNickName(World& world, bool isChinese) {
    using Words = std::vector<std::string>;
    static const Words first[] = {
        {"Brave", "Quiet", "Lucky", "Grey", "Swift", "Merry", "Wild", "Old", "Young", "Silver"},
        {"勇敢的", "安静的", "幸运的", "灰色的", "敏捷的", "快乐的", "狂野的", "年迈的", "年轻的", "银色的"}};
    static const Words second[] = {
        {"Fox", "Owl", "Wolf", "Heron", "Badger", "Otter", "Raven", "Lynx", "Bear", "Hare"},
        {"狐狸", "猫头鹰", "狼", "苍鹭", "獾", "水獭", "渡鸦", "猞猁", "熊", "野兔"}};
    for (;;) {
        // The bool serves as the index: false takes row 0, the English words, and true takes row
        // 1, the Chinese ones. Both lists must keep that order.
        std::string name = world.dice.Pick(first[isChinese]) + world.dice.Pick(second[isChinese]) +
                           std::to_string(world.dice.Range(10, 10000));
        if (!world.accounts.FindByNickName(name)) return name;
    }
}

// The first new name is free.
int NamePriceOf(const UserData& data) {
    // The count rises when a name really changes, so the first change costs 0 and each later one
    // costs 100.
    return data.renameTimes > 0 ? c_renamePrice : 0;
}

// What a new player has: every white card and some blue ones, a package to open, and a little money.
void Equip(World& world, Account& account) {
    UserData& data = *account.data;
    account.user->userID = RandomToken(8);
    // The client starts the tutorial for a player without a name, and asks for one after it.
    if (!world.hasTutorial) account.user->nickName = NewNickName(world, ReadsChinese(account));
    // With the price of a pet in hand, the five steps about pets would pile onto the menu's first guides.
    data.coin = world.hasTutorial ? 0 : 300;
    data.debris = 50;
    int blue = 0;
    for (const auto& row : world.tables->cards.rows) {
        if (!GameTables::IsCollected(*row)) continue;
        // The counter moves for collected blue cards alone, because the test of the quality comes
        // first. Two of three are given: out of seven blue cards, those numbered 0, 1, 3, 4 and 6
        // go to the player, and 2 and 5 are left to be found.
        bool isFirst = row->m_qualityType == CardQualityType::White ||
                       (row->m_qualityType == CardQualityType::Blue && blue++ % 3 != 2);
        if (!isFirst) continue;
        data.cards.push_back(MakePtr<GameCardInfo>());
        data.cards.back()->key = row->m_key;
        data.cards.back()->number = 1;
        data.cards.back()->newCard = false;
    }
    data.packageInfos.push_back(MakePtr<CardPackageInfo>());
    // The same id picks the plainer card weights when the package is opened.
    data.packageInfos.back()->id = "CardBag";
    data.packageInfos.back()->number = 1;
    for (auto [chapter, mode] :
         {std::pair{0, GamePlayModeType::Normal}, std::pair{0, GamePlayModeType::Endless},
          std::pair{-1, GamePlayModeType::Normal}}) {
        data.unlockDatas.push_back(MakePtr<GameUnlockData>());
        data.unlockDatas.back()->chapter = chapter;
        data.unlockDatas.back()->playModeType = mode;
        data.unlockDatas.back()->isShowWindow = true;
    }
    data.statisticsData = MakePtr<StatisticsData>();
    data.guideData = MakePtr<NetGuideData>();
    // Without a tutorial the guides that have a start point count as passed from the beginning;
    // the others stay open.
    for (const auto& step : world.tables->guides.rows)
        if (step->m_StartPoint && !world.hasTutorial) data.guideData->guidePassData.push_back(step->m_key);
    data.storeADPlayData = MakePtr<ADPlayData>();
    data.storeADPlayData->type = "Store";
    data.storeADPlayData->maxPlayTimes = 5;
}

// The client names an account by the platform that leads to it now, not by the one that created it.
Ptr<User> UserOn(LoginPlatform platform, const Account& account, const std::string& token = "") {
    // Works on a copy, since the platform and the plain token belong in this one message and must
    // not reach the stored user. Callers that leave the token out send an empty one.
    auto user = MakePtr<User>(*account.user);
    user->loginType = platform;
    user->typeKey = token;
    return user;
}

// What goes on these days, and what the shops sell.
void SendOffers(Session& session) {
    const GameTables& tables = *session.GetWorld().tables;
    WeeklyChallengeEffectConfigData2Client week;
    week.data = MakePtr<WeeklyChallengeEffectConfig>(WeeklyEffects(tables));
    session.Out().Send(week);
    FestivalActivityData2Client festivals;
    const std::string& scripted = session.GetWorld().script.festival;
    // A festival named in the script replaces those that would be running now; an empty name
    // leaves the choice to RunningFestivals.
    festivals.keyData = scripted.empty() ? RunningFestivals(tables) : std::vector{scripted};
    session.Out().Send(festivals);
    SendShops(tables, *session.GetAccount());
}

// What the content has lost since the accounts were saved would keep the client from taking anything.
void DropUnknown(const GameTables& tables, UserData& data) {
    // This removes the entries from the account itself, not just from what is sent, so they don't
    // come back if the content does.
    std::erase_if(data.cards, [&](const auto& card) { return !tables.cards.Find(card->key); });
    std::erase_if(data.buyPets, [&](const auto& pet) { return !tables.pets.Find(pet->petKey); });
    std::erase_if(data.daiyTaskInfos, [&](const auto& task) { return !tables.dailyTasks.Find(task->key); });
    // Must follow the removal of unknown pets: a pet that was just dropped can't stay the one in
    // use.
    if (!data.GetGamePetInfo(data.usePetKey)) data.usePetKey.clear();
}

// The whole account, and the run that goes on.
void SendState(Session& session) {
    World& world = session.GetWorld();
    Account& account = *session.GetAccount();
    // Has to come before the run is rebuilt and the data is sent, so that both see the account
    // without unknown keys.
    DropUnknown(*world.tables, *account.data);
    // The saved run is taken out of the account before anything is built from it. If building
    // fails, the next login doesn't try the same save again, and account.run stays as it was.
    if (Ptr<GameData> saved = std::exchange(account.savedRun, nullptr))
        Guard("a saved run is lost: ", [&] { account.run = MakePtr<Run>(world, account, saved); });
    UserData2Client data;
    data.userData = account.data;
    data.showProbability = false;  // the goods' own texts tell the odds
    // The message shares the account's data, so the price is refreshed in the account as well.
    data.userData->reNamePrice = NamePriceOf(*account.data);
    session.Out().Send(data);
    SendOffers(session);
    GameData2Client run;
    // The message goes out without a run too, with its gameData left unset.
    if (account.run) run.gameData = account.run->GetSent();
    session.Out().Send(run);
}

// The player gets the rewards by confirming.
void SendNotice(Session& session, const std::string& id, const std::string& name, const std::string& detail,
                const std::vector<Ptr<UserRewardData>>& rewards) {
    const GameTables& tables = *session.GetWorld().tables;
    const Account& account = *session.GetAccount();
    AnnouncementContent2Client notice;
    notice.id = id;
    notice.titleName = Translate(tables, account, "Game/Notice/" + name + "_Title");
    // The detail fills the {0} of the translated text: a prize for place 3 puts "3" there. The
    // welcome notice passes an empty detail.
    notice.content =
        PlainText::Replace(Translate(tables, account, "Game/Notice/" + name + "_Text"), "{0}", detail);
    // Lists the rewards for display, with the type turned into its name. Nothing is paid here.
    for (const auto& reward : rewards) {
        notice.rewardDatas.push_back(MakePtr<GameRewardData>());
        notice.rewardDatas.back()->rewardType = EnumName(reward->rewardType);
        notice.rewardDatas.back()->key = reward->key;
        notice.rewardDatas.back()->number = reward->number;
    }
    session.Out().Send(notice);
}

// Makes the id under which a prize is announced. The confirmation builds the id again from each
// waiting prize to find the one that is meant, so both sides have to use this function.
std::string NoticeOf(const RankPrize& prize) {
    return EnumName(prize.type) + "_" + prize.period;
}

// Repeats at every full login what the player hasn't confirmed yet: the welcome while isWelcomed
// is false, and each prize still in rankPrizes. Confirming sets the flag or removes the prize.
void SendNotices(Session& session) {
    const Account& account = *session.GetAccount();
    if (session.GetWorld().script.announce && !account.isWelcomed)
        SendNotice(session, c_welcomeID, c_welcomeID, "",
                   {MakePtr<UserRewardData>(UserRewardData{UserRewardType::Coin, c_welcomeCoins, ""})});
    for (const RankPrize& prize : account.rankPrizes)
        SendNotice(session, NoticeOf(prize), EnumName(prize.type), std::to_string(prize.place),
                   Rankings::GetRewards(prize.type, prize.place));
}

}  // namespace

// Takes two kinds of login. A relogin proves itself with the token of an earlier one and can't
// create an account. A full login brings a name and password, and an unknown name gets a new
// account with that password. Both end in the same steps, which sign the account in and send its
// state.
void Answer(Session& session, const UserLogin2Server& request) {
    World& world = session.GetWorld();
    UserLogin2Client answer;
    answer.reloginState = request.reloginState;
    std::string name(PlainText::Trim(request.typeKey));
    // In a relogin this field carries the token instead of a name.
    std::string token = name;
    Ptr<Account> account;
    bool isNew = false;
    if (request.reloginState) {
        account = world.accounts.FindByToken(token);
        // The key was replaced when the player signed in elsewhere.
        if (!account) answer.code = ErrorCodeDefine::Login_OtherPlaceLogin;
    } else {
        // A full login gets a new token, which replaces the stored one below. A client that still
        // holds the old token then fails its next relogin.
        token = RandomToken(16);
        account = world.accounts.FindByName(request.loginType, name);
        // The name is judged first, so a blank or overlong one can't get as far as creating an
        // account. A wrong password gives the same code.
        if (name.empty() || name.size() > c_longestName)
            answer.code = ErrorCodeDefine::Login_WrongAccountOrPassword;
        else if (account && !IsPasswordOf(account->FindLogin(request.loginType)->password, request.pw))
            answer.code = ErrorCodeDefine::Login_WrongAccountOrPassword;
        else if (!account) {
            isNew = true;
            account = world.accounts.Create(request.loginType, name, request.pw);
            // Set before Equip, which may choose a nickname in the language that the account
            // reads.
            account->language = request.clientUseLanguage;
            Equip(world, *account);
        }
    }
    if (answer.code != 0) return session.Out().Send(answer);

    // The account keeps the sealed form, while the client gets the plain token in the answer's
    // user. A relogin seals the same token again.
    account->token = SealToken(token);
    account->language = request.clientUseLanguage;
    // The day's tasks are brought up to date before SendState, so the client receives them with
    // the rest of the account.
    DailyTasks::StartDay(world, *account);
    if (isNew) DailyTasks::StartGrowth(*world.tables, *account);
    // SendState and SendNotices take the account from the session, so it must be signed in before
    // they run.
    session.SignIn(account);
    answer.user = UserOn(request.loginType, *account, token);
    answer.newPlayerState = isNew && world.hasTutorial;
    session.Out().Send(answer);
    SendState(session);
    // Stands before the notices, so that prizes from weeks closed here can be announced in the
    // same login.
    Rankings::CloseWeeks(world.accounts);
    // A relogin continues a session that has had its notices, so they aren't sent again.
    if (!request.reloginState) SendNotices(session);
}

// Pays what a notice promised, once. An id that fits neither the welcome nor a waiting prize
// changes nothing, and the client gets no answer message from here.
void Answer(Session& session, const AnnouncementConfirm2Server& request) {
    Account& account = *session.GetAccount();
    AccountChanges changes(*session.GetWorld().tables, account);
    // The exchange sets the flag and returns its old value, so a second confirmation pays nothing.
    // For any other id the first test fails and the flag isn't touched.
    if (request.id == c_welcomeID && !std::exchange(account.isWelcomed, true))
        changes.ChangeCoin(c_welcomeCoins, UserCauseChangeType::Announcement);
    const auto prize = std::ranges::find(account.rankPrizes, request.id, &NoticeOf);
    if (prize == account.rankPrizes.end()) return;
    // The rewards are worked out again from the type and place, just as the notice did, and not
    // taken from the request.
    for (const auto& reward : Rankings::GetRewards(prize->type, prize->place))
        changes.Reward(reward->rewardType, reward->key, reward->number, UserCauseChangeType::Rank);
    // Comes after the payment, because the loop above still reads the prize through this iterator.
    account.rankPrizes.erase(prize);
}

void Answer(Session& session, const ClientReport2Server& request) {
    // Everything goes into one line, such as "report of X: open page=shop" for the event "open"
    // with one pair.
    std::string line = "report of " + session.GetAccount()->user->userID + ": " + request.eventName;
    for (const KeyValueData& pair : request.datas)
        line += " " + pair.key + "=" + pair.value;
    Logger::Log(line);
}

void Answer(Session& session, const UserLogout2Server&) {
    // With the token gone, a later relogin with it fails. This must precede SignOut, while the
    // session still has its account.
    session.GetAccount()->token.clear();
    session.SignOut();
    session.Out().Send(UserLogout2Client());
}

// A second way to sign in to the same account. When it already leads to another one, the player is asked
// which of the two to keep.
void Answer(Session& session, const AccountMergeInfo2Server& request) {
    World& world = session.GetWorld();
    Ptr<Account> account = session.GetAccount();
    std::string name(PlainText::Trim(request.typeKey));
    Ptr<Account> other = world.accounts.FindByName(request.loginType, name);
    AccountMergeInfo2Client answer;
    // By default the answer describes the current account; it is replaced below when the login
    // leads to another one.
    answer.mergeAccount = MakePtr<User>(*account->user);
    // The order decides which code the client sees. A login of this very account would also count
    // as a platform already bound, so the test for the same account comes first. The password is
    // compared last, and only when the login exists.
    if (name.empty() || name.size() > c_longestName)
        answer.code = ErrorCodeDefine::AccountMerge_NoUser;
    else if (other == account)
        answer.code = ErrorCodeDefine::AccountMerge_CantBindSelf;
    else if (account->FindLogin(request.loginType))
        answer.code = ErrorCodeDefine::AccountMerge_LoginTypeAlreadyBind;
    else if (other && !IsPasswordOf(other->FindLogin(request.loginType)->password, request.pw))
        answer.code = ErrorCodeDefine::Login_WrongAccountOrPassword;
    if (answer.code != 0) return session.Out().Send(answer);

    // Nothing is joined yet. The account remembers the other one and the platform until
    // ConfirmMergeExistAccount2Server brings the player's choice.
    if (other) {
        account->mergeWith = other;
        account->mergePlatform = request.loginType;
        answer.alreadyExistAccount = true;
        answer.mergeAccount = UserOn(request.loginType, *other);
        return session.Out().Send(answer);
    }
    // The login is unknown, so it is simply added with the password given here. No choice is
    // needed, and the client gets the confirmation message right after the answer.
    account->logins.push_back({request.loginType, name, SealPassword(request.pw)});
    session.Out().Send(answer);
    ConfirmMergeExistAccount2Client bound;
    bound.loginType = request.loginType;
    session.Out().Send(bound);
}

// Carries out the choice between the two accounts. Logins are all that passes from the account
// given up to the one kept; its cards, coins and progress go with it.
void Answer(Session& session, const ConfirmMergeExistAccount2Server& request) {
    World& world = session.GetWorld();
    Ptr<Account> account = session.GetAccount();
    // The link doesn't keep the other account alive. It gives null when no merge was asked for or
    // the other account is gone by now.
    Ptr<Account> other = account->mergeWith.Lock();
    ConfirmMergeExistAccount2Client answer;
    answer.loginType = account->mergePlatform;
    if (!other) {
        answer.code = ErrorCodeDefine::AccountMerge_NoUser;
        return session.Out().Send(answer);
    }
    Ptr<Account> kept = request.useCurrentAccount ? account : other;
    Ptr<Account> given = request.useCurrentAccount ? other : account;
    // A platform that both accounts have keeps the login of the kept account, and the other login
    // for it is lost.
    for (const AccountLogin& login : given->logins)
        if (!kept->FindLogin(login.platform)) kept->logins.push_back(login);
    kept->token = account->token;  // the client knows this one
    account->mergeWith = nullptr;
    // The local pointers still hold both accounts, so they can be used until this function
    // returns.
    world.accounts.Remove(given);
    session.SignIn(kept);
    session.Out().Send(answer);
    // Only a login tells the client who its player is, so the other account starts with one.
    if (kept == other) Answer(session, UserLogout2Server());
}

void Answer(Session& session, const RequsetAreadyBindPlatform2Server&) {
    RequsetAreadyBindPlatform2Client answer;
    for (const AccountLogin& login : session.GetAccount()->logins)
        answer.areadyBindPlatforms.push_back(login.platform);
    session.Out().Send(answer);
}

// Tells the price before the player decides; it charges nothing.
void Answer(Session& session, const RequestModifyName2Server&) {
    RequestModifyName2Client answer;
    answer.needCoin = NamePriceOf(*session.GetAccount()->data);
    session.Out().Send(answer);
}

void Answer(Session& session, const ModifyNickname2Server& request) {
    // A Chinese character takes three bytes in UTF-8, so 13 of them fit.
    constexpr size_t longest = 40;  // bytes
    Ptr<Account> account = session.GetAccount();
    // Read before renameTimes goes up, so the first change is charged at 0.
    const int price = NamePriceOf(*account->data);
    ModifyNickname2Client answer;
    answer.newName = PlainText::Trim(request.newName);
    Ptr<Account> owner = session.GetWorld().accounts.FindByNickName(answer.newName);
    if (PlainText::IsBlank(answer.newName) || answer.newName.size() > longest)
        answer.code = MessageErrorCode::InvalidParameter;
    else if (owner && owner != account)
        answer.code = ErrorCodeDefine::ModifyNickname_NameTaken;
    else if (account->data->coin < price)
        answer.code = MessageErrorCode::CoinNotEnough;
    // A free rename can't be cancelled, only confirmed with the old name. That doesn't use it up.
    if (answer.code == 0 && owner != account) {
        AccountChanges(*session.GetWorld().tables, *account).ChangeCoin(-price, UserCauseChangeType::Rename);
        account->user->nickName = answer.newName;
        ++account->data->renameTimes;
        // The stored price is renewed for the next change: after the free one it goes from 0 to
        // 100.
        account->data->reNamePrice = NamePriceOf(*account->data);
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const RequestRealNameState2Server& request) {
    RequestRealNameState2Client answer;
    answer.realNameStatus = request.realNameStatus;
    answer.adult = request.isAdult;
    const ServerScript& script = session.GetWorld().script;
    answer.night = script.night;
    // Without a real name the play limit alone decides. A minor with one is also kept out at
    // night: with night set and no limit, the minor can't play. In other cases canPlay keeps its
    // default.
    if (request.realNameStatus == RealNameStatus::NotRealName) answer.canPlay = !script.playLimit;
    if (request.realNameStatus == RealNameStatus::IsRealName && !request.isAdult)
        answer.canPlay = !script.playLimit && !script.night;
    answer.allPlayTime = session.GetAccount()->user->playTime;
    session.Out().Send(answer);
}

// There is no telephone here: the message is taken and goes nowhere.
void Answer(Session& session, const SendSMSData2Server& request) {
    session.Out().SendCode<ReplySendSMS2Client>(
        request.phoneNumber.empty() ? MessageErrorCode::InvalidParameter : 0);
}

void Answer(Session& session, const RemeedCodeUse2Server& request) {
    Account& account = *session.GetAccount();
    const GameTables& tables = *session.GetWorld().tables;
    const auto& codes = tables.giftCodes.rows;
    const auto gift = std::ranges::find_if(codes, [&](const Ptr<GiftCodeRule>& row) {
        return PlainText::IsSameWord(row->m_key, PlainText::Trim(request.code));
    });
    auto& used = account.usedCodes;
    RemeedCodeUse2Client answer;
    // The search may have found nothing, so the end is ruled out before the last test reads the
    // row.
    if (request.code.empty())
        answer.code = ErrorCodeDefine::RedeemCode_CodeIsNull;
    else if (gift == codes.end())
        answer.code = ErrorCodeDefine::RedeemCode_DontHave;
    else if (std::ranges::count(used, (*gift)->m_key) > 0)
        answer.code = ErrorCodeDefine::RedeemCode_CantRepeatUse;
    if (answer.code == 0) {
        // Stored in the table's own spelling, so another way of typing the same code counts as
        // used too.
        used.push_back((*gift)->m_key);
        // A step's verb names the reward type, its first word is the number and its second, if
        // there is one, the key: the verb Coin with the word 100 gives 100 coins and an empty key.
        // The verb must be the name of a UserRewardType and the first word a number, or the
        // conversion throws.
        for (const Step& part : tables.GiftRewards((*gift)->m_key).steps) {
            auto reward = MakePtr<GameRewardData>();
            reward->rewardType = part.verb;
            reward->number = std::stoi(part.Word(0));
            reward->key = part.Word(1, "");
            answer.rewardDatas.push_back(reward);
            AccountChanges(tables, account)
                .Reward(ParseEnum<UserRewardType>(part.verb).value(), reward->key, reward->number,
                        UserCauseChangeType::RedeemCode);
        }
    }
    session.Out().Send(answer);
}

// Queues a known guide once; repeated triggers and unknown keys change nothing.
void Answer(Session& session, const GuideTriggerKey2Server& request) {
    auto& waiting = session.GetAccount()->data->GetNetGuideData()->triggerGuideKeys;
    if (session.GetWorld().tables->guides.Find(request.key) && std::ranges::count(waiting, request.key) == 0)
        waiting.push_back(request.key);
}

// Moves the guide from the waiting ones to the one that runs now, replacing whichever was there.
void Answer(Session& session, const GuideStartRun2Server& request) {
    if (!session.GetWorld().tables->guides.Find(request.key)) return;
    NetGuideData& guides = *session.GetAccount()->data->GetNetGuideData();
    guides.currentRunKey = request.key;
    std::erase(guides.triggerGuideKeys, request.key);
}

void Answer(Session& session, const GuideItemFinish2Server& request) {
    if (!session.GetWorld().tables->guides.Find(request.key)) return;
    NetGuideData& guides = *session.GetAccount()->data->GetNetGuideData();
    if (std::ranges::count(guides.guidePassData, request.key) == 0)
        guides.guidePassData.push_back(request.key);
    std::erase(guides.triggerGuideKeys, request.key);
    // Another guide may be running by now, and it must stay the current one.
    if (guides.currentRunKey == request.key) guides.currentRunKey.clear();
    GuideItemFinish2Client answer;
    answer.key = request.key;
    session.Out().Send(answer);
}
