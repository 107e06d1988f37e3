#include "framework/resources/TarvoWebRequestTool.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/core/KestroBehaviourRuntime.h"

using Fields = TarvoWebRequestTool::Fields;

static HttpOptions GetOptions() {
    HttpOptions options;
    options.totalTimeout = 15;
    return options;
}

void TarvoWebRequestTool::Get(const std::string& uri, const TextCallBack& callBack) {
    KestroBehaviourRuntime::GetInstance().StartRoutine(AsyGet(uri, callBack));
}
void TarvoWebRequestTool::Get(const std::string& uri, const FieldsCallBack& callBack) {
    KestroBehaviourRuntime::GetInstance().StartRoutine(AsyGet(uri, callBack));
}
void TarvoWebRequestTool::Post(const std::string& uri, const Fields& data, const FieldsCallBack& callBack) {
    KestroBehaviourRuntime::GetInstance().StartRoutine(AsyPost(uri, data, callBack));
}

Routine TarvoWebRequestTool::AsyGet(std::string uri, TextCallBack callBack) {
    Ptr<HttpResponse> response = MakePtr<HttpResponse>();
    Ptr<HttpRequest> request = HttpClient::Get(uri, HttpClient::KeepIn(response), GetOptions());
    co_await WaitFor(request);
    callBack(response->error, response->body);
}

Routine TarvoWebRequestTool::AsyGet(std::string uri, FieldsCallBack callBack) {
    TextCallBack parse = [callBack](const std::string& error, const std::string& text) {
        callBack(error, ParseString(text));
    };
    co_await AsyGet(uri, parse);
}

Routine TarvoWebRequestTool::AsyPost(std::string uri, Fields data, FieldsCallBack callBack) {
    Logger::Log("Send Http Post ->" + uri);
    HttpClient::Fields form(data.begin(), data.end());
    Ptr<HttpResponse> response = MakePtr<HttpResponse>();
    Ptr<HttpRequest> request = HttpClient::PostForm(uri, form, HttpClient::KeepIn(response), GetOptions());
    co_await WaitFor(request);
    if (!response->IsSuccess()) Logger::Error(response->error);
    callBack(response->error, ParseString(response->body));
}

Fields TarvoWebRequestTool::ParseString(const std::string& ss) {
    Fields fields;
    if (ss.empty()) return fields;
    for (std::string_view piece : PlainText::Split(ss, '&')) {
        const std::vector<std::string_view> parts = PlainText::Split(piece, '=');
        if (parts.size() < 2 || fields.Contains(parts[0])) {
            Logger::Error("The answer can't be read from here on: " + std::string(piece));
            break;
        }
        fields[parts[0]] = parts[1];
    }
    return fields;
}
