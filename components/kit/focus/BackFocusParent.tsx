import {useState} from 'react';
import {FocusParent, type FocusParentProps} from '@/foundation/focus';
import {useBackPressCapture, useFunction} from '@/foundation/hooks';

interface Props extends FocusParentProps {
  /** Answers true when it has taken the key. */
  onBack?: (() => boolean | null | undefined) | undefined;
}

/** A focus parent that is offered the Back key while the focus is inside. */
export function BackFocusParent({onBack, onFocusEnter, onFocusEscape, ...props}: Props) {
  const [hasFocus, setHasFocus] = useState(false);
  useBackPressCapture(() => onBack?.(), hasFocus);

  const handleEnter = useFunction(() => {
    setHasFocus(true);
    onFocusEnter?.();
  });
  const handleEscape = useFunction(() => {
    setHasFocus(false);
    onFocusEscape?.();
  });

  return <FocusParent {...props} onFocusEnter={handleEnter} onFocusEscape={handleEscape} />;
}
BackFocusParent.displayName = 'BackFocusParent';
