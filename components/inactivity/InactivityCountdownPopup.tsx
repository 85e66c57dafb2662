/*
 * Shows a popup with a running clock of minutes and seconds while it is visible. The visibility
 * starts and stops the countdown hook, whose count is split into the two units on each redraw. The
 * component is meant to stay mounted while hidden, because the countdown is stopped from here.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Popup, type PopupAction} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useCountdown, useLazyEffect, useLtrRowStyle} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, opacity} = dimensions;
/**
 * One shared array, so the popup gets the same reference on each tick of the clock.
 */
const noActions: readonly PopupAction[] = [];

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    body: {alignItems: 'center'},
    message: {color: popup.text, textAlign: 'center', maxWidth: 700},
    clock: {marginTop: margins.xxLarge, justifyContent: 'center'},
    unit: {alignItems: 'center', minWidth: 180},
    text: {color: popup.text},
    separator: {color: popup.text, opacity: opacity.xlow},
  }),
);

interface Props {
  visible: boolean;
  /** Seconds. */
  timeout: number;
  onTimeout: () => void;
}

export const InactivityCountdownPopup = ({visible, timeout, onTimeout}: Props) => {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const rowStyle = useLtrRowStyle();
  const {count, startCounting, stopCounting} = useCountdown({initialValue: timeout, onFinish: onTimeout});
  // Depends on the visibility alone: the redraws that the count itself causes must not start the
  // countdown again.
  useLazyEffect(() => (visible ? startCounting() : stopCounting()), [visible]);
  // Stands below the hooks, which have to run while the popup is hidden too.
  if (!visible) return null;

  // The clock shows two digits, 5 as "05", while the translation gets the plain number to choose
  // between singular and plural.
  const renderUnit = (key: string, value: number) => (
    <View style={styles.unit}>
      <ZelvoText textType={TextType.InactivityPopupTimeLabel} style={styles.text}>
        {String(value).padStart(2, '0')}
      </ZelvoText>
      <ZelvoText textType={TextType.Subhead} style={styles.text}>
        {t(key, {count: value})}
      </ZelvoText>
    </View>
  );
  // A count of 125 shows as 02 : 05, from 125 / 60 rounded down and the remainder of 5.
  return (
    <Popup visible title={t('inactivityPopup.title')} actions={noActions}>
      <View style={styles.body}>
        <ZelvoText textType={TextType.Body} style={styles.message}>
          {t('inactivityPopup.message')}
        </ZelvoText>
        <View style={[styles.clock, rowStyle]}>
          {renderUnit('time.minute', Math.floor(count / 60))}
          <ZelvoText textType={TextType.InactivityPopupTimeSeparator} style={styles.separator}>
            :
          </ZelvoText>
          {renderUnit('time.second', count % 60)}
        </View>
      </View>
    </Popup>
  );
};
