#pragma once

#include "base/Delegate.h"
#include "base/Types.h"
#include "base/Value.h"

class UIWindowBase;

// The layer a window stands on, lowest first.
enum class UIType { GameUI, Fixed, Normal, TopBar, Upper, PopUp };
BOOST_DESCRIBE_ENUM(UIType, GameUI, Fixed, Normal, TopBar, Upper, PopUp)

// The steps in a window's life that others can listen to, see UISystemEvent.
enum class UIEvent {
    OnOpen,
    OnOpened,
    OnClose,
    OnClosed,
    OnHide,
    OnShow,
    OnInit,
    OnDestroy,
    OnRefresh,
    OnStartEnterAnim,
    OnCompleteEnterAnim,
    OnStartExitAnim,
    OnCompleteExitAnim
};
BOOST_DESCRIBE_ENUM(UIEvent, OnOpen, OnOpened, OnClose, OnClosed, OnHide, OnShow, OnInit, OnDestroy,
                    OnRefresh, OnStartEnterAnim, OnCompleteEnterAnim, OnStartExitAnim, OnCompleteExitAnim)

// The window, and the values that were given with the callback.
using UICallBack = CallBack<const Ref<UIWindowBase>&, const Values&>;
// What a window calls when its enter or exit animation has ended, with what the animation was started with.
using UIAnimCallBack = CallBack<const Ref<UIWindowBase>&, const UICallBack&, const Values&>;
