/*
 * Renders a tiny invisible pressable on Android TV, and null elsewhere, and registers its native
 * view with the FocusManager. Its focus and blur handlers only write to the log.
 */
import {Pressable, type View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {FocusManager} from '@/foundation/focus';
import {isATV} from '@/foundation/platform';

const TAG = 'ZelvoATVFocusPlaceholder';
/**
 * Absolute position keeps it out of the layout of its siblings.
 */
const styles = createStyles({placeholder: {position: 'absolute', width: 3, height: 3, opacity: 0}});

/**
 * React calls a ref with null on unmount, which is skipped. Being a module constant, the function
 * is not called again on every render.
 */
const register = (view: View | null) => {
  if (view) FocusManager.getInstance().registerAndroidPlaceholderComponent(view);
};
const onFocus = () =>
  Log.debug(
    TAG,
    'Focus has gone out of FocusManager scope. This could have been caused by unmounting focused element e.g. due to navigation.',
  );
const onBlur = () =>
  Log.debug(TAG, 'Focus placeholder blurred. FocusManager should have regained focus by now.');

/** Catches Android TV's own focus when the focused element goes, so that the engine can take it back. */
export const ZelvoATVFocusPlaceholder = () =>
  isATV ? (
    <Pressable ref={register} android_disableSound style={styles.placeholder} {...{onFocus, onBlur}} />
  ) : null;
