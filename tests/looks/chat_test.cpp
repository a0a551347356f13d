/*
 * Hands talk messages to SocialCache as if they had just arrived and draws the chat window, first
 * empty and then with lines of several lengths and two scripts.
 */
#include "looks.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"

namespace game {

TEST_F(Looks, Chat) {
    MakeHero();
    const auto hear = [](uint channel, uint idTalker, const std::string& name, const std::string& text) {
        MSG_INFO_TALK message;
        message.ucChannel = uint8_t(channel);
        message.uData1 = 1;
        message.listTalkInfo.push_back(std::make_shared<_stTalkInfo>(idTalker, 0, "", name, text));
        SocialCache::Instance().OnMsgCallback_Talk(message);
    };
    guiManager::ShowWnd(eDlgChat);
    Draw("chat_empty");
    for (const auto& [name, text] : {std::pair("石头", "谁去远征？缺一个法师"), {"月见草", "刚刚抽到狮鹫，太开心了！"},
             {"白石", "首领争霸还有十分钟，大家记得把宠物换成防御型，第二阶段很痛。不要忘了带上解毒的药水和足够的锻造石，我们在门口等。"},
             {"Old Hunter", "Forge your weapon to +15 first, then come back with ice skills."}})
        hear(eCCServer, 5, name, text);
    // Talker 0 instead of 5, so the list holds lines of two different ids.
    hear(eCCServer, 0, "凌风", "我来！等级 85，带治疗宠物");
    Draw("chat", 40);
    guiManager::HideWnd(eDlgChat);
}

}
