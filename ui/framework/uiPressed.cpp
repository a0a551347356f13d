// What shows a player that his finger is on a control: it gives way, and its picture changes or darkens.
#include "engine/describe.h"
#include "engine/tween.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiPressed : public Component {
public:
    static void Describe(Class& c) { c.Field("down", &uiPressed::_sprDown); }

private:
    void OnLoad() override {
        Get<Control>()->OnPress([this] { Press(); });
        Get<Control>()->OnRelease([this] { Release(); });
    }
    void Press() {
        _sprUp = _img->Sprite();
        _cUp = _img->Color();
        if (_sprDown) _img->SetSprite(_sprDown);
        else _img->SetColor(_cUp * Color{.75f, .75f, .75f});
        Tween::Scale(Object(), .96f, .06f);
    }
    void Release() {
        if (_sprDown) _img->SetSprite(_sprUp);
        else _img->SetColor(_cUp);
        Tween::Scale(Object(), 1, .12f);
    }

    Ref<Image> _img = Get<Image>();
    Ref<Sprite> _sprUp, _sprDown;
    Color _cUp;
};

static Registered<uiPressed> registered;

}
