#pragma once

#include <boost/describe.hpp>
#include <string>

// The built-in text "DeveloperSettings": what the developer tools need and the code must not hold. An empty
// key or password refuses. The remote console has settings of its own.
struct DeveloperSettings {
    static DeveloperSettings Load();

    std::string connectKey;  // of the reliable-UDP transport
    std::string loginKey;    // with which TestNetworkClient logs in
    std::string loginPassword;
    std::string webServiceHost;  // to which TestHttpStatus posts
    std::string companyName;
};
BOOST_DESCRIBE_STRUCT(DeveloperSettings, (),
                      (connectKey, loginKey, loginPassword, webServiceHost, companyName))
