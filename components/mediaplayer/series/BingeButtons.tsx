/*
 * Shows the buttons for the next episode and runs the countdown that starts it. Mounting starts
 * the countdown and takes the focus; its end calls the same handler as a press of the watch
 * button. A key, or a change to a title that may not be played, stops it. Purchase buttons and a
 * cancel button join the row when they apply.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {usePurchaseActions} from '@/components/mediaplayer/details/usePurchaseActions';
import {useFocusParent} from '@/foundation/focus';
import {
  useAppState,
  useCountdown,
  useEffectOnce,
  useLazyEffect,
  useNativeActionHandler,
} from '@/foundation/hooks';
import {getPurchaseStatus} from '@/foundation/media/purchase';
import {KeyState, NativeActionEvent} from '@/foundation/nativeActions';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n/useLocalized';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

const styles = createStyles({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: dimensions.margins.medium},
});

interface Props {
  /** The next episode. */
  title: TitleObject;
  /**
   * Called by the watch button and by the end of the countdown alike.
   */
  onBingeWatch: () => void;
  onBingeBack?: (() => void) | undefined;
  /** A key has stopped the countdown. */
  onBingeStop?: (() => void) | undefined;
  onBuyPress: (title: TitleObject) => void;
  onRentPress: (title: TitleObject) => void;
  /** The last part of the key of the watch button's text. */
  buttonType?: string | undefined;
}

/** The offer of the next episode, which starts by itself unless a key is pressed. */
export const BingeButtons = memo(function BingeButtons(props: Props) {
  const {title, onBingeWatch, onBingeBack, onBingeStop, buttonType = 'watchNext'} = props;
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const [onReady, focus] = useFocusParent();
  // Decides about the watch button; purchase actions come from their own hook and can show without
  // it.
  const mayPlay = title.isPlayAllowed();
  const purchaseActions = usePurchaseActions(title, {
    onBuyPress: () => props.onBuyPress(title),
    onRentPress: () => props.onRentPress(title),
  });

  const initialValue = mw.configuration.bingeWatchAutostartTimeInSeconds;
  // In the background the countdown is held, so an episode does not start while nobody is looking.
  const isSeen = useAppState() === 'active';
  // A configured time of zero or less leaves the countdown inactive, and the episode then waits
  // for a press.
  const {count, counting, startCounting, stopCounting} = useCountdown({
    initialValue,
    onFinish: onBingeWatch,
    active: initialValue > 0 && isSeen,
  });
  useEffectOnce(() => {
    startCounting();
    focus();
  });
  // Without this, the time left from the earlier title could run out and start one that may not be
  // played.
  useLazyEffect(() => {
    if (!mayPlay) stopCounting();
  }, [title]);
  // Listens only while the countdown runs, so keys pressed after it has stopped do not report
  // another stop.
  useNativeActionHandler({
    actionType: NativeActionEvent,
    requestedKeyState: KeyState.KeyUp,
    active: counting,
    handler: () => {
      stopCounting();
      onBingeStop?.();
    },
  });

  // A count of 9 reads ": 00:09". The minutes are fixed text, which suits times below a minute.
  const countdown = counting ? `: 00:${String(count).padStart(2, '0')}` : '';
  return (
    <FocusParent
      debugName="BingeButtons"
      focusPriority={2}
      enterStrategy="topLeft"
      onReady={onReady}
      style={styles.row}
    >
      {mayPlay && (
        <ZelvoButton
          text={toUpperCase(t(`zapper.${buttonType}`)) + countdown}
          onPress={onBingeWatch}
          testID="button_watch_next"
        />
      )}
      {purchaseActions.map(action => (
        <ZelvoButton key={action.text} {...action} />
      ))}
      {getPurchaseStatus(title).purchaseInProgress && (
        <ZelvoButton text={t('payments.inProgress')} disabled />
      )}
      {onBingeBack && (
        <ZelvoButton
          theme={ZelvoButtonTheme.Secondary}
          text={toUpperCase(t('zapper.cancel'))}
          onPress={onBingeBack}
        />
      )}
    </FocusParent>
  );
});
BingeButtons.displayName = 'BingeButtons';
