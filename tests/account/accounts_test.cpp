// The file in which the practice server keeps its accounts.
#include "helpers.h"
#include "server/web/Accounts.h"
#include <fstream>
#include <sys/stat.h>

TEST(Accounts, AreKeptForTheirOwnerOnlyAndWithoutPasswords) {
    const std::string file = engine::Application::DataFolder() + "/accounts.json";
    std::ofstream(file) << "[]";
    std::filesystem::permissions(file, std::filesystem::perms(0644));  // as another program may have left it
    const mode_t mask = umask(0);
    std::vector<Accounts::Credentials> all{{"tester01", "practice"}};
    {
        Accounts accounts(file);
        accounts.Add("tester01", "practice");
        all.push_back(accounts.SignInGuest("a device"));
        all.push_back(accounts.SignInPhone("5550100"));
    }
    umask(mask);
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));

    const std::string text{std::istreambuf_iterator(std::ifstream(file).rdbuf()), {}};
    Accounts again(file);
    all.push_back(again.SignInGuest("a device"));  // from another one: the first goes on
    for (const auto& [name, password] : all) {
        EXPECT_NE(text.find(name), text.npos) << name;
        for (const std::string& secret : {password, EncodeBase64(password)}) EXPECT_EQ(text.find(secret), text.npos) << name;
        EXPECT_TRUE(again.IsGood(name, password)) << name;
        EXPECT_FALSE(again.IsGood(name, "")) << name;
    }
}
