// The file in which the practice server keeps its accounts.
#include "helpers.h"
#include "server/web/Accounts.h"
#include <csignal>
#include <fstream>
#include <sys/resource.h>
#include <sys/stat.h>

TEST(Accounts, AreKeptForTheirOwnerOnlyAndWithoutPasswords) {
    const std::string file = engine::Application::DataFolder() + "/accounts.json";
    std::ofstream(file) << "[]";
    std::filesystem::permissions(file, std::filesystem::perms(0644));  // as another program may have left it
    // With no mask, the mode 0600 expected below has to come from the program itself and not from
    // the user's settings.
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
        // The name may be read in the file, but the password neither plain nor in Base64.
        for (const std::string& secret : {password, EncodeBase64(password)}) EXPECT_EQ(text.find(secret), text.npos) << name;
        EXPECT_TRUE(again.IsGood(name, password)) << name;
        EXPECT_FALSE(again.IsGood(name, "")) << name;
    }
}

TEST(Accounts, OfADamagedFileAreNotGivenToWhoComesFirst) {
    const std::string file = engine::Application::DataFolder() + "/damaged.json";
    // An existing but empty file counts as damaged too; if it passed for a new one, every name
    // would be free to take.
    for (const char* text : {"", "[{\"name\": \"ann"}) {
        std::ofstream(file) << text;
        EXPECT_THROW(Accounts{file}, std::runtime_error) << text;
    }
    Accounts accounts;  // the file is missing, but the heroes are there
    // A reserved name is taken but has no password yet, so neither adding it nor signing in with
    // one succeeds.
    accounts.Reserve("ann");
    EXPECT_FALSE(accounts.Add("ann", "mine"));
    EXPECT_FALSE(accounts.IsGood("ann", "mine"));
}

TEST(Accounts, AreNotMadeWhileTheDiskIsFull) {
    const std::string file = engine::Application::DataFolder() + "/full.json";
    Accounts accounts(file);
    accounts.Add("ann", "secret");
    // Writing past the limit raises this signal, which ends the program by default; when it is
    // ignored, the write fails with EFBIG instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit drops to 0; the hard one stays, so the soft one can be raised again
    // below.
    const rlimit none{0, limit.rlim_max};
    TakeLog();
    setrlimit(RLIMIT_FSIZE, &none);
    EXPECT_THROW(accounts.Add("bea", "secret"), Accounts::NoRoom);
    EXPECT_THROW(accounts.SignInGuest("a device"), Accounts::NoRoom);
    EXPECT_TRUE(accounts.IsGood("ann", "secret"));
    EXPECT_EQ(TakeLog(), file + " can't be written: File too large\n");  // once, however often it is tried
    setrlimit(RLIMIT_FSIZE, &limit);
    // The refused attempt must have left no bea behind, or the name would be taken now.
    EXPECT_TRUE(accounts.Add("bea", "secret"));
    EXPECT_TRUE(accounts.IsSaved());
    EXPECT_EQ(TakeLog(), file + " can be written again\n");
}
