#pragma once

// Announcements, nicknames, real-name checks, text messages, gift codes and the tutorial's progress.

#include "game/model/Enumerations.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/MessageClassInterface.h"

// --- Announcements ---

struct AnnouncementContent2Client : Published<AnnouncementContent2Client> {
    std::string id;
    std::string titleName;
    std::string content;
    std::vector<Ptr<GameRewardData>> rewardDatas;
    std::string useTag;
};
BOOST_DESCRIBE_STRUCT(AnnouncementContent2Client, (MessageClassInterface),
                      (id, titleName, content, rewardDatas, useTag))

// useTag is the one that came with the announcement.
struct AnnouncementConfirm2Server {
    std::string id;
    std::string useTag;
};
BOOST_DESCRIBE_STRUCT(AnnouncementConfirm2Server, (), (id, useTag))

// --- Nicknames ---

// Asks what a new nickname costs.
struct RequestModifyName2Server {
    static void SendMsg();
};
BOOST_DESCRIBE_STRUCT(RequestModifyName2Server, (), ())

struct RequestModifyName2Client : Published<RequestModifyName2Client> {
    int needCoin = 0;
};
BOOST_DESCRIBE_STRUCT(RequestModifyName2Client, (MessageClassInterface), (needCoin))

struct ModifyNickname2Server {
    std::string newName;
};
BOOST_DESCRIBE_STRUCT(ModifyNickname2Server, (), (newName))

struct ModifyNickname2Client : Published<ModifyNickname2Client, CodeMessageBase> {
    std::string newName;
};
BOOST_DESCRIBE_STRUCT(ModifyNickname2Client, (CodeMessageBase), (newName))

// --- Real-name checks and play-time limits ---

struct RequestRealNameState2Server {
    RealNameStatus realNameStatus = RealNameStatus::NotNeed;
    bool isAdult = true;

    static void RequestRealName(RealNameStatus status, bool isAdult);
};
BOOST_DESCRIBE_STRUCT(RequestRealNameState2Server, (), (realNameStatus, isAdult))

// Has a code of its own and shows no error dialog.
struct RequestRealNameState2Client : Published<RequestRealNameState2Client> {
    int code = 0;
    int64_t allPlayTime = 0;
    int onlineTime = 0;
    bool canPlay = true;
    bool adult = true;
    bool night = false;
    RealNameStatus realNameStatus = RealNameStatus::NotNeed;
};
BOOST_DESCRIBE_STRUCT(RequestRealNameState2Client, (MessageClassInterface),
                      (code, allPlayTime, onlineTime, canPlay, adult, night, realNameStatus))

// --- Text messages ---

// The game server sends the text message, from one of its templates.
struct SendSMSData2Server {
    std::string internationalTelephoneCode;
    std::string phoneNumber;
    std::string templateID;
    std::vector<std::string> parameters;
};
BOOST_DESCRIBE_STRUCT(SendSMSData2Server, (),
                      (internationalTelephoneCode, phoneNumber, templateID, parameters))

struct ReplySendSMS2Client : Published<ReplySendSMS2Client, CodeMessageBase> {};
BOOST_DESCRIBE_STRUCT(ReplySendSMS2Client, (CodeMessageBase), ())

// --- Gift codes ---

struct RemeedCodeUse2Server {
    std::string code;
};
BOOST_DESCRIBE_STRUCT(RemeedCodeUse2Server, (), (code))

struct RemeedCodeUse2Client : Published<RemeedCodeUse2Client, CodeMessageBase> {
    std::vector<Ptr<GameRewardData>> rewardDatas;
};
BOOST_DESCRIBE_STRUCT(RemeedCodeUse2Client, (CodeMessageBase), (rewardDatas))

// --- The tutorial ---

struct GuideStartRun2Server {
    std::string key;
};
BOOST_DESCRIBE_STRUCT(GuideStartRun2Server, (), (key))

struct GuideTriggerKey2Server {
    std::string key;
};
BOOST_DESCRIBE_STRUCT(GuideTriggerKey2Server, (), (key))

// guideSkip: the whole tutorial was skipped.
struct GuideItemFinish2Server {
    std::string key;
    bool guideSkip = false;
};
BOOST_DESCRIBE_STRUCT(GuideItemFinish2Server, (), (key, guideSkip))

struct GuideItemFinish2Client : Published<GuideItemFinish2Client> {
    std::string key;
};
BOOST_DESCRIBE_STRUCT(GuideItemFinish2Client, (MessageClassInterface), (key))

// A test tool that this client does not have.
struct GuideTestModifyRecord2Server {
    Ptr<NetGuideData> guideData;
};
BOOST_DESCRIBE_STRUCT(GuideTestModifyRecord2Server, (), (guideData))
