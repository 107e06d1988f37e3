#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/Ptr.h"
#include "base/Types.h"
#include "framework/ui/WindowOpening.h"

struct EvaluationDataGenerate;
struct UserLogin2Client;

// A player's answer to the rating prompt, as the preferences keep it.
struct LastEvaluationData {
    int selectIndex = 0;     // 1 satisfied, 2 not bad, 3 so-so
    int64_t selectTime = 0;  // in the ticks of DateTime
};
BOOST_DESCRIBE_STRUCT(LastEvaluationData, (), (selectIndex, selectTime))

// Asks the player to rate the game: after the first card pack, again in a later week unless the answer was
// "satisfied", and after 20 minutes of play in a new version. Answers are kept on the device, for each user.
class EvaluationController {
public:
    static void Init();
    // Shows the prompt unless this user has seen it before.
    static void FirstShowUI();

    // Weeks start on Monday; week 1 is the one with 1 January.
    static int WeekOfYear(int64_t ticks);

private:
    static void OnUserLogin(const Ptr<UserLogin2Client>& t);
    static void Update();
    static void ShowUI();
    static void LoadData();
    static void SaveSelect(int select);

    inline static Ptr<EvaluationDataGenerate> selectData;  // null on a platform without a rating page
    inline static bool isShowUpdateVersion = false;        // the 20-minute prompt has been shown
    inline static double loginTime = 0;
    inline static bool isSelecttEvaluation = false;                      // prompted before, in any version
    inline static std::optional<LastEvaluationData> lastEvaluationData;  // for this version
    inline static std::string userID;
    inline static WindowOpening prompt;  // the last one
};
