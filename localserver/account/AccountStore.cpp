/*
 * Loads the accounts from one JSON file, answers lookups from memory and writes the whole list
 * back on Save. The constructor takes the lock before it reads and the destructor gives it up, so
 * reading and saving happen while it is held. Lookups hand out the stored pointers: a change to an
 * account is in the store at once, but reaches the file with the next Save.
 */
#include "localserver/account/AccountStore.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <filesystem>
#include <thread>

#include "base/Logger.h"
#include "base/WholeFile.h"
#include "framework/util/json/JsonUtils.h"
#include "localserver/account/Secrets.h"
#include "localserver/run/Run.h"

// Two servers on one file would overwrite each other's players. The last one may just be ending.
static int Lock(const std::string& path) {
    std::error_code problem;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), problem);
    const int lock = open((path + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Thirty waits of 100 ms give the other server about three seconds to end. The lock belongs to
    // the open descriptor, so it goes with the process, and a leftover .lock file blocks nobody.
    for (int tries = 30; flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; --tries) {
        if (tries == 0) {
            close(lock);
            throw Error("another server is running with the accounts in " + path);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return lock;
}

AccountStore::AccountStore(std::string path) : path(std::move(path)) {
    if (this->path.empty()) return;
    lock = Lock(this->path);
    std::optional<std::string> text = ReadWholeFile(this->path);
    if (!text) return;
    if (auto read = JsonUtils::FromJson<std::vector<Ptr<Account>>>(*text)) {
        accounts = std::move(*read);
        // FindByNickName and DailyTasks use user and data without a check, so entries that lack
        // them must not get in.
        std::erase_if(accounts, [](const Ptr<Account>& account) {
            return !account || !account->user || !account->data;
        });
    } else {
        Logger::Error("the accounts can't be read; the file is kept as " + SetDamagedFileAside(this->path));
    }
}

AccountStore::~AccountStore() {
    if (lock >= 0) close(lock);
}

Ptr<Account> AccountStore::FindByName(LoginPlatform loginType, const std::string& name) const {
    for (const auto& account : accounts)
        for (const AccountLogin& login : account->logins)
            if (login.platform == loginType && login.name == name) return account;
    return nullptr;
}

Ptr<Account> AccountStore::FindByToken(const std::string& token) const {
    if (token.empty()) return nullptr;
    // SealToken adds no salt: equal tokens give equal digests, which can be compared directly.
    std::string sealed = SealToken(token);
    for (const auto& account : accounts)
        if (account->token == sealed) return account;
    return nullptr;
}

Ptr<Account> AccountStore::FindByNickName(const std::string& nickName) const {
    for (const auto& account : accounts)
        if (account->user->nickName == nickName) return account;
    return nullptr;
}

// Doesn't look for an existing login of this name. FindByName would go on returning the older
// account, so callers have to check first.
Ptr<Account> AccountStore::Create(LoginPlatform loginType, const std::string& name,
                                  const std::string& password) {
    auto account = MakePtr<Account>();
    account->logins.push_back({loginType, name, SealPassword(password)});
    account->user = MakePtr<User>();
    account->user->loginType = loginType;
    account->data = MakePtr<UserData>();
    accounts.push_back(account);
    return account;
}

void AccountStore::Remove(const Ptr<Account>& account) {
    ++account->connections;  // nobody plays on with it
    std::erase(accounts, account);
}

void AccountStore::Save() const {
    if (path.empty()) return;
    // A live run is put into savedRun for the writing and taken out again afterwards. Accounts
    // without a live run keep the savedRun they have, so one that was loaded but not resumed is
    // written again.
    for (const auto& account : accounts)
        if (account->run) account->savedRun = account->run->GetSaved();
    std::string text = JsonUtils::ToJson(accounts);
    for (const auto& account : accounts)
        if (account->run) account->savedRun = nullptr;
    // An empty text is a failure that has been logged: the old file is better than none.
    if (!text.empty()) WriteWholeFile(path, text, true);
}
