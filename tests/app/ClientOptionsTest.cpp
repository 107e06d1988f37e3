/*
 * Checks how the words of a command line become ClientOptions, and that a wrong line ends in an
 * Error which names the problem and the available options. Both tests go through Read, which
 * builds the arguments as main would get them.
 */
#include "app/ClientOptions.h"

#include <gmock/gmock.h>

#include "base/Error.h"

using testing::HasSubstr;

static ClientOptions Read(std::vector<const char*> words) {
    // Fills the place of argv[0], the program's name. The vector is a copy, so words.front() in a
    // failure message below still shows the option.
    words.insert(words.begin(), "client");
    return ClientOptions::Read(int(words.size()), words.data());
}

TEST(ClientOptions, TakesWhatTheLineSays) {
    const ClientOptions options = Read({"--mode", "Release", "--bundles", "--size", "1280x720", "--status",
                                        "MainStatus", "--language", "English"});
    EXPECT_EQ(options.mode, AppMode::Release);
    EXPECT_TRUE(options.useBundles);
    EXPECT_FALSE(options.showMenu);
    EXPECT_EQ(options.width, 1280);
    EXPECT_EQ(options.height, 720);
    EXPECT_EQ(options.status, "MainStatus");
    EXPECT_EQ(options.language, AppLanguage::English);
}

TEST(ClientOptions, SaysWhatIsWrongAndWhatThereIs) {
    const std::pair<std::vector<const char*>, const char*> cases[] = {
        {{"--fast"}, "there is no option --fast"},
        {{"--status"}, "--status lacks its value"},
        {{"--mode", "Fast"}, "--mode: there is no Fast"},
        {{"--size", "1920"}, "--size: a size is written 1920x1080"},
        {{"--size", "0x1080"}, "--size: "},
        {{"--size", "1920x1080p"}, "--size: "},
    };
    for (const auto& [words, problem] : cases) {
        try {
            Read(words);
            ADD_FAILURE() << words.front();
        } catch (const Error& error) {
            EXPECT_THAT(error.what(), HasSubstr(problem));
            // None of the cases contains --full-screen, so it can only come from the list of
            // options in the message.
            EXPECT_THAT(error.what(), HasSubstr("--full-screen"));
        }
    }
}
