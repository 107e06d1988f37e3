/*
 * Checks how answers of the form name=value are split into fields, and that requests to a local
 * server deliver them. The callbacks run while RunUntil drives the client, so the tests collect
 * results in a map and wait for it to fill.
 */
#include "framework/resources/TarvoWebRequestTool.h"

#include "framework/util/http/HttpServer.h"
#include "tests/framework/resources/ResourceFixture.h"

class TarvoWebRequestToolTest : public ResourceFixture {};

TEST_F(TarvoWebRequestToolTest, ReadsPairs) {
    using Fields = TarvoWebRequestTool::Fields;
    EXPECT_EQ(TarvoWebRequestTool::ParseString(""), Fields());
    // A value ends at a second equals sign, so "b=2=3" gives 2.
    EXPECT_EQ(TarvoWebRequestTool::ParseString("a=1&b=2=3"), (Fields{{"a", "1"}, {"b", "2"}}));
    // Reading stops at the first part without an equals sign: c is lost, but a is kept.
    EXPECT_EQ(TarvoWebRequestTool::ParseString("a=1&broken&c=3"), (Fields{{"a", "1"}}));
    // The first of two equal names wins.
    EXPECT_EQ(TarvoWebRequestTool::ParseString("a=1&a=2"), (Fields{{"a", "1"}}));
}

TEST_F(TarvoWebRequestToolTest, GivesTheAnswerAlsoBesideAnError) {
    HttpServer server;
    server.Handle("/echo", [](const HttpServer::Request& request, HttpServer::Response& response) {
        response.body =
            request.method + "=" + (request.query.contains("name") ? request.query.at("name") : "");
    });
    server.Handle("/broken", [](const auto&, HttpServer::Response& response) {
        response.status = 500;
        response.body = "reason=full";
    });
    server.Start();

    std::map<std::string, std::string> got;
    auto keep = [&](const std::string& key) {
        return [&got, key](const std::string& error, const TarvoWebRequestTool::Fields& fields) {
            // An answer without fields would leave no entry, and the wait for four of them would
            // run out. Each answer here has one pair, so nothing is overwritten.
            for (const auto& [name, value] : fields)
                got[key] = name + " " + value + (error.empty() ? "" : " failed");
        };
    };
    TarvoWebRequestTool::Get(server.GetUrl("/echo?name=x"), keep("get"));
    TarvoWebRequestTool::Post(server.GetUrl("/echo"), {{"name", "a b"}}, keep("post"));
    TarvoWebRequestTool::Get(server.GetUrl("/broken"), keep("broken"));
    TarvoWebRequestTool::Get(server.GetUrl("/echo"), [&](const std::string& error, const std::string& text) {
        got["text"] = text + error;
    });
    ASSERT_TRUE(RunUntil([&] { return got.size() == 4; }));
    EXPECT_EQ(got["get"], "GET x");
    EXPECT_EQ(got["post"], "POST a b");
    // The server's 500 is reported as an error, yet the fields of its body come along with it.
    EXPECT_EQ(got["broken"], "reason full failed");
    // This callback takes a text instead of fields, so the body arrives unsplit.
    EXPECT_EQ(got["text"], "GET=");
}
