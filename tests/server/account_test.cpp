// What an answer changes in a hero's account it changes on both sides: the records stay the same, byte for byte, and are the
// same after the next login.
#include "data/AdvancedConfig.h"
#include "data/GameTables.h"
#include "helpers.h"

namespace {

// Stands in for the game's own hero object: the Account code under test runs here on the client's
// copy of the data. Its clock is whatever the test last wrote into now, and its requests go out
// over the real client connection to the practice server.
struct ClientAccount : Account {  // the client's hero, without a body
    uint now = 0;  // that of the answer: the clocks of both sides may be a second apart
    uint Now() const override { return now; }
    void Request(uint action, uint a, uint b, uint c, uint idRole) override { Network::Instance()->Request_Action(action, a, b, c, idRole); }
};
// One object for the whole program. It is opened anew with the kernel's player data at each
// onEnterGame, so after a login it works on what that login delivered.
ClientAccount s_hero;
// Hands the kernel's action messages to s_hero, while HasHero and the fight value still come from
// TestHero.
struct AccountHero : TestHero {
    bool Apply(MSG_INFO_ACTION& message) override { return s_hero.Apply(message); }
};

struct AccountTest : ClientTest {
    void SetUp() override {
        // Set before StartLoading, because the loading that begins there reads the tables of the
        // built game. The wait below steps the engine until they are in.
        DataManager::programFolder = BUILD "/game";
        DataManager::Instance()->StartLoading();
        ASSERT_TRUE(Within(20, [] { return !DataManager::Instance()->IsLoading(); }));
        // Replaces the plain TestHero which the constructor of ClientTest installed. It has to
        // happen before Enter, or the first answers would not reach s_hero.
        Kernel().SetHeroState(std::make_unique<AccountHero>());
        // Static, because the signal outlives each fixture: a connection per test would open the
        // hero several times at one login. The comma expression only turns the call into a value
        // for the static.
        static const bool connected = (GameKernel::onEnterGame.Connect([] { s_hero.Open(GameKernel::Instance().GetPlayerData()); }), true);
        ASSERT_TRUE(connected);
        Enter();
        // Changes the server's record directly and tells the client nothing, hence the second
        // login right after: it brings the enriched account over.
        MakeRich(Server());
        LoginAgain();
    }

    // Looked up at each call, since LoginAgain replaces the session. It needs a session whose role
    // has been chosen.
    Account& Server() { return *Here().role->account; }
    // Settles first, so that no message is cut off by closing. It then waits for the old session
    // to go, as Here() takes the first one in the list. The marks of the last login are reset
    // because Login and Enter wait for them and would otherwise be satisfied at once.
    void LoginAgain() {
        Settle();
        SocketManager::Instance().Close();
        ASSERT_TRUE(Within(5, [&] { return server->Sessions().empty(); }));
        s_seen.hasHero = false, s_seen.roleLists = 0;
        Kernel()._stGameRoundInfo = nullptr;
        Enter();
        Settle();
    }
    // Goes round once: the client's action has to be counted by the server, then a tip from the
    // server has to show up as a notice. What was sent earlier on the same connection comes before
    // them. Both counts are taken before sending, so an older action or notice cannot end the
    // wait.
    void Settle() {  // all that was sent has been heard, on both sides
        const size_t before = s_seen.notices.size(), asked = server->Count(MSG_ACTION, actionIdelSNS);
        Net().Request_Action(actionIdelSNS);
        EXPECT_TRUE(Within(5, [&] { return server->Count(MSG_ACTION, actionIdelSNS) > asked; }));
        Here().SendTip("", "end");
        EXPECT_TRUE(Within(5, [&] { return s_seen.notices.size() > before; }));
    }

    // A hero who has come far, with a thousand of all that can be piled up.
    static void MakeRich(Account& account) {
        // Writes past the normal rules of play, so that each answer of the table finds enough
        // coins, levels and material to work on.
        _stPlayerData& data = *account.GetPlayerData();
        data.uLevel = 50, data.uMapLevel = 20, data.idTitle = 5, data.uCoin = 10'000'000, data.uDiamonds = 100'000, data.usEquipPkgExtendSize = 200;
        account.SetEquipBackpackOpenSize(200);
        for (const ItemData& row : DataManager::Instance()->Tables().items)
            if (!row.isEquipment() && row.uOverlayCnt > 100 && row.id > eMoneyTypeMax) account.GiveItem(row.id, 1000);
        for (uint pet = 1; pet <= 4; ++pet) account.PetSummon(pet);
        for (uint line = 0; line < 3; ++line) data.arrPetMission[line]->idMission = uint8_t(line + 1), data.arrAdvanced[line]->usLevel = 5;
        // Spares and gear take the numbers after the last one given out: with 40 here, the first
        // spare gets 41. The last number is written back at the end, so that the counter does not
        // stay behind the items in the bag.
        uint id = data.uItemSpawnID;
        for (const auto& piece : data.arrEquip[eMETNormal])
            if (piece && piece->idData) {  // a spare one
                // A copy with its own number, so that a loose piece for the same place lies in the
                // bag beside the worn one.
                const auto spare = std::make_shared<_stEquipItem>(*piece);
                spare->idItem = ++id;
                account.AddItem(spare);
            }
        // The configuration lists the pieces, not the gear; uEffectData0 of such an item names the
        // gear made from it. Three of each go into the bag, so that some are left after one is put
        // on.
        for (const uint pieces : DataManager::Instance()->GetAdvancedConfig(eAdvancedMount).arrEquipPiecesID)
            for (int i = 0; i < 3; ++i) {
                const auto gear = std::make_shared<_stEquipItem>();
                gear->idItem = ++id, gear->idData = DataManager::Instance()->GetItemData(pieces)->uEffectData0;
                account.AddItem(gear);
            }
        data.uItemSpawnID = id;
    }

