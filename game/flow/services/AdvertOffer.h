#pragma once

#include <string>

#include "base/Ptr.h"
#include "base/Ref.h"

class Image;
class UIBase;
struct ADPlayData;

// Drives a window's "Button_AD": grey when the allowance is used up, a hint during the cooldown, otherwise a
// question and then the advert. It reports each step to the analytics. The reward comes from the server.
class AdvertOffer : public Referable {
public:
    // The events are named "iaa_" + eventWord + "_click" and so on.
    AdvertOffer(std::string eventWord, std::string reportName, std::string questionKey)
        : eventWord(std::move(eventWord)),
          reportName(std::move(reportName)),
          questionKey(std::move(questionKey)) {}

    // Call it whenever the window opens. A null allowance permits no advert.
    void Attach(UIBase& window, const Ptr<ADPlayData>& allowance);
    void SetAllowance(const Ptr<ADPlayData>& allowance);

private:
    bool CanPlay() const;
    void Ask();
    void Play();
    void OnResult(bool success, const Ptr<ADPlayData>& allowance);
    void Report(const std::string& step) const;

    std::string eventWord;
    std::string reportName;
    std::string questionKey;
    Ref<Image> button;
    Ptr<ADPlayData> adPlayData;
};
