#include "game/run/minigames/TheLuckyRollerWindow.h"

#include "engine/anim/Animator.h"
#include "framework/ui/Window.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/minigames/MiniGameStartData.h"

void TheLuckyRollerWindow::OnOpen() {
    AddOnClickListener("Button_Start", [] {
        KeepMiniGameMove(TheLuckyRollerRuntimeData());  // the answer tells the prize
        SendRecord(MiniGamePlayerOperate2Server());
    });
    AddOnClickListener("Button_Leave", {this, &TheLuckyRollerWindow::OnButton_Leave});
    AddEventListener<MiniGamePlayerOperate2Client>({this, &TheLuckyRollerWindow::OnRolled});

    const Ptr<EventRuntimeData> current = Player::GetGameData()->eventData->eventRuntimeData;
    if (std::exchange(event, current) != current) rollerRuntimeData.reset();
    // Any start data means that the wheel has been spun, even if it can't be read.
    if (!current->miniGameDataBytes.empty())
        rollerRuntimeData =
            ReadMiniGameStartData<TheLuckyRollerRuntimeData>().value_or(TheLuckyRollerRuntimeData());
    ShowButtons();
}

void TheLuckyRollerWindow::OnRolled(const Ptr<MiniGamePlayerOperate2Client>& e) {
    rollerRuntimeData =
        JsonUtils::FromJson<TheLuckyRollerRuntimeData>(e->content).value_or(TheLuckyRollerRuntimeData());
    ShowButtons();
}

void TheLuckyRollerWindow::OnButton_Leave() {
    rollerRuntimeData.reset();
    SendRecord(MiniGameLeave2Server());
}

void TheLuckyRollerWindow::ShowButtons() {
    SetActive("Button_Start", !rollerRuntimeData);
    SetActive("Button_Leave", rollerRuntimeData.has_value());
    // Each kind of prize has its own spin, which ends at a sign of that kind.
    if (rollerRuntimeData && rollerRuntimeData->itemType != ItemType::None)
        GetPart<Animator>("TurningWheel")->Play(EnumName(rollerRuntimeData->itemType));
}
