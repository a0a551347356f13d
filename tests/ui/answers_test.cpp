// What the server tells all players reaches the lists that windows show.
#include "data/BossConfig.h"
#include "helpers.h"

using namespace game;

namespace {

struct AnswersTest : Windows {
    AnswersTest() {
        MakeHero();
        Player::Self()->GetPlayerData()->idRole = 7;
    }
    static void Tell(uint action, uint idRole, uint a, uint b = 0, uint c = 0, const std::function<void(MSG_INFO_WACTION&)>& more = {}) {
        MSG_INFO_WACTION message;
        static_cast<ActionHeader&>(message) = {uint16_t(action), idRole, a, b, c};
        message.stRoleCommon = std::make_shared<_stRankPlayerBase>();
        message.stRoleCommon->idRole = idRole;
        message.stRoleCommon->szName = idRole == 8 ? "Wren" : "Brand";
        if (more) more(message);
        GameKernel::Instance().OnMsgCallback(MSG_WACTION, message);
    }
    GameKernel& Kernel() { return GameKernel::Instance(); }
};

TEST_F(AnswersTest, AFieldBossBelongsToWhoTakesIt) {
    const uint idBoss = DataManager::Instance()->GetBossConfig().GetBossDataByIdx(eBTBossMoor, 0)->id;
    Tell(actionWCMoorBossInfo, 0, 1, 0, 0, [&](auto& message) {
        const auto boss = std::make_shared<_stMoorBoss>();
        boss->idBossMoor = idBoss;
        message.listData = Records<_stMoorBoss>{boss};
    });
    const auto boss = Kernel().GetMoorBoss(idBoss);
    Tell(actionWMoorBossOwnerBC, 8, 0, idBoss, 900);
    EXPECT_EQ(boss->idOwner, 8u);
    EXPECT_EQ(boss->szName, "Wren");
    EXPECT_EQ(boss->uHp, 900u);
    Tell(actionWMoorBossChallengeBC, 7, 0, idBoss, 1);
    EXPECT_EQ(boss->szName, "Brand");
    Tell(actionWMoorBossReviveBC, 0, idBoss);
    EXPECT_EQ(boss->idOwner, 0u);
    EXPECT_EQ(boss->uHp, NONE);
}

TEST_F(AnswersTest, WhoIsAcceptedBelongsToTheGuildUntilHeLeaves) {
    const _stPlayerData& player = *Player::Self()->GetPlayerData();
    Tell(actionGuildWApplyAccept, 7, 0, 55);
    EXPECT_EQ(player.idGuild, 55u);
    Tell(actionGuildWGetInfo, 0, 0, 0, 0, [](auto& message) { (message.stGuildInfo = std::make_shared<_stGuildInfo>())->idGuild = 55; });
    ASSERT_TRUE(Kernel().GetGuildInfo());
    Tell(actionGuildWApplyAccept, 8, 0, 55);
    EXPECT_TRUE(Kernel().GetGuildMember(8));
    Tell(actionGuildWKickMember, 8, 1);
    EXPECT_FALSE(Kernel().GetGuildMember(8));
    Tell(actionGuildWBreak, 0, 0);
    EXPECT_EQ(player.idGuild, 0u);
    EXPECT_FALSE(Kernel().GetGuildInfo());
}

}
