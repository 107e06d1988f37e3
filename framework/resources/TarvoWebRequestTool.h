#pragma once

#include "base/OrderedMap.h"
#include "engine/scene/Routine.h"
#include "framework/util/http/HttpClient.h"

// Small web requests that end within 15 seconds: a text, or pairs "key=value" joined by "&". The callback
// gets the text of the error, empty when all went well, and whatever answer arrived.
class TarvoWebRequestTool {
public:
    using Fields = OrderedMap<std::string, std::string>;
    using TextCallBack = CallBack<const std::string&, const std::string&>;
    using FieldsCallBack = CallBack<const std::string&, const Fields&>;

    static void Get(const std::string& uri, const TextCallBack& callBack);
    static void Get(const std::string& uri, const FieldsCallBack& callBack);
    // As a form.
    static void Post(const std::string& uri, const Fields& data, const FieldsCallBack& callBack);

    // The same for callers that run the steps themselves.
    static Routine AsyGet(std::string uri, TextCallBack callBack);
    static Routine AsyGet(std::string uri, FieldsCallBack callBack);
    static Routine AsyPost(std::string uri, Fields data, FieldsCallBack callBack);

    // A piece without "=" or a repeated key ends the list, with a logged error.
    static Fields ParseString(const std::string& ss);
};
