#include "game/run/picker/SelectCardWindow.h"

void SelectCardWindow::Init(const Cards&, int, int, bool, const CompleteCallBack&,
                            CardContainer::ManyCardType, const std::optional<std::string>&,
                            const Ptr<ADPlayData>&) {}

void SelectCardWindow::Init(const std::vector<Ptr<FightCardInfo>>&, int, int, bool, const CompleteCallBack&,
                            CardContainer::ManyCardType, const std::optional<std::string>&) {}

bool SelectCardWindow::SelectOneCard(const Ref<CardUIItem>&) {
    return {};
}

void SelectCardWindow::SelectComplete() {}

Vector3 SelectCardWindow::GetCardPackagePos(const std::string&) {
    return {};
}

bool SelectCardWindow::IsLevelUped(const Ptr<GameCardInfo>&) const {
    return {};
}
