#pragma once

#include "framework/ui/FadingWindow.h"
#include "framework/ui/book/TGUIDrag.h"

// The story's foreword, as a book whose pages the player turns. Closing it leads to the run setup.
class BookWindow : public FadingWindow {
public:
    Ref<TGUIDrag> book;  // from the template

    void OnOpen() override;
    void OnClose() override;
};
BOOST_DESCRIBE_STRUCT(BookWindow, (FadingWindow), (book))
