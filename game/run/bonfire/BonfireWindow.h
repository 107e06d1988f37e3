#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"

class BonfireItem;
enum class BonfireEventType;
struct BonfireSelectItem2Server;
struct GameCardInfo;
struct GameRelicInfo;

// A rest stop where the player does one thing: rest, upgrade a card, dig for a relic and so on. The server
// reports the outcome as ordinary changes of the run, which the window words as a tip before it shows the
// exit.
class BonfireWindow : public UIWindowBase {
public:
    void CreateItems();
    void SelectItem(const Ref<BonfireItem>& item) { selectItem = item; }
    // Sends the choice. The other options are closed until the server has answered.
    void Send(const BonfireSelectItem2Server& choice);
    // Shows the hint of the chosen option with these parameters.
    void SetTip(const Values& ss);
    // The server has carried out the choice.
    void BonfireActionComplete();

    void OnOpen() override;
    void OnClose() override;

private:
    bool HasUsableItem() const;
    void OpenOtherItems(bool isOpen);
    void ResetScrolling();
    void ListenForOutcome();
    bool HasChosen(BonfireEventType type) const;
    void SetTipByCards(const std::vector<Ptr<GameCardInfo>>& cards);
    // The key of a tip that replaces the option's own, or null.
    const char* FindClosingTip() const;

    std::vector<Ref<BonfireItem>> bonfireItems;
    Ref<BonfireItem> selectItem;
    Ptr<GameRelicInfo> relicInfo;  // the last one reported
};
BOOST_DESCRIBE_STRUCT(BonfireWindow, (UIWindowBase), ())
