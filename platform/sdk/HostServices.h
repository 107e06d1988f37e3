/*
 * Adapters that turn the virtual calls of the service interfaces into static calls of
 * SDKManagerNew. SDKManager makes one for a single call and then drops it, so an object keeps
 * nothing but the name, and for real names also the tag, that it was built with. What the host
 * answers later doesn't come back through these objects.
 */
#pragma once

#include <utility>

#include "platform/sdk/SDKInterfaceBase.h"
#include "platform/sdk/SDKManagerNew.h"

// The host application's services, one class a kind, so that SDKManager calls them like the client's own
// classes. A name tells the host which of its SDKs to use.

class HostLogin : public LoginInterface {
public:
    // Without a name the choice of SDK is left to the host; SDKManager::Login builds it that way.
    explicit HostLogin(std::optional<std::string> name = {}) : name(std::move(name)) {}

    // Only a named login carries the tag along; the nameless one goes through the overload without
    // arguments.
    void Login(const std::string& tag) override {
        if (name)
            SDKManagerNew::Login(name, tag);
        else
            SDKManagerNew::Login();
    }
    void LoginOut(const std::string& tag) override {
        // The interface has no way to leave the tag out, so an empty one counts as none.
        SDKManagerNew::LoginOut(name, tag.empty() ? std::nullopt : std::optional(tag));
    }

private:
    std::optional<std::string> name;
};

// The name may be absent, when neither the caller nor the channel's properties give one.
class HostAD : public ADInterface {
public:
    explicit HostAD(std::optional<std::string> name) : name(std::move(name)) {}

    void LoadAD(ADType adType, const std::string& tag) override { SDKManagerNew::LoadAD(name, adType, tag); }
    void PlayAD(ADType adType, const std::string& tag) override { SDKManagerNew::PlayAD(name, adType, tag); }
    void CloseAD(ADType adType, const std::string& tag) override {
        SDKManagerNew::CloseAD(name, adType, tag);
    }
    // The only advert call here that answers at once, with what the host says for this name, type
    // and tag.
    bool IsLoaded(ADType adType, const std::string& tag) override {
        return SDKManagerNew::ADIsLoaded(name, adType, tag);
    }

private:
    std::optional<std::string> name;
};

// Has no name to pass: SDKManager sends an event to the host once, whatever SDKs it may have.
class HostLog : public LogInterface {
public:
    void Log(const std::string& eventID, const TextMap& data) override { SDKManagerNew::Log(eventID, data); }
    void LogLogin(const std::string& accountID, const TextMap& data) override {
        // SDKManager::LogLogin turns missing data into an empty table, and this turns an empty
        // table back into missing data.
        SDKManagerNew::LogLogin(accountID, data.IsEmpty() ? std::nullopt : std::optional(data));
    }
    void LogLoginOut(const std::string& accountID) override { SDKManagerNew::LogLoginOut(accountID); }
    void LogRewardVirtualCurrency(float count, const std::string& reason) override {
        SDKManagerNew::LogRewardVirtualCurrency(count, reason);
    }
    void LogPurchaseVirtualCurrency(const std::string& goodsID, int num, float price) override {
        SDKManagerNew::LogPurchaseVirtualCurrency(goodsID, num, price);
    }
    void LogUseItem(const std::string& goodsID, int num) override { SDKManagerNew::LogUseItem(goodsID, num); }
};

// The real-name operations have no tag parameter, so the tag is fixed at construction and goes
// with each call.
class HostRealName : public RealNameInterface {
public:
    HostRealName(std::optional<std::string> name, std::optional<std::string> tag)
        : name(std::move(name)), tag(std::move(tag)) {}

    void OnLogin(const std::string& userID) override { SDKManagerNew::RealNameOnLogin(userID, name, tag); }
    void OnLogout() override { SDKManagerNew::RealNameOnLogout(name, tag); }
    RealNameStatus GetRealNameType() override { return SDKManagerNew::GetRealNameType(name, tag); }
    bool IsAdult() override { return SDKManagerNew::IsAdult(name, tag); }
    int GetTodayOnlineTime() override { return SDKManagerNew::GetTodayOnlineTime(name, tag); }
    void StartRealNameAttestation() override { SDKManagerNew::StartRealNameAttestation(name, tag); }

private:
    std::optional<std::string> name;
    std::optional<std::string> tag;
};
