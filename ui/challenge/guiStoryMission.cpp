// The story: first a line of companions, then one of looks, each of five chapters with five goals.
#include "actors/Gear.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "data/PetConfig.h"
#include "data/SkinConfig.h"
#include "data/StoryMissionConfig.h"
#include "data/eLockType.h"
#include "net/actions/Missions.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiButtonDisable.h"
#include "ui/framework/uiModelStage.h"
#include "ui/framework/uiRewards.h"

namespace game {

// Leads through the story in two stages; in each the player first chooses a line and then works
// through its chapters, goal by goal. OnUpdateUI reads stage and chapter from the player data and
// draws either ShowChoice or ShowChapter. Clicks change the selection held in the window, send a
// request, or lead to the place where a goal is reached; progress itself is read from the player
// data at the next redraw. ShowGoal and IsRedPointLogic measure that progress in the same way,
// through Counted.
class guiStoryMission : public uiGameWnd {
    // Stands for the chapter the player is in. ShowChapter replaces it with the real index at the
    // first draw; after that the selection stays until a chapter is clicked or the window is
    // opened again.
    static constexpr uint Current = ~0u;
    void OnLoad() override;
    void Show() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;
    void ShowChoice();
    void ShowChapter();
    void ShowChapterButton(Ref<SceneObject> button, uint chapter);
    void ShowPreview();
    Reward ShowGoal(const StoryMissionData& row, uint idx);
    void OnClickChapterMissionGo(int idx);

    static const StoryMissionConfig& Config() { return Tables().GetStoryMissionConfig(); }
    static const _stPlayerData& Data() { return *Me(); }
    static bool IsPets(uint stage) { return stage == eSMMTPet; }
    static uint SuitOf(uint line) { return At(Config().listUIData, 2 + line); }
    static uint PetOf(uint line, uint chapter) { return At(At(Config().listPetData, line - 1), chapter); }
    // Power is the hero's value at this moment, every other type a counter in the player data. The
    // type is used as a plain index there, so it has to lie within the array.
    static uint Counted(uint type) { return type == eSMTypePower ? Hero()->GetFightValue() : Data().arrChapterSubMissionData[type]; }

