/*
 * Shows used and total recording space as hours above a progress bar. Both labels and the bar come
 * from the same two minute counts, and one threshold switches the bar's colour and adds the
 * warning icon together.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {MiniProgressBar} from '@/components/kit/media/MiniProgressBar';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The comparison is strict, so exactly 0.8 still counts as normal.
 */
const runningOutAbove = 0.8;

/**
 * Bare colours stand beside the styles because the icon and the progress bar take them as props.
 */
const stylesUpdater = new StylesUpdater(({libraryScreen: {quota}}) =>
  createStyles({
    labels: {flexDirection: 'row', justifyContent: 'space-between', height: isBigScreen ? 45 : 27},
    label: {flexDirection: 'row', alignItems: 'center', gap: dimensions.margins.xsmall},
    name: {color: quota.descriptionText},
    value: {color: quota.valueText},
    bar: {height: isBigScreen ? 6 : 3},
    usedColor: quota.bar.used,
    lowColor: quota.bar.low,
    remainingColor: quota.bar.remaining,
  }),
);

interface Props {
  /** Minutes, like `available`. */
  remaining: number;
  available: number;
  style?: StyleProp<ViewStyle>;
}

/** How much of the space for recordings is used. */
export function QuotaBar({remaining, available, style}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // More remaining than available would give a negative use, which is held at 0.
  const used = Math.max(0, available - remaining);
  // Without any space the division would give NaN or Infinity, so the bar stays empty. With 6000
  // available and 900 remaining, 5100 are used: the fraction is 0.85, the warning shows, and the
  // labels read 85 and 100 hours.
  const fraction = available > 0 ? used / available : 0;
  const isRunningOut = fraction > runningOutAbove;
  // Minutes are rounded to the nearest hour, so 90 become 2 and 29 become 0. The bar uses the
  // unrounded values and can differ slightly from the labels.
  const renderLabel = (name: string, minutes: number) => (
    <>
      <ZelvoText textType={TextType.Body1} style={styles.name}>
        {name}
      </ZelvoText>
      <ZelvoText textType={TextType.Body1} style={styles.value}>
        {t('recordings.hourString', {hours: Math.round(minutes / 60)})}
      </ZelvoText>
    </>
  );
  return (
    <View style={style} testID="quota_bar">
      <View style={styles.labels}>
        <View style={styles.label}>{renderLabel(t('recordings.usedSpaceLabel'), used)}</View>
        <View style={styles.label}>
          {renderLabel(t('recordings.totalSpaceLabel'), available)}
          {isRunningOut && (
            <Icon type={IconType.WarningCircle} size={isBigScreen ? 24 : 14} color={styles.lowColor} />
          )}
        </View>
      </View>
      <MiniProgressBar
        textBasedDirectionEnabled
        progress={fraction}
        progressColor={isRunningOut ? styles.lowColor : styles.usedColor}
        backgroundColor={styles.remainingColor}
        style={styles.bar}
      />
    </View>
  );
}
