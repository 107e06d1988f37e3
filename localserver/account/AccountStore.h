#pragma once

#include <string>
#include <vector>

#include "localserver/account/Account.h"

// All accounts, kept in memory and saved to one file that only its owner can read. Without a path nothing is
// saved.
class AccountStore {
public:
    // Throws Error while another server keeps its accounts there.
    explicit AccountStore(std::string path);
    ~AccountStore();
    AccountStore(const AccountStore&) = delete;

    Ptr<Account> FindByName(LoginPlatform loginType, const std::string& name) const;
    Ptr<Account> FindByToken(const std::string& token) const;
    Ptr<Account> FindByNickName(const std::string& nickName) const;
    Ptr<Account> Create(LoginPlatform loginType, const std::string& name, const std::string& password);
    void Remove(const Ptr<Account>& account);

    const std::vector<Ptr<Account>>& GetAll() const { return accounts; }
    void Save() const;

private:
    std::string path;
    int lock = -1;
    std::vector<Ptr<Account>> accounts;
};
