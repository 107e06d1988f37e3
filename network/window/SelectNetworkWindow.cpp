/*
 * Fills a list with one row for each server and hands the chosen server to the callback given to
 * Init. A row's button calls SelectItem with the row, which passes on the row's data.
 */
#include "network/window/SelectNetworkWindow.h"

#include "framework/ui/Window.h"

void SelectNetworkWindow::Init(const std::vector<Ptr<SelectNetworkData>>& servers,
                               const SelectCallBack& callBack) {
    // The template row stays hidden; its clones are switched on one by one.
    SetActive("SelectNetworkItem", false);
    selectCallback = callBack;
    CreateItems(servers);
}

void SelectNetworkWindow::CreateItems(const std::vector<Ptr<SelectNetworkData>>& servers) {
    // The rows are made once: a second Init changes the callback but not the list.
    if (isCreateItem) return;
    isCreateItem = true;
    for (const Ptr<SelectNetworkData>& server : servers) {
        const Ref<GameObject> row = GetGameObject("SelectNetworkItem")->Clone(GetGameObject("Content"));
        row->SetActive(true);
        row->GetComponent<SelectNetworkItem>()->Init(server, this);
    }
}

void SelectNetworkWindow::SelectItem(const SelectNetworkItem& item) {
    selectCallback(item.GetData());
}

void SelectNetworkItem::Init(const Ptr<SelectNetworkData>& server, const Ref<SelectNetworkWindow>& window) {
    data = server;
    win = window;
    GetGameObject()->FindBelow("Text_Title")->GetComponent<Text>()->SetText(server->m_description);
}

void SelectNetworkItem::OnButton_SelectServerIP() {
    win->SelectItem(*this);
}
