/*
 * Decides at login, on each frame and on a call of FirstShowUI whether to open the rating prompt.
 * All three go through ShowUI, which marks the user as prompted, while a pressed button saves the
 * answer. A login has to come first: it sets the userID that both preference keys contain and
 * loads the state that the other checks read.
 */
#include "game/flow/services/EvaluationController.h"

#include <chrono>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/time/DateTime.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/services/EvaluationDataGenerate.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/WebPage.h"

namespace {

// These numbers are saved as selectIndex, so renumbering them would change the meaning of stored
// answers.
enum Answer { Satisfied = 1, NotBad, JustSoSo };

constexpr double c_newVersionDelay = 1200;

std::string PromptedKey(const std::string& userID) {
    return "isSelecttEvaluation_" + userID;
}

// Since the version is part of the key, no answer is found after an update, and Update may prompt
// again. PromptedKey lacks it and so holds for all versions.
std::string AnswerKey(const std::string& userID) {
    return "lastEvaluationData_" + userID + "_" + Platform::GetApplicationVersion();
}

}  // namespace

void EvaluationController::Init() {
    LoginGameController::OnUserLogin += &OnUserLogin;
    ApplicationCallbacks::s_OnApplicationUpdate += &Update;
    // The first row for this platform wins. Without one selectData stays null and ShowUI does
    // nothing.
    for (const auto& row : DataGenerateManager<EvaluationDataGenerate>::GetAllDataList())
        if (!selectData && row->m_RuntimePlatform == Platform::Get()) selectData = row;
}

int EvaluationController::WeekOfYear(int64_t ticks) {
    using namespace std::chrono;
    // Ticks count from 1 January of year 1; the integer division drops the time of day.
    const sys_days date = sys_days(year(1) / January / 1) + days(ticks / DateTime::TicksPerDay);
    const sys_days newYear = year_month_day(date).year() / January / 1;
    // The weekday difference is 0 to 6, so this is the Monday on or before 1 January. If that day
    // is a Wednesday, it is 30 December: 5 January is 6 days on, 6 / 7 + 1 = week 1, and 6 January
    // gives 7 / 7 + 1 = week 2.
    const sys_days firstMonday = newYear - (weekday(newYear) - Monday);
    return int((date - firstMonday).count() / 7) + 1;
}

void EvaluationController::OnUserLogin(const Ptr<UserLogin2Client>& t) {
    if (t->code != 0) return;
    userID = t->user->userID;
    loginTime = GameTime::GetTime();
    LoadData();
    // Without an answer for this version there is no week to compare, and the prompt is left to
    // Update.
    if (!lastEvaluationData || lastEvaluationData->selectIndex == Satisfied) return;
    const int last = WeekOfYear(lastEvaluationData->selectTime);
    const int now = WeekOfYear(DateTime::GetNowTicks());
    Logger::Log(Concat("评价检测： 上次是第", last, "周 , 现在第", now, "周"));
    if (last < now) ShowUI();
}

void EvaluationController::Update() {
    // Waits for a login, leaves a user's very first prompt to FirstShowUI, and stops once this
    // version has an answer.
    if (isShowUpdateVersion || loginTime <= 0 || !isSelecttEvaluation || lastEvaluationData) return;
    if (GameTime::GetTime() - loginTime <= c_newVersionDelay) return;
    // Without this flag, a prompt closed without an answer would open again on the next frame.
    isShowUpdateVersion = true;
    Logger::Log("打开评价: 每次新版本更新后，玩家更新完版本后首次在线时长达20分钟时，弹出弹窗");
    ShowUI();
}

void EvaluationController::FirstShowUI() {
    if (isSelecttEvaluation) return;
    Logger::Log("开完卡包打开评价");
    ShowUI();
}

void EvaluationController::ShowUI() {
    if (!selectData || prompt.IsOpen()) return;
    const auto button = [](Answer answer, const char* event) -> NetErrorCodeWindow::ButtonCallBack {
        // Captured by value, because the click comes after ShowUI has returned.
        return [answer, event] {
            SDKManager::Log(event);
            SaveSelect(answer);
            if (answer == Satisfied) WebPage::Open(selectData->m_URL);
        };
    };
    prompt = NetErrorCodeWindow::OpenWindow(
        Localize("UI/Tips/Evaluation"), Localize("UI/Tips/EvaluationContent"),
        {Localize("UI/Tips/Satisfied"), Localize("UI/Tips/NotBad"), Localize("UI/Tips/JustSoSo")},
        {button(Satisfied, "act_evaluation_satisfied"), button(NotBad, "act_evaluation_notbad"),
         button(JustSoSo, "act_evaluation_justsoso")});
    // Set on showing, not on answering, so a prompt that was merely closed counts as seen.
    Preferences::SetInt(PromptedKey(userID), 1);
    isSelecttEvaluation = true;
}

void EvaluationController::LoadData() {
    isSelecttEvaluation = Preferences::GetInt(PromptedKey(userID), 0) == 1;
    // Otherwise the answer of the previous user would remain when this one has none.
    lastEvaluationData.reset();
    const std::string stored = Preferences::GetString(AnswerKey(userID));
    // A damaged preference must not get in the way of the login.
    if (!stored.empty())
        Guard("The last rating can't be read: ",
              [&] { lastEvaluationData = JsonUtils::FromJson<LastEvaluationData>(stored); });
}

void EvaluationController::SaveSelect(int select) {
    lastEvaluationData = LastEvaluationData{select, DateTime::GetNowTicks()};
    Preferences::SetString(AnswerKey(userID), JsonUtils::ToJson(*lastEvaluationData));
}
