#include "localserver/run/BonfireRoom.h"

#include <algorithm>

#include "localserver/run/Run.h"

// In the account's list of used services.
static std::string NameOf(BonfireEventType offer) {
    return "Bonfire_" + EnumName(offer);
}

void BonfireRoom::Open() {
    auto bonfire = MakePtr<BonfireData>();
    for (const auto& row : run.Tables().bonfires.rows) {
        if (!row->m_openState) continue;
        auto type = ParseEnum<BonfireEventType>(row->m_key);
        if (!type) throw Error("bonfires have no offer " + row->m_key);
        auto offer = MakePtr<BonfireEventData>();
        offer->bonfireEventType = *type;
        offer->currentUseTimes = int(std::ranges::count(run.GetAccount().usedServices, NameOf(*type)));
        offer->maxCanUseTimes = row->m_maxCanUseTimes;
        bonfire->bonfireEventDatas.push_back(offer);
    }
    bonfire->rest_ExtraRecoverPlayerHP = run.Changes().RelicGives(RelicGift::Rest);
    run.Data().bonfireData = bonfire;
    ++run.Figures().bonfireCount;
    BonfireStart2Client start;
    start.bonfireData = bonfire;
    run.Out().Send(start);
}

void BonfireRoom::Receive(const BonfireSelectItem2Server& request) {
    Ptr<BonfireData> bonfire = run.Data().bonfireData;
    if (!bonfire) return;
    bool isOffered = false;
    for (const auto& offer : bonfire->bonfireEventDatas)
        isOffered |= offer->bonfireEventType == request.bonfireEventType &&
                     offer->currentUseTimes != offer->maxCanUseTimes;
    if (!isOffered) return;

    constexpr auto cause = GameCauseChangeType::Bonfire;
    RunChanges& changes = run.Changes();
    Ptr<GameCardInfo> card = changes.FindCard(request.selectCardID);
    const Ptr<GamePetInfo> pet = run.Data().roleInfo->pet;
    switch (request.bonfireEventType) {
        case BonfireEventType::Rest:
            changes.ChangeHP(int(float(run.Data().roleInfo->maxHp) * bonfire->rest_RecoverPlayerHPRatio) +
                                 bonfire->rest_ExtraRecoverPlayerHP,
                             cause);
            break;
        case BonfireEventType::UpgradeCard:
            if (!card || !run.Tables().CanUpgrade(*card)) return;
            changes.UpgradeCard(card, cause);
            break;
        case BonfireEventType::RemoveCard:
            if (!card) return;
            changes.RemoveCard(card, cause);
            break;
        case BonfireEventType::Relic_Get:
            changes.AddRelic(changes.DrawRelic({"General", "Advanced"}, {3, 1}), cause);
            break;
        case BonfireEventType::MaxHP_Get:
            changes.ChangeMaxHP(5, cause);
            break;
        case BonfireEventType::PetRemain:
            if (!pet || !pet->CanAddRemainCount()) return;
            changes.ChangePetRemain(pet->maxRemainCount, cause);
            break;
        case BonfireEventType::RecoverPotionCard:
            if (!changes.HasUsedPotion()) return;
            changes.RefillPotions(cause);
            break;
    }
    run.GetAccount().usedServices.push_back(NameOf(request.bonfireEventType));
    run.PassNode();
    run.Out().Send(Bonfire_Complete2Client());
}
