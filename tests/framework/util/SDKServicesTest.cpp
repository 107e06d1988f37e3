/*
 * Checks that SDK properties come from text files in the resource folder, and that a reader, once
 * set, answers in their place. Folder, cache and reader are shared by the process and reset at the
 * end.
 */
#include "framework/util/SDKServices.h"

#include <gtest/gtest.h>

#include "base/WholeFile.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/data/config/TextResources.h"
#include "tests/Folders.h"

TEST(SDKServices, ReadsPropertyFilesUntilAReaderIsSet) {
    const std::string folder = FreshFolder("properties");
    WriteWholeFile(folder + "/Channel_Android.txt", "ChannelName=Test\r\nEmpty=\r\n");
    TextResources::SetFolder(folder);
    IniConfigToolManager::Clear();
    EXPECT_EQ(SDKServices::GetProperties("ChannelName", "GameCenter"), "Test");
    // An empty value counts as missing, so the default is returned.
    EXPECT_EQ(SDKServices::GetProperties("Empty", "x"), "x");
    EXPECT_EQ(SDKServices::GetProperties("Other", "ChannelName", "y"), "y");

    SDKServices::SetPropertyReader([](const std::string& section, const std::string& key,
                                      const std::string&) { return section + "." + key; });
    // Without a section the call uses "Channel".
    EXPECT_EQ(SDKServices::GetProperties("ChannelName", ""), "Channel.ChannelName");
    SDKServices::SetPropertyReader(nullptr);
    IniConfigToolManager::Clear();
    TextResources::SetSource({});
}
