#pragma once
// One of the maker's other games, as the web service names them. Who watches it for a reward is paid when he closes it.
#include "ui/framework/uiGameWnd.h"

namespace game {

struct HttpRequest;
struct HttpResponse;

struct QVAdUnit {
    std::string szPkg;  // also the key of its pictures
    std::string szUrl, szADTxt;
};

class guiQVAd : public uiGameWnd {
public:
    void Show() override { ShowAD(false); }
    void ShowAD(bool bRewardAD);  // the first one, if there is any
    void OnClickClose() override;
    bool IsAdReady() const { return !_listADUnit.empty(); }
    void RequestAD();  // unless one was shown today

private:
    void OnLoad() override;
    void OnUpdateUI() override;
    void OnClickGo();
    void OnRequestAD_Finish(const HttpRequest& request, const HttpResponse& response);

    Ref<Label> _txtAD = Bind("text(AD)");
    Ref<Image> _imgAD = Bind("Button(AD)/image");
    Ref<Button> _tfGOCN = Bind("Button(GOCN)"), _tfGOEN = Bind("Button(GOEN)");
    Ref<Image> _imgADNameCN = _tfGOCN->Bind("image(Name)"), _imgADNameEN = _tfGOEN->Bind("image(Name)");
    Ref<SceneObject> _tfGoogleplay = _tfGOEN->Bind("image(GooglePlay)");
    std::vector<QVAdUnit> _listADUnit;
    bool _bRewardAD = false;
};

}
