/*
 * Offers an invitation text to the device's share service and falls back to the clipboard. A tap
 * starts a sequence that waits for the end of the frame and then builds the message.
 */
#include "services/device/native_text_share.h"

#include "engine/services.h"
#include "social/friends/invitation.h"
#include "ui/localization_manager.h"
#include "ui/question.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses textShareClass{classOf<NativeTextShare>};

void NativeTextShare::ShareText()
{
    // Taps are ignored while the last sequence still runs.
    if (!isProcessing.lasts())
        isProcessing = start(TakeSSAndShare());
}

Sequence NativeTextShare::TakeSSAndShare()
{
    constexpr int title = 1739, isCopied = 54070;
    co_await frameEnd();
    const std::string message =
        Text(1740) + Text(1741) + UserDataManager::Instance()->GetInviteCode() + "\n\n" + StoreLink();
    if (services().share->text(message, Text(title)))
        co_return;
    // Reached only when the share service returned false.
    services().clipboard->setText(message);
    ShowMessage(Text(isCopied));
}

} // namespace quillhaven
