/*
 * Shows one row as a picture button with a name; a tap reports the row's key and then opens its
 * URL.
 */
#include "game/meta/menu/CommunityShowItem.h"

#include "framework/ui/Window.h"
#include "game/model/rows/ProgressRows.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/WebPage.h"

void CommunityShowItem::Init(const Ptr<CommunityURLDataGenerate>& row) {
    data = row;
    SetImageSprite("Button_ShowURL", data->m_Icon);
    SetText("Text_Name", data->m_Name);
    // Drops the listener of an earlier Init, so that one tap isn't handled twice.
    RemoveAllListener();
    AddOnClickListener("Button_ShowURL", {this, &CommunityShowItem::OnButton_ShowURL});
}

void CommunityShowItem::OnButton_ShowURL() {
    SDKManager::Log(data->m_ReportKey);
    WebPage::Open(data->m_URL);
}
