// Plays all cards, relics, pets and monsters of the content through the real client. Any logged error fails.

#include <set>

#include "engine/input/PointerInput.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/run/picker/SelectCardWindow.h"
#include "tests/play/fight/stage/StageFixture.h"

namespace {

class FightContent : public StageFixture {
protected:
    void PlayEveryCard(ProfessionType profession, const std::set<std::string>& owners) {
        std::set<std::string> left;
        for (const auto& row : DataGenerateManager<CardDataGenerate>::GetAllDataList())
            if (owners.contains(row->m_Profession)) left.insert(row->m_key);
        ASSERT_GT(left.size(), 10u);
        left.erase("Retreat");  // a boss lets nobody flee
        StartFight({.group = "Jungle_Boss",
                    .deck = {left.begin(), left.end()},
                    .profession = profession,
                    .life = 9000});
        MakeLong(9000);
        for (int turn = 0; turn < 60 && !left.empty(); ++turn) {
            while (const Ref<CardItem> card = FindNext(left)) {
                left.erase(card->cardInfo->key);
                Play(card);
            }
            EndTurn();
            ASSERT_TRUE(ScreenMatchesServer());
        }
        EXPECT_THAT(left, testing::IsEmpty());
    }

private:
    // Transmute consumes another card, so it comes last.
    static Ref<CardItem> FindNext(const std::set<std::string>& left) {
        for (const std::string& key : left)
            if (FindInHand(key) && (key != "Transmute" || left.size() == 1)) return FindInHand(key);
        return nullptr;
    }

    void Play(const Ref<CardItem>& card) {
        const Ptr<FightCardInfo> info = card->cardInfo;
        SCOPED_TRACE(info->key);
        const int pointsAfter = ClientFight().actionPoints - info->cost;
        DropCard(card);
        WaitForCardToLeave(card);
        Film("card_" + info->key, 2, 0.3f);
        WaitUntilIdle();
        if (UIManager::GetUI<SelectCardWindow>()) Choose();
        const bool isRefused = FindInHand(info->key) && ClientFight().actionPoints > pointsAfter;
        if (info->GetData()->m_CanPut) {
            EXPECT_FALSE(isRefused);
        }
        EXPECT_TRUE(ScreenMatchesServer());
    }

    // And a little longer, until its effect is under way.
    static void WaitForCardToLeave(const Ref<CardItem>& card) {
        RunUntil([&] { return card->cardStatus != CardItem::CardStatus::Used; });
        Run(0.4f);
    }

    void Choose() {
        const Ref<SelectCardWindow> picker = WaitFor<SelectCardWindow>();
        Tap(picker->GetCardItems().at(0)->GetGameObject("Img_Border"));
        Tap(picker->GetGameObject("Btn_close"));
        Run(1);
        ASSERT_FALSE(UIManager::GetUI<SelectCardWindow>());
        WaitUntilIdle();
    }
};

TEST_F(FightContent, PlaysEveryHunterCard) {
    PlayEveryCard(ProfessionType::Hunter, {"Hunter"});
}

TEST_F(FightContent, PlaysEveryMageCard) {
    PlayEveryCard(ProfessionType::Mage, {"Mage"});
}

TEST_F(FightContent, PlaysEveryNeutralCardAndCurse) {
    PlayEveryCard(ProfessionType::Hunter, {"Neutrality", "Curse"});
}

TEST_F(FightContent, TriggersEveryRelic) {
    std::vector<std::string> relics;
    for (const auto& row : DataGenerateManager<RelicDataGenerate>::GetAllDataList())
        relics.push_back(row->m_key);
    const auto silent = std::make_shared<std::set<std::string>>();
    GlobalEvent::AddTypeEvent<RelicAnimEvent>([silent](const Ptr<RelicAnimEvent>& e) {
        if (e->relicAnimType == RelicAnimType::Trigger) silent->erase(e->key);
    });
    const auto listFightRelics = [&](ServerRun& run) {
        for (const auto& rule : run.Tables().relicRules.rows)
            if (rule->m_When != RelicMoment::None && rule->m_When != RelicMoment::Get)
                silent->insert(rule->m_key);
    };
    StartFight({.group = "Lair_3",
                .deck = {"Slashing", "Slashing", "Slashing", "Slashing", "HunterMark", "WarCry", "Roll"},
                .relics = relics,
                .life = 900,
                .prepare = listFightRelics});
    SavePicture("relics.png");

    // A deadly blow for the relic that answers one.
    ChangeFight([](FightData& fight) {
        fight.GetPlayer()->currentHp = 1;
        fight.GetPlayer()->armor = 0;
        fight.GetPlayer()->trapInfos.clear();
    });
    EndTurn();
    ASSERT_TRUE(ScreenMatchesServer());
    ChangeFight([](FightData& fight) {
        fight.GetPlayer()->currentHp = 500;
        for (const int id : {1, 2})
            fight.GetCharacter(id)->currentHp = fight.GetCharacter(id)->maxHp = 200;
        // All these relics stop every blow, so poison takes the health that the mirror waits for.
        const auto poison = MakePtr<FightBuffInfo>();
        poison->key = "Poison";
        poison->count = 3;
        fight.GetPlayer()->buffInfos.push_back(poison);
        fight.GetRelic("MirrorShard")->count = 2;
    });
    PlayToEnd();
    EXPECT_THAT(*silent, testing::IsEmpty());
}

TEST_F(FightContent, UsesEverySkillOfEveryPet) {
    const auto describe = [] {
        const FightData& fight = ClientFight();
        return Concat(JsonUtils::ToJson(fight.characters), fight.hand.size(), " ", fight.actionPoints);
    };
    for (const auto& pet : DataGenerateManager<PetDataGenerate>::GetAllDataList()) {
        StartFight({.life = 900, .pet = pet->m_key, .prepare = [](ServerRun& run) {
                        run.Data().roleInfo->currentHp = 800;
                        run.Data().roleInfo->pet->remainCount = 3;
                    }});
        MakeLong(900);
        for (int skill = 1; skill <= 3; ++skill) {
            SCOPED_TRACE(Concat(pet->m_key, " skill ", skill));
            const std::string before = describe();
            PointerInput::Tap(ScreenPoint(ShowManager::fightScene->petView->GetEffectPoint()));
            const Ref<PetUseWindow> skills = WaitFor<PetUseWindow>();
            if (skill == 1) SavePicture(pet->m_key + "_skills.png");
            Tap(skills->GetUIBase(Concat("PetItem", skill))->GetGameObject("Use"));
            WaitUntilIdle();
            if (skill == 2) SavePicture(pet->m_key + "_used.png");
            EXPECT_NE(describe(), before);
            EXPECT_EQ(ClientFight().pet->remainCount, 3 - skill);
            EXPECT_TRUE(ScreenMatchesServer());
            EndTurn();
        }
    }
}

TEST_F(FightContent, ShowsEveryGroupOfMonsters) {
    const auto& pets = DataGenerateManager<PetDataGenerate>::GetAllDataList();
    size_t count = 0;
    for (const auto& group : DataGenerateManager<RandomMonsterDataGenerate>::GetAllDataList()) {
        SCOPED_TRACE(group->m_key);
        StartFight({.group = group->m_key,
                    .profession = count % 2 == 0 ? ProfessionType::Hunter : ProfessionType::Mage,
                    .life = 900,
                    .pet = pets[count % pets.size()]->m_key});
        ++count;
        Film("group_" + group->m_key);
        EndTurn();
        EXPECT_TRUE(ScreenMatchesServer());
    }
}

}  // namespace
