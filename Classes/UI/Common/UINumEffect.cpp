/*
 * Listens for the one kind of gain its tag picks and plays "ShowNum" with the amount.
 */
#include "UINumEffect.h"

#include "Fill.h"
#include "Format.h"
#include "News.h"

void UINumEffect::OnEntered() {
    Hear(Tag() == 0 ? News::CoinsGained : News::DiamondsGained, [this](const Event& gained) {
        UpdateLable(nNum, Format("+%'d", gained.Number()));
        Play("ShowNum");
    });
}
