#pragma once

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"

enum class TalkerPosition { NoTalker, Left, LeftHalf, Right };
BOOST_DESCRIBE_ENUM(TalkerPosition, NoTalker, Left, LeftHalf, Right)

// One step of the tutorial. A guide is a run of rows from a StartPoint to a ClosePoint, and progress is
// stored under the key of its first row.
struct GuideDataGenerate : TableRow<GuideDataGenerate> {
    std::string m_key;
    bool m_StartPoint = false;
    bool m_EndPoint = false;    // finishing this step marks the guide as passed
    bool m_ClosePoint = false;  // finishing this step ends the guide
    std::string m_Premise;
    std::string m_NextGuide;  // empty: the next row

    // What finishes the step
    bool m_ClickToNext = false;              // a click on a highlighted object
    bool m_CallToNext = false;               // a tap anywhere
    std::vector<std::string> m_CustomEvent;  // input events, by class name
    bool m_ConditionToNextKey = false;

    // What it shows; GuidePicture.h has the format of the pictures
    std::string m_GuideWindowName;
    std::vector<std::string> m_GuideObjectName;
    std::vector<std::string> m_GuideItemName;
    std::string m_TipContent;
    Vector3 m_TipContentPos{0, 0, 0};  // from the talker's corner of the screen
    float m_MaskAlpha = 0;
    bool m_CanClickGuideObject = false;
    std::string m_ChangeCameraDepth;  // "camera,depth during the step,depth after it"
    std::string m_StartKey;           // the name by which screens ask for the guide
    bool m_EventSendHeightLight = false;
    TalkerPosition m_TalkerPos = TalkerPosition::NoTalker;
    std::vector<std::string> m_ShowTexture;    // "animation@picture"
    std::vector<std::string> m_FollowTexture;  // a picture for each highlighted object
    std::string m_ShowHoloTrans;               // "delay@picture", whose name is a part of the window
    bool m_HeightLight3DCameraUse = false;
    std::vector<std::string> m_GuideInvokeFunction;  // on entering the step, and on leaving it
};
BOOST_DESCRIBE_STRUCT(GuideDataGenerate, (DataGenerateBase),
                      (m_key, m_StartPoint, m_EndPoint, m_ClosePoint, m_Premise, m_NextGuide, m_ClickToNext,
                       m_CallToNext, m_CustomEvent, m_ConditionToNextKey, m_GuideWindowName,
                       m_GuideObjectName, m_GuideItemName, m_TipContent, m_TipContentPos, m_MaskAlpha,
                       m_CanClickGuideObject, m_ChangeCameraDepth, m_StartKey, m_EventSendHeightLight,
                       m_TalkerPos, m_ShowTexture, m_FollowTexture, m_ShowHoloTrans, m_HeightLight3DCameraUse,
                       m_GuideInvokeFunction))