    uint _idxChapter = Current, _uLineSelect = 1;
    std::array<Ref<SceneObject>, 2> _arrTitle{Bind("text(Pets)"), Bind("text(Looks)")}, _arrSelect{Bind("select (1)"), Bind("select (2)")};
    Ref<SceneObject> _tfInfo = Bind("image(info)"), _tfUnlockTip = Bind("text(Unlock)"), _tfGot = Bind("image(got)");
    Ref<uiRewards> _goals = Bind("List");
    Ref<Button> _btnGet = Bind("image(info)/Button(Get)");
    std::vector<Ref<Button>> _arrChapter = Bind("chapters")->GetBelow<Button>(), _arrReward = Bind("image(items)")->GetBelow<Button>();
    Ref<uiModelStage> _stage = Bind("image(info)/models");
};

static Registered<guiStoryMission> registered;

void guiStoryMission::OnLoad() {
    for (const Ref<SceneObject>& page : _arrSelect) {
        const auto choices = page->Bind("image (grid)")->GetBelow<Button>();
        for (uint n = 0; n < choices.size(); ++n) choices[n]->OnClick([this, n] { _uLineSelect = n + 1, UpdateUIInfo(); });
        const Ref<Button> confirm = page->Bind("Button(Select)");
        confirm->OnClick([this, confirm] {
            // Names the stage to enter, which is the one after the present: step 0 sends 1, step 1
            // sends 2. The step itself isn't changed here.
            Server().Request_Action(actionStoryMissionSelect, Data().ucStoryMissionStep + 1u, _uLineSelect);
            confirm->SetActive(false);  // until the page is drawn anew
        });
    }
    // A locked chapter can be selected as well, to look at it; ShowChapter and ShowGoal then keep
    // its rewards out of reach.
    for (uint n = 0; n < _arrChapter.size(); ++n) _arrChapter[n]->OnClick([this, n] { _idxChapter = n, UpdateUIInfo(); });
    // Goals have the indexes 0 to eSMTChapterMax - 1, so eSMTChapterMax itself asks for the reward
    // of the whole chapter. ShowGoal sends the same action with the index of one goal.
    _btnGet->OnClick([] { Server().Request_Action(actionStoryMissionGetReward, eSMTChapterMax); });
}

void guiStoryMission::Show() {
    if (!IsActive()) _idxChapter = Current, _uLineSelect = 1;  // a lost link leaves them, or he would confirm another one
    uiGameWnd::Show();
}

void guiStoryMission::OnUpdateUI() {
    if (!Me()) return;
    const uint stage = Data().ucStoryMissionStep;
    // The chapter step counts finished chapters, so at eSMTChapterMax the stage is done. A choice
    // is due before the first stage and after a finished one; for the last stage the next line
    // closes the window instead.
    const bool isTold = Data().ucChapterStep >= eSMTChapterMax, isChoice = !stage || isTold;
    if (stage >= eSMMTPlayer && isTold) return guiManager::HideWnd(eDlgStoryMisson);  // that was the whole story
    // Gives 0 for the pets and 1 for the looks. Step 0 is a choice: 0 + 1 - 1 = 0. Step 1 within
    // its chapters gives 1 + 0 - 1 = 0, step 1 when finished 1, and step 2 within its chapters 1.
    const uint shown = stage + isChoice - 1;
    for (uint i = 0; i < _arrTitle.size(); ++i) _arrTitle[i]->SetActive(i == shown), _arrSelect[i]->SetActive(isChoice && i == shown);
    _tfInfo->SetActive(!isChoice);
    isChoice ? ShowChoice() : ShowChapter();
}

// A line to choose

void guiStoryMission::ShowChoice() {
    const bool isPets = !Data().ucStoryMissionStep;
    const Ref<SceneObject> page = _arrSelect[!isPets];
    const Ref<uiModelStage> stage = page->Bind("models");
    const auto choices = page->Bind("image (grid)")->GetBelow<Button>();
    // Asked once before the loop, so that one draw adds the models of all choices or of none.
    const bool isNew = stage->IsNew(0);
    for (uint n = 0; n < choices.size(); ++n) {
        // The distance from the middle: three choices get -1, 0 and 1, two get -0.5 and 0.5. Both
        // sides become float before the subtraction, since unsigned numbers would wrap below 0.
        const float side = float(n) - float(choices.size() - 1) / 2;
        choices[n]->Bind("select")->SetActive(n + 1 == _uLineSelect);
        if (isPets) {
            const auto pet = Tables().GetPetData(At(Config().listUIData, n));
            if (!pet) continue;
            // Three pets stand at x = 2.35, 0 and -2.35, with 0, 25 and 50 as the last argument.
            if (isNew)
                stage->AddPet(pet->id, 0, {side * -2.35f, -2.6f, -12}, side * 25 + 25);  // a dragon has its wings spread, and a long tail
            choices[n]->Bind<Image>("Image (quality)")->SetSprite(guiManager::GetPetQualityTypeBigIcon(pet->uQuality));
            choices[n]->Bind<Image>("Image (race)")->SetSprite(guiManager::GetPetRaceImg(pet->uRace));
            choices[n]->Bind<Label>("text(Name)")->SetText(guiManager::GetPetQualityColorString(pet->uQuality, pet->gtName.GetText()));
        } else {
            const uint suit = SuitOf(n + 1);
            // Three heroes stand at x = 4, 0 and -4, with -25, 0 and 25 as the last argument.
            if (isNew) stage->AddHero(Dressed(Data(), suit), {side * -4, -1, -7}, side * 25);
            choices[n]->Bind<Label>("text(Name)")->SetText(At(Tables().GetSkinConfig().listSuitName, suit).GetText());
        }
    }
    page->Bind<Label>("text(Desc)")->SetText(guiManager::GetGameText(isPets ? 399 : 400));
    // Brings back the button which a click on it has hidden.
    page->Bind("Button(Select)")->SetActive(true);
}

// Its chapters

void guiStoryMission::ShowChapter() {
    const uint now = Data().ucChapterStep, stage = Data().ucStoryMissionStep, line = Data().ucStoryMisionLine;
    // A clicked index is held at the last chapter, should there be more buttons than chapters. The
    // present chapter needs no such limit, as OnUpdateUI comes here only while it is below
    // eSMTChapterMax.
    _idxChapter = _idxChapter == Current ? now : std::min<uint>(_idxChapter, eSMTChapterMax - 1);
    _tfUnlockTip->SetActive(_idxChapter > now);
    _tfGot->SetActive(_idxChapter < now);
    _btnGet->SetActive(_idxChapter == now);
    // Every bit of the mask has to be set; a single missing one keeps the button disabled.
    _btnGet->Get<uiButtonDisable>()->SetDisable((Data().uChapterSubMissionGetFlag & eSMTChapterRewardBits) != eSMTChapterRewardBits);
    for (uint n = 0; n < _arrChapter.size(); ++n) ShowChapterButton(_arrChapter[n]->Object(), n);

    std::vector<Reward> goals;
    // A goal without a row is left out of the list, but the others keep their index i, which the
    // flags and the request depend on.
    for (uint i = 0; i < eSMTChapterMax; ++i)
        if (const auto row = Config().GetMissionData(stage, line, _idxChapter, i)) goals.push_back(ShowGoal(*row, i));
    _goals->Show(std::move(goals));
    UpdateFixedRewardSlot(Config().GetChapterReward(stage, line, _idxChapter), _arrReward);
    if (_stage->IsNew(_idxChapter)) ShowPreview();
}

void guiStoryMission::ShowChapterButton(Ref<SceneObject> button, uint chapter) {
    const bool isPets = IsPets(Data().ucStoryMissionStep), isLocked = chapter > Data().ucChapterStep;
    const Ref<Image> icon = button->Bind("icon"), quality = button->Bind("qualityicon"), kin = button->Bind("raceicon");
    const Ref<Label> name = button->Bind("text(Name)");
    button->Bind("select")->SetActive(chapter == _idxChapter);
    button->Bind("lock")->SetActive(isLocked);
    // An open chapter is given null, so that the grey of an earlier draw doesn't stay on its icon.
    icon->SetMaterial(isLocked ? guiManager::GetGrayMaterial() : nullptr);
    quality->SetActive(isPets);
    kin->SetActive(isPets);
    // If a pet has no row, the second branch gets a null skin too, and icon and name stay as they
    // were.
    if (const auto pet = isPets ? Tables().GetPetData(PetOf(Data().ucStoryMisionLine, chapter)) : nullptr) {
        icon->SetSprite(pet->GetIcon());
        quality->SetSprite(guiManager::GetPetQualityTypeBigIcon(pet->uQuality));
        kin->SetSprite(guiManager::GetPetRaceImg(pet->uRace));
        name->SetText(guiManager::GetPetQualityColorString(pet->uQuality, pet->gtName.GetText()));
    } else if (const auto skin = isPets ? nullptr : Tables().GetSkinData(chapter, SuitOf(Data().ucStoryMisionLine))) {
        // This row was found with the chapter's index as the kind of skin, so the order of the
        // chapters follows the order of those kinds.
        icon->SetSprite(skin->GetIcon());
        name->SetText(skin->gtName.GetText());
    }
}

void guiStoryMission::ShowPreview() {  // the companion; the mount, then the hero in what comes with it
    const uint line = Data().ucStoryMisionLine;
    if (IsPets(Data().ucStoryMissionStep)) return void(_stage->ShowPet(PetOf(line, _idxChapter)));
    // Chapter 0 shows the mount alone, each later one the hero in the suit of the line.
    if (_idxChapter) return void(_stage->ShowHero(Dressed(Data(), SuitOf(line))));
    const auto mount = Tables().GetSkinData(eSkinMount, SuitOf(line));
    mount ? void(_stage->ShowModel(mount->szPrefab)) : _stage->Clear();
}

Reward guiStoryMission::ShowGoal(const StoryMissionData& row, uint idx) {
    const uint type = row.uMissionType, goal = row.uMissionTagValue, now = Data().ucChapterStep;
    // A counter may already be high enough for a later chapter; its goals still don't count as
    // reached until the player gets there.
    const bool isReached = Counted(type) >= goal && now >= _idxChapter,
               isCounted = type != eSMTypePersonalBoss && type != eSMTypeMoorBoss && type != eSMTypeUnderWorldLevel;
    const auto kind = Config().GetMissionDataExt(type);
    std::string amount = guiManager::GetOverlayColorString(std::to_string(goal), isReached);
    // Here the goal is a level with a name, which takes the place of the number: goal 1 reads text
    // 392, goal 2 text 393.
    if (type == eSMTypeUnderWorldLevel) amount = guiManager::GetGameText(391 + goal);
    Reward shown{.title = kind ? Format(kind->gtDesc.GetText(), {amount}) : "", .idDropTable = row.idMissionReward};
    if (isCounted) shown.note = guiManager::GetOverlayColorString(Format("({0}/{1})", {Counted(type), goal}), isReached);
    // The chapter is tested before the flags, because the flags speak of the present chapter only.
    // A later chapter gets a button text but no click, an earlier one is shown as taken
    // throughout, and in the present one a taken goal must be sorted out before a reached one.
    if (_idxChapter > now) shown.button = Tables().GetGameTextByORG("前往");
    else if (_idxChapter < now || IsSet(Data().uChapterSubMissionGetFlag, idx)) shown.state = Reward::Taken;
    else if (isReached) shown.state = Reward::Ready, shown.click = [idx] { Server().Request_Action(actionStoryMissionGetReward, idx); };
    else shown.state = Reward::Go, shown.click = [this, idx] { OnClickChapterMissionGo(int(idx)); };
    return shown;
}

// To where a goal is reached.
static constexpr Way s_ways[] = {
    {-1, eUIFight},
    {-1, eUIFight},
    {eLTTitle, eDlgMissionArch, eMissionTitle},
    {-1, eUIFight},
    {eLTPersonBoss, eDlgBoss, eBossPersonal},
    {eLTMoorBoss, eDlgBoss, eBossField},
    {eLTWorldBoss, eDlgBoss, eBossWorld},
    {eLTPetMission, eDlgPetMission},
    {eLTPVP, eDlgPVP, ePvpArena},
    {eLTWPVP, eDlgPVP, ePvpWorld},
    {eLTTrailBoss, eDlgTrial, 0},
    {eLTUnderWorldEasy, eDlgUnderworld},
    {eLTExpedition, eDlgExpedition},
};
// The mission type is the index into this table, so the rows must keep the order of the eSMType
// values. The assertion checks their number only: two swapped rows would pass and lead to the
// wrong windows.
static_assert(std::size(s_ways) == eSMTypeMax);

void guiStoryMission::OnClickChapterMissionGo(int idx) {
    // ShowGoal gives this click to goals of the present chapter only, so the chapter is read from
    // the player data and not from the selection.
    const auto row = Config().GetMissionData(Data().ucStoryMissionStep, Data().ucStoryMisionLine, Data().ucChapterStep, uint(idx));
    if (!row) return;
    OnClickClose();  // also when the way is still locked
    if (Has(s_ways, row->uMissionType)) guiManager::Go(s_ways[row->uMissionType]);
}

bool guiStoryMission::IsRedPointLogic(uint) {
    // Me() is tested before anything else in the loop, since Data() dereferences it.
    for (uint i = 0; Me() && i < eSMTChapterMax; ++i) {
        const auto row = Config().GetMissionData(Data().ucStoryMissionStep, Data().ucStoryMisionLine, Data().ucChapterStep, i);
        // The same test by which ShowGoal offers a reward: in the present chapter, reached and not
        // yet taken.
        if (row && !IsSet(Data().uChapterSubMissionGetFlag, i) && Counted(row->uMissionType) >= row->uMissionTagValue) return true;
    }
    return false;
}

}
