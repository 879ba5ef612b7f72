/*
 * Sends one plain text letter in a single blocking curl transfer. The body, the header lines and
 * the list of receivers are built first and then handed over as pointers. curl doesn't copy these
 * three, so locals own them until sendMail returns.
 */
#include "engine/mail.h"

#include <memory>

#include <curl/curl.h>

#include "engine/cipher.h"

namespace engine
{

std::string sendMail(const MailAccount& from, const Mail& mail)
{
    constexpr long longestSeconds = 30;
    const std::unique_ptr<CURL, void (*)(CURL*)> transfer(curl_easy_init(), curl_easy_cleanup);
    const std::unique_ptr<curl_mime, void (*)(curl_mime*)> content(curl_mime_init(transfer.get()), curl_mime_free);
    curl_mimepart* const text = curl_mime_addpart(content.get());
    curl_mime_data(text, mail.text.data(), mail.text.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    // Base64 keeps the body in short ASCII lines, however long the lines of the text are.
    curl_mime_encoder(text, "base64");

    curl_slist* lines = nullptr;
    // Header lines are ASCII, so the subject goes as an encoded word: "Hi" becomes
    // "=?UTF-8?B?SGk=?=".
    const std::string subject = "Subject: =?UTF-8?B?" + toBase64(mail.subject) + "?=";
    for (const std::string& line : {"From: <" + from.address + ">", "To: <" + mail.to + ">", subject})
        lines = curl_slist_append(lines, line.c_str());
    const std::unique_ptr<curl_slist, void (*)(curl_slist*)> header(lines, curl_slist_free_all);
    // The server delivers by this list; the "To" line above is only what the reader sees.
    const std::unique_ptr<curl_slist, void (*)(curl_slist*)> receivers(curl_slist_append(nullptr, mail.to.c_str()),
                                                                       curl_slist_free_all);

    // The option call is variadic and reads numbers as long, so an int must not be passed here.
    // Strings are copied by curl, which lets the temporary URL go at once.
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.get(), option, value); };
    set(CURLOPT_URL, ("smtp://" + from.server + ":" + std::to_string(from.port)).c_str());
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, from.address.c_str());
    set(CURLOPT_PASSWORD, from.password.c_str());
    set(CURLOPT_MAIL_FROM, from.address.c_str());
    set(CURLOPT_MAIL_RCPT, receivers.get());
    set(CURLOPT_HTTPHEADER, header.get());
    set(CURLOPT_MIMEPOST, content.get());
    set(CURLOPT_TIMEOUT, longestSeconds);
    set(CURLOPT_NOSIGNAL, 1L);
    const CURLcode result = curl_easy_perform(transfer.get());
    return result == CURLE_OK ? "" : curl_easy_strerror(result);
}

} // namespace engine
