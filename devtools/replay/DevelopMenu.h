#pragma once

// The menu in which a development build starts: the game, a recording, log files, persistent files.
class DevelopMenu {
public:
    static void Open();
    static void Close();
};
