/*
 * Builds the list on opening: the model is hidden, then serves to create one item under Content
 * for each row. Panel and button both close the window.
 */
#include "game/meta/menu/CommunityShowWindow.h"

#include "framework/ui/Window.h"
#include "game/meta/menu/CommunityShowItem.h"
#include "game/model/rows/ProgressRows.h"

void CommunityShowWindow::OnOpen() {
    AddOnClickListener("Panel", [this] { Close(); });
    AddOnClickListener("Button_Close", [this] { Close(); });
    communityShowItem->SetActive(false);
    for (const auto& row : DataGenerateManager<CommunityURLDataGenerate>::GetAllDataList())
        CreateItem<CommunityShowItem>(communityShowItem, "Content")->Init(row);
}
