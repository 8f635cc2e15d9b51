// A message is in its chat at once, marked as on its way; the server's answer settles it.
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/api/general/GeneralChatApi.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/chat/RichMessages.h"

namespace DatingSim {
namespace {

class BackendChatMessageSendSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_ChatMessageSendEvent>(
            this, [this](const DatingSim_ChatMessageSendEvent& send) {
                // Cleaning can leave nothing, as with a message that is just "::rich::"; such a
                // message is not sent.
                const std::string words = Cleaned(send);
                if (const ChatData* chat = Chats().All.Find(send.ChatId); chat && !words.empty())
                    SendMessage(ChatData(*chat), ChatsExtensions::Write(*chat, words));
            });
        EventSystem::Subscribe<DatingSim_ChatMessageResendEvent>(
            this, [this](const DatingSim_ChatMessageResendEvent& again) {
                // A sender id marks a line of the public room. Any other message is sent again to
                // the chat that is open now.
                if (!again.Value.SenderId.empty())
                    GeneralSendMessage(again.Value);
                else if (OpenChat())
                    SendMessage(ChatData(*OpenChat()), again.Value);
            });
        EventSystem::Subscribe<DatingSim_GeneralChatMessageSendEvent>(
            this, [this](DatingSim_GeneralChatMessageSendEvent send) {
                // The result is dropped on purpose: a marker in the typed text must not name a
                // recipient. That comes from send.SearchId.
                RichMessages::TakeRecipient(send.Message);
                if (const std::string words = Cleaned(send); !words.empty())
                    GeneralSendMessage(
                        ChatsExtensions::Write(*Chats().ActiveGeneralChat, words, send.SenderId, send.SearchId));
            });
    }

    template<class Send> static std::string Cleaned(const Send& send) {
        return send.DontRemoveRichTag ? send.Message : RichMessages::WithoutRichTag(send.Message);
    }

    // Marks the message as on its way and prepares the request; the caller still has to send it.
    // At the end the result is set before IsSending goes off, so whoever watches IsSending finds
    // the result settled.
    template<class Reply> Observed<Reply> Sending(const MessageData& message, const Prepared<Reply>& request) {
        Player().Put(ChatMessageSentComponent{message});
        message.IsSending.Set(true);
        return request.For(Player()).DoOnFinish([message](bool success) {
            message.IsSentSuccessfully.Set(success);
            message.IsSending.Set(false);
        });
    }

    void SendMessage(const ChatData& chat, const MessageData& message) {
        Home().Post(ChatMessageAddComponent{chat, message});
        Sending(message, ChatsAPI::SendMessageRequest(chat.Id, message.Text))
            .DoOnCompleteAndSend([this, chat, message](const MessageResultData& result) {
                // The server's time replaces the one the message was written with.
                ChatsExtensions::SetTime(chat, message, ToDateTime(result.ReceivedAt));
                if (!RichMessages::IsRichMessage(message.Text)) Player().Put(ChatMessageDeliveredComponent{message});
            });
    }

    // Does nothing without a room. The line is posted with its plain text, and the marker goes
    // into a copy for the server.
    void GeneralSendMessage(const MessageData& message) {
        if (Chats().ActiveGeneralChat->IsNull()) return;
        Home().Post(GeneralChatMessageAddComponent{*Chats().ActiveGeneralChat, message});
        std::string words = message.Text;
        // Just tagged texts carry the recipient: "::rich::gift;3;For you" for u7 is sent as
        // ::rich::gift;3;For you"searchID"u7. Other lines go out as they are.
        if (words.find(RichMessages::RichTag) != words.npos)
            words += std::string(RichMessages::RecipientMarker) + message.SearchId;
        Sending(message, GeneralChatApi::SendMessage(words)).Send();
    }
};
REGISTER_SYSTEM(BackendChatMessageSendSystem);

} // namespace
} // namespace DatingSim
