/*
 * Declares a window that lists servers and the component on each of its rows; a click goes from
 * the row to the window's SelectItem and on to the callback.
 */
#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "network/region/SelectNetworkData.h"

class SelectNetworkItem;

// Lets a developer choose the game server.
class SelectNetworkWindow : public UIWindowBase {
public:
    using SelectCallBack = CallBack<const Ptr<SelectNetworkData>&>;

    void Init(const std::vector<Ptr<SelectNetworkData>>& servers, const SelectCallBack& callBack);
    using UIWindowBase::Init;
    void SelectItem(const SelectNetworkItem& item);

private:
    void CreateItems(const std::vector<Ptr<SelectNetworkData>>& servers);

    // Once set, later calls of CreateItems add no rows.
    bool isCreateItem = false;
    // Init sets it before it makes the rows, so it is there when a row calls SelectItem.
    SelectCallBack selectCallback;
};
BOOST_DESCRIBE_STRUCT(SelectNetworkWindow, (UIWindowBase), ())

// A server to choose.
class SelectNetworkItem : public Component {
public:
    void Init(const Ptr<SelectNetworkData>& server, const Ref<SelectNetworkWindow>& window);
    const Ptr<SelectNetworkData>& GetData() const { return data; }

    // Named by the row's button.
    void OnButton_SelectServerIP();

private:
    Ptr<SelectNetworkData> data;
    Ref<SelectNetworkWindow> win;
};
BOOST_DESCRIBE_STRUCT(SelectNetworkItem, (Component), ())
