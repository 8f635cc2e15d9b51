/*
 * Fills the privacy policy window: the text comes from the common settings, while the record
 * supplies only the closing button's caption.
 */
#include "game/ui/popups/notices/PrivacyPolicyPopup.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/CommonSettings.h"

REGISTER_POPUP_VIEW(PrivacyPolicyPopupView);

void PrivacyPolicyPopupView::Setup(const std::shared_ptr<PrivacyPolicyPopup>& settings) {
    PopupView::Setup(settings);
    _content = CommonText(SettingsProvider::Get<CommonSettings>().PrivacyPolicyText);
    _headerButton.Text = settings->HeaderText;
    _headerButton.OnClick = [this] { OnClose(); };
}
