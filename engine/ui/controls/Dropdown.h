#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "engine/ui/controls/Selectable.h"

class Text;

// One of several texts, chosen from a list that opens on a click. The list and its first row stand switched
// off in the template; a click beside the open list closes it.
class Dropdown : public Selectable, public IPointerClickHandler {
public:
    // Whenever another entry is chosen, also from code.
    Delegate<void(int)> onValueChanged;

    const std::vector<std::string>& GetOptions() const { return options; }
    // Keeps the value as far as there is such an entry, and tells nobody.
    void SetOptions(const std::vector<std::string>& texts);

    int GetValue() const { return value; }
    void SetValue(int index);
    // Without telling anybody.
    void SetValueQuietly(int index);

    void Show();
    void Hide();
    bool IsOpen() const { return bool(cover); }

    void OnPointerClick(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(Dropdown, (Selectable), (), (), (options, value, caption, list, row))

    void ShowState() override;
    void WhenDisabled() override;
    void AddCover();
    void AddRow(int index);
    void Choose(int index);

    std::vector<std::string> options;
    int value = 0;
    Ref<Text> caption;
    Ref<GameObject> list;
    Ref<GameObject> row;  // carries a Button; its first text shows the entry

    Ref<GameObject> cover;  // catches the clicks beside the open list
    std::vector<Ref<GameObject>> rows;
};
