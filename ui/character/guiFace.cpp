// Portraits: each one that is owned makes the hero stronger, one of them shows him.
#include "actors/Steps.h"
#include "actors/Strength.h"
#include "app/Number.h"
#include "data/SkinConfig.h"
#include "net/actions/Growth.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiGrowth.h"
#include "ui/framework/uiSlots.h"
#include "ui/framework/uiTabs.h"

namespace game {

// Shows the portraits of one type as a list with their summed power above, and the chosen one in
// detail. OnUpdateUI rebuilds everything from the tables, ShowFace fills one row and ShowSelected
// the detail part. Clicks change the chosen index or send a request.
class guiFace : public uiGameWnd {
    void OnLoad() override;
    void OnUpdateUI() override;
    bool IsRedPointLogic(uint index) override;
    void UpdateHelpRedPoint() override;
    void ShowFace(const FaceData& face, Ref<Button> btn);
    void ShowSelected(const FaceData& face);
    void OnClickUse();
    // The tab number is used as the face type itself, so the tabs must stand in the order of the
    // eFace values. With nothing selected, a negative number becomes 0.
    uint Type() const { return uint(std::max(_tabs->GetSelected(), 0)); }

    // Place within the type, compared with uTypeIdx; it is not the id of a face.
    uint _idxSelectFace = 0;
    Ref<uiTabs> _tabs = Bind("Tab Menu");
    Ref<uiSlots> _slots = Bind("List");
    Ref<uiGrowth> _growth = Bind("growth");
    Ref<Label> _txtPower = Bind("text(Total)");
    Ref<SceneObject> _btnUse = Bind("Button(Use)"), _tfUsed = Bind("text(Used)"), _tfPortrait = Bind("portrait");
};

static Registered<guiFace> registered;

// Bounds each scan over a type. A face with index 32 would be neither listed nor counted nor give
// a red point.
constexpr uint MOST = 32;  // of a type

// eType picks the set of bits and uTypeIdx the bit in it. Needs a hero.
static bool IsOwned(const FaceData& face) { return IsSet(Me()->arrFaceBits[face.eType], face.uTypeIdx); }
static RoleAttr AttrOf(const FaceData& face) {
    const auto attr = Tables().GetAttrData(face.idAttr);
    return attr ? *attr : RoleAttr();
}

void guiFace::OnLoad() {
    _tabs->OnSelect([this](int) {
        // The index survives a change of tab if the new type has a face there, otherwise it falls
        // back to 0.
        if (!Tables().GetFaceDataByIdx(Type(), _idxSelectFace)) _idxSelectFace = 0;
        _slots->Get<ListView>()->ScrollToTop();
        UpdateUIInfo();
    });
    Bind<Button>("Button(Use)")->OnClick([this] { OnClickUse(); });
}

void guiFace::OnUpdateUI() {
    if (!Me()) return;
    RoleAttr total;
    std::vector<Row<const FaceData>> faces;
    // Gaps are skipped, so row and index can differ: faces at 0, 2 and 3 fill rows 0, 1 and 2.
    // That is why rows are matched by uTypeIdx.
    for (uint idx = 0; idx < MOST; ++idx) {
        const auto face = Tables().GetFaceDataByIdx(Type(), idx);
        if (!face) continue;
        faces.push_back(face);
        if (IsOwned(*face)) total.Equip(Tables().GetAttrData(face->idAttr));
    }
    _txtPower->SetText(std::to_string(CalculateFightValue(total)));
    _slots->Show(int(faces.size()), [this, faces](int idx, Ref<Button> btn) { ShowFace(*faces[size_t(idx)], btn); });
    const auto face = Tables().GetFaceDataByIdx(Type(), _idxSelectFace);
    // Has to come before ShowSelected, which then hides the use button or the used mark again as
    // needed.
    for (const Ref<SceneObject>& ofOne : {_growth->Object(), _btnUse, _tfUsed, _tfPortrait}) ofOne->SetActive(bool(face));
    if (face) ShowSelected(*face);
    UpdateHelpRedPoint();
}

void guiFace::ShowFace(const FaceData& face, Ref<Button> btn) {
    btn->Bind<Image>("icon")->SetSprite(face.GetIcon());
    btn->Bind<Image>("icon")->SetMaterial(IsOwned(face) ? Ref<Material>() : guiManager::GetGrayMaterial());
    btn->Bind<Label>("text(Power)")->SetText(std::to_string(CalculateFightValue(AttrOf(face))));
    btn->Bind("select")->SetActive(face.uTypeIdx == _idxSelectFace);
    btn->Bind("use")->SetActive(face.id == Me()->ucFace);
    btn->Bind("red")->SetActive(IsDue(Mine(), FaceStep(Mine(), face)));
    SetClick(btn, [this, idx = face.uTypeIdx] { _idxSelectFace = idx, UpdateUIInfo(); });
}

void guiFace::ShowSelected(const FaceData& face) {
    const bool isUsed = face.id == Me()->ucFace;
    // A portrait has no levels, so now and next are the same, and the one in use gets an empty
    // step.
    _growth->Show({.step = isUsed ? Step() : FaceStep(Mine(), face), .now = AttrOf(face), .next = AttrOf(face), .raise = [id = face.id] {
                       Server().Request_Action(actionActiveFace, id);
                   }});
    _tfPortrait->Bind<Image>("icon")->SetSprite(face.GetIcon());
    _growth->Bind("text(Max)")->SetActive(false);
    _btnUse->SetActive(IsOwned(face) && !isUsed);
    _tfUsed->SetActive(isUsed);
}

void guiFace::OnClickUse() {
    const auto face = Tables().GetFaceDataByIdx(Type(), _idxSelectFace);
    if (!face) return;
    // Set here before the server is asked, so the redraw below already shows the new portrait. The
    // field has 8 bits, so ids must stay within 255 to match face.id later.
    Me()->ucFace = uint8_t(face->id);
    Server().Request_Action(actionChangeFace, face->id);
    UpdateUIInfo();
}

static bool IsTypeDue(uint type) {
    return AnyBelow(MOST, [type](uint idx) {
        const auto face = Tables().GetFaceDataByIdx(type, idx);
        return face && IsDue(Mine(), FaceStep(Mine(), *face));
    });
}

bool guiFace::IsRedPointLogic(uint) { return Me() && (IsTypeDue(eFaceGrowup) || IsTypeDue(eFaceActivity) || IsTypeDue(eFaceSpecail)); }
void guiFace::UpdateHelpRedPoint() {
    // ShowRedPoints hands tab numbers to IsTypeDue, which again relies on tab and type being the
    // same number.
    if (Me()) _tabs->ShowRedPoints(IsTypeDue);
}

}
