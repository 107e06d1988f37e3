#pragma once

#include "framework/ui/PopUpWindow.h"

// Links to the places where players meet, one for each row of the table CommunityURLData. A tap beside the
// links closes it.
class CommunityShowWindow : public PopUpWindow {
public:
    Ref<GameObject> communityShowItem;  // the model of a link

    void OnOpen() override;
    void OnClose() override { CleanUp(); }
};
BOOST_DESCRIBE_STRUCT(CommunityShowWindow, (PopUpWindow), (communityShowItem))
