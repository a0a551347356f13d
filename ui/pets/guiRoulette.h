/*
 * A window with one wheel control, tabs, buttons for a free, a single and a tenfold draw, and a
 * list of winners, shared by several kinds of wheel. The kinds are rows of a static table, so the
 * window itself keeps little state: the blog times, and handles to scene controls. Those handles
 * are bound by name, so a control renamed in the scene must be renamed here too.
 */
#pragma once
// The wheels on which companions and hallowed gear are summoned.
#include "data/RouletteConfig.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiCountdown.h"
#include "ui/framework/uiGameWnd.h"
#include "ui/framework/uiTabs.h"
#include "ui/framework/uiWheel.h"

namespace game {

struct _stBlog;

class guiRoulette : public uiGameWnd {
public:
    void Show() override;
    void ShowPage(int page, uint a, uint b) override;  // an eRoulettePage
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;
    void UpdateBlog();                                 // who won what
    void TestRequestRouletteBlog();
    eRouletteType GetRoulettetype() const;

private:
    struct Wheel;
    // Wheel is still incomplete here, so the table's length is known only where the table is
    // defined.
    static const Wheel s_wheels[];
    const Wheel& GetWheel() const;
    static bool IsDue(const Wheel& wheel);
    uint GetTicket() const;
    void OnLoad() override;
    void OnUpdateUI() override;
    void ShowPrizes();
    void ShowTickets();
    void ShowGreatPrize();
    void ShowBonus();
    void ShowRateUp();
    void ShowRates();
    void OnClickRoulette(uint amount);
    void OnClickRouletteFree();
    std::vector<Shared<Item>> GetPrizes() const;

    // Starts as zeros, with room for kinds 0 to 5; a higher index would run past its end.
    std::array<uint, 6> _arrBlogLastTime{};            // by kind of wheel
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiWheel> _wheel = Bind("wheel");
    Ref<Button> _btnFree = Bind("Button(Free)"), _btnOne = Bind("Button(One)"), _btnTen = Bind("Button(Ten)");
    Ref<uiCountdown> _txtFree = Bind("text(Free)"), _txtPeriod = Bind("text(Period)");
    Ref<languageSwitch> _txtFix = Bind("fix/text(Fix)");
    Ref<SceneObject> _tfFix = Bind("fix"), _tfRateUp = Bind("rateup"), _tfWinners = Bind("winners"), _layerRates = Bind("Layer(Rates)");
    Ref<ListView> _list = Bind("winners/List");
};

std::string GetBlogString(Shared<_stBlog> blog, const std::string& pre);

}
