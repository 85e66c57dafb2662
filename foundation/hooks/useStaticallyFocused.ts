import {useState} from 'react';

/** For a control that its parent may tell to look focused, and that else tracks its own focus. */
export const useStaticallyFocused = (focusable?: boolean, staticallyFocused?: boolean | null) => {
  const [ownFocus, onFocusStateChanged] = useState(false);
  const isToldFocus = staticallyFocused !== undefined && staticallyFocused !== null;
  return {
    onFocusStateChanged,
    focusable: !isToldFocus && Boolean(focusable),
    focused: isToldFocus ? staticallyFocused : Boolean(focusable) && ownFocus,
  };
};