    // Flattens an account into bytes that can be compared: the record first, then the equipment
    // bag, then the other bag. Items are written in bag order, so the same items in another order
    // count as a difference.
    static std::string Bytes(const Account& account) {
        account.Pack();
        // The fields below are cleared in a copy, as the live record must keep them. The copy
        // still shares its items and other pointed-to records with the original, so nothing behind
        // a pointer may be cleared here.
        _stPlayerData data = *account.GetPlayerData();
        data.uItemSpawnID = data.uGameTime = data.uTodayOnlineTime = data.uPower = data.uMaxPower = 0;  // what only the server counts
        data.arrEquipRefineFailed = {}, data.uBossMeetNextTime = 0, data.ucBossMeetTodayTimes = 0;
        data.uLastOnlineTime = 0, data.usEquipSaveAmount = data.usItemSaveAmount = 0;
        ByteStreamBuff stream;
        data.BuffAll(stream);
        for (const auto& item : data.vecEquipBackpackItem) item->Buff(stream);
        for (const auto& item : data.vecBackpackItem) item->Buff(stream);
        return stream.ToArray();
    }
    // Compares lengths first; a failing ASSERT leaves just this function, and the test goes on to
    // its next answer. Then it looks for the first byte that differs. If there is none, mismatch
    // stops at the end and the position equals the length. The bytes in the message are read when
    // the check fails, so the position is then inside both strings.
    void ExpectSame(const std::string& after) {
        const std::string client = Bytes(s_hero), held = Bytes(Server());
        ASSERT_EQ(client.size(), held.size()) << after << ": " << s_hero.GetPlayerData()->vecBackpackItem.size() << " stacks, held " << Server().GetPlayerData()->vecBackpackItem.size();
        const size_t at = size_t(std::ranges::mismatch(client, held).in1 - client.begin());
        EXPECT_EQ(at, client.size()) << after << ": byte " << at << " is " << int(uint8_t(client[at])) << ", held " << int(uint8_t(held[at]));
    }
};

// One row of the table. IsReward decides which fields count: a reward is sent with item and coins,
// another answer with numbers as its list.
struct Answer {
    ActionHeader words;
    List<uint> numbers = {};
    uint item = 0, coins = 0;  // of a reward
};

// In the order of one long evening. Each of them must change something.
TEST_F(AccountTest, AnswersChangeBothRecordsAlike) {
    const uint food = DataManager::Instance()->GetItemDataByAdvancedTypeFood(eItemFoodAdavancedMount)->id;
    const uint kindness = DataManager::Instance()->GetPetFriendlyItem(0)->id;
    const PetConfig& pets = DataManager::Instance()->GetPetConfig();
    // Searches the client's bag and returns the number of the first match, or 0 if there is none.
    // The table calls it while it is being built, so these numbers come from the state before the
    // first answer.
    const auto loose = [](uint subType) {  // a loose piece for this place
        const ItemPackage& bag = s_hero.GetEquipBackpack();
        for (uint i = 0; i < bag.GetItemAmount(); ++i)
            if (bag.GetItemByIdx(i)->GetItemData()->uSubType == subType) return bag.GetItemByIdx(i)->GetID();
        return 0u;
    };
    // The starting point must already agree, or the first answer would be blamed for an older
    // difference.
    ExpectSame("login");
    // Rows build on each other and on MakeRich, so moving one can leave another without effect.
    // Embedding a gem comes before its upgrades and its removal, and pet 5 can be summoned because
    // MakeRich stopped at 4. Some words carry two numbers: 1 << 16 | 2 is 65538, with 1 in the
    // upper half and 2 in the lower.
    const Answer answers[] = {
        {{actionEquipMount, 0, 0, 0, loose(0)}},
        {{actionEquipStrengthen, 3, 1, 21201, 9}},
        {{actionEquipRefine, 1, 2, 21202, 4}},
        {{actionEquipRefine, 0, 2, 21202, 4}},
        {{actionEquipRefineBreak, 10, 2, 21202, 1}},
        {{actionEquipEmbedGem, 0, 0, 0, 1201}},
        {{actionEquipUpgradeGem, 1, 0, 0, 1202}},
        {{actionEquipUpgradeGem, 0, 0, 0, 1205}},
        {{actionEquipUnEmbedGem, 0, 0, 4}},
        {{actionAdvancedEquipMount, 0, 0, loose(eEquipAdvancedBegin)}},
        {{actionItemCompose, 5000, 1201, 7}},
        {{actionItemCompose, 5000, ItemPackage::ComposeAllGems}},
        {{actionItemCompose, 6000, ItemPackage::ComposeAllAdvanced}},
        {{actionItemSell, 0, 21201, 3, 300}},
        {{actionExtendPkg, 0, 1, 240}},
        {{actionEquipComposeUpgrade, 7001, 1, 0, DataManager::Instance()->GetMetEquipmentData(eMETRed, 0, 1)->id}},
        {{actionEquipComposeUpgrade, 0, 1, 0, DataManager::Instance()->GetMetEquipmentData(eMETRed, 0, 2)->id}},
        {{actionSkillUnlockUpgrade, 0, 0, s_hero.GetPlayerData()->arrSkill[0]->idSkill + 1, 500}},
        {{actionSkillRuneUnlockUpgrade, 0, 0, 1}},
        {{actionSkillRuneUnlockUpgrade, 0, 0, 1}},
        {{actionAdvancedFeed, food, 10, 12, 5}},
        {{actionAdvancedFeedMedicine, 0, 0, 1}},
        {{actionAdvancedUpgradePassiveSkill, 0, 0, 0, 2}},
        {{actionAdvancedSetView, 0, 0, 1}},
        {{actionSkinActiveUpgrade, 0, 0, 1}},
        {{actionActiveFace, 2, 6}},
        {{actionRoleUpgradeTitle, 0, 100, 50, 6}},
        {{actionRoleGetCredit, 1, 100, 0, 90000}},
        {{actionPetSummon, 5}},
        {{actionPetUpgradeStar, 1, 2, 2}, {pets.listPetData[0].idPieces, 10}},
        {{actionPetFeed, 1 << 16 | 2, 7, pets.idLevelMaterial, 3}},
        {{actionPetBreak, 1, 3, 0}},
        {{actionPetAddFriendly, 1 << 16 | 2, 0, kindness, 5}},
        {{actionPetUpgradePassiveSkill, 1, 0, 2, 100}},
        {{actionPetForBattle, 1, 1}},
        {{actionPetForBattle, 2, 1}},
        {{actionPetSetSkin, 1, 1}},
        {{actionPetAddBloodExp, 1 << 16 | 1, 50, pets.idBloodMaterial, 2}},
        {{actionPetAddVariationExp, 1 << 16 | 1, 50, pets.idVariationMaterial, 2}},
        {{actionPetUpgradePVPSoulSkill, 1}},
        {{actionPetUpgradeLevel, 2, 4, 9}},
        {{actionPetMissionReflash, 0, 2, 80000}},
        {{actionPetMissionFinish, 0, 0, 5}, {}, 21201, 70},
        {{actionPetMissionAssign, 1, 3, 4}},
        {{actionPetMissionCancel, 1}},
        {{actionResetPet, 1, 0, 70000}, {}, 21201},
        {{actionLevelUpgrade, 0, 51, 3}},
        {{actionDiamondBuyItem, 0, 21201, 5, 60000}},
        {{actionS2CDiffDay, 0, 1}},
    };
    for (const Answer& answer : answers) {
        const std::string before = Bytes(Server()), name = "answer " + std::to_string(answer.words.usAction);
        s_hero.now = server->Now();
        // Empties the log, so that a failure below prints just the lines this answer caused.
        TakeLog();
        if (MSG_INFO_ACTION::IsReward(answer.words.usAction)) {
            const auto item = std::make_shared<_stEquipItem>();
            item->idData = answer.item, item->arrRandomAttr[0] = 2;
            Here().SendReward(answer.words.usAction, {item}, answer.coins, answer.words);
        } else {
            MSG_INFO_ACTION message;
            // Assigns the header part alone; the list and the other members of the message keep
            // their defaults.
            static_cast<ActionHeader&>(message) = answer.words;
            message.listUInt = answer.numbers;
            // The count of the list travels in uData1 and replaces what the row gave there. For
            // actionPetUpgradeStar the list holds a piece id and 10, so uData1 becomes 2.
            if (!answer.numbers.empty()) message.uData1 = uint(answer.numbers.size());
            Here().Answer(message);
        }
        Settle();
        // Two sides that both ignore an answer would also agree, so the server's bytes have to
        // differ from those before it.
        EXPECT_TRUE(Bytes(Server()) != before) << name << " changes nothing: " << s_log;
        ExpectSame(name);
    }
    // The client now opens its hero from what the server sends, which shows that the changes
    // survive being packed and delivered.
    LoginAgain();
    ExpectSame("the next login");
}

}
