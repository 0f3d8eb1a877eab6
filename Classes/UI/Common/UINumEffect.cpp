#include "UINumEffect.h"

#include "Events.h"
#include "Fill.h"
#include "Format.h"

void UINumEffect::OnEntered() {
    Hear(Format("mEffect%d", Tag()), [this](const Event& gained) {
        UpdateLable(nNum, Format("+%'d", gained.Number()));
        Play("ShowNum");
    });
}
